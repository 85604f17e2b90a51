namespace Pebblewick;

/// <summary>Remembers what was done since the last of some fixed times of the day.</summary>
public static class PerFixedTimeLogicManager
{
    static readonly PeriodFlags s_flags = new("PerFixedTime");

    /// <param name="times">Seconds after midnight; the same ones for the same flag.</param>
    public static bool IsExecuted(string flag, params ReadOnlySpan<int> times) => s_flags.IsExecuted(flag, Now(times));

    /// <inheritdoc cref="IsExecuted"/>
    public static void SetExecuted(string flag, params ReadOnlySpan<int> times) => s_flags.SetExecuted(flag, Now(times));

    /// <summary>How many such times there have been. What lasts over midnight is one period.</summary>
    static int Now(ReadOnlySpan<int> times)
    {
        int passed = GameApp.Today * times.Length;
        foreach (int time in times)
        {
            if (GameApp.CalendarTime.TimeOfDay.TotalSeconds >= time)
                passed++;
        }
        return passed;
    }
}
