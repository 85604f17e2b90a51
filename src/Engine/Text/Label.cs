namespace Pebblewick.Engine;

/// <summary>The look of the letters; found by its name.</summary>
public sealed class TextStyle : Asset
{
    public Color Top = Color.White, Bottom = Color.White;
    public Color Outline = Color.Clear;

    /// <summary>Thickness around the letters, in hundredths of the text size.</summary>
    public float OutlineWidth;

    /// <summary>Colour of the soft copy below the letters, and how far below it lies, in hundredths of the text size.</summary>
    public Color Shadow = Color.Clear;
    public float ShadowDrop;
}

/// <summary>
/// A text in the interface or, without a rectangle, in the world. It knows the tags b, i, color=, size= and sprite=.
/// </summary>
public sealed class Label : Graphic
{
    public string Text { get; set; } = "";
    public Font? Font { get; set; }
    public TextStyle? Style { get; set; }
    public float Size { get; set; } = 40;

    /// <summary>Takes the largest size from <see cref="MinSize"/> to <see cref="Size"/> at which the text fits.</summary>
    public bool Fit { get; set; }

    public float MinSize { get; set; } = 24;
    public Align Align { get; set; } = Align.Center;
    public bool Wrap { get; set; } = true;

    /// <summary>Off for what players typed.</summary>
    public bool Tags { get; set; } = true;

    /// <summary>How many characters are shown; the rest keeps its place.</summary>
    public int VisibleCount { get; set; } = int.MaxValue;

    /// <summary>Characters that are drawn, without the tags.</summary>
    public int CharacterCount => throw new NotImplementedException();

    /// <summary>The size that the text wants, wrapped at a width when one is given.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity) => throw new NotImplementedException();

    protected internal override void Draw(Painter painter) => throw new NotImplementedException();
}
