/*
 * Paints a fountain in layers: the basin, then the bowl on its foot, then what the state adds,
 * which is water when finished, cracks and weeds in a ruin, and poles otherwise. Paint moves the
 * origin to the foot of the view and scales there, so its helpers use plain units with heights
 * negative. Cast paints the shadow outside that matrix and therefore scales each number by hand.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A bowl on a foot in a round basin. Painted about the middle of the basin, y downwards.</summary>
static class Fountain
{
    /// <summary>
    /// Flat is the height of a circle on the ground divided by its width: the rim of 92 becomes an
    /// oval 92 by about 37.7.
    /// </summary>
    const float Rim = 92, Flat = .41f;

    public static void Cast(Scene scene, View view) => scene.Shadow(brush =>
        brush.Oval(view.Foot.X + 45 * view.Scale, view.Foot.Y + 2, 112 * view.Scale, 38 * view.Scale, SKColors.Black));

    public static void Paint(Site site) => site.Brush.On(SKMatrix.CreateScaleTranslation(site.View.Scale, site.View.Scale, site.View.Foot.X, site.View.Foot.Y), () =>
    {
        Brush brush = site.Brush;
        SKColor stone = site.State == BuildingState.Ruin ? Rgb(0xB5ABA3) : Rgb(0xFFF3E0);
        Basin(brush, stone, site.Finished);
        Bowl(brush, stone, site.Finished);
        if (site.Finished)
            Water(brush);
        else if (site.State == BuildingState.Ruin)
            Age(brush);
        else
            Poles(brush);
    });

    static void Basin(Brush brush, SKColor stone, bool water)
    {
        // The same oval twice, 12 apart: what shows of the lower, darker one is the side of the
        // rim.
        brush.Oval(0, 6, Rim, Rim * Flat, stone.Darker(.42f));
        brush.Oval(0, -6, Rim, Rim * Flat, stone);
        brush.Oval(0, -5, Rim - 12, (Rim - 12) * Flat, water ? Rgb(0x2F9CC8) : Rgb(0x7A6A62));
        if (water)
            brush.Oval(-8, -8, Rim - 30, (Rim - 30) * Flat * .85f, Rgb(0x86E4EE));
        else
            brush.Oval(0, -1, Rim - 18, (Rim - 18) * Flat * .85f, Rgb(0x98887A));
    }

    static void Bowl(Brush brush, SKColor stone, bool water)
    {
        // The foot narrows from 26 to 12 on either side of the middle. Its top at -44 reaches into
        // the bowl, whose lowest point is -36, so the bowl must be painted after it.
        using var foot = new SKPathBuilder();
        foot.MoveTo(-26, 2);
        foot.QuadTo(-8, -14, -12, -44);
        foot.LineTo(12, -44);
        foot.QuadTo(8, -14, 26, 2);
        foot.QuadTo(0, 12, -26, 2);
        foot.Close();
        using SKPath column = foot.Detach();
        brush.Fill(column, stone.Lighter(.3f), stone.Darker(.4f), sideways: true);
        using var path = new SKPathBuilder();
        path.MoveTo(-62, -74);
        path.QuadTo(-46, -38, 0, -36);
        path.QuadTo(46, -38, 62, -74);
        path.Close();
        using SKPath bowl = path.Detach();
        brush.Fill(bowl, stone.Lighter(.3f), stone.Darker(.36f), sideways: true);
        // This oval is as wide as the straight top edge of the bowl and hides it, which gives the
        // bowl its round mouth.
        brush.Oval(0, -74, 62, 15, stone);
        brush.Oval(0, -73, 53, 11, water ? Rgb(0x6FD3EC) : stone.Darker(.4f));
    }

    static void Water(Brush brush)
    {
        // How far each jet reaches sideways and how high its curve is pulled. The curve stays
        // below its control points: 40 peaks near y = -107 and 56 near -119. A reach of 34 falls
        // back inside the bowl's water, which is 53 wide to each side.
        foreach ((float reach, float high) in (ReadOnlySpan<(float, float)>)[(-34, 40), (34, 40), (-15, 56), (15, 56)])
        {
            using var path = new SKPathBuilder();
            path.MoveTo(0, -74);
            path.CubicTo(reach * .2f, -78 - high, reach * .9f, -78 - high, reach, -72);
            using SKPath jet = path.Detach();
            // The wide dark stroke comes first, so the narrow light one leaves an edge of 2.75 on
            // both sides.
            brush.Stroke(jet, Rgb(0x5CC4EC), 10);
            brush.Stroke(jet, Rgb(0xC9F4FB), 4.5f);
        }
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Line(side * 57, -70, side * 60, -14, Rgb(0xA9ECF6, 210), 7);
            brush.Oval(side * 60, -10, 15, 5, Rgb(0xFFFFFF, 200), 1);
            brush.Oval(side * 26, -128, 4.5f, 5, Rgb(0x7FD6F2));
        }
    }

    static void Age(Brush brush)
    {
        brush.Line(-40, -62, -28, -52, Rgb(0x4A3B4A, 170), 2.4f);
        brush.Line(-28, -52, -34, -44, Rgb(0x4A3B4A, 170), 2.4f);
        foreach ((float x, float y) in (ReadOnlySpan<(float, float)>)[(-58, -2), (-30, 10), (34, 8), (62, -4), (8, -74), (-22, -76)])
            brush.Tuft(x, y + 4, 16, 3, Rgb(0x93A04C), Rgb(0x7CAE55));
        // The remainder only makes the row uneven: -54 gives 5 and so y = -65, while 48 gives 6
        // and y = -64.
        foreach (float x in (ReadOnlySpan<float>)[-54, -46, 48, 54])
            brush.Oval(x, -70 + Math.Abs(x) % 7, 8, 7, Rgb(0x5B8F45));
    }

    static void Poles(Brush brush)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            brush.Line(side * 84, 14, side * 84, -124, Rgb(0x8A5A1C), 7);
            brush.Line(side * 84, 14, side * 84, -124, Rgb(0xF2B13C), 5);
        }
        brush.Line(-92, -56, 92, -56, Rgb(0x9A6A38), 10);
        brush.Line(-92, -59, 92, -59, Rgb(0xDDA866), 9);
        brush.Line(-84, -118, 84, -118, Rgb(0xF2B13C), 4);
    }
}
