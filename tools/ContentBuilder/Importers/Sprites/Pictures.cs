using System.Collections.Concurrent;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The pictures of the emoji package by their names.</summary>
sealed class Pictures(Import import)
{
    static readonly string[] s_skins = ["light", "medium-light", "medium", "medium-dark", "dark"];

    readonly Dictionary<string, Emoji> m_emoji = Emoji.Read(import.Package(Emoji.Names)).ToDictionary(emoji => emoji.Name);
    readonly ConcurrentDictionary<string, SKImage> m_images = new();

    /// <summary>The picture of a name in the skin tone that the line asks for.</summary>
    public SKImage Get(string name, Words words)
    {
        if (!m_emoji.TryGetValue(name, out Emoji? emoji))
            throw words.Error($"There is no picture or shape \"{name}\".");
        string file = emoji.File(words.Take("skin") ? Skin(words) : null);
        return m_images.GetOrAdd(file, _ => SKImage.FromEncodedData(import.Package(file, words.Line))?.ToRasterImage(ensurePixelData: true)
            ?? throw words.Error($"The picture {file} is damaged."));
    }

    static int Skin(Words words) => Array.IndexOf(s_skins, words.Text()) is >= 0 and var skin
        ? skin
        : throw words.Error($"A skin is one of: {string.Join(", ", s_skins)}.");
}
