namespace Pebblewick.Engine;

/// <summary>Fits the design size into the screen.</summary>
public sealed class CanvasScaler : Component
{
    public Vector2 Reference = new(1080, 2400);

    /// <summary>0 keeps the width of the design, 1 its height; the other side shows more or less.</summary>
    public float Match;
}
