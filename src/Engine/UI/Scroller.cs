namespace Pebblewick.Engine;

/// <summary>
/// Moves what lies in its rectangle with a finger or the wheel, and clips it. A drag along an axis that it doesn't scroll goes to
/// the scroller around it. Drags can also be handed to it by code.
/// </summary>
public abstract class Scroller : Component, IPointerDrag, IPointerWheel
{
    const float WheelWay = 240;

    Glide m_across, m_up;
    Scroller? m_other;
    PointerEvent? m_drag;

    /// <summary>Glides on after the finger left.</summary>
    public bool Inertia = true;

    private protected bool Dragged { get; private set; }

    /// <summary>True from a touch until the content has come to rest; only then may it stand beyond an end.</summary>
    private protected bool Loose { get; private set; }

    /// <summary>Whether it moves along an axis, 0 across and 1 upwards.</summary>
    public abstract bool Scrolls(int axis);

    /// <summary>How far the content stands beyond an end: above 0 when it has to go left or down to come back.</summary>
    private protected abstract float Beyond(int axis);

    private protected abstract void Shift(int axis, float by);

    protected internal override void Awake() => Object.GetOrAdd<RectMask>();

    protected internal override void OnEnable() => Host.Current.Fingers.Down += Catch;

    protected internal override void OnDisable()
    {
        Host.Current.Fingers.Down -= Catch;
        if (m_drag != null)
            EndDrag(m_drag);
        Stop();
    }

    /// <summary>Ends a glide.</summary>
    public virtual void Stop()
    {
        m_across.Stop();
        m_up.Stop();
    }

    /// <summary>A finger on a gliding content holds it, whatever else it presses there.</summary>
    void Catch(Finger finger)
    {
        if ((m_across.Moving || m_up.Moving) && Object.Rect.Rect.Contains(Object.Rect.FromScreen(finger.ScreenPosition)))
            Stop();
    }

    public virtual void BeginDrag(PointerEvent e)
    {
        Vector2 way = e.Finger.ScreenPosition - e.Finger.StartPosition;
        int axis = Math.Abs(way.X) > Math.Abs(way.Y) ? 0 : 1;
        m_drag = e;
        m_other = ActiveAndEnabled && Scrolls(axis) ? null : Around(axis);
        m_other?.BeginDrag(e);
        if (m_other != null || !ActiveAndEnabled)
            return;
        Stop();
        Dragged = Loose = true;
    }

    /// <summary>The nearest scroller above that moves along an axis.</summary>
    Scroller? Around(int axis)
    {
        Scroller? around = this;
        do
            around = around.Transform.Parent?.Object.FindUp<Scroller>();
        while (around != null && !(around.ActiveAndEnabled && around.Scrolls(axis)));
        return around;
    }

    public void Drag(PointerEvent e)
    {
        m_other?.Drag(e);
        if (!Dragged)
            return;
        RectTransform rect = Object.Rect;
        Vector2 way = rect.FromScreen(e.Finger.ScreenPosition) - rect.FromScreen(e.Finger.ScreenPosition - e.Delta);
        for (int axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis) && way[axis] != 0)
                Shift(axis, On(axis).Follow(way[axis], Beyond(axis), rect.Size[axis]));
        }
    }

    public virtual void EndDrag(PointerEvent e)
    {
        m_other?.EndDrag(e);
        (m_other, m_drag) = (null, null);
        if (Dragged && !Inertia)
            Stop();
        Dragged = false;
    }

    public virtual void PointerWheel(PointerEvent e)
    {
        if (!Scrolls(1) && Around(1) is { } other)
        {
            other.PointerWheel(e);
            return;
        }
        Loose = true;
        if (Scrolls(1))
            m_up.Push(-e.Wheel * WheelWay);
        else
            m_across.Push(e.Wheel * WheelWay);
    }

    /// <summary>Units a second of the finger or of the glide.</summary>
    private protected float SpeedOn(int axis) => On(axis).Speed;

    ref Glide On(int axis) => ref axis == 0 ? ref m_across : ref m_up;

    protected internal override void Update()
    {
        if (Time.Delta <= 0)
            return;
        bool still = !Dragged;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis))
                continue;
            ref Glide glide = ref On(axis);
            if (Dragged)
            {
                glide.Track(Time.Delta);
                continue;
            }
            float beyond = Beyond(axis);
            if (beyond == 0 && !glide.Moving)
                continue;
            // Only what a finger moved swings back; a content that got another size stands in its place at once.
            Shift(axis, Loose ? glide.Step(Time.Delta, beyond) : -beyond);
            still = false;
        }
        if (still)
            Loose = false;
    }
}
