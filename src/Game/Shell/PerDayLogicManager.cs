namespace Pebblewick;

/// <summary>Remembers what was done today, by the calendar of the server's clock.</summary>
public static class PerDayLogicManager
{
    static readonly PeriodFlags s_flags = new("PerDayItems");

    public static int GetToday() => GameApp.Today;

    public static bool IsTodayExcuted(string flag) => s_flags.IsExecuted(flag, GetToday());
    public static void SetTodayExcute(string flag) => s_flags.SetExecuted(flag, GetToday());

    /// <summary>Marks what can be done again in some days; see <see cref="DaysLeft"/>.</summary>
    public static void SetExecuted(string flag, int days) => s_flags.SetExecuted(flag, GetToday() + days - 1);

    /// <summary>In how many days something can be done again; 0: now.</summary>
    public static int DaysLeft(string flag) => s_flags.PeriodsLeft(flag, GetToday());

    public static void ClearTodayExcute(string flag) => s_flags.Clear(flag);
}
