/*
 * Builds a dry wall as stacks of three stones along a way. One random source, seeded by the first
 * x, gives the stacks their own seeds, so the same points give the same wall.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A low wall of field stones, laid without mortar.</summary>
static class FieldWall
{
    const int Rows = 3;

    public static void Stand(Scene scene, float height, params float[] points)
    {
        var random = new Random((int)points[0]);
        using SKPath way = Outlines.Way(points);
        foreach ((SKPoint at, _) in Outlines.Along(way, () => height * .7f))
        {
            // Drawn before the callback is made, so a stack's stones don't depend on when it is
            // painted.
            int seed = random.Next();
            scene.Shadow(at.X + height * .1f, at.Y + 2, height);
            scene.Stand(at.Y, brush => Stones(brush, at, height, new Random(seed)));
        }
    }

    static void Stones(Brush brush, SKPoint at, float height, Random random)
    {
        float size = height * .46f;
        for (int row = 0; row < Rows; row++)
        {
            // The middle row is shifted by .3 of the height to break the joints. At height 20 the
            // rows lie 0, 6 and 12 pixels up.
            float x = at.X + (row % 2 == 0 ? 0 : height * .3f) + random.Next(-2, 3), y = at.Y - row * height * .3f;
            SKColor colour = Rgb(0xD9CCC0).Mix(Rgb(0xA89AA0), random.NextSingle());
            brush.Oval(x + 1, y + 2, size, size * .62f, colour.Darker(.42f));
            brush.Oval(x, y, size * .96f, size * .56f, colour);
            brush.Oval(x - size * .2f, y - size * .18f, size * .55f, size * .24f, colour.Lighter(.5f));
        }
    }
}
