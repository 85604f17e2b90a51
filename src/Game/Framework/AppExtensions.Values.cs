using System.Globalization;

namespace Pebblewick;

partial class AppExtensions
{
    /// <summary>A shuffled copy.</summary>
    public static List<T> Shuffle<T>(this IEnumerable<T> list)
    {
        List<T> shuffled = [.. list];
        for (int i = shuffled.Count - 1; i > 0; i--)
        {
            int other = Dice.Range(0, i + 1);
            (shuffled[i], shuffled[other]) = (shuffled[other], shuffled[i]);
        }
        return shuffled;
    }

    /// <summary>The time to the second, taken as one of UTC.</summary>
    public static DateTime ToMongoDate(this DateTime time) => new(time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second, DateTimeKind.Utc);

    /// <summary>"2026_03_07"</summary>
    public static string ToChallengeDay(this DateTime time) => time.ToString("yyyy_MM_dd", CultureInfo.InvariantCulture);

    /// <summary>Weeks begin on Monday, and the first one is that of 1 January.</summary>
    public static int WeekOfYear(this DateTime time) =>
        CultureInfo.CurrentCulture.Calendar.GetWeekOfYear(time, CalendarWeekRule.FirstDay, DayOfWeek.Monday);

    /// <summary>The two largest units of what is left, in the player's language: "2d 4h", "3h 12m", "04:59".</summary>
    public static string GetCountdownStr(this TimeSpan left) => left switch
    {
        { Ticks: < 0 } => "00:00:00",
        { Days: > 0 } => $"{TimeUnits.Days(left.Days)} {TimeUnits.Hours(left.Hours)}",
        { Hours: > 0 } => $"{TimeUnits.Hours(left.Hours)} {TimeUnits.Minutes(left.Minutes)}",
        _ => string.Create(CultureInfo.InvariantCulture, $"{left.Minutes:00}:{left.Seconds:00}"),
    };
}
