/*
 * Tells the time of day, and counts real time from the start of the process, without the pauses.
 */
using System.Diagnostics;

namespace Pebblewick.Engine.Desktop;

sealed class DesktopClock : IClock
{
    readonly Stopwatch m_running = Stopwatch.StartNew();
    /// <summary>
    /// The seconds the process had already run when this clock was made.
    /// </summary>
    readonly double m_before = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    public DateTime UtcNow => DateTime.UtcNow;
    public double RealTime => m_before + m_running.Elapsed.TotalSeconds;
    public DateTime ToLocal(DateTime utc) => utc.ToLocalTime();
    public DateTime ToUtc(DateTime local) => local.ToUniversalTime();

    /// <summary>
    /// Comes after every frame, mostly with the same value; starting a running Stopwatch or
    /// stopping a stopped one changes nothing.
    /// </summary>
    public void SetPaused(bool paused)
    {
        if (paused)
            m_running.Stop();
        else
            m_running.Start();
    }
}
