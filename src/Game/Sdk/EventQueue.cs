using System.Collections.Concurrent;

namespace Pebblewick;

/// <summary>Brings events to their sink on another thread, so that no frame waits for it. When the sink hangs, later events are lost.</summary>
public sealed class EventQueue(IEventSink sink)
{
    const int MostWaiting = 10_000;

    /// <summary>How long the program may wait at its end for the last events.</summary>
    public static readonly TimeSpan LastPatience = TimeSpan.FromSeconds(.2);

    readonly ConcurrentQueue<string> m_lines = [];
    int m_waiting, m_isWriting;

    /// <param name="to">The service for which the event is meant.</param>
    public void Send(string to, string eventName, IEnumerable<KeyValuePair<string, object?>>? values = null)
    {
        if (Volatile.Read(ref m_waiting) >= MostWaiting)
            return;
        var entry = new Dictionary<string, object?> { ["time"] = Time.UtcNow, ["to"] = to, ["event"] = eventName };
        if (values != null)
            entry["values"] = new Dictionary<string, object?>(values);
        m_lines.Enqueue(GameSerialization.ToArborJson(entry, prettyPrint: false));
        Interlocked.Increment(ref m_waiting);
        if (Interlocked.Exchange(ref m_isWriting, 1) == 0)
            ThreadPool.QueueUserWorkItem(static queue => queue.Write(), this, preferLocal: false);
    }

    /// <summary>Gives the sink a last moment before the program ends.</summary>
    public void Finish(TimeSpan patience) => SpinWait.SpinUntil(() => Volatile.Read(ref m_waiting) == 0, patience);

    void Write()
    {
        do
        {
            while (m_lines.TryDequeue(out string? line))
            {
                try
                {
                    sink.Write(line);
                }
                catch (Exception error)
                {
                    Log.WarnOnce($"Events are lost: {error.Message}");
                }
                Interlocked.Decrement(ref m_waiting);
            }
            Interlocked.Exchange(ref m_isWriting, 0);   // others see it before the look at the queue, or nobody would write what comes just now
        }
        while (!m_lines.IsEmpty && Interlocked.Exchange(ref m_isWriting, 1) == 0);
    }
}
