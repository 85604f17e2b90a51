using System.Collections.Concurrent;

namespace Pebblewick.Engine;

/// <summary>Brings awaited work back to the main thread: what has finished goes on at one fixed place in the frame.</summary>
sealed class Loop : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> m_posted = new();

    internal void Install() => SetSynchronizationContext(this);

    public override void Post(SendOrPostCallback work, object? state) => m_posted.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state) => work(state);

    /// <summary>Runs what was there at the start; what it posts itself belongs to the next frame.</summary>
    internal void Run()
    {
        for (int left = m_posted.Count; left > 0 && m_posted.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error)
            {
                Log.Error("Awaited work", error);
            }
        }
    }
}
