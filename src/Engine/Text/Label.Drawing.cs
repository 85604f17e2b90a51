using SkiaSharp;

namespace Pebblewick.Engine;

public sealed partial class Label
{
    /// <summary>A painted line on its page.</summary>
    record struct Strip(TextSlot? Slot, SKRectI Cover, TextLine Line);

    /// <summary>What is drawn with one quad: a line, a character or an inline sprite.</summary>
    /// <param name="Start">The left end of its line on the baseline.</param>
    record struct Piece(Texture Texture, Rect Uv, Vector2 Start, bool Sprite);

    readonly List<Strip> m_strips = [];
    readonly List<Piece> m_pieces = [];
    CharacterPlace[] m_places = [];
    float[]? m_alphas;
    CharacterBender? m_bend;
    int m_visible = int.MaxValue;

    bool m_painted, m_placed, m_inCharacters;
    TextStyle? m_paintedStyle;
    Color m_paintedColor;
    float m_paintedSize, m_paintedFor, m_askedSize, m_seenSize;
    Vector2 m_seenOffGrid;

    /// <summary>How many characters are shown; the rest keeps its place.</summary>
    public int VisibleCount { get => m_visible; set => m_visible = value; }

    /// <summary>Moves the characters before they are drawn: once when the text or its place changed, and after <see cref="Refresh"/>.</summary>
    [NotCopied]
    public CharacterBender? Bend
    {
        get => m_bend;
        set
        {
            m_bend = value;
            m_placed = false;
        }
    }

    /// <summary>False for a space, which has nothing to fade in.</summary>
    public bool IsDrawn(int character)
    {
        Shape(whole: false);
        foreach (ref readonly Cluster cluster in m_layout.Clusters)
        {
            if (cluster.Character == character)
                return !cluster.Blank;
        }
        return false;
    }

    /// <summary>Fades a single character, until the text changes.</summary>
    public void SetAlpha(int character, float alpha)
    {
        if (character < 0 || character >= CharacterCount)
            return;
        if (m_alphas == null || m_alphas.Length != CharacterCount)
        {
            m_alphas = new float[CharacterCount];
            Array.Fill(m_alphas, 1);
        }
        m_alphas[character] = alpha;
    }

    /// <summary>Shows all characters in full again.</summary>
    public void ResetAlphas() => m_alphas = null;

    /// <summary>Calls <see cref="Bend"/> again before the next drawing.</summary>
    public void Refresh() => m_placed = false;

    /// <summary>The letters with all that surrounds them; they may run over the rectangle.</summary>
    protected internal override Rect Painted
    {
        get
        {
            Arrange();
            Vector2 size = m_layout.Size * m_drawnSize, free = m_room.Size - size;
            Vector2 around = new(m_bend == null ? m_drawnSize : Math.Max(size.X, size.Y));
            Vector2 corner = new(m_room.X + free.X * FreeOnLeft, m_room.Top - size.Y - free.Y * m_align.Share(1));
            return Engine.Rect.FromMinMax(corner - around, corner + size + around);
        }
    }

    protected internal override void OnDestroy() => FreeStrips(0);

