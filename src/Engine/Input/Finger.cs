namespace Pebblewick.Engine;

/// <summary>A finger on the screen; the mouse is number 0.</summary>
public sealed class Finger
{
    public int Index { get; internal set; }

    /// <summary>Screen pixels from the bottom left.</summary>
    public Vector2 ScreenPosition { get; internal set; }

    public Vector2 StartPosition { get; internal set; }

    /// <summary>Whether the interface is under it now.</summary>
    public bool OverUI => Host.Current.Pointers.OverUI(ScreenPosition);
}
