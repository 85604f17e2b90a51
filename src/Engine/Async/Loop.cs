using System.Collections.Concurrent;

namespace Pebblewick.Engine;

/// <summary>Brings awaited work back to the main thread: what has finished goes on at one fixed place in the frame.</summary>
sealed class Loop : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> m_posted = new();
    int m_jobs;

    /// <summary>Whether jobs run on other threads whose results are still to come.</summary>
    internal bool Working => Volatile.Read(ref m_jobs) > 0;

    internal void Install() => SetSynchronizationContext(this);

    public override void Post(SendOrPostCallback work, object? state) => m_posted.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state) => work(state);

    /// <summary>Runs a job on another thread. Its task ends in the main loop, so nobody sees the end of a quick one too early.</summary>
    internal Task<T> Work<T>(Func<T> job)
    {
        var result = new TaskCompletionSource<T>();
        Interlocked.Increment(ref m_jobs);
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                T value = job();
                Post(_ => result.SetResult(value), null);
            }
            catch (Exception error)
            {
                Post(_ => result.SetException(error), null);
            }
            Interlocked.Decrement(ref m_jobs);   // after the posting, so a finished job is seen by the next frame
        });
        return result.Task;
    }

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
