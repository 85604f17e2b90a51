using System.Buffers.Binary;
using System.Globalization;
using HarfBuzzSharp;
using SkiaSharp;

namespace Pebblewick.Engine;

/// <summary>One font file. It opens with the first letter that is asked of it; a damaged one says so once and has no letters.</summary>
sealed class FontFace
{
    readonly AssetSource m_source;
    readonly List<(int First, int Last)> m_letters = [];
    bool m_opened;

    /// <summary>The file; both libraries read it where it lies.</summary>
    SKData? m_data;

    HarfBuzzSharp.Font? m_shapes;
    SKFont? m_pen;
    float m_unit;

    /// <param name="words">face NAME FILE [size=…] [lift=…] [line=…] [letters=FIRST-LAST,…] [sets=NAME,…]</param>
    public FontFace(string[] words, AssetSource source)
    {
        m_source = source;
        Name = words[1];
        string[] sets = [];
        foreach (string word in words[3..])
        {
            string[] parts = word.Split('=', 2);
            switch (parts[0])
            {
                case "size":
                    Scale = SettingLines.Number(parts[1]);
                    break;
                case "lift":
                    Lift = SettingLines.Number(parts[1]);
                    break;
                case "line":
                    LineHeight = SettingLines.Number(parts[1]);
                    break;
                case "sets":
                    sets = parts[1].Split(',');
                    break;
                case "letters":
                    foreach (string range in parts[1].Split(','))
                        m_letters.Add(Range(range));
                    break;
                default:
                    throw new FormatException($"\"{parts[0]}\" is not known here: size, lift, line, letters, sets.");
            }
        }
        File = new(words[2], sets);
    }

    public string Name { get; }
    public FontFile File { get; }

    /// <summary>Size and height over the baseline at which its letters stand well beside those of the other faces; parts of the text size.</summary>
    public float Scale { get; } = 1;
    public float Lift { get; }

    /// <summary>From baseline to baseline, in parts of the text size.</summary>
    public float LineHeight { get; } = 1.2f;

    /// <summary>Draws its glyphs; the size is set for each use.</summary>
    public SKFont Pen => m_pen!;

    public bool Has(int letter) => IsAsked(letter) && Open() && m_shapes!.TryGetNominalGlyph(letter, out _);

    /// <summary>Turns the letters of the buffer into glyphs; their numbers times the answer are parts of the text size.</summary>
    public float Shape(HarfBuzzSharp.Buffer buffer, Feature[] features)
    {
        m_shapes!.Shape(buffer, features);
        return m_unit;
    }

    /// <summary>The rectangle that a glyph covers, from its origin on the baseline, in parts of the text size.</summary>
    public Rect Ink(ushort glyph)
    {
        if (!m_shapes!.TryGetGlyphExtents(glyph, out GlyphExtents e))
            return default;
        return new(e.XBearing * m_unit, (e.YBearing + e.Height) * m_unit, e.Width * m_unit, -e.Height * m_unit);
    }

    bool IsAsked(int letter)
    {
        if (m_letters.Count == 0)
            return true;
        foreach ((int first, int last) in m_letters)
        {
            if (letter >= first && letter <= last)
                return true;
        }
        return false;
    }

    bool Open()
    {
        if (m_opened)
            return m_shapes != null;
        m_opened = true;
        string path = Engine.Font.StoredAs(Path.ChangeExtension(m_source.Path, null), File);
        try
        {
            m_data = m_source.Open(path) ?? throw new InvalidDataException("It isn't there.");
            Check(m_data.Span);
            SKTypeface drawn = SKTypeface.FromData(m_data) ?? throw new InvalidDataException("It can't be drawn.");
            m_pen = new(drawn) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
            using var blob = new Blob(m_data.Data, (int)m_data.Size, MemoryMode.ReadOnly);
            using var face = new Face(blob, 0);
            m_unit = Scale / face.UnitsPerEm;
            m_shapes = new(face);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ArgumentException)
        {
            Log.Error($"The font file {m_source.Bundle}/{path} can't be used, others take its place. {error.Message}");
        }
        return m_shapes != null;
    }

    /// <summary>Refuses a cut file, which the libraries would draw with holes.</summary>
    static void Check(ReadOnlySpan<byte> bytes)
    {
        int found = 0;
        for (int at = 12; bytes.Length >= 12 && found < BinaryPrimitives.ReadUInt16BigEndian(bytes[4..]); at += 16, found++)
        {
            if (at + 16 > bytes.Length)
                throw new InvalidDataException("It is cut.");
            uint start = BinaryPrimitives.ReadUInt32BigEndian(bytes[(at + 8)..]), length = BinaryPrimitives.ReadUInt32BigEndian(bytes[(at + 12)..]);
            if ((long)start + length > bytes.Length)
                throw new InvalidDataException("It is cut.");
        }
        if (found == 0)
            throw new InvalidDataException("It is no font.");
    }

    static (int First, int Last) Range(string text)
    {
        string[] ends = text.Split('-');
        return int.TryParse(ends[0], NumberStyles.HexNumber, null, out int first) && int.TryParse(ends[^1], NumberStyles.HexNumber, null, out int last)
            ? (first, last)
            : throw new FormatException($"\"{text}\" is no range of letters such as 0400-052F.");
    }
}
