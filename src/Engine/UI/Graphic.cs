namespace Pebblewick.Engine;

/// <summary>A drawable of the interface; it fills its rectangle.</summary>
public abstract class Graphic : Drawable
{
    /// <summary>Whether a finger meets it.</summary>
    public bool Touchable = true;

    /// <summary>Makes the touched rectangle smaller on each side, or larger when negative: left, bottom, right, top.</summary>
    public Vector4 TouchInset;

    [NotCopied] public RectTransform Rect => Object.Rect;

    public override Rect Bounds => Rect.Rect;
}
