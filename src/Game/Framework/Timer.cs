using System.Runtime.InteropServices;

namespace Pebblewick;

/// <summary>Runs actions after a time of the game or once a condition holds. An instance is a stopwatch on that time.</summary>
public sealed partial class Timer
{
    /// <summary>Due at a time, or when the condition holds.</summary>
    readonly record struct DelayAction(double StartTime, Func<bool>? Condition, Action? Action);

    static readonly List<DelayAction> s_pending = [];

    /// <summary>In a game that stands open for days, steps of a frame would be lost in a <see langword="float"/>.</summary>
    static double s_time;

    /// <summary>Seconds since the game's tables were there.</summary>
    public static float s_currentTime => (float)s_time;

    /// <summary><see cref="s_currentTime"/> by its other name.</summary>
    public static float s_currentGameTime => s_currentTime;

    /// <summary><see cref="s_currentTime"/>, but never 0.</summary>
    public static float GetSysTimeSinceStartUp() => s_time == 0 ? .2f : s_currentTime;

    /// <summary>With exactly 0 seconds the action runs inside the call.</summary>
    public static void AddDelayFunc(float seconds, Action action)
    {
        if (seconds == 0)
            action();
        else
            s_pending.Add(new(s_time + seconds, null, action));
    }

    public static void AddDelayFunc(Func<bool> condition, Action action) => s_pending.Add(new(0, condition, action));

    /// <summary>Calls it every frame until it answers true.</summary>
    public static void AddIntervalFunc(Func<bool> step) => s_pending.Add(new(0, step, null));

    /// <summary>Drops all that waits, also from inside one of the actions.</summary>
    public static void ClearDelayTask() => CollectionsMarshal.AsSpan(s_pending).Clear();

    /// <summary>For once a frame.</summary>
    public static void Update()
    {
        s_time += Time.Delta;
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
            if (!(entry.Condition?.Invoke() ?? entry.StartTime < s_time))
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