    protected internal override void Draw(Painter painter)
    {
        Arrange();
        TextStyle style = Style ?? TextStyle.Plain;
        // A colour reaches letters without surroundings by tinting them; else only the letters take it, so they are painted anew.
        bool tint = style.Outline.A <= 0 && style.Shadow.A <= 0 && !m_layout.HasColors;
        Color painted = tint ? Color.White : Color.WithAlpha(1);
        float size = m_drawnSize * painter.PixelsPerUnit;
        if (size <= 0)
            return;
        if (!m_painted || style != m_paintedStyle || painted != m_paintedColor || IsBlurred(size) || !UseStrips())
        {
            // One that grows into its place is painted as large as it will stand there.
            float scale = new Vector2(Transform.World.M21, Transform.World.M22).Length();
            Paint(style, painted, size == m_seenSize ? size : Math.Max(size, size / scale));
        }
        m_seenSize = size;
        bool characters = m_visible < m_layout.CharacterCount || m_alphas != null || m_bend != null;
        if (!m_placed || characters != m_inCharacters)
            Place(characters);
        Vector2 offGrid = painter.ToPixelGrid(LineStart(0));
        bool snap = offGrid == m_seenOffGrid && Math.Abs(size / m_paintedSize - 1) < .001f && m_bend == null;
        m_seenOffGrid = offGrid;

        Color letters = tint ? Color : Color.White.WithAlpha(Color.A), pictures = Color.White.WithAlpha(Color.A);
        for (int i = 0; i < m_pieces.Count; i++)
        {
            ref readonly CharacterPlace at = ref m_places[i];
            if (at.Character >= m_visible)
                continue;
            (Texture texture, Rect uv, Vector2 start, bool sprite) = m_pieces[i];
            Vector2 shift = snap ? painter.ToPixelGrid(start) : default;
            Color color = sprite ? pictures : letters;
            if (m_alphas != null)
                color = color.WithAlpha(color.A * m_alphas[at.Character]);
            if (m_bend == null)
                painter.Region(texture, Engine.Rect.FromMinMax(at.BottomLeft + shift, at.TopRight + shift), uv, color);
            else
                painter.Quad(texture,
                    new(at.BottomLeft, new(uv.X, uv.Top), color), new(at.TopLeft, uv.Min, color),
                    new(at.TopRight, new(uv.Right, uv.Y), color), new(at.BottomRight, uv.Max, color));
        }
    }

    /// <summary>
    /// Whether the letters on the page are too small or too large for the screen. While a label grows or shrinks, those that it
    /// has will do; it is painted sharp when it stands.
    /// </summary>
    bool IsBlurred(float size)
    {
        float ratio = size / m_askedSize;
        return ratio > 2 || size == m_seenSize && Math.Abs(ratio - 1) > .01f;
    }

    /// <summary>Whether the painted lines are those of the new arrangement.</summary>
    bool HasStripsOfLines()
    {
        ReadOnlySpan<TextLine> lines = m_layout.Lines;
        bool same = m_paintedFor == m_drawnSize && lines.Length == m_strips.Count;
        for (int i = 0; same && i < lines.Length; i++)
            same = lines[i] == m_strips[i].Line;
        return same;
    }

    bool UseStrips()
    {
        TextPages pages = Host.Current.TextPages;
        bool all = true;
        foreach (Strip strip in m_strips)
            all &= strip.Slot == null || pages.Use(strip.Slot);
        return all;
    }

    void Paint(TextStyle style, Color color, float size)
    {
        TextPages pages = Host.Current.TextPages;
        (m_painted, m_placed) = (true, false);
        (m_paintedStyle, m_paintedColor, m_paintedFor, m_askedSize) = (style, color, m_drawnSize, size);
        m_paintedSize = size = Math.Min(size, Math.Min(TextPage.Width / (m_layout.Size.X + 2), TextPage.Height / 2f));
        FreeStrips(m_layout.Lines.Length);
        for (int i = 0; i < m_layout.Lines.Length; i++)
        {
            TextLine line = m_layout.Lines[i];
            SKRectI cover = LinePainter.Cover(m_layout, line, style, size);
            TextSlot? slot = i < m_strips.Count ? m_strips[i].Slot : null;
            if (cover.IsEmpty || slot == null || !pages.Use(slot) || slot.Width < cover.Width || slot.Height < cover.Height)
            {
                pages.Free(slot);
                slot = cover.IsEmpty ? null : pages.Take(cover.Width, cover.Height);
            }
            slot?.Page.Write(slot, cover.Width, cover.Height, LinePainter.Paint(m_layout, line, style, color, size, cover));
            if (i < m_strips.Count)
                m_strips[i] = new(slot, cover, line);
            else
                m_strips.Add(new(slot, cover, line));
        }
    }

