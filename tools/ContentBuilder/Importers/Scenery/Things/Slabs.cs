/*
 * Paints a garden path as pairs of oval stones, straight onto the given brush and the same for the
 * same start.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A path of flat stones, two in a row.</summary>
static class Slabs
{
    public static void Paint(Brush brush, SKPoint from, SKPoint to, float width)
    {
        var random = new Random((int)(from.X + from.Y));
        SKPoint way = to - from;
        // A way of 90 gives 6 steps and thus 7 rows, as both ends get one.
        int rows = (int)(way.Length / 15);
        for (int i = 0; i <= rows; i++)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // Centres and radii are both a quarter of the width, so a pair fills it.
                float x = from.X + way.X * i / rows + side * width * .25f + random.Next(-2, 3), y = from.Y + way.Y * i / rows;
                brush.Oval(x + 1, y + 2.5f, width * .25f, 6.4f, Rgb(0x5A7A3A, 150));
                brush.Oval(x, y, width * .25f, 6.4f, Rgb(0xE9DCC8).Mix(Rgb(0xCBBBA8), random.NextSingle()));
            }
        }
    }
}
