namespace Pebblewick;

/// <summary>Remembers what was done in this half of the day. Halves begin at midnight and at noon.</summary>
public static class PerHalfDayLogicManager
{
    static readonly PeriodFlags s_flags = new("PerHalfDayItems");

    static int Now => GameApp.Today * 2 + GameApp.CalendarTime.Hour / 12;

    public static bool IsExcuted(string flag) => s_flags.IsExcuted(flag, Now);
    public static void SetExcute(string flag) => s_flags.SetExcute(flag, Now);
}
