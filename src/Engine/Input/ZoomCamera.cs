namespace Pebblewick.Engine;

/// <summary>Brings the camera on its object nearer or farther, by two fingers, the wheel or code.</summary>
public sealed class ZoomCamera : Component
{
    /// <summary>So near to the target it counts as there.</summary>
    const float Near = .1f;

    float? m_target;
    Vector2? m_about;
    Tween? m_move;

    /// <summary>The <see cref="Camera.OrthographicSize"/> that it goes to: a larger one shows more of the world.</summary>
    [NotCopied]
    public float Target
    {
        get => m_target ?? Object.Get<Camera>()?.OrthographicSize ?? 0;
        set => GoTo(value, null);
    }

    /// <summary>The camera is on its way by <see cref="ZoomTo"/>; fingers don't zoom then.</summary>
    public bool Moving => m_move is { IsPlaying: true };

    /// <summary>How fast it goes there: the higher, the sooner; below 0 at once.</summary>
    public float Damping = 10;

    public bool Clamp = true;
    public float Min = 600, Max = 2400;

    /// <summary>Whether the wheel zooms, too.</summary>
    public bool Wheel = true;

    /// <summary>Called once when it is there, and then forgotten.</summary>
    [NotCopied] public Action? Reached;

    /// <summary>Goes to a size at once or over some seconds. Another target ends that where it stands.</summary>
    public void ZoomTo(float size, float seconds = 0, Action? done = null)
    {
        size = Limit(size);
        Tween move = Tween.Zoom(Object.Get<Camera>()!, size, seconds).OnComplete(() => done?.Invoke()).Play();
        GoTo(size, move);
        if (seconds <= 0)
            move.Kill(complete: true);
    }

    void GoTo(float target, Tween? move)
    {
        Tween? earlier = m_move;
        (m_target, m_about, m_move) = (target, null, move);
        earlier?.Cut();
    }

    protected internal override void OnEnable() => Host.Current.Fingers.Pinched += Pinch;
    protected internal override void OnDisable() => Host.Current.Fingers.Pinched -= Pinch;

    void Pinch(float factor, Vector2 about)
    {
        if (Moving)
            return;
        IReadOnlyList<Finger> held = Host.Current.Fingers.Held;
        bool wheel = held.Count < 2;
        if (wheel ? !Wheel || Host.Current.Pointers.HoldsWorld(about) : !held[0].DragsWorld || !held[1].DragsWorld)
            return;
        m_target = Limit(Target / factor);
        m_about = about;
    }

    /// <summary>The size at which it sees all inside its <see cref="CameraEdge"/>, and nothing else.</summary>
    public float Widest => Object.Get<CameraEdge>()?.Widest ?? float.MaxValue;

    float Limit(float size) => Clamp ? Math.Min(Math.Clamp(size, Min, Math.Max(Min, Max)), Widest) : size;

    protected internal override void Update()
    {
        if (Moving || Object.Get<Camera>() is not { } camera)
            return;
        float target = Limit(Target), size = camera.OrthographicSize;
        m_target = target;
        if (size != target)
        {
            size = Damping < 0 ? target : size + (target - size) * (1 - MathF.Exp(-Damping * Time.Delta));
            Zoom(camera, MathF.Abs(size - target) < Near / 10 ? target : size);
        }
        if (Reached == null || MathF.Abs(size - target) > Near)
            return;
        Action reached = Reached;
        Reached = null;
        reached();
    }

    /// <summary>Sets what the camera sees. What lay under the fingers stays there.</summary>
    void Zoom(Camera camera, float size)
    {
        Vector3 before = m_about is { } about ? camera.ScreenToWorld(new(about, 0)) : default;
        camera.OrthographicSize = size;
        if (m_about is { } still)
            Transform.Position += before - camera.ScreenToWorld(new(still, 0));
    }
}
