namespace Pebblewick;

partial class Timer
{
    const long Stopped = -1;

    long m_startTime = Stopped;

    /// <summary>Milliseconds of the game's time.</summary>
    public static long millisecondNow => (long)(s_time * 1000);

    /// <summary>Starts from 0.</summary>
    public void Play() => m_startTime = millisecondNow;

    public void Stop() => m_startTime = Stopped;

    /// <summary>Milliseconds since the start; 0 while it is stopped.</summary>
    public long GetTime() => GetState() ? 0 : millisecondNow - m_startTime;

    /// <summary>True while it is stopped.</summary>
    public bool GetState() => m_startTime == Stopped;

    /// <summary>Lets it show so many milliseconds more.</summary>
    public void Adjust(long milliseconds) => m_startTime -= milliseconds;
}
