namespace Pebblewick.Engine;

/// <summary>Anything that is seen: sprites, interface graphics, labels, particles.</summary>
public abstract class Drawable : Component
{
    public Color Color = Color.White;
    public Material? Material;

    /// <summary>The rectangle that it fills in its own space, for culling and for fingers.</summary>
    public abstract Rect Bounds { get; }

    /// <summary>All that its quads may cover, when that is more than <see cref="Bounds"/>.</summary>
    protected internal virtual Rect Painted => Bounds;

    /// <summary>Hands its quads to the painter, which knows its place, its transparency and its clipping.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Whether a point of its own space meets it.</summary>
    public virtual bool Hit(Vector2 point) => Bounds.Contains(point);
}
