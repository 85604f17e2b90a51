namespace Pebblewick.Engine;

/// <summary>Cuts off what lies outside its rectangle.</summary>
public sealed class RectMask : Component
{
    /// <summary>How far it lets things be seen to the sides, and above and below.</summary>
    public Vector2 Margin;
}
