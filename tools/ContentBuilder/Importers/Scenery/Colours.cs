using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Colours as the painted world mixes them: its shadows are violet and its lights are cream, never black and white.</summary>
static class Colours
{
    static readonly SKColor s_dark = Rgb(0x2E2350), s_light = Rgb(0xFFFBE6);

    public static SKColor Rgb(uint rgb, byte alpha = 255) => new SKColor(rgb | 0xFF000000).WithAlpha(alpha);

    public static SKColor Mix(this SKColor from, SKColor to, float amount)
    {
        amount = Math.Clamp(amount, 0, 1);
        return new(Part(from.Red, to.Red), Part(from.Green, to.Green), Part(from.Blue, to.Blue), Part(from.Alpha, to.Alpha));

        byte Part(byte a, byte b) => (byte)(a + (b - a) * amount);
    }

    public static SKColor Darker(this SKColor colour, float amount) => colour.Mix(s_dark.WithAlpha(colour.Alpha), amount);

    public static SKColor Lighter(this SKColor colour, float amount) => colour.Mix(s_light.WithAlpha(colour.Alpha), amount);

    /// <summary>The colour of a side that the sun meets fully at 1 and not at all at 0.</summary>
    public static SKColor Lit(this SKColor colour, float light) =>
        light < .5f ? colour.Darker((.5f - light) * .8f) : colour.Lighter((light - .5f) * .4f);
}
