/*
 * Paints farm things: pumpkin, bale, churn and hive. Their shadows are cast at once, while the
 * shapes are painted in callbacks for scene.Stand. Measures are parts of the given size, except
 * for the hive, which is built of blocks in the coordinates of a View.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What lies about on farms in autumn.</summary>
static class Harvest
{
    /// <summary>
    /// Ordered from the outer ribs to the middle one, as later ribs cover earlier ones. X and Width
    /// are parts of the size, Width being a radius: the pumpkin reaches .54 to either side.
    /// </summary>
    static readonly (float X, float Width, SKColor Colour)[] s_ribs =
        [(-.3f, .24f, Rgb(0xF28A2C)), (.3f, .24f, Rgb(0xD9661E)), (-.15f, .25f, Rgb(0xFF9F3A)), (.16f, .25f, Rgb(0xEE7A26)), (0, .22f, Rgb(0xFFAA48))];

    public static void Pumpkin(Scene scene, float x, float y, float size)
    {
        scene.Shadow(x + size * .2f, y, size);
        scene.Stand(y, brush =>
        {
            foreach ((float dx, float width, SKColor colour) in s_ribs)
                brush.Ball(x + dx * size, y - size * .3f, width * size, size * .34f, colour);
            // Starts just below the top of the ribs at .64, so the stem seems to grow out of them.
            brush.Line(x, y - size * .6f, x + size * .08f, y - size * .76f, Rgb(0x6F8F3A), size * .1f);
        });
    }

    /// <summary>A round bale of straw that lies on its side.</summary>
    public static void Bale(Scene scene, float x, float y, float size)
    {
        SKColor straw = Rgb(0xEDC05A);
        scene.Shadow(x + size * .5f, y + size * .04f, size * 1.1f);
        scene.Stand(y, brush =>
        {
            // The rounded body goes to the right; the ovals painted later at x cover its left end
            // as the cut face.
            brush.Box(x - size * .1f, y - size * .74f, size * .72f, size * .76f, straw.Lighter(.3f), straw.Darker(.3f), size * .3f);
            // Seven strands, from .68 down to .08 of the size above the ground.
            for (int i = 0; i < 7; i++)
                brush.Line(x + size * .1f, y - size * (.68f - i * .1f), x + size * .56f, y - size * (.68f - i * .1f), straw.Darker(.14f).WithAlpha(140), 2);
            brush.Line(x + size * .24f, y - size * .73f, x + size * .24f, y, Rgb(0xB5743A, 170), 3);
            brush.Oval(x, y - size * .36f, size * .34f, size * .385f, straw.Darker(.3f));
            brush.Oval(x - 1, y - size * .37f, size * .31f, size * .355f, straw.Lighter(.36f));
            foreach (float ring in (ReadOnlySpan<float>)[.74f, .5f, .26f])
            {
                using var path = new SKPathBuilder();
                // Shrinks the lighter oval about its own centre. At size 100 the outermost ring is
                // about 23 pixels wide to either side of it.
                path.AddOval(new(x - 1 - size * .31f * ring, y - size * (.37f + .355f * ring), x - 1 + size * .31f * ring, y - size * (.37f - .355f * ring)));
                using SKPath oval = path.Detach();
                brush.Stroke(oval, Rgb(0xC98F36), 3);
            }
        });
    }

    /// <summary>A can for milk.</summary>
    public static void Churn(Scene scene, float x, float y, float size)
    {
        scene.Shadow(x + size * .2f, y, size * .8f);
        scene.Stand(y, brush =>
        {
            // Built from the bottom up: the neck overlaps the body by .06 of the size and the lid
            // overlaps the neck by .04, so no gaps show.
            brush.Box(x - size * .24f, y - size * .62f, size * .48f, size * .64f, Rgb(0xF2F6FF), Rgb(0x7A8AB4), size * .12f, sideways: true);
            brush.Box(x - size * .15f, y - size * .84f, size * .3f, size * .28f, Rgb(0xE6ECFA), Rgb(0x6F7FA8), size * .06f, sideways: true);
            brush.Box(x - size * .19f, y - size * .92f, size * .38f, size * .12f, SKColors.White, Rgb(0x8A98BC), size * .06f, sideways: true);
        });
    }

    public static void Hive(Scene scene, float x, float y, float scale, SKColor colour)
    {
        var view = new View(new(x, y), -20, scale);
        BodyShadow.Cast(scene, view, new(new(38, 34, 62), 0));
        // Moved nearer than the middle, as the body reaches 17 units forward.
        scene.Stand(y + 8 * scale, brush =>
        {
            // From below: legs up to 12, lower box from 10 to 32, upper box from 33 to 54, then a
            // lid that juts out by 4 on all sides.
            Post.Paint(brush, view, new(-13, 10, 0), new(5, 5, 12), Rgb(0x9A6A44));
            Post.Paint(brush, view, new(13, 10, 0), new(5, 5, 12), Rgb(0x9A6A44));
            Post.Paint(brush, view, new(0, 0, 10), new(38, 34, 22), colour);
            Post.Paint(brush, view, new(0, 0, 33), new(38, 34, 21), colour.Lighter(.28f));
            Post.Paint(brush, view, new(0, 0, 54), new(46, 42, 7), Rgb(0xFFF3DC));
            // Forward by 17, half the depth of 34, which puts the entrance on the front face.
            SKPoint door = view.Point(0, 17, 14);
            brush.Box(door.X - 9 * scale, door.Y - 3 * scale, 18 * scale, 5 * scale, Rgb(0x4A2E3A), 2);
        });
    }
}
