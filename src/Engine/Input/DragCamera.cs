namespace Pebblewick.Engine;

/// <summary>Moves the camera on its object against the fingers that drag the world, and lets it glide on when they leave.</summary>
public sealed class DragCamera : Component
{
    /// <summary>How soon the speed of the fingers is known: a finger that rests before it leaves lets nothing glide.</summary>
    const float Notice = 30;

    /// <summary>How softly a glide ends at the edge.</summary>
    const float Landing = 9;

    /// <summary>World units a second below which it rests.</summary>
    const float Rest = 8;

    Vector2 m_speed, m_last;
    int m_fingers;
    Tween? m_move;

    /// <summary>How far it goes for the way of the fingers.</summary>
    public float Sensitivity = 1;

    /// <summary>How soon a glide ends: the higher, the sooner; below 0 there is none.</summary>
    public float Damping = 14;

    /// <summary>0 to 1: how much of the damping a glide is spared.</summary>
    public float Inertia = .75f;

    /// <summary>The camera is on its way by <see cref="MoveTo"/>; fingers don't move it then.</summary>
    public bool Moving => m_move is { IsPlaying: true };

    /// <summary>Moves to a point of the world, at once or over some seconds. An earlier move ends where it stands.</summary>
    public void MoveTo(Vector3 world, float seconds = 0, Action? done = null)
    {
        Tween? earlier = m_move;
        Tween move = m_move = Tween.Move(Transform, world, seconds, local: false).OnComplete(() => done?.Invoke()).Play();
        m_speed = default;
        earlier?.Cut();
        if (seconds <= 0)
            move.Kill(complete: true);
    }

    protected internal override void OnDisable() => (m_speed, m_fingers) = (default, 0);

    protected internal override void Update()
    {
        Vector2 way = Way();
        if (Moving || Time.Delta <= 0 || Object.Get<Camera>() is not { } camera)
            return;
        if (m_fingers == 0)
        {
            Glide(camera);
            return;
        }
        Vector3 world = (camera.ScreenToWorld(default) - camera.ScreenToWorld(new(way, 0))) * Sensitivity;
        Transform.Position += world;
        m_speed = Vector2.Lerp(m_speed, new Vector2(world.X, world.Y) / Time.Delta, 1 - MathF.Exp(-Notice * Time.Delta));
    }

    void Glide(Camera camera)
    {
        if (Damping <= 0 || Inertia <= 0 || m_speed.LengthSquared() < Rest * Rest)
            m_speed = default;
        if (m_speed == default)
            return;
        if (Object.Get<CameraEdge>() is { } edge)
        {
            (Vector2 low, Vector2 high) = edge.Room(camera);
            Vector2 place = new(Transform.Position.X, Transform.Position.Y);
            m_speed = Vector2.Clamp(m_speed, Vector2.Min((low - place) * Landing, default), Vector2.Max((high - place) * Landing, default));
        }
        Transform.Position += new Vector3(m_speed * Time.Delta, 0);
        m_speed *= MathF.Exp(-Damping * (1 - Math.Min(Inertia, 1)) * Time.Delta);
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
            if (!held[i].DragsWorld)
                continue;
            // A first finger catches a glide.
            if (m_fingers == 0 && fingers == 0)
                m_speed = default;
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
