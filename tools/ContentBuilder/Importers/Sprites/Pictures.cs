using System.Collections.Concurrent;
using System.Text.Json;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The pictures of the emoji package by their Unicode names, "red-apple".</summary>
sealed class Pictures(Import import)
{
    const string Names = "unicode-emoji-json/data-by-emoji.json";
    const string Folder = "@lobehub/fluent-emoji-3d/assets/";

    static readonly string[] s_skins = ["light", "medium-light", "medium", "medium-dark", "dark"];

    readonly Dictionary<string, string> m_emoji = Read(import.Package(Names));
    readonly ConcurrentDictionary<string, SKImage> m_images = new();

    static Dictionary<string, string> Read(byte[] json)
    {
        using JsonDocument document = JsonDocument.Parse(json);
        return document.RootElement.EnumerateObject()
            .ToDictionary(emoji => emoji.Value.GetProperty("slug").GetString()!.Replace('_', '-'), emoji => emoji.Name);
    }

    /// <summary>The picture of a name in the skin tone that the line asks for.</summary>
    public SKImage Get(string name, Words words)
    {
        if (!m_emoji.TryGetValue(name, out string? emoji))
            throw words.Error($"There is no picture or shape \"{name}\".");
        List<string> codes = [.. emoji.EnumerateRunes().Select(rune => rune.Value.ToString("x4"))];
        if (words.Take("skin"))
        {
            string skin = words.Text();
            int tone = Array.IndexOf(s_skins, skin);
            if (tone < 0)
                throw words.Error($"A skin is one of: {string.Join(", ", s_skins)}.");
            if (codes.Count > 1 && codes[1] == "fe0f")
                codes.RemoveAt(1);
            codes.Insert(1, (0x1f3fb + tone).ToString("x4"));
        }
        string file = $"{Folder}{string.Join('-', codes)}.webp";
        return m_images.GetOrAdd(file, _ => SKImage.FromEncodedData(import.Package(file, words.Line))?.ToRasterImage(ensurePixelData: true)
            ?? throw words.Error($"The picture {file} is damaged."));
    }
}
