using System.Globalization;

namespace Pebblewick;

partial class AppExtensions
{
    /// <summary>The sum, or the highest number when it would be higher: nobody loses what he has by getting more.</summary>
    public static int Plus(this int count, int change) => int.CreateSaturating((long)count + change);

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
}
