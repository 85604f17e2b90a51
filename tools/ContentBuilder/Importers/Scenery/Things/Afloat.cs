/*
 * Paints boats, a trawler, rocks and a net as they lie in the water. Each public method gives its
 * scene one painting step, which works from back to front: where there is shade it comes first,
 * then the white water, then the thing. Boat and Trawler end with Foam, which must come last to
 * lie over the lower edge of the hull. The trawler is built by Rigging, Cabin and Hull in units of
 * their own, which a matrix brings to size.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What is seen on the water, with its foam and its shade.</summary>
static class Afloat
{
    /// <summary>A boat from its picture.</summary>
    /// <param name="cut">How much of the picture is above the water.</param>
    public static void Boat(Scene scene, float x, float y, float size, SKImage picture, float cut, bool flip)
    {
        scene.Stand(y, brush =>
        {
            // The shade is moved to the right and down, so that it shows beside the white oval
            // painted over it.
            brush.Oval(x + size * .16f, y + 6, size * .46f, size * .085f, Rgb(0x0C4A7E, 100), 5);
            brush.Oval(x, y, size * .45f, size * .05f, Rgb(0xFFFFFF, 170), 1.5f);
            // A larger cut lifts the picture, by .1 of the size for each .1, so that the line
            // where it is cut stays at the water.
            brush.Picture(picture, x, y + size * (Brush.Standing - cut), size, flip, cut);
            Foam(brush, x, y, size, (-.26f, .2f), (.1f, .3f), (.34f, .12f));
        });
    }

    /// <summary>A fishing boat from the side: hull, cabin, mast and crates.</summary>
    public static void Trawler(Scene scene, float x, float y, float size, SKColor hull, SKColor cabin, SKImage buoy) => scene.Stand(y, brush =>
    {
        // The water lies lower than for a boat, as the hull reaches 13 hundredths of the size
        // below y.
        brush.Oval(x + size * .14f, y + size * .15f, size * 1.06f, size * .16f, Rgb(0x0A2E5E, 110), 7);
        brush.Oval(x, y + size * .12f, size * .96f, size * .1f, Rgb(0xFFFFFF, 190), 2);
        // One unit is a hundredth of the size: at size 120 the hull's ends at -100 and 108 come to
        // 120 left and 129.6 right of x.
        brush.On(SKMatrix.CreateScaleTranslation(size / 100, size / 100, x, y), () =>
        {
            // The order hides the joints. The hull comes after the cabin and the crates and covers
            // their feet, which end at -12 and -16, below its rim.
            Rigging(brush);
            Cabin(brush, hull, cabin, scene.Light.Lamps);
            Hull(brush, hull);
            brush.Picture(buoy, 44, 2, 20);
        });
        // Back in the scene's own measure: at size 120 this is 16.8 below y, just under the keel
        // at 15.6.
        Foam(brush, x, y + size * .14f, size, (-.6f, .3f), (.1f, .4f), (.66f, .24f));
    });

    /// <summary>Painted a hundred pixels long to each side, about the middle of the water line.</summary>
    static void Rigging(Brush brush)
    {
        brush.Line(12, -30, 12, -125, Rgb(0x7A5236), 5);
        brush.Line(12, -120, 96, -36, Rgb(0xFFF0D0), 2);
        brush.Line(12, -120, -90, -30, Rgb(0xFFF0D0), 2);
        brush.Line(12, -90, 66, -62, Rgb(0x9A6A46), 4);
        using SKPath pennant = Outlines.Corners(12, -125, 12, -106, -16, -115);
        brush.Fill(pennant, Rgb(0xFFD34F), Rgb(0xF2702F));
    }

    static void Cabin(Brush brush, SKColor hull, SKColor colour, bool lit)
    {
        brush.Box(-62, -74, 56, 62, colour.Lighter(.3f), colour.Darker(.14f), 7);
        // The roof stands out 6 units beyond the cabin on both sides and takes the hull's colour.
        brush.Box(-68, -80, 68, 10, hull.Darker(.05f), 5);
        foreach (float window in (ReadOnlySpan<float>)[-54, -30])
        {
            brush.Box(window - 3, -64, 23, 26, SKColors.White, 5);
            // The pane lies in a white frame 3 units wide on each side. By lamplight it turns from
            // blue to yellow.
            brush.Box(window, -61, 17, 20, lit ? Rgb(0xFFF3B0) : Rgb(0xBDEBFA), lit ? Rgb(0xFFB347) : Rgb(0x4C9FD6), 4);
        }
        // Three crates start at 20, 37 and 54, each 15 wide, which leaves gaps of 2.
        for (int i = 0; i < 3; i++)
            brush.Box(20 + i * 17, -36, 15, 20, Rgb(0xE9B870), Rgb(0xB9803F), 4);
    }

    static void Hull(Brush brush, SKColor colour)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(-100, -24);
        path.QuadTo(-96, 10, -74, 13);
        path.LineTo(62, 13);
        path.QuadTo(96, 4, 108, -42);
        path.QuadTo(50, -14, -100, -24);
        path.Close();
        using SKPath hull = path.Detach();
        using (SKShader round = SKShader.CreateLinearGradient(new(0, -40), new(0, 14), [colour.Lighter(.35f), colour, colour.Darker(.4f)], [0, .45f, 1], SKShaderTileMode.Clamp))
            brush.Fill(hull, round);
        // The stripes are wider than the ship, and the lower one goes down to 18 where the keel is
        // at 13; the clip trims both to the hull.
        brush.Within(hull, () =>
        {
            brush.Box(-110, 2, 230, 6, Rgb(0xFFF6E4));
            brush.Box(-110, 8, 230, 10, colour.Darker(.5f));
        });
        // This is the hull's upper edge again, run from the other end with the same control point.
        // Change both together, or the rail leaves the rim.
        using var edge = new SKPathBuilder();
        edge.MoveTo(-100, -24);
        edge.QuadTo(50, -14, 108, -42);
        using SKPath rail = edge.Detach();
        brush.Stroke(rail, Rgb(0xFFF6E4), 5.5f);
    }

    public static void Rock(Scene scene, float x, float y, float size) => scene.Stand(y, brush =>
    {
        brush.Oval(x + size * .3f, y + 4, size * 1.1f, size * .34f, Rgb(0x0C4A7E, 100), 5);
        brush.Oval(x, y + 2, size * .96f, size * .34f, Rgb(0xFFFFFF, 210), 2);
        // Places and radii are shares of the size, and later stones cover earlier ones. The third
        // is the tallest: at size 40 its radius is 26.4 and its peak about 38 above y.
        foreach ((float dx, float dy, float part) in (ReadOnlySpan<(float, float, float)>)[(-.4f, -.02f, .5f), (.42f, 0, .42f), (0, -.1f, .66f), (.1f, .04f, .36f)])
        {
            float left = x + dx * size, foot = y + dy * size, radius = part * size;
            using SKPath rock = Outlines.Corners(left - radius, foot, left - radius * .7f, foot - radius * .9f, left - radius * .1f, foot - radius * 1.3f,
                left + radius * .6f, foot - radius * .9f, left + radius, foot, left, foot + radius * .2f);
            using SKShader round = SKShader.CreateLinearGradient(new(left - radius, foot - radius), new(left + radius, foot),
                [Rgb(0xEBD8C4), Rgb(0xB59A94), Rgb(0x6E5A78)], SKShaderTileMode.Clamp);
            // The outline has the same shader as the filling. Its round joins blunt the corners,
            // and it adds 3 pixels all round whatever the size.
            using var paint = new SKPaint { IsAntialias = true, Shader = round, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 6, StrokeJoin = SKStrokeJoin.Round };
            brush.Canvas.DrawPath(rock, paint);
        }
    });

    public static void Net(Scene scene, float x, float y, float size) => scene.Stand(y, brush =>
    {
        using SKPath net = Outlines.Round(x - size, y - size * .1f, x - size * .5f, y - size * .5f, x + size * .3f, y - size * .45f,
            x + size, y - size * .1f, x + size * .5f, y + size * .14f, x - size * .5f, y + size * .14f);
        brush.Fill(net, Rgb(0x6FB8A8), Rgb(0x3F8A84));
        brush.Within(net, () =>
        {
            // Each string leans sideways by one size, so the row starts and ends two sizes out to
            // cover the net's corners. The mesh stays 8 pixels wide: size 44 gives 22 pairs, a
            // larger net more.
            for (float at = -size * 2; at < size * 2; at += 8)
            {
                brush.Line(x + at, y - size, x + at + size, y + size, Rgb(0xD9F5E8, 130), 1.6f);
                brush.Line(x + at, y - size, x + at - size, y + size, Rgb(0xD9F5E8, 130), 1.6f);
            }
        });
        // Corks near the ends sit higher, along the net's front edge: at size 44 the one at -.2 is
        // 2.6 below y, the one at .8 level with it.
        foreach (float cork in (ReadOnlySpan<float>)[-.7f, -.2f, .35f, .8f])
            brush.Oval(x + cork * size, y + size * (.08f - Math.Abs(cork) * .1f), 5, 4.4f, Rgb(0xFF7A4C));
    });

    /// <summary>
    /// At is the middle of a line and Width half its length, both as shares of the size. For a boat
    /// of 140, (-.26, .2) runs from -64.4 to -8.4 and sags to 4.2 below y in the middle.
    /// </summary>
    static void Foam(Brush brush, float x, float y, float size, params ReadOnlySpan<(float At, float Width)> lines)
    {
        foreach ((float at, float width) in lines)
        {
            using SKPath line = Outlines.Way(x + (at - width) * size, y + 2, x + at * size, y + size * .03f, x + (at + width) * size, y + 1);
            brush.Stroke(line, Rgb(0xFFFFFF, 210), 4);
        }
    }
}
