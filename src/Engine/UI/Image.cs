namespace Pebblewick.Engine;

public enum ImageFill { None, Horizontal, Vertical, Radial }

/// <summary>A sprite in the interface. One with borders is drawn as a nine-slice.</summary>
public class Image : Graphic
{
    public Sprite? Sprite;
    public bool KeepAspect;
    public ImageFill Fill;

    /// <summary>The shown part, 0 to 1, when <see cref="Fill"/> is set.</summary>
    public float FillAmount = 1;

    /// <summary>Fills from the right, the top, or counter-clockwise.</summary>
    public bool FillReversed;

    /// <summary>Takes the size of the sprite.</summary>
    public void SetNativeSize() => throw new NotImplementedException();

    protected internal override void Draw(Painter painter) => throw new NotImplementedException();
}
