/*
 * Routines stay in one list from Start until Update finds them done. Stopping one leaves it there,
 * so indexes stay valid while steps and finally blocks start or stop others.
 */
using System.Collections;

namespace Pebblewick.Engine;

/// <summary>Moves all routines a step a frame, in the order in which they began.</summary>
sealed class RoutineRunner
{
    readonly List<Routine> m_routines = [];

    public Routine Start(Component owner, IEnumerator steps)
    {
        if (!owner.ActiveAndEnabled)
            throw new InvalidOperationException($"{owner.GetType().Name} on \"{owner.Object.Name}\" is switched off and can't run a routine.");
        var routine = new Routine(owner, steps);
        // Listed before its first step, so routines which that step starts come after it.
        m_routines.Add(routine);
        routine.Step();
        return routine;
    }

    public void Stop(Component owner, IEnumerator steps) => m_routines.Find(routine => routine.Owner == owner && routine.Steps == steps)?.Stop();

    public void StopAll(Component owner)
    {
        // By index, since a finally block may start a routine, and a foreach would throw once the
        // list has grown.
        for (int i = 0; i < m_routines.Count; i++)
        {
            if (m_routines[i].Owner == owner)
                m_routines[i].Stop();
        }
    }

    public void Update()
    {
        int count = m_routines.Count;   // what starts meanwhile has had its first step
        for (int i = 0; i < count; i++)
            m_routines[i].Step();
        m_routines.RemoveAll(static routine => routine.Done);
    }
}
