namespace Pebblewick.Engine;

/// <summary>A texture that is in no atlas: a picture of the screen, a downloaded one.</summary>
public class RawImage : Graphic
{
    public Texture? Texture;

    /// <summary>The shown part in fractions of the texture, from its top left.</summary>
    public Rect Part = new(0, 0, 1, 1);

    protected internal override void Draw(Painter painter)
    {
        if (Texture != null)
            painter.Region(Texture, Bounds, Part, Color);
    }
}
