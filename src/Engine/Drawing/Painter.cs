namespace Pebblewick.Engine;

/// <summary>Corner of a free quad in the space of the drawable.</summary>
public readonly record struct Corner(Vector2 Position, Vector2 Uv, Color Color);

/// <summary>Turns what drawables ask for into the quads of a <see cref="DrawList"/>.</summary>
public sealed class Painter
{
    /// <summary>Screen pixels for one unit of the drawable's space: what is painted at just that size looks sharpest.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>A whole sprite stretched over a rectangle in the space of the drawable, in the drawable's colour.</summary>
    public void Sprite(Sprite sprite, Rect rect) => throw new NotImplementedException();

    /// <summary>A part of a texture; <paramref name="uv"/> is in fractions from the top left.</summary>
    public void Region(Texture texture, Rect rect, Rect uv, Color color) => throw new NotImplementedException();

    /// <summary>A free quad, corners in turn.</summary>
    public void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d) => throw new NotImplementedException();
}
