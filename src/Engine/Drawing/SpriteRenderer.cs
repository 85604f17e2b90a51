namespace Pebblewick.Engine;

/// <summary>A sprite in the world: 100 pixels a unit, so it stands at scale 100 to be seen pixel for pixel.</summary>
public sealed class SpriteRenderer : Drawable
{
    public const float PixelsPerUnit = 100;

    public Sprite? Sprite;

    /// <summary>Draws above lower orders, over sprites and canvases alike.</summary>
    public int Order;

    /// <summary>Stretches a nine-slice over <see cref="Size"/> instead of drawing the sprite in its own size.</summary>
    public bool Sliced;

    /// <summary>The size in units; counts for sliced sprites.</summary>
    public Vector2 Size;

    public override Rect Bounds => Centered(Pixels / PixelsPerUnit);

    protected internal override Rect Painted
    {
        get
        {
            if (Sprite == null)
                return Bounds;
            Rect reach = new SpriteArea(Sprite, Centered(Pixels)).Reach;
            return Rect.FromMinMax(reach.Min / PixelsPerUnit, reach.Max / PixelsPerUnit);
        }
    }

    Vector2 Pixels => Sliced ? Size * PixelsPerUnit : Sprite switch
    {
        null => default,
        { Loaded: true } => Sprite.Size,
        _ => new(MissingSprite.Side),
    };

    static Rect Centered(Vector2 size) => new(-size.X / 2, -size.Y / 2, size.X, size.Y);

    protected internal override void Draw(Painter painter)
    {
        if (Sprite == null)
            return;
        painter.Scale(new Vector2(1 / PixelsPerUnit));
        Rect pixels = Centered(Pixels);
        var area = new SpriteArea(Sprite, pixels);
        if (!Sprite.Loaded)
            painter.Sprite(Sprite, pixels);
        else if (Material is { Kind: MaterialKind.Sweep })
            area.DrawSector(painter, Color, Material.Angle / 360, 1);
        else if (Sliced)
            area.Draw(painter, Color, SpriteArea.Everywhere);
        else
            painter.Sprite(Sprite, pixels);
    }
}
