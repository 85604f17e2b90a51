using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;

namespace Pebblewick.Engine;

/// <summary>Glyphs that can't be parted: a letter with its marks. Lengths are parts of the text size.</summary>
struct Cluster
{
    /// <summary>The cluster's first character, counted without tags.</summary>
    public int Character;

    public int Glyph, GlyphCount;
    public float Advance;

    /// <summary>An odd one runs from right to left.</summary>
    public byte Level;

    public bool Blank;
    public LineBreak After;
    public int Format;

    /// <summary>The font of the glyph; none for an inline sprite and for what no font has.</summary>
    public FontFace? Face;
}

/// <summary>Offsets lead from the left end of the cluster on the baseline.</summary>
record struct Glyph(ushort Id, float X, float Y);

/// <summary>Lengths are parts of the text size.</summary>
record struct TextLine(int First, int End, float Width, float Height);

/// <summary>
/// A text that is cut into lines. Its shapes are made once; as all its lengths are parts of the text size, another size or
/// width only places the line ends anew.
/// </summary>
sealed class TextLayout
{
    /// <summary>The middle of capital letters over the baseline, which is what a line is centred by.</summary>
    public const float Middle = .31f;

    /// <summary>Keeps a text whole in the room that it asked for.</summary>
    public const float Tolerance = .01f;

    const char Dots = '…';
    const float LineHeight = 1.2f, MissingWidth = .6f, SpriteHeight = 1.1f, SpriteGap = .06f;

    static readonly HarfBuzzSharp.Buffer s_buffer = new();
    static readonly Feature[] s_singleLetters = [Feature.Parse("-liga"), Feature.Parse("-clig")];
    static readonly Feature[] s_noFeatures = [];

    readonly Markup m_markup = new();
    readonly List<Cluster> m_clusters = [];
    readonly List<Glyph> m_glyphs = [];
    readonly List<TextLine> m_lines = [], m_measured = [];
    readonly List<int> m_order = [];
    byte[] m_levels = [];
    int[] m_characters = [];
    FontFace?[] m_faces = [];
    byte m_ownLevel;

    public int CharacterCount { get; private set; }

    /// <summary>Whether the text begins on the right, as Arabic does.</summary>
    public bool RunsToLeft => (m_ownLevel & 1) != 0;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(m_lines);
    public ReadOnlySpan<Cluster> Clusters => CollectionsMarshal.AsSpan(m_clusters);
    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(m_glyphs);

    /// <summary>The size of all lines, in parts of the text size.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether hardly anything is left for the last line.</summary>
    public bool EndsAlone => m_lines.Count > 1 && m_lines[^1].Width < Size.X / 3;

    public bool HasColors { get; private set; }
    public bool HasSprites { get; private set; }

    public TextFormat FormatOf(in Cluster cluster) => m_markup.Formats[cluster.Format].Format;

    /// <summary>Turns a text into glyphs.</summary>
    public void Shape(string marked, bool tags, float size, Font? font)
    {
        string text = m_markup.Read(marked, tags, size);
        m_clusters.Clear();
        m_glyphs.Clear();
        HasColors = m_markup.Formats.Exists(entry => entry.Format.Color != null);
        HasSprites = m_markup.Formats.Exists(entry => entry.Format.Sprite != null);
        if (m_levels.Length < text.Length)
        {
            m_levels = new byte[text.Length + 16];
            m_characters = new int[text.Length + 16];
            m_faces = new FontFace?[text.Length + 16];
        }
        FindCharacters(text, font);
        for (int start = 0; start < text.Length;)
        {
            int end = text.IndexOf('\n', start);
            end = end < 0 ? text.Length : end + 1;
            byte level = Bidi.Levels(text.AsSpan(start, end - start), m_levels.AsSpan(start, end - start));
            if (start == 0)
                m_ownLevel = level;
            start = end;
        }
        for (int start = 0, format = 0; start < text.Length;)
        {
            while (format + 1 < m_markup.Formats.Count && m_markup.Formats[format + 1].Start <= start)
                format++;
            int end = start + 1, last = format + 1 < m_markup.Formats.Count ? m_markup.Formats[format + 1].Start : text.Length;
            while (end < last && m_faces[end] == m_faces[start] && m_levels[end] == m_levels[start])
                end++;
            ShapeRun(text, start, end, format);
            start = end;
        }
        FindBreaks(text);
    }

    void FindCharacters(string text, Font? font)
    {
        CharacterCount = 0;
        FontFace? face = null;
        for (int i = 0; i < text.Length;)
        {
            int length = StringInfo.GetNextTextElementLength(text, i);
            Rune.DecodeFromUtf16(text.AsSpan(i), out Rune letter, out _);
            if (letter.Value is '\n' or '\r' or Markup.SpritePlace || font == null)
                face = null;
            else if (!IsSilent(text[i]) && (!LineBreaks.IsSpace(letter) || face == null || !face.Has(letter.Value)))
                face = font.FaceFor(letter.Value);
            m_characters.AsSpan(i, length).Fill(CharacterCount++);
            m_faces.AsSpan(i, length).Fill(face);
            i += length;
        }
    }

