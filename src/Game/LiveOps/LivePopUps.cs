using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>The windows of live events that come by themselves, one after another: those that give something first.</summary>
public static class LivePopUps
{
    /// <summary>For each map, and for each new day. A window that is not due by then comes when it is.</summary>
    public static void Register()
    {
        Add("PopWeekChallenge").SetCondition(WeekChallengeManager.NeedPopWindow).SetPop(WeekChallengeManager.Open);
        CheckPopWindow();
    }
}
