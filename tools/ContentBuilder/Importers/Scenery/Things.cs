using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Puts something into a scene where it touches the ground at a point.</summary>
/// <param name="scale">Of its size.</param>
delegate void Thing(Scene scene, float x, float y, float scale);

/// <summary>What stands about, by the word that begins its line. Its size follows, else it has its usual one.</summary>
static class Things
{
    static readonly Dictionary<string, Func<Words, Art, Thing>> s_all = new()
    {
        ["barrel"] = static (words, art) =>
        {
            (float size, SKColor colour) = (words.Number() ?? 42, art.Colour(words, "colour", 0xB97A42));
            return (scene, x, y, scale) => Barrel.Stand(scene, x, y, size * scale, colour);
        },
        ["bush"] = static (words, art) =>
        {
            (float size, SKColor colour) = (words.Number() ?? 50, art.Colour(words, "colour", 0x57A845));
            return (scene, x, y, scale) => Bush.Stand(scene, x, y, size * scale, colour);
        },
        ["crate"] = static (words, art) =>
        {
            (float size, SKColor colour) = (words.Number() ?? 50, art.Colour(words, "colour", 0xD9A05B));
            SKImage? wares = words.Take("of") ? art.Picture(words) : null;
            return (scene, x, y, scale) => Crate.Stand(scene, x, y, size * scale, colour, wares);
        },
        ["picture"] = static (words, art) =>
        {
            SKImage picture = art.Picture(words);
            float size = words.Number() ?? 50, lift = words.Number("lift", 0);
            bool flip = words.Take("flip");
            return (scene, x, y, scale) => Standing.Stand(scene, picture, x, y, size * scale, flip, lift * scale);
        },
        ["sails"] = static (_, _) => static (scene, x, y, scale) => scene.Stand(y, brush => brush.On(SKMatrix.CreateScaleTranslation(scale, scale, x, y), () => Sails.Paint(brush))),
        ["sack"] = static (words, _) =>
        {
            float size = words.Number() ?? 30;
            return (scene, x, y, scale) => Sack.Stand(scene, x, y, size * scale);
        },
        ["worker"] = static (words, art) =>
        {
            SKImage picture = art.Picture(words);
            (float size, SKColor trousers) = (words.Number() ?? 104, art.Colour(words, "trousers", 0x4A5FA8));
            return (scene, x, y, scale) => Worker.Stand(scene, x, y, size * scale, picture, trousers);
        },
    };

    /// <summary>Null when the word is none.</summary>
    public static Thing? Read(string kind, Words words, Art art) => s_all.TryGetValue(kind, out Func<Words, Art, Thing>? read) ? read(words, art) : null;
}
