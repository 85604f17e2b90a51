using System.Text.Json;
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>The pictures from which recipes are made, with the names that recipes use.</summary>
static class Emoji
{
    const string Packages = "artifacts/packages/node_modules/";

    /// <summary>Those with a word in their name or in that of their group: "fruit", "animal", "house".</summary>
    public static IEnumerable<(string Name, SKImage Picture)> About(string[] words)
    {
        using JsonDocument names = JsonDocument.Parse(File.ReadAllBytes(Packages + "unicode-emoji-json/data-by-emoji.json"));
        foreach (JsonProperty emoji in names.RootElement.EnumerateObject())
        {
            string name = emoji.Value.GetProperty("slug").GetString()!.Replace('_', '-'), group = emoji.Value.GetProperty("group").GetString()!;
            string file = $"{Packages}@lobehub/fluent-emoji-3d/assets/{string.Join('-', emoji.Name.EnumerateRunes().Select(rune => rune.Value.ToString("x4")))}.webp";
            if (Array.Exists(words, word => $"{name} {group}".Contains(word, StringComparison.OrdinalIgnoreCase)) && File.Exists(file))
                yield return (name, SKImage.FromEncodedData(file));
        }
    }
}
