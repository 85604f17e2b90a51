using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>The light of a map, and the colours that its ground has in it. The sun always stands at the upper left.</summary>
/// <param name="Reach">How far a shadow falls to the right and downwards, for each pixel of height.</param>
/// <param name="Blades">Grass in the shade and in the sun.</param>
/// <param name="Road">Its edge, its surface, and its middle where the sun lies.</param>
/// <param name="Veil">Lies over all colours, from the upper left of a map to its lower right.</param>
/// <param name="Warm">What the sun adds at the upper left.</param>
/// <param name="Cool">What the sky adds at the lower right.</param>
/// <param name="Lamps">Windows and lamps are lit.</param>
sealed record Daylight(
    SKPoint Reach, SKColor Shadow, SKColor Lawn, SKColor[] Blades, (SKColor Edge, SKColor Surface, SKColor Core) Road,
    SKColor[] Veil, SKColor Warm, SKColor Cool, bool Lamps = false)
{
    static readonly Dictionary<string, Daylight> s_all = new()
    {
        ["day"] = new(
            new(.86f, .22f), Rgb(0x1F2A5E, 104), Rgb(0x94CF60), [Rgb(0x5AA23E), Rgb(0xD3F294)], (Rgb(0xD2A661), Rgb(0xF7E3AE), Rgb(0xFFF6D6)),
            [Rgb(0xFFFDF2), Rgb(0xFFFBF2), Rgb(0xDCDDF8)], Rgb(0xFFDE80, 80), Rgb(0x3F3AA8, 80)),
        ["evening"] = new(
            new(.95f, .24f), Rgb(0x33266E, 118), Rgb(0xA2C06A), [Rgb(0x557F4E), Rgb(0xE9E79A)], (Rgb(0xB08A72), Rgb(0xE9CFA8), Rgb(0xFFEBC8)),
            [Rgb(0xFFE9C4), Rgb(0xF6CEC4), Rgb(0xC2B8E8)], Rgb(0xFFC070, 90), Rgb(0x4A4AA8, 90), Lamps: true),
        ["winter"] = new(
            new(.95f, .24f), Rgb(0x28347E, 120), Rgb(0xD6E0FF), [Rgb(0x9FB0EC), Rgb(0xFFFFFF)], (Rgb(0x8FA4DC), Rgb(0xB4C6F2), Rgb(0xD2DEFA)),
            [Rgb(0xFFF4EA), Rgb(0xE2E8FF), Rgb(0xB0BCF0)], Rgb(0xFFC070, 90), Rgb(0x4A4AA8, 90), Lamps: true),
        ["morning"] = new(
            new(1, .2f), Rgb(0x4A2E6E, 112), Rgb(0xB4D060), [Rgb(0x7F9A3C), Rgb(0xFFF2A8)], (Rgb(0xB9784A), Rgb(0xF3CC94), Rgb(0xFFE6BE)),
            [Rgb(0xFFFBEC), Rgb(0xFFF6E2), Rgb(0xE0D2E6)], Rgb(0xFFC060, 90), Rgb(0x5A3AA0, 90)),
    };

    /// <summary>What it does to the colours of a thing, wherever that stands.</summary>
    public SKColor Middle => Veil[1];

    /// <summary>The word behind "light"; the day when there is none.</summary>
    public static Daylight Read(Words words) => words.Take("light") ? Next(words) : s_all["day"];

    /// <summary>The next word as a light.</summary>
    public static Daylight Next(Words words) =>
        s_all.GetValueOrDefault(words.Text()) ?? throw words.Error($"A light is one of: {string.Join(", ", s_all.Keys)}.");

    /// <summary>Paints a thing in the light that the middle of the map has.</summary>
    public void Wash(SKCanvas canvas, Action<SKCanvas> paint)
    {
        using SKColorFilter veil = SKColorFilter.CreateBlendMode(Middle, SKBlendMode.Modulate), grade = Grade();
        using SKColorFilter both = SKColorFilter.CreateCompose(grade, veil);
        using var layer = new SKPaint { ColorFilter = both };
        canvas.SaveLayer(layer);
        paint(canvas);
        canvas.Restore();
    }

    /// <summary>Paints a whole map in its light, which goes on beyond its size.</summary>
    public void Wash(SKCanvas canvas, SKSize size, Action<SKCanvas> paint)
    {
        using SKColorFilter grade = Grade();
        using var layer = new SKPaint { ColorFilter = grade };
        canvas.SaveLayer(layer);
        paint(canvas);
        Cover(SKBlendMode.Multiply, Veil);
        Cover(SKBlendMode.SoftLight, Warm, Warm.WithAlpha(0), Cool);
        canvas.Restore();

        void Cover(SKBlendMode mode, params SKColor[] colours)
        {
            using SKShader shader = SKShader.CreateLinearGradient(default, new(size.Width, size.Height), colours, SKShaderTileMode.Clamp);
            using var cover = new SKPaint { BlendMode = mode, Shader = shader };
            canvas.DrawPaint(cover);
        }
    }

    /// <summary>The last touch over everything: a little more colour and contrast.</summary>
    static SKColorFilter Grade()
    {
        const float vivid = 1.08f, contrast = 1.06f, dark = (1 - contrast) / 2;
        const float red = .213f * (1 - vivid), green = .715f * (1 - vivid), blue = .072f * (1 - vivid);
        return SKColorFilter.CreateColorMatrix(
        [
            (red + vivid) * contrast, green * contrast, blue * contrast, 0, dark,
            red * contrast, (green + vivid) * contrast, blue * contrast, 0, dark,
            red * contrast, green * contrast, (blue + vivid) * contrast, 0, dark,
            0, 0, 0, 1, 0,
        ]);
    }
}
