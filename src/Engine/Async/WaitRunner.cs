/*
 * Each wait is a task source that Add lists and Update asks once a pass, until it ends with a
 * result, an error or a cancellation.
 */
namespace Pebblewick.Engine;

/// <summary>Ends the waits of <see cref="Wait"/>, in the order in which they began.</summary>
sealed class WaitRunner
{
    readonly List<Waiting?> m_waiting = [];

    sealed class Waiting(SceneObject? owner, Func<bool>? condition, float time) : TaskCompletionSource
    {
        /// <summary>
        /// A wait begun in frame 7 ends in frame 8 at the earliest, even with a time of 0.
        /// </summary>
        readonly int m_frame = Time.Frame;

        /// <summary>Ends the task when it is time; whoever awaits it runs inside this call.</summary>
        public bool TryEnd()
        {
            try
            {
                if (owner is { Destroyed: true })
                    SetCanceled();
                else if (Time.Frame > m_frame && Time.Now >= time && (condition == null || condition()))
                    SetResult();
                else
                    return false;
            }
            catch (Exception error)
            {
                // A condition that throws ends its wait, and the awaiter gets the error.
                TrySetException(error);
            }
            return true;
        }
    }

    public Task Add(SceneObject? owner, Func<bool>? condition, float time)
    {
        var waiting = new Waiting(owner, condition, time);
        if (owner is { Destroyed: true })
            waiting.SetCanceled();
        else
            m_waiting.Add(waiting);
        return waiting.Task;
    }

    public void Update()
    {
        int count = m_waiting.Count, left = 0;
        for (int i = 0; i < count; i++)
        {
            Waiting waiting = m_waiting[i]!;
            m_waiting[i] = null;
            if (!waiting.TryEnd())
                m_waiting[left++] = waiting;
        }
        // Waits added during the loop lie from count on and slide down here. With A, B, C, if B
        // ends and adds D, C moves to 1, left is 2, and removing one slot puts D at 2.
        m_waiting.RemoveRange(left, count - left);
    }
}
