using System.Collections;

namespace Pebblewick.Engine;

/// <summary>A running routine of a component.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> m_steps = new();
    float m_until;
    int m_frame = -1;
    Routine? m_other;
    bool m_running;

    internal Routine(Component owner, IEnumerator steps)
    {
        (Owner, Steps) = (owner, steps);
        m_steps.Push(steps);
    }

    internal Component Owner { get; }
    internal IEnumerator Steps { get; }

    /// <summary>True once it has come to its end or was stopped.</summary>
    public bool Done { get; private set; }

    /// <summary>Goes on to the next point at which it has to wait.</summary>
    internal void Step()
    {
        if (Done || m_running || Time.Frame == m_frame || Time.Now < m_until || m_other is { Done: false })
            return;
        if (!Owner.ActiveAndEnabled)
        {
            Stop();
            return;
        }
        m_frame = Time.Frame;
        m_running = true;
        try
        {
            while (!Done && !Advance())
            {
            }
        }
        catch (Exception error)
        {
            Log.Error($"Routine of {Owner.GetType().Name} on \"{Owner.Object.Name}\"", error);
            Done = true;
        }
        m_running = false;
        if (Done)
            Stop();
    }

    /// <summary>One step of the innermost steps; true when there is something to wait for.</summary>
    bool Advance()
    {
        IEnumerator steps = m_steps.Peek();
        if (!steps.MoveNext())
        {
            m_steps.Pop();
            (steps as IDisposable)?.Dispose();
            Done = m_steps.Count == 0;
            return false;
        }
        switch (steps.Current)
        {
            case null:
                return true;
            case WaitSeconds wait:
                m_until = Time.Now + wait.Seconds;
                return true;
            case Routine other:
                m_other = other;
                return !other.Done;
            case IEnumerator inner:
                m_steps.Push(inner);
                return false;
            default:
                throw new InvalidOperationException($"A routine can't wait for a {steps.Current.GetType().Name}.");
        }
    }

    /// <summary>Ends it where it is; its finally blocks still run.</summary>
    internal void Stop()
    {
        Done = true;
        if (m_running)
            return;
        while (m_steps.TryPop(out IEnumerator? steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Error($"End of a routine of {Owner.GetType().Name}", error);
            }
        }
    }
}

/// <summary>Yielded by a routine: goes on after this much game time.</summary>
public sealed record WaitSeconds(float Seconds);
