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

    /// <summary>The two largest units of what is left: "2d 4h", "3h 12m", "04:59".</summary>
    public static string GetCountdownStr(this TimeSpan left)
    {
        if (left < TimeSpan.Zero)
            return "00:00:00";
        if (left.Days > 0)
            return string.Create(CultureInfo.InvariantCulture, $"{left.Days}d {left.Hours}h");
        return left.Hours < 1
            ? string.Create(CultureInfo.InvariantCulture, $"{left.Minutes:00}:{left.Seconds:00}")
            : string.Create(CultureInfo.InvariantCulture, $"{left.Hours}h {left.Minutes}m");
    }
}
