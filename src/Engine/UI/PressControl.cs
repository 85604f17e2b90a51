/*
 * Squashes a face while a finger is down and lets it swing back on release, with one routine at a
 * time moving one shared transform. PointerDown runs GiveWay and PointerUp runs SpringBack; Settle
 * restores full size and forgets the face.
 */
using System.Collections;

namespace Pebblewick.Engine;

/// <summary>A control that is clicked. It gives way under the finger and springs back.</summary>
public abstract class PressControl : Control, IPointerDown, IPointerUp, IPointerClick
{
    const float Depth = .07f, SecondsDown = .06f, SecondsUp = .35f;

    Routine? m_motion;
    Transform? m_face;

    public virtual void PointerDown(PointerEvent e)
    {
        if (Reacts)
            Move(GiveWay());
    }

    public virtual void PointerUp(PointerEvent e)
    {
        // Asks for a pressed face and not for Reacts, so a control that stops reacting under the
        // finger still springs back.
        if (m_face != null)
            Move(SpringBack());
    }

    void IPointerClick.PointerClick(PointerEvent e)
    {
        if (Reacts)
            Click();
    }

    /// <summary>Does what a click does.</summary>
    public abstract void Click();

    protected internal override void OnDisable() => Settle();

    void Move(IEnumerator steps)
    {
        if (m_motion != null)
            StopRoutine(m_motion);
        m_motion = StartRoutine(steps);
    }

    IEnumerator GiveWay()
    {
        // A new press can cut off a swing, so the old face gets its size back before another is
        // chosen.
        Settle();
        m_face = Target.Alive() ? Target.Transform : Transform;
        for (float at = 0; at < 1; at += Time.Delta / SecondsDown)
        {
            m_face.Squash = 1 - Depth * at;
            yield return null;
        }
        m_face.Squash = 1 - Depth;
    }

    IEnumerator SpringBack()
    {
        // Released at a Squash of .99, it still swings from .035, half of Depth.
        float depth = Math.Max(1 - m_face!.Squash, Depth / 2);   // a short tap is seen, too
        for (float at = 0; at < 1; at += Time.Delta / SecondsUp)
        {
            m_face.Squash = 1 - depth * MathF.Exp(-5 * at) * MathF.Cos(10 * at);
            yield return null;
        }
        Settle();
    }

    void Settle()
    {
        if (m_face != null)
            m_face.Squash = 1;
        m_face = null;
    }
}
