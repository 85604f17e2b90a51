namespace Pebblewick;

/// <summary>Remembers what was done in this half of the day. Halves begin at midnight and at noon.</summary>
public static class PerHalfDayLogicManager
{
    static readonly PeriodFlags s_flags = new("PerHalfDayItems");

    static int Now => GameApp.Today * 2 + GameApp.CalendarTime.Hour / 12;

    public static bool IsExecuted(string flag) => s_flags.IsExecuted(flag, Now);
    public static void SetExecuted(string flag) => s_flags.SetExecuted(flag, Now);
}
