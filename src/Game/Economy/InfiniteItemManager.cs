/*
 * Keeps the time of endless boosters in a local countdown of CountDownManager and holds no state
 * of its own. Starting one logs the minutes and restarts the countdown with the new time plus what
 * was left; the other methods only ask for that countdown or remove it.
 */
using static Pebblewick.CountDownManager;
using static Pebblewick.UserBoosterManager;

namespace Pebblewick;

/// <summary>Boosters that can be used without end for some time. All kinds share one countdown.</summary>
public static class InfiniteItemManager
{
    const string Key = "";

    public static string GetKey(BoosterType type) => Key;

    public static bool HasInfiniteItem(BoosterType type) => CountDownManager.Instance?.HasCountDown(GetKey(type), CountDownType.Local) == true;

    /// <summary>Adds to the time that is left.</summary>
    public static void StartInfiniteItem(BoosterType type, int minutes, string source)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"Item:InfiniteItem:Get:{type}", minutes);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:Get:InfiniteItem:{(string.IsNullOrWhiteSpace(source) ? "Empty" : source)}", minutes);
        // The rest is read before the restart, which replaces it, and is cut to whole seconds:
        // with 90.7 left, 2 minutes more give 120 + 90 = 210.
        double left = HasInfiniteItem(type) ? Math.Max(0, Math.Floor(CountDownManager.Instance!.GetCountDownTimeSpan(GetKey(type), CountDownType.Local).TotalSeconds)) : 0;
        CountDownManager.Instance?.StartCountDown(GetKey(type), minutes * 60 + left, CountDownType.Local);
    }

    public static string GetInfiniteItemTimeString(BoosterType type) => CountDownManager.Instance!.GetCountDownStandardStr(GetKey(type), CountDownType.Local);

    public static void Clear() => CountDownManager.Instance?.RemoveCountDown(Key, CountDownType.Local);
}
