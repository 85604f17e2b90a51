namespace Pebblewick.Engine;

/// <summary>
/// Shows what lies below it in the tree only where its own sprite is solid. The sprite fills the rectangle, or stands in the world
/// in its own size. Of several inside each other the innermost gives the shape, the others cut off what lies outside their sprites.
/// </summary>
public sealed class SpriteMask : Component
{
    public Sprite? Sprite;

    /// <summary>Where the picture lies in this object's own space.</summary>
    internal Rect Area
    {
        get
        {
            Vector2 size = Sprite!.Size;
            Rect all = Transform is RectTransform rect
                ? rect.Rect
                : new(-size.X / 2 / SpriteRenderer.PixelsPerUnit, -size.Y / 2 / SpriteRenderer.PixelsPerUnit, size.X / SpriteRenderer.PixelsPerUnit, size.Y / SpriteRenderer.PixelsPerUnit);
            Vector2 scale = all.Size / size;
            return Rect.FromMinMax(all.Min + Sprite.Drawn.Min * scale, all.Min + Sprite.Drawn.Max * scale);
        }
    }

    /// <summary>From this object's own space to the fractions of the texture.</summary>
    internal Matrix3x2 Uv
    {
        get
        {
            Rect area = Area, uv = Sprite!.Uv;
            Vector2 scale = new(uv.Width / area.Width, -uv.Height / area.Height);
            return Matrix3x2.CreateTranslation(-area.X, -area.Top) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(uv.X, uv.Y);
        }
    }
}
