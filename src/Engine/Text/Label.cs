namespace Pebblewick.Engine;

/// <summary>
/// A text in the interface or, without a rectangle, in the world. It knows the tags b, i, color=, size= and sprite=.
/// </summary>
public sealed partial class Label : Graphic
{
    readonly TextLayout m_layout = new();
    string m_text = "";
    Font? m_font;
    float m_size = 40, m_minSize = 24;
    bool m_fit, m_wrap = true, m_cut, m_tags = true, m_mirror;
    Align m_align = Align.Center;

    bool m_shaped, m_isCut, m_arranged, m_hasRoom;
    int m_knownSprites;
    Font? m_shapedWith;
    Rect m_room;

    /// <summary>The text size that is drawn; smaller than <see cref="Size"/> when it had to fit.</summary>
    float m_drawnSize;

    [Names("words")] public string Text { get => m_text; set => Set(ref m_text, value ?? ""); }

    /// <summary>Null: the font of the game.</summary>
    public Font? Font { get => m_font; set => Set(ref m_font, value); }

    public TextStyle? Style { get; set; }
    public float Size { get => m_size; set => Set(ref m_size, value); }

    /// <summary>Takes the largest size from <see cref="MinSize"/> to <see cref="Size"/> at which the text fits.</summary>
    public bool Fit { get => m_fit; set => Set(ref m_fit, value); }

    public float MinSize { get => m_minSize; set => Set(ref m_minSize, value); }

    /// <summary>Where the text stands in its rectangle; without one, on which side of it the origin lies.</summary>
    public Align Align { get => m_align; set => Set(ref m_align, value); }

    /// <summary>Whether a text that runs to the left, as Arabic does, stands on the other side.</summary>
    public bool Mirror { get => m_mirror; set => Set(ref m_mirror, value); }

    /// <summary>Takes several lines where it needs them. Centred ones are about equally long, and others where a word would end them alone.</summary>
    public bool Wrap { get => m_wrap; set => Set(ref m_wrap, value); }

    /// <summary>Ends a text that has no room with "…"; otherwise it runs over.</summary>
    public bool Cut { get => m_cut; set => Set(ref m_cut, value); }

    /// <summary>Whether tags count; off for what players typed.</summary>
    public bool Tags { get => m_tags; set => Set(ref m_tags, value); }

    /// <summary>Whether the rectangle holds all of the text.</summary>
    public bool HasRoom
    {
        get
        {
            Arrange();
            return m_hasRoom;
        }
    }

    /// <summary>Characters that are drawn, without the tags.</summary>
    public int CharacterCount
    {
        get
        {
            Shape(whole: false);
            return m_layout.CharacterCount;
        }
    }

    public override Rect Bounds
    {
        get
        {
            if (Object.Transform is RectTransform rect)
                return rect.Rect;
            Arrange();
            Vector2 size = m_layout.Size * m_drawnSize;
            return new(-size.X * FreeOnLeft, size.Y * (m_align.Share(1) - 1), size.X, size.Y);
        }
    }

    /// <summary>The size that the text wants, wrapped at a width when one is given.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Shape();
        return m_layout.Measure(width / m_size) * m_size;
    }

    /// <summary>The place of the text cursor before a character, in the space of the label; it has no width.</summary>
    public Rect Caret(int character)
    {
        Arrange();
        int line = 0;
        while (line + 1 < m_layout.Lines.Length && m_layout.Clusters[m_layout.Lines[line + 1].First..] is [var first, ..] && first.Character <= character)
            line++;
        Vector2 start = LineStart(line) + new Vector2(m_layout.Caret(m_layout.Lines[line], character), TextLayout.Middle - .5f) * m_drawnSize;
        return new(start.X, start.Y, 0, m_drawnSize);
    }

    protected internal override float Preferred(int axis) =>
        MathF.Ceiling(axis == 0 ? Measure().X : Measure(m_wrap ? Rect.Width : float.PositiveInfinity).Y);

    /// <summary>The part of the free space that lies left of the text.</summary>
    float FreeOnLeft => m_mirror && m_layout.RunsToLeft ? 1 - m_align.Share(0) : m_align.Share(0);

    Font? UsedFont => m_font ?? Font.Default;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        m_shaped = m_arranged = false;
        m_alphas = null;
        ContentChanged();
    }

    void Shape(bool whole = true)
    {
        if (m_shaped && !(whole && m_isCut))
            return;
        (m_shaped, m_isCut, m_arranged, m_painted) = (true, false, false, false);
        m_knownSprites = Sprite.Changes;
        m_shapedWith = UsedFont;
        m_layout.Shape(m_text, m_tags, m_size, m_shapedWith);
    }

    /// <summary>Finds the text size and the line ends for the rectangle.</summary>
    void Arrange()
    {
        RectTransform? frame = Object.Transform as RectTransform;
        Rect room = frame?.Rect ?? default;
        if (m_layout.HasSprites && m_knownSprites != Sprite.Changes || m_shapedWith != UsedFont)
            m_shaped = m_arranged = false;
        if (m_arranged && room == m_room)
            return;
        Shape();
        (m_arranged, m_placed) = (true, false);
        (m_room, m_drawnSize) = (room, m_size);
        m_hasRoom = frame == null ? m_layout.Break(float.PositiveInfinity) : BreakAt(m_size) || m_fit && Shrink();
        if (m_hasRoom && m_wrap && (m_align.Share(0) == .5f || m_layout.EndsAlone))
            m_layout.Balance();
        else if (!m_hasRoom && m_cut)
        {
            m_layout.Cut(room.Size / m_drawnSize, m_shapedWith);
            (m_isCut, m_painted) = (true, false);
        }
        m_painted &= HasStripsOfLines();
    }

    /// <summary>Takes the largest size at which the text has room, or the smallest allowed.</summary>
    bool Shrink()
    {
        float low = Math.Min(m_minSize, m_size), high = m_size;
        while (high - low > .5f)
        {
            float middle = (low + high) / 2;
            if (BreakAt(middle))
                low = middle;
            else
                high = middle;
        }
        m_drawnSize = low;
        return BreakAt(low);
    }

    /// <summary>The left end of a line on its baseline. On the left side, lines that run to the left begin below each other.</summary>
    Vector2 LineStart(int index)
    {
        TextLine line = m_layout.Lines[index];
        float share = FreeOnLeft, indent = share == 0 && m_layout.RunsToLeft ? m_layout.Size.X - line.Width : 0;
        float above = line.Height / 2 + TextLayout.Middle;
        for (int i = 0; i < index; i++)
            above += m_layout.Lines[i].Height;
        return new(
            m_room.X + (m_room.Width - line.Width * m_drawnSize) * share + indent * m_drawnSize,
            m_room.Top - (m_room.Height - m_layout.Size.Y * m_drawnSize) * m_align.Share(1) - above * m_drawnSize);
    }

    /// <summary>Whether all of the text has room at a size.</summary>
    bool BreakAt(float size)
    {
        Vector2 room = m_room.Size / size;
        return m_layout.Break(m_wrap ? room.X : float.PositiveInfinity) && m_layout.Size.X <= room.X + TextLayout.Tolerance
            && m_layout.Size.Y <= room.Y + TextLayout.Tolerance;
    }
}
