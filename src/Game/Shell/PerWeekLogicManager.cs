namespace Pebblewick;

/// <summary>Remembers what was done this week. Weeks begin on Mondays.</summary>
public static class PerWeekLogicManager
{
    /// <summary>The first Monday that the days count.</summary>
    const int Monday = 2;

    static readonly PeriodFlags s_flags = new("PerWeekItems");

    static int Now => (GameApp.Today - Monday) / 7;

    public static bool IsExecuted(string flag) => s_flags.IsExecuted(flag, Now);
    public static void SetExecuted(string flag) => s_flags.SetExecuted(flag, Now);
}
