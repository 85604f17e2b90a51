using System.Text.Json;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>A picture of the emoji package.</summary>
/// <param name="Name">The Unicode name in the form that recipes use: "red-apple".</param>
/// <param name="Group">What it is sorted under: "Animals &amp; Nature".</param>
public sealed record Emoji(string Name, string Group, string Characters)
{
    /// <summary>Where the names stand, in the art packages.</summary>
    public const string Names = "unicode-emoji-json/data-by-emoji.json";

    /// <summary>How large the pictures are.</summary>
    public const int Pixels = 256;

    const int FirstSkin = 0x1f3fb;
    const string AsPicture = "fe0f";

    /// <summary>Reads the file of names.</summary>
    public static IEnumerable<Emoji> Read(byte[] names)
    {
        using JsonDocument document = JsonDocument.Parse(names);
        foreach (JsonProperty emoji in document.RootElement.EnumerateObject())
            yield return new(Text(emoji, "slug").Replace('_', '-'), Text(emoji, "group"), emoji.Name);

        static string Text(JsonProperty emoji, string name) => emoji.Value.TryGetProperty(name, out JsonElement text) ? text.GetString()! : "";
    }

    /// <summary>Its file in the art packages: a picture of 256 pixels.</summary>
    /// <param name="skin">From 0 for light to 4 for dark.</param>
    public string File(int? skin = null) => $"@lobehub/fluent-emoji-3d/assets/{Code(skin)}.webp";

    /// <summary>The same as a drawing, sharp in any size.</summary>
    public string Drawing(int? skin) => $"@lobehub/fluent-emoji-modern/assets/{Code(skin)}.svg";

    string Code(int? skin)
    {
        List<string> codes = [.. Characters.EnumerateRunes().Select(rune => rune.Value.ToString("x4"))];
        if (skin is { } tone)
        {
            if (codes.Count > 1 && codes[1] == AsPicture)
                codes.RemoveAt(1);
            codes.Insert(1, (FirstSkin + tone).ToString("x4"));
        }
        return string.Join('-', codes);
    }
}
