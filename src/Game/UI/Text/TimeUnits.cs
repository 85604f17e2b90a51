using System.Globalization;

namespace Pebblewick;

/// <summary>Units of time as the player's language shortens them: "3h", or "3ч" in Russian.</summary>
public static class TimeUnits
{
    public static string Days(int count) => Shorten("Time_Days", "{0}d", count);
    public static string Hours(int count) => Shorten("Time_Hours", "{0}h", count);
    public static string Minutes(int count) => Shorten("Time_Minutes", "{0}m", count);
    public static string Seconds(int count) => Shorten("Time_Seconds", "{0}s", count);

    /// <summary>The two largest units of what is left, in the player's language: "2d 4h", "3h 12m", "04:59".</summary>
    public static string GetCountdownStr(this TimeSpan left) => left switch
    {
        { Ticks: < 0 } => "00:00:00",
        { Days: > 0 } => $"{Days(left.Days)} {Hours(left.Hours)}",
        { Hours: > 0 } => $"{Hours(left.Hours)} {Minutes(left.Minutes)}",
        _ => string.Create(CultureInfo.InvariantCulture, $"{left.Minutes:00}:{left.Seconds:00}"),
    };

    /// <param name="english">For the time before the texts are there.</param>
    static string Shorten(string key, string english, int count) => string.Format(CultureInfo.InvariantCulture, LocalizationManager.Find(key) ?? english, count);
}
