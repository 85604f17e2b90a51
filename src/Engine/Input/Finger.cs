namespace Pebblewick.Engine;

/// <summary>A finger on the screen; the mouse is number 0.</summary>
public sealed class Finger
{
    /// <summary>How far it may slip, in screen pixels on either axis, and still count as resting.</summary>
    const float Slip = 5;

    public int Index { get; internal init; }

    /// <summary>Screen pixels from the bottom left.</summary>
    public Vector2 ScreenPosition { get; private set; }

    public Vector2 StartPosition { get; private set; }

    /// <summary>Whether it is on the screen, or the mouse button is down.</summary>
    public bool Down { get; private set; }

    /// <summary>Whether it has left its place since it went down; it may have come back.</summary>
    public bool Moved { get; private set; }

    /// <summary>Whether it is a real one, which covers what lies below it, and not the mouse.</summary>
    public bool Touch { get; private set; }

    /// <summary>Whether the interface is under it now.</summary>
    public bool OverUI => Host.Current.Pointers.OverUI(ScreenPosition);

    /// <summary>Whether the interface was under it when it went down.</summary>
    public bool StartedOverUI { get; private set; }

    /// <summary>Whether it moves the world: it went down on it, or on something that <see cref="DragThrough"/> lets through.</summary>
    public bool DragsWorld { get; private set; }

    /// <summary>Whether it was one of two that pinched; such a finger taps nothing.</summary>
    internal bool Pinched { get; set; }

    internal void Press(Vector2 screen, bool touch)
    {
        (ScreenPosition, StartPosition, Down, Moved, Pinched, Touch) = (screen, screen, true, false, false, touch);
        StartedOverUI = OverUI;
        DragsWorld = !Host.Current.Pointers.HoldsWorld(screen);
    }

    internal void MoveTo(Vector2 screen)
    {
        ScreenPosition = screen;
        Vector2 way = Vector2.Abs(screen - StartPosition);
        Moved |= Down && (way.X > Slip || way.Y > Slip);
    }

    internal void Lift() => Down = false;
}
