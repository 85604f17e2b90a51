namespace Pebblewick.Engine;

/// <summary>A plain area in its colour, like the dimming behind a window.</summary>
public sealed class Shade : Graphic
{
    protected internal override void Draw(Painter painter) => painter.Region(Texture.White, Bounds, default, Color);
}
