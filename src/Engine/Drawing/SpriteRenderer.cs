namespace Pebblewick.Engine;

/// <summary>A sprite in the world: 100 pixels a unit, so it stands at scale 100 to be seen pixel for pixel.</summary>
public sealed class SpriteRenderer : Drawable
{
    public const float PixelsPerUnit = 100;

    public Sprite? Sprite;

    /// <summary>Draws above lower orders, over sprites and canvases alike.</summary>
    public int Order;

    public bool FlipX, FlipY;

    /// <summary>Stretches a nine-slice over <see cref="Size"/> instead of drawing the sprite in its own size.</summary>
    public bool Sliced;

    /// <summary>In units; counts for sliced sprites.</summary>
    public Vector2 Size;

    public override Rect Bounds => throw new NotImplementedException();

    protected internal override void Draw(Painter painter) => throw new NotImplementedException();
}
