using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Turns the colours of a picture into others, so that one picture serves several things.</summary>
static class ColourChange
{
    /// <summary>Works on how strong and how light a colour is, which leaves greys grey and highlights white.</summary>
    const string Code = """
        uniform half3 tint;
        uniform half amount, turn, vivid, light;

        half4 main(half4 colour) {
            half3 c = colour.rgb / max(colour.a, .001);
            half3 axis = half3(.57735);
            c = c * cos(turn) + cross(axis, c) * sin(turn) + axis * dot(axis, c) * (1 - cos(turn));
            half strong = max(c.r, max(c.g, c.b));
            half pale = min(c.r, min(c.g, c.b)) / max(strong, .001);
            c = mix(c, strong * mix(tint, half3(1), pale), amount);
            c = mix(half3(dot(c, half3(.299, .587, .114))), c, vivid) * light;
            return half4(clamp(c, 0, 1) * colour.a, colour.a);
        }
        """;

    /// <summary>Null when the line asks for none.</summary>
    public static SKColorFilter? Read(Words words, Palette palette)
    {
        SKColor tint = SKColors.White;
        float amount = 0;
        if (words.Take("tint"))
            (tint, amount) = (palette.Colour(words), words.Number() ?? 1);
        float turn = words.Number("hue", 0), vivid = words.Number("vivid", 1), light = words.Number("light", 1);
        if ((amount, turn, vivid, light) == (0, 0, 1, 1))
            return null;
        using var filter = SKRuntimeEffect.BuildColorFilter(Code);
        filter.Uniforms["tint"] = new float[] { tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f };
        filter.Uniforms["amount"] = amount;
        filter.Uniforms["turn"] = turn * MathF.PI / 180;
        filter.Uniforms["vivid"] = vivid;
        filter.Uniforms["light"] = light;
        return filter.Build();
    }
}
