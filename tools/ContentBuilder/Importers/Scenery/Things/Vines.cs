/*
 * Stands vines along a path, each with its shadow. Stand draws the chance values and hands Vine
 * over as a brush action. One number, what, decides the leaf colour, the lean of the stem and
 * whether and where grapes hang.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A row of vines in autumn, from green over gold to red, on posts.</summary>
static class Vines
{
    static readonly SKColor[] s_leaves = [Rgb(0xA9C24A), Rgb(0xD9C23F), Rgb(0xF2B035), Rgb(0xEE8A34), Rgb(0xD9583A)];
    static readonly (float X, float Y, float Radius)[] s_puffs = [(-.22f, .62f, .27f), (.2f, .6f, .26f), (0, .8f, .29f), (-.06f, .5f, .24f)];
    static readonly SKPoint[] s_grapes = [new(-4, 0), new(4, 0), new(0, 1), new(-2.4f, 6), new(3, 6), new(0, 11)];

    public static void Stand(Scene scene, float height, params float[] points)
    {
        // Seeded from the points, so an unchanged row looks the same each time. At least one x and
        // y are needed, as points[1] is read.
        var random = new Random((int)Math.Abs(points[1]) + points.Length);
        using SKPath way = Outlines.Way(points);
        int count = 0;
        // Colour and post are chosen here and not in the brush action, so they don't depend on
        // when it is painted. Posts come at 0, 4, 8 and so on.
        foreach ((SKPoint at, _) in Outlines.Along(way, () => height * .5f))
        {
            (int what, bool post) = (random.Next(s_leaves.Length), count++ % 4 == 0);
            scene.Shadow(at.X + height * .3f, at.Y + height * .06f, height * .9f);
            scene.Stand(at.Y, brush => Vine(brush, at, height, what, post));
        }
    }

    static void Vine(Brush brush, SKPoint at, float height, int what, bool post)
    {
        if (post)
            brush.Box(at.X - 3, at.Y - height * 1.08f, 6, height * 1.08f, Rgb(0xD9A468), Rgb(0x7A4A30), 3, sideways: true);
        else
            brush.Line(at.X, at.Y, at.X + what - 2, at.Y - height * .5f, Rgb(0x7A4A34), 4);
        foreach ((float x, float y, float radius) in s_puffs)
            brush.Ball(at.X + x * height, at.Y - y * height, radius * height, radius * height, s_leaves[what]);
        // Only the first three colours bear grapes; below, they shift by -4, 0 or 4.
        if (what > 2)
            return;
        foreach (SKPoint grape in s_grapes)
        {
            float x = at.X + grape.X + what * 4 - 4, y = at.Y - height * .4f + grape.Y;
            brush.Oval(x, y, 4.2f, 4.4f, Rgb(0x5A2F86));
            brush.Oval(x - 1, y - 1.2f, 2.2f, 2.2f, Rgb(0xB78CF0));
        }
    }
}
