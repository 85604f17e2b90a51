/*
 * Reads the colour table once, in the constructor, and afterwards answers look-ups by word. Parser
 * and Find both lean on the private Colour, which gives null for what is no colour: a bad row then
 * throws with its number, while a bad word makes Find return null, which Surface turns into an
 * error at the recipe's line.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The named colours of the game, a row each: name, top, bottom, line.</summary>
sealed class Palette
{
    const string File = "art/palette.txt";

    readonly Dictionary<string, Surface> m_surfaces = [];

    public Palette(Import import)
    {
        string text = System.Text.Encoding.UTF8.GetString(import.Content(File));
        int number = 0;
        foreach (string row in text.Split('\n'))
        {
            // Blank rows and those with only a comment count too, so that an error names the true
            // row.
            number++;
            if (row.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is not [var name, .. var colours])
                continue;
            if (colours.Length is 0 or > 3 || colours.Any(colour => Colour(colour) == null))
                throw new ContentException($"content/{File}", number, "A row is: name, top, bottom, line, each colour as RRGGBB or RRGGBBAA.");
            SKColor top = Colour(colours[0])!.Value;
            // A missing bottom or line takes the top colour, and a repeated name replaces the
            // earlier row.
            m_surfaces[name] = new(top, Colour(colours.ElementAtOrDefault(1)) ?? top, Colour(colours.ElementAtOrDefault(2)) ?? top);
        }
    }

    /// <summary>The next word as a row of the palette, "go", one colour of a row, "go.line", or colours as in a row, "RRGGBB-RRGGBB".</summary>
    public Surface Surface(Words words)
    {
        string word = words.Text();
        return Find(word) ?? throw words.Error($"There is no colour \"{word}\" in content/{File}.");
    }

    public Surface? Find(string word)
    {
        if (m_surfaces.TryGetValue(word, out Surface surface))
            return surface;
        // Names were tried first, so one made of hex digits still wins. With two colours the
        // second is also the line.
        if (word.Split('-') is { Length: <= 3 } own && Array.TrueForAll(own, static colour => Colour(colour) != null))
            return new(Colour(own[0])!.Value, Colour(own.ElementAtOrDefault(1) ?? own[0])!.Value, Colour(own[^1])!.Value);
        if (word.Split('.') is [var name, var part] && m_surfaces.TryGetValue(name, out surface))
        {
            SKColor? one = part switch { "top" => surface.Top, "bottom" => surface.Bottom, "line" => surface.Line, _ => null };
            if (one is { } colour)
                return new(colour, colour, colour);
        }
        return null;
    }

    public SKColor Colour(Words words) => Surface(words).Top;

    /// <summary>
    /// Null unless there are exactly 6 or 8 hex digits. SKColor wants alpha foremost, so 11223344
    /// turns into 44112233; six digits become opaque.
    /// </summary>
    static SKColor? Colour(string? digits) => digits?.Length switch
    {
        6 when uint.TryParse(digits, System.Globalization.NumberStyles.AllowHexSpecifier, null, out uint rgb) => new SKColor(rgb | 0xFF000000),
        8 when uint.TryParse(digits, System.Globalization.NumberStyles.AllowHexSpecifier, null, out uint rgba) => new SKColor(rgba >> 8 | rgba << 24),
        _ => null,
    };
}