    /// <summary>Line ends, and marks that only say how to write the letters beside them.</summary>
    static bool IsSilent(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format;

    void ShapeRun(string text, int start, int end, int format)
    {
        TextFormat look = m_markup.Formats[format].Format;
        FontFace? face = m_faces[start];
        int first = m_clusters.Count;
        if (face == null)
        {
            for (int i = start; i < end; i++)
            {
                if (i > start && m_characters[i] == m_characters[i - 1])
                    continue;
                float advance = IsSilent(text[i]) ? 0 : look.Sprite != null ? SpriteWidth(look.Sprite) : MissingWidth;
                Add(i, advance * look.Scale, m_glyphs.Count);
            }
            return;
        }
        s_buffer.ClearContents();
        s_buffer.AddUtf16(text.AsSpan(), start, end - start);
        s_buffer.GuessSegmentProperties();
        bool toLeft = (m_levels[start] & 1) != 0;
        s_buffer.Direction = toLeft ? Direction.RightToLeft : Direction.LeftToRight;
        float unit = face.Shape(s_buffer, toLeft ? s_noFeatures : s_singleLetters) * look.Scale;
        ReadOnlySpan<GlyphInfo> infos = s_buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = s_buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length;)
        {
            int at = (int)infos[i].Cluster, glyph = m_glyphs.Count;
            float advance = 0;
            for (; i < infos.Length && infos[i].Cluster == at; i++)
            {
                m_glyphs.Add(new((ushort)infos[i].Codepoint, advance + places[i].XOffset * unit, places[i].YOffset * unit + face.Lift * look.Scale));
                advance += places[i].XAdvance * unit;
            }
            Add(at, advance, glyph);
        }
        if (toLeft)
            m_clusters.Reverse(first, m_clusters.Count - first);

        void Add(int at, float advance, int glyph) => m_clusters.Add(new()
        {
            Character = m_characters[at],
            Glyph = glyph,
            GlyphCount = m_glyphs.Count - glyph,
            Advance = advance,
            Level = m_levels[at],
            Blank = char.IsWhiteSpace(text[at]) || IsSilent(text[at]),
            Format = format,
            Face = face,
        });
    }

    static float SpriteWidth(Sprite sprite) =>
        (sprite.Size.Y > 0 ? sprite.Size.X / sprite.Size.Y : 1) * SpriteHeight + 2 * SpriteGap;

    /// <summary>The place of an inline sprite, from the left end of its cluster on the baseline.</summary>
    public static Rect SpriteRect(float advance, float scale) =>
        new(SpriteGap * scale, (Middle - SpriteHeight / 2) * scale, advance - 2 * SpriteGap * scale, SpriteHeight * scale);

