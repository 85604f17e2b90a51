namespace Pebblewick.Engine;

/// <summary>A sprite in the interface. One with borders is drawn as a nine-slice.</summary>
public class Image : Graphic
{
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ContentChanged();
        }
    }

    /// <summary>Fits the sprite into the rectangle without distorting it.</summary>
    public bool KeepAspect;

    public ImageFill Fill;

    /// <summary>The shown part, 0 to 1, when <see cref="Fill"/> is set. What is not a number, like 0 of 0 steps, counts as 0.</summary>
    public float FillAmount { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Fills from the right, the top, or counter-clockwise.</summary>
    public bool FillReversed;

    /// <summary>Takes the size of the sprite.</summary>
    public void SetNativeSize()
    {
        if (Sprite is { Loaded: true })
            Rect.Size = Sprite.Size;
    }

    protected internal override float Preferred(int axis)
    {
        if (Sprite is not { Loaded: true })
            return 0;
        Vector4 border = Sprite.Border;
        return border == default ? Sprite.Size[axis] : axis == 0 ? border.X + border.Z : border.Y + border.W;
    }

    protected internal override Rect Painted => Sprite == null ? Bounds : new SpriteArea(Sprite, Bounds).Reach;

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not { Loaded: true })
        {
            if (Sprite != null)
                painter.Sprite(Sprite, Bounds);
            return;
        }
        Rect area = KeepAspect ? Inside(Bounds, Sprite.Size) : Bounds;
        var drawn = new SpriteArea(Sprite, area);
        if (Material is { Kind: MaterialKind.Sweep })
            drawn.DrawSector(painter, Color, Material.Angle / 360, 1);
        else if (Fill == ImageFill.Radial)
            drawn.DrawSector(painter, Color, FillReversed ? 1 - FillAmount : 0, FillReversed ? 1 : FillAmount);
        else if (Fill == ImageFill.None)
            drawn.Draw(painter, Color, SpriteArea.Everywhere);
        else if (FillAmount > 0)
            DrawBar(painter, area, Fill == ImageFill.Horizontal ? 0 : 1);
    }

    static Rect Inside(Rect bounds, Vector2 size)
    {
        float scale = Math.Min(bounds.Width / size.X, bounds.Height / size.Y);
        Vector2 fitted = size * scale;
        return new(bounds.Center.X - fitted.X / 2, bounds.Center.Y - fitted.Y / 2, fitted.X, fitted.Y);
    }

    /// <summary>A nine-slice keeps its round ends at any length that has room for them; any other picture is cut.</summary>
    void DrawBar(Painter painter, Rect area, int axis)
    {
        Vector4 border = Sprite!.Border;
        float ends = (axis == 0 ? border.X + border.Z : border.Y + border.W) / area.Size[axis];
        float length = ends > 0 ? Math.Clamp(ends, FillAmount, 1) : 1;
        Rect seen = length > FillAmount ? Until(FillAmount, SpriteArea.Everywhere) : SpriteArea.Everywhere;
        new SpriteArea(Sprite, Until(length, area)).Draw(painter, Color, seen);

        Rect Until(float part, Rect rect)
        {
            float way = area.Size[axis] * part;
            return FillReversed
                ? Engine.Rect.FromMinMax(rect.Min.With(axis, area.Max[axis] - way), rect.Max)
                : Engine.Rect.FromMinMax(rect.Min, rect.Max.With(axis, area.Min[axis] + way));
        }
    }
}
