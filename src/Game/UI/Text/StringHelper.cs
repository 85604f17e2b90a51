namespace Pebblewick;

public static class StringHelper
{
    /// <summary>The time that is left, in its two largest units: "05:09", "3h 5m", "2 day", "2d 3h".</summary>
    public static string GetTimeCountDownHideSescondString(TimeSpan time) => time switch
    {
        { Ticks: < 0 } => "00:00",
        { Days: < 1, Hours: < 1 } => $"{time.Minutes:00}:{time.Seconds:00}",
        { Days: < 1 } => $"{time.Hours}h {time.Minutes}m",
        { Hours: < 1 } => $"{time.Days} day",
        _ => $"{time.Days}d {time.Hours}h",
    };

    /// <summary>The time that is left, to the second once it is less than a day: "2d 3h", "03:05:09".</summary>
    public static string GetTimeCountDownString(TimeSpan time) => time switch
    {
        { Ticks: < 0 } => "00:00:00",
        { Days: < 1 } => $"{time.Hours:00}:{time.Minutes:00}:{time.Seconds:00}",
        _ => $"{time.Days}d {time.Hours}h",
    };
}
