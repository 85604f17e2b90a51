namespace Pebblewick;

/// <summary>Runs actions after a time or once a condition holds. Its clocks run with the game's frames.</summary>
public static class Timer
{
    /// <summary>Due at a time, or when the condition holds.</summary>
    readonly record struct DelayAction(float StartTime, Func<bool>? Condition, Action? Action);

    static readonly List<DelayAction> s_pending = [];

    public static float s_currentTime, s_currentGameTime, s_deltaTime, s_deltaGameTime;

    /// <summary>With exactly 0 seconds the action runs inside the call.</summary>
    public static void AddDelayFunc(float seconds, Action action)
    {
        if (seconds == 0)
            action();
        else
            s_pending.Add(new(s_currentTime + seconds, null, action));
    }

    public static void AddDelayFunc(Func<bool> condition, Action action) => s_pending.Add(new(0, condition, action));

    /// <summary>Seconds since the start, never 0.</summary>
    public static float GetSysTimeSinceStartUp() => s_currentTime == 0 ? .2f : s_currentTime;

    public static void Advance(float seconds)
    {
        s_currentTime += seconds;
        s_currentGameTime += seconds;
        (s_deltaTime, s_deltaGameTime) = (seconds, seconds);
    }

    public static void Update()
    {
        // Actions may add others, which have their turn in the same frame.
        int kept = 0;
        for (int i = 0; i < s_pending.Count; i++)
        {
            DelayAction entry = s_pending[i];
            if (!Run(entry))
                s_pending[kept++] = entry;
        }
        s_pending.RemoveRange(kept, s_pending.Count - kept);
    }

    /// <summary>False when it is not due. One that fails is told and dropped, so that it can't hold up the others.</summary>
    static bool Run(in DelayAction entry)
    {
        try
        {
            if (!(entry.Condition?.Invoke() ?? entry.StartTime < s_currentTime))
                return false;
            entry.Action?.Invoke();
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(Timer), error.ToString());
        }
        return true;
    }
}
