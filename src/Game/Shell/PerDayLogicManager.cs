namespace Pebblewick;

/// <summary>Remembers what was done today, by the calendar of the server's clock.</summary>
public static class PerDayLogicManager
{
    static readonly PeriodFlags s_flags = new("PerDayItems");

    public static int GetToday() => GameApp.Today;

    public static bool IsTodayExcuted(string flag) => s_flags.IsExecuted(flag, GetToday());
    public static void SetTodayExcute(string flag) => s_flags.SetExecuted(flag, GetToday());

    public static void ClearTodayExcute(string flag) => s_flags.Clear(flag);
}
