using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using Svg.Skia;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The pictures of the emoji package by their names.</summary>
sealed partial class Pictures(Import import)
{
    static readonly string[] s_skins = ["light", "medium-light", "medium", "medium-dark", "dark"];

    readonly Dictionary<string, Emoji> m_emoji = Emoji.Read(import.Package(Emoji.Names)).ToDictionary(emoji => emoji.Name);
    readonly ConcurrentDictionary<string, SKImage> m_images = new();
    readonly ConcurrentDictionary<string, SKPicture> m_drawings = new();

    /// <summary>The picture of a name in the skin tone that the line asks for.</summary>
    public SKImage Get(string name, Words words)
    {
        string file = Find(name, words).File(Skin(words));
        return m_images.GetOrAdd(file, _ => SKImage.FromEncodedData(import.Package(file, words.Line))?.ToRasterImage(ensurePixelData: true)
            ?? throw words.Error($"The picture {file} is damaged."));
    }

    /// <summary>The same as a drawing, for what is seen larger than the pictures are.</summary>
    public SKPicture Drawing(string name, Words words)
    {
        Emoji emoji = Find(name, words);
        int? skin = Skin(words);
        string file = emoji.Drawing(skin);
        return m_drawings.GetOrAdd(file, _ =>
        {
            string text = Text(file);
            // Many mouths are torn where a skin is given, and whole where none is.
            if (skin != null && Mouth().Match(Text(emoji.Drawing(skin: null))) is { Success: true } whole)
                text = Mouth().Replace(text, torn => $"<path d=\"{whole.Groups[1]}\" fill=\"{torn.Groups[2]}\"/>");
            text = ColourMatrix().Replace(text, static values => $"values=\"{Shifts(values.Groups[1].Value)}\"");
            return new SKSvg().FromSvg(text) ?? throw words.Error($"The drawing {file} is damaged.");
        });

        string Text(string file) => Encoding.UTF8.GetString(import.Package(file, words.Line));
    }

    /// <summary>The library counts what a colour matrix adds from 0 to 255.</summary>
    static string Shifts(string values) => string.Join(' ', values.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(static (value, i) => i % 5 < 4 ? value : (float.Parse(value, CultureInfo.InvariantCulture) / 255).ToString(CultureInfo.InvariantCulture)));

    [GeneratedRegex("values=\"([^\"]+)\"")]
    private static partial Regex ColourMatrix();

    /// <summary>Known by its dark red, which hardly differs from one drawing to the next.</summary>
    [GeneratedRegex("<path d=\"([^\"]+)\" fill=\"(#(?:8[7-9A]0[0-2]4[D-F]|2[9A]0[0-2]1[7-9]))\"[^>]*/>")]
    private static partial Regex Mouth();

    Emoji Find(string name, Words words) => m_emoji.GetValueOrDefault(name) ?? throw words.Error($"There is no picture or shape \"{name}\".");

    static int? Skin(Words words) => !words.Take("skin") ? null : Array.IndexOf(s_skins, words.Text()) is >= 0 and var skin
        ? skin
        : throw words.Error($"A skin is one of: {string.Join(", ", s_skins)}.");
}