    void FindBreaks(string text)
    {
        Span<Cluster> clusters = CollectionsMarshal.AsSpan(m_clusters);
        Rune before = new(' '), a = before;
        bool isJapanese = LineBreaks.IsJapanese(text);
        int cluster = 0;
        for (int i = 0; i < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(i), out Rune b, out int length);
            if (i > 0)
            {
                while (cluster + 1 < clusters.Length && clusters[cluster + 1].Character < m_characters[i])
                    cluster++;
                if (cluster + 1 < clusters.Length && clusters[cluster + 1].Character == m_characters[i] && m_characters[i] != m_characters[i - 1])
                    clusters[cluster].After = LineBreaks.Between(before, a, b, isJapanese);
            }
            (before, a) = (a, b);
            i += length;
        }
        if (clusters.Length > 0)
            clusters[^1].After = a.Value == '\n' ? LineBreak.Forced : LineBreak.Allowed;
    }

    /// <summary>Ends the lines so that none is wider than that many text sizes. False when a word had to be cut for it.</summary>
    public bool Break(float width)
    {
        bool whole = Break(width, m_lines);
        Size = SizeOf(m_lines);
        return whole;
    }

    /// <summary>Makes the lines about equally long, and no more of them.</summary>
    public void Balance()
    {
        int count = m_lines.Count;
        float low = count > 1 ? Size.X / 2 : Size.X, high = Size.X;
        while (high - low > .1f)
        {
            float middle = (low + high) / 2;
            if (Break(middle, m_measured) && m_measured.Count == count)
                high = middle;
            else
                low = middle;
        }
        if (high < Size.X)
            Break(high);
    }

    /// <summary>The size that the text would have in a width; its lines stay as they are.</summary>
    public Vector2 Measure(float width)
    {
        Break(width, m_measured);
        return SizeOf(m_measured);
    }

    bool Break(float width, List<TextLine> lines)
    {
        lines.Clear();
        width += Tolerance;
        bool whole = true;
        ReadOnlySpan<Cluster> clusters = Clusters;
        int start = 0, end = 0, inWord = 0;
        float x = 0;
        for (int i = 0; i < clusters.Length; i++)
        {
            if (x + clusters[i].Advance > width && !clusters[i].Blank && i > start)
            {
                int cut = end > start ? end : inWord > start ? inWord : i;
                whole &= end > start;
                lines.Add(Line(start, cut));
                (start, i, x) = (cut, cut - 1, 0);
                continue;
            }
            x += clusters[i].Advance;
            if (clusters[i].After == LineBreak.InWord)
                inWord = i + 1;
            else if (clusters[i].After != LineBreak.Never)
                end = i + 1;
            if (clusters[i].After != LineBreak.Forced)
                continue;
            lines.Add(Line(start, i + 1));
            (start, x) = (i + 1, 0);
        }
        if (start < clusters.Length || clusters.Length == 0 || clusters[^1].After == LineBreak.Forced)
            lines.Add(Line(start, clusters.Length));
        return whole && SizeOf(lines).X <= width;
    }

    /// <summary>Takes away what has no room and ends the rest with dots. Then the text must be shaped again to be whole.</summary>
    public void Cut(Vector2 room, Font? font)
    {
        float height = 0;
        int kept = 0;
        while (kept < m_lines.Count && (kept == 0 || height + m_lines[kept].Height <= room.Y + Tolerance))
            height += m_lines[kept++].Height;
        if (kept == m_lines.Count && m_lines[^1].Width <= room.X + Tolerance)
            return;
        TextLine last = m_lines[kept - 1];
        m_lines.RemoveRange(kept - 1, m_lines.Count - kept + 1);
        m_faces[0] = font?.FaceFor(Dots);
        m_levels[0] = m_ownLevel;
        m_characters[0] = m_clusters[last.End - 1].Character;
        int dots = m_clusters.Count;
        ShapeRun(Dots.ToString(), 0, 1, m_clusters[last.End - 1].Format);
        Cluster end = m_clusters[dots];
        float width = last.Width + end.Advance;
        int keep = last.End;
        while (keep > last.First && (width > room.X + Tolerance || m_clusters[keep - 1].Blank))
            width -= m_clusters[--keep].Advance;
        m_clusters.RemoveRange(keep, m_clusters.Count - keep);
        m_clusters.Add(end);
        m_lines.Add(Line(last.First, m_clusters.Count));
        Size = SizeOf(m_lines);
    }

    static Vector2 SizeOf(List<TextLine> lines)
    {
        Vector2 size = default;
        foreach (TextLine line in lines)
            size = new(Math.Max(size.X, line.Width), size.Y + line.Height);
        return size;
    }

    TextLine Line(int start, int end)
    {
        ReadOnlySpan<Cluster> clusters = Clusters;
        float width = 0, height = start < end ? 0 : LineHeight, blank = 0;
        for (int i = start; i < end; i++)
        {
            blank = clusters[i].Blank ? blank + clusters[i].Advance : 0;
            width += clusters[i].Advance;
            height = Math.Max(height, (clusters[i].Face?.LineHeight ?? LineHeight) * FormatOf(clusters[i]).Scale);
        }
        return new(start, end, width - blank, height);
    }

    /// <summary>How far from the left end of its line a character begins that would be typed before the given one.</summary>
    public float Caret(TextLine line, int character)
    {
        float x = 0;
        for (int i = line.First; i < line.End && m_clusters[i].Character < character; i++)
            x += m_clusters[i].Advance;
        return RunsToLeft ? line.Width - x : x;
    }

    /// <summary>The clusters of a line from left to right; spaces at its end are left out.</summary>
    public ReadOnlySpan<int> Order(TextLine line)
    {
        ReadOnlySpan<Cluster> clusters = Clusters;
        int end = line.End;
        while (end > line.First && clusters[end - 1].Blank)
            end--;
        m_order.Clear();
        byte highest = 0;
        for (int i = line.First; i < end; i++)
        {
            m_order.Add(i);
            highest = Math.Max(highest, clusters[i].Level);
        }
        for (int level = highest; level > 0; level--)
        {
            for (int i = 0; i < m_order.Count; i++)
            {
                int from = i;
                while (i < m_order.Count && clusters[m_order[i]].Level >= level)
                    i++;
                if (i - from > 1)
                    m_order.Reverse(from, i - from);
            }
        }
        return CollectionsMarshal.AsSpan(m_order);
    }
}
