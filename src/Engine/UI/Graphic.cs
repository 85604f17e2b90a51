namespace Pebblewick.Engine;

/// <summary>A drawable of the interface; it fills its rectangle.</summary>
public abstract class Graphic : Drawable
{
    /// <summary>Whether a finger meets it.</summary>
    public bool Touchable = true;

    /// <summary>Makes the touched rectangle smaller on each side, or larger when negative: left, bottom, right, top.</summary>
    public Vector4 TouchInset;

    /// <summary>A finger meets it only in here.</summary>
    public Collider? TouchShape;

    [NotCopied] public RectTransform Rect => Object.Rect;

    public override Rect Bounds => Rect.Rect;

    public override bool Hit(Vector2 point)
    {
        if (!Touchable)
            return false;
        point *= Transform.Squash;   // what gives way under a finger is still met at its edge
        if (TouchShape.Alive())
            return TouchShape.Contains(point);
        Rect bounds = Bounds;
        return Engine.Rect.FromMinMax(bounds.Min + new Vector2(TouchInset.X, TouchInset.Y), bounds.Max - new Vector2(TouchInset.Z, TouchInset.W)).Contains(point);
    }

    /// <summary>The size that its content would like on an axis, 0 across and 1 upwards; the height may follow from the width.</summary>
    protected internal virtual float Preferred(int axis) => 0;

    /// <summary>To be called when <see cref="Preferred"/> may answer something else.</summary>
    protected void ContentChanged()
    {
        if (Object?.Transform is RectTransform rect)
            Host.Current.Layout.Changed(rect);
    }
}
