/*
 * Paints sails along x, outwards from the turning point at 0. Paint turns the brush for each of
 * four whole ones and lays the hub over their inner ends, while PaintBroken draws a single faded
 * one and leaves its placing to the caller.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>The four sails of a mill about the point on which they turn.</summary>
static class Sails
{
    static readonly SKColor s_frame = Rgb(0xB5804E);

    public static void Paint(Brush brush)
    {
        for (int i = 0; i < 4; i++)
            brush.On(SKMatrix.CreateRotationDegrees(20 + i * 90), () => Sail(brush, Rgb(0xFFFDF3), Rgb(0xF6DDB0)));
        brush.Oval(1, 3, 11, 11, Rgb(0x5A3A28));
        brush.Oval(0, 0, 10, 10, Rgb(0xC98F52));
        brush.Oval(-3, -3, 4, 4, Rgb(0xF2CE9A));
    }

    /// <summary>One that has fallen off and leans against something.</summary>
    public static void PaintBroken(Brush brush)
    {
        Sail(brush, Rgb(0xC9BBA8), Rgb(0xA8988A));
        brush.Box(62, 0, 24, 16, Rgb(0x7FA357), 3);
    }

    static void Sail(Brush brush, SKColor top, SKColor bottom)
    {
        brush.Box(0, -4, 112, 7, Rgb(0x8A5A38), 3);
        brush.Box(24, 2, 86, 30, Rgb(0x2E2350, 60), 3);
        brush.Box(24, 0, 86, 29, top, bottom, 3);
        // Six bars, 16.6 apart, start at 24; the last ends at 109.6, just inside the cloth's edge
        // at 110.
        for (int i = 0; i <= 5; i++)
            brush.Box(24 + i * 16.6f, 0, 2.6f, 29, s_frame);
        brush.Box(24, 14, 86, 2.4f, s_frame);
    }
}
