namespace Pebblewick.Engine;

/// <summary>Moves the camera on its object against the fingers that drag the world, and lets it glide on.</summary>
public sealed class DragCamera : Component
{
    Vector2 m_owed, m_last;
    int m_fingers;
    Tween? m_move;

    /// <summary>How far it goes for the way of the fingers.</summary>
    public float Sensitivity = 1;

    /// <summary>How fast it makes up for the way it owes: the higher, the sooner; below 0 at once.</summary>
    public float Damping = 14;

    /// <summary>0 to 1: how much of its speed it keeps when the fingers rest or leave.</summary>
    public float Inertia = .75f;

    /// <summary>On its way by <see cref="MoveTo"/>; fingers don't move it then.</summary>
    public bool Moving => m_move is { IsPlaying: true };

    /// <summary>Moves to a point of the world, at once or over some seconds. An earlier move ends where it stands.</summary>
    public void MoveTo(Vector3 world, float seconds = 0, Action? done = null)
    {
        Tween? earlier = m_move;
        Tween move = m_move = Tween.Move(Transform, world, seconds, local: false).OnComplete(() => done?.Invoke()).Play();
        m_owed = default;
        earlier?.Cut();
        if (seconds <= 0)
            move.Kill(complete: true);
    }

    /// <summary>Gives up the way that it owes on an axis, because there it can't go on.</summary>
    internal void Drop(int axis) => m_owed[axis] = 0;

    protected internal override void OnDisable() => (m_owed, m_fingers) = (default, 0);

    protected internal override void Update()
    {
        Vector2 way = Way();
        if (Moving || Object.Get<Camera>() is not { } camera)
            return;
        Vector3 world = camera.ScreenToWorld(default) - camera.ScreenToWorld(new(way, 0));
        m_owed += new Vector2(world.X, world.Y) * Sensitivity;
        if (m_owed == default)
            return;
        Vector2 step = Damping < 0 ? m_owed : m_owed * (1 - MathF.Exp(-Damping * Time.Delta));
        Transform.Position += new Vector3(step, 0);
        m_owed -= step;
        if (way == default && Damping > 0)
            m_owed += step * Math.Clamp(Inertia, 0, 1);
        if (m_owed.LengthSquared() < .25f)
            m_owed = default;
    }

    /// <summary>How far the fingers went since the last frame, all together, in screen pixels.</summary>
    Vector2 Way()
    {
        Vector2 sum = default;
        int count = 0, fingers = 0;
        bool moved = false;
        IReadOnlyList<Finger> held = Host.Current.Fingers.Held;
        for (int i = 0; i < held.Count; i++)
        {
            if (held[i].StartedOverUI)
                continue;
            // A first finger catches a glide.
            if (m_fingers == 0 && fingers == 0)
                m_owed = default;
            fingers |= 1 << held[i].Index;
            moved |= held[i].Moved;
            sum += held[i].ScreenPosition;
            count++;
        }
        Vector2 middle = count > 0 ? sum / count : default;
        Vector2 way = moved && fingers == m_fingers ? middle - m_last : default;
        (m_fingers, m_last) = (fingers, middle);
        return way;
    }
}
