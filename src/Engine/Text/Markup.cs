/*
 * Turns text with tags such as <b> or <color=red> into plain text and a list of where each format
 * starts. Read walks through the letters and offers what stands between "<" and ">" to Take, which
 * opens a tag, places a sprite or passes a closing tag to Close; both record changes through Set.
 * What they refuse stays in the text as letters. The state is that of the last Read, which
 * overwrites Formats.
 */
using System.Text;

namespace Pebblewick.Engine;

/// <summary>What tags say about a stretch of text. A colour that is not given is the label's.</summary>
readonly record struct TextFormat(float Scale, Color? Color = null, bool Bold = false, bool Italic = false, Sprite? Sprite = null);

/// <summary>Splits a text with tags into the letters that are drawn and how.</summary>
sealed class Markup
{
    /// <summary>Stands in the text for an inline sprite.</summary>
    public const char SpritePlace = '\uFFFC';

    static readonly Dictionary<string, Color> s_colors = new()
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["grey"] = Color.Parse("808080"),
        ["red"] = Color.Parse("E0442F"),
        ["green"] = Color.Parse("4FB021"),
        ["blue"] = Color.Parse("3A8FE0"),
        ["yellow"] = Color.Parse("FFD84A"),
        ["orange"] = Color.Parse("F7A91C"),
        ["purple"] = Color.Parse("9B5DE5"),
        ["brown"] = Color.Parse("6B3F1D"),
    };

    readonly StringBuilder m_text = new();
    /// <summary>
    /// Open tags, innermost last, each with the format to return to.
    /// </summary>
    readonly List<(string Tag, TextFormat Before)> m_open = [];

    /// <summary>Where each format starts in the text; the first at 0.</summary>
    public List<(int Start, TextFormat Format)> Formats { get; } = [];

    /// <param name="size">What a size without "%" is measured against.</param>
    public string Read(string text, bool tags, float size)
    {
        Formats.Clear();
        // Take and Set look at the last entry, so there must be one before the first letter.
        Formats.Add((0, new TextFormat(Scale: 1)));
        if (!tags || !text.Contains('<'))
            return text;
        m_text.Clear();
        m_open.Clear();
        for (int i = 0; i < text.Length;)
        {
            int end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // A "<" that starts no known tag is copied alone and reading goes on behind it.
            // "a<b>c" becomes "ac" with bold from 1, while "2 < 3" stays whole.
            if (end > 0 && Take(text.AsSpan(i + 1, end - i - 1), size))
                i = end + 1;
            else
                m_text.Append(text[i++]);
        }
        return m_text.ToString();
    }

    /// <summary>
    /// When it returns false, text, formats and open tags are unchanged.
    /// </summary>
    bool Take(ReadOnlySpan<char> tag, float size)
    {
        if (tag.StartsWith("/"))
            return Close(tag[1..].ToString().ToLowerInvariant());
        int sign = tag.IndexOf('=');
        string name = (sign < 0 ? tag : tag[..sign]).ToString().ToLowerInvariant();
        string value = sign < 0 ? "" : tag[(sign + 1)..].Trim().Trim("\"'").ToString();
        // Starting from the current format lets nested tags add up.
        TextFormat now = Formats[^1].Format;
        TextFormat? next = name switch
        {
            "b" when sign < 0 => now with { Bold = true },
            "i" when sign < 0 => now with { Italic = true },
            "color" when ColorOf(value) is { } color => now with { Color = color },
            "size" when ScaleOf(value, size) is { } scale => now with { Scale = scale },
            "sprite" when value.Length > 0 => now with { Sprite = Sprite.Named(value) },
            _ => null,
        };
        if (next == null)
            return false;
        if (next.Value.Sprite != null)
        {
            // A sprite needs no closing tag: its format covers the one placeholder, and the former
            // format follows at once.
            Set(next.Value);
            m_text.Append(SpritePlace);
            Set(now);
            return true;
        }
        m_open.Add((name, now));
        Set(next.Value);
        return true;
    }

    /// <summary>
    /// Also ends the tags opened inside the one closed: in "&lt;b&gt;&lt;i&gt;x&lt;/b&gt;y" the y
    /// is plain. The late "&lt;/i&gt;" then finds nothing open but is still swallowed, as its name
    /// is known.
    /// </summary>
    bool Close(string name)
    {
        int open = m_open.FindLastIndex(entry => entry.Tag == name);
        if (open < 0)
            return name is "b" or "i" or "color" or "size";
        Set(m_open[open].Before);
        m_open.RemoveRange(open, m_open.Count - open);
        return true;
    }

    /// <summary>
    /// Replaces the last entry if no letter came since, so starts strictly rise:
    /// "&lt;b&gt;&lt;i&gt;x" leaves a single entry at 0.
    /// </summary>
    void Set(TextFormat format)
    {
        if (Formats[^1].Start == m_text.Length)
            Formats.RemoveAt(Formats.Count - 1);
        Formats.Add((m_text.Length, format));
    }

    /// <summary>
    /// Names go first, in any case; what Color.Parse rejects gives null, and the tag stays visible.
    /// </summary>
    static Color? ColorOf(string value)
    {
        if (s_colors.TryGetValue(value.ToLowerInvariant(), out Color named))
            return named;
        try
        {
            return Color.Parse(value);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>
    /// "150%" gives 1.5, and so does "30" at a size of 20. Zero, negative and unreadable values
    /// give null. The result replaces an outer size and isn't multiplied with it.
    /// </summary>
    static float? ScaleOf(string value, float size)
    {
        bool percent = value.EndsWith('%');
        return float.TryParse(value.AsSpan().TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture, out float number) && number > 0
            ? number / (percent ? 100 : size)
            : null;
    }
}
