/*
 * Paints a flower bed straight onto a given brush, without shadow or depth of its own. Spread
 * supplies the places, and one seeded random source serves places, colours and sizes, so a seed
 * repeats its bed.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>An oval of earth, full of flowers.</summary>
static class FlowerBed
{
    public static void Paint(Brush brush, float x, float y, float width, float height, int seed, params SKColor[] colours)
    {
        var random = new Random(seed);
        brush.Oval(x, y + height * .1f, width / 2 + 5, height / 2 + 4, Rgb(0x6E4A2C));
        brush.Oval(x, y - 1, width / 2, height / 2, Rgb(0x3F8A36));
        // A bed of 100 by 40 gets 64 flowers. Their radii stay below half the bed, which keeps
        // their feet on the green.
        foreach (SKPoint at in Spread(random, (int)(width * height / 62), width * .46f, height * .42f))
        {
            SKColor colour = colours[random.Next(colours.Length)];
            float size = 4.6f + random.Next(3), left = x + at.X, foot = y + at.Y;
            brush.Oval(left + 2, foot, size * 1.1f, size * .8f, Rgb(0x2F7230));
            brush.Oval(left, foot - 6, size, size * .92f, colour.Darker(.16f));
            brush.Oval(left - size * .15f, foot - 7, size * .76f, size * .66f, colour.Lighter(.22f));
            brush.Oval(left, foot - 6, 1.7f, 1.5f, Rgb(0xFFE27A));
        }
    }

    /// <summary>Points in an oval about 0, from far to near.</summary>
    public static IEnumerable<SKPoint> Spread(Random random, int count, float radiusX, float radiusY) =>
        Enumerable.Range(0, count).Select(_ =>
        {
            (float sin, float cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            // The root spreads points evenly over the area; without it they would crowd in the
            // middle.
            float way = MathF.Sqrt(random.NextSingle());
            return new SKPoint(cos * way * radiusX, sin * way * radiusY);
        }).OrderBy(at => at.Y).ToList();
}
