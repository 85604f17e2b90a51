namespace Pebblewick.Engine;

/// <summary>
/// Gestures over the whole screen, told after the interface had its turn. A move is told only past 5 screen pixels and then at
/// every frame until the release; a tap comes before its release.
/// </summary>
public sealed class Fingers
{
    /// <summary>How much a notch of the wheel spreads.</summary>
    const float Notch = 1.1f;

    readonly List<Finger> m_all = [], m_held = [];
    float m_span;

    public Action<Finger>? Down;

    /// <summary>At every frame until the release.</summary>
    public Action<Finger>? Stayed;

    public Action<Finger>? Moved;
    public Action<Finger>? Tapped;
    public Action<Finger>? Up;

    /// <summary>Two fingers spread (above 1) or pinched (below 1), or the wheel turned, about a screen point.</summary>
    public Action<float, Vector2>? Pinched;

    /// <summary>The fingers that are down, the earliest first.</summary>
    public IReadOnlyList<Finger> Held => m_held;

    internal Finger this[int index]
    {
        get
        {
            foreach (Finger known in m_all)
            {
                if (known.Index == index)
                    return known;
            }
            var finger = new Finger { Index = index };
            m_all.Add(finger);
            return finger;
        }
    }

    internal void Press(Finger finger)
    {
        m_held.Add(finger);
        m_span = 0;
        Tell(Down, finger);
    }

    /// <param name="moved">It went on since the last frame.</param>
    internal void Release(Finger finger, bool moved)
    {
        if (finger.Moved && moved)
            Tell(Moved, finger);
        else if (!finger.Moved && !finger.Pinched)
            Tell(Tapped, finger);
        finger.Lift();
        m_held.Remove(finger);
        m_span = 0;
        Tell(Up, finger);
    }

    internal void Wheel(Vector2 screen, float notches) => Pinch(MathF.Pow(Notch, notches), screen);

    internal void Update()
    {
        for (int i = 0; i < m_held.Count; i++)
        {
            Finger finger = m_held[i];
            Tell(Stayed, finger);
            if (finger.Moved)
                Tell(Moved, finger);
        }
        if (m_held.Count < 2)
            return;
        (Vector2 a, Vector2 b) = (m_held[0].ScreenPosition, m_held[1].ScreenPosition);
        float span = Math.Max(1, Vector2.Distance(a, b)), before = m_span;
        m_span = span;
        if (before == 0 || span == before)
            return;
        m_held[0].Pinched = m_held[1].Pinched = true;
        Pinch(span / before, (a + b) / 2);
    }

    void Pinch(float factor, Vector2 about) =>
        Listeners.Tell(Pinched, (factor, about), static (listener, pinch) => listener(pinch.factor, pinch.about), "Pinch");

    static void Tell(Action<Finger>? listeners, Finger finger) => Listeners.Tell(listeners, finger, static (listener, finger) => listener(finger), "Finger");
}
