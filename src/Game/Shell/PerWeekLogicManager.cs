namespace Pebblewick;

/// <summary>Remembers what was done this week. Weeks begin on Mondays.</summary>
public static class PerWeekLogicManager
{
    /// <summary>The first Monday that the days count.</summary>
    const int Monday = 2;

    static readonly PeriodFlags s_flags = new("PerWeekItems");

    static int Now => (GameApp.Today - Monday) / 7;

    public static bool IsExcuted(string flag) => s_flags.IsExcuted(flag, Now);
    public static void SetExcute(string flag) => s_flags.SetExcute(flag, Now);
}