    void FreeStrips(int keep)
    {
        for (int i = m_strips.Count - 1; i >= keep; i--)
        {
            Host.Current.TextPages.Free(m_strips[i].Slot);
            m_strips.RemoveAt(i);
        }
    }

    /// <summary>Sets the corners of all that is drawn.</summary>
    void Place(bool characters)
    {
        (m_placed, m_inCharacters) = (true, characters);
        m_pieces.Clear();
        for (int i = 0; i < m_layout.Lines.Length; i++)
        {
            TextLine line = m_layout.Lines[i];
            Vector2 start = LineStart(i);
            if (m_strips[i].Slot is { } slot && !characters)
                Add(slot, m_strips[i].Cover, start, m_strips[i].Cover.Left, m_strips[i].Cover.Right, 0);
            if (characters || m_layout.HasSprites)
                PlaceCharacters(line, m_strips[i], start, characters);
        }
        m_bend?.Invoke(m_places.AsSpan(0, m_pieces.Count));
    }

    /// <summary>Cuts a painted line between its characters, in the middle of spaces, and sets the inline sprites.</summary>
    void PlaceCharacters(TextLine line, Strip strip, Vector2 start, bool letters)
    {
        ReadOnlySpan<Cluster> clusters = m_layout.Clusters;
        ReadOnlySpan<int> order = m_layout.Order(line);
        float x = 0, cut = strip.Cover.Left;
        for (int i = 0; i < order.Length; i++)
        {
            ref readonly Cluster cluster = ref clusters[order[i]];
            TextFormat format = m_layout.FormatOf(cluster);
            if (format.Sprite is { Loaded: true } sprite)
                Add(sprite, TextLayout.SpriteRect(cluster.Advance, format.Scale), start + new Vector2(x * m_drawnSize, 0), cluster.Character);
            x += cluster.Advance;
            if (!letters || strip.Slot == null || cluster.Blank)
                continue;
            float next = i + 1 == order.Length
                ? strip.Cover.Right
                : (x + (clusters[order[i + 1]].Blank ? clusters[order[i + 1]].Advance / 2 : 0)) * m_paintedSize;
            if (cluster.GlyphCount > 0)
                Add(strip.Slot, strip.Cover, start, cut, next, cluster.Character);
            cut = next;
        }
    }

    /// <summary>A part of a painted line between two distances from its start, in pixels of the page.</summary>
    void Add(TextSlot slot, SKRectI cover, Vector2 start, float left, float right, int character)
    {
        // Half a pixel of the empty edge stays off, so that nothing of a neighbour on the page shines in.
        left = Math.Max(left, cover.Left + .5f);
        right = Math.Min(right, cover.Right - .5f);
        float low = cover.Top + .5f, high = cover.Bottom - .5f, unit = m_drawnSize / m_paintedSize;
        Rect uv = new(
            (slot.X + left - cover.Left) / TextPage.Width, (slot.Y + .5f) / TextPage.Height,
            (right - left) / TextPage.Width, (high - low) / TextPage.Height);
        Add(new(slot.Page.Texture, uv, start, false), Engine.Rect.FromMinMax(start + new Vector2(left, low) * unit, start + new Vector2(right, high) * unit), character);
    }

    void Add(Sprite sprite, Rect place, Vector2 start, int character)
    {
        Vector2 unit = place.Size * m_drawnSize / sprite.Size;
        Vector2 corner = start + place.Min * m_drawnSize + sprite.Drawn.Min * unit;
        Add(new(sprite.Texture!, sprite.Uv, start, true), Engine.Rect.FromMinMax(corner, corner + sprite.Drawn.Size * unit), character);
    }

    void Add(Piece piece, Rect place, int character)
    {
        if (m_places.Length == m_pieces.Count)
            Array.Resize(ref m_places, Math.Max(4, m_places.Length * 2));
        m_places[m_pieces.Count] = new()
        {
            Character = character,
            BottomLeft = place.Min,
            TopLeft = new(place.X, place.Top),
            TopRight = place.Max,
            BottomRight = new(place.Right, place.Y),
        };
        m_pieces.Add(piece);
    }
}
