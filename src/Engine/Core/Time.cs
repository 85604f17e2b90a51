namespace Pebblewick.Engine;

/// <summary>The three clocks of the game, read anywhere on the main thread.</summary>
public static class Time
{
    static double s_now;

    /// <summary>Scaled seconds since the start, as of the start of this frame.</summary>
    public static float Now => (float)s_now;

    /// <summary>Scaled length of this frame in seconds.</summary>
    public static float Delta { get; private set; }

    /// <summary>Speed of the scaled clock; 1 is real speed, 0 stands still.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Counts the frames since the start.</summary>
    public static int Frame { get; private set; }

    /// <summary>The wish for frames a second; the window keeps to it.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Real seconds since the process started.</summary>
    public static double Real => Host.Current.Platform.Clock.RealTime;

    /// <summary>By how much a developer has set the calendar forward in this run.</summary>
    public static TimeSpan Skipped { get; set; }

    public static DateTime UtcNow => Host.Current.Platform.Clock.UtcNow + Skipped;
    public static DateTime LocalNow => Host.Current.Platform.Clock.ToLocal(UtcNow);

    internal static void Reset() => (s_now, Delta, Scale, Frame, Skipped) = (0, 0, 1, 0, default);

    internal static void Advance(float seconds)
    {
        Delta = seconds * Scale;
        s_now += Delta;
        Frame++;
    }
}
