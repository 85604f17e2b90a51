/*
 * Paints a long table with a row of stools and plates on either side and dishes along the middle.
 * Stand builds one View, through which the helpers turn table coordinates (along, forward, up)
 * into points of the picture. There is no depth test within the table: what is nearer covers what
 * is farther only because it is painted later.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Forty places on one white cloth.</summary>
static class FeastTable
{
    const int Seats = 20;
    /// <summary>
    /// Table units, which Size and the caller's scale turn into pixels.
    /// </summary>
    const float Length = 600, Half = Length / 2, Top = 38, Size = 1.26f;

    static readonly SKColor[] s_cushions = [Rgb(0xE8503A), Rgb(0xF2A33A), Rgb(0x4FA39A), Rgb(0x8A6AC8), Rgb(0xF27F9A)];

    public static void Stand(Scene scene, float x, float y, float scale, float turn, SKImage[] dishes)
    {
        var view = new View(new(x, y), turn, Size * scale);
        BodyShadow.Cast(scene, view, new(new(Length, 56, 34), 0));
        scene.Stand(y, brush =>
        {
            // From back to front: the forward values grow from -46 to 58, and the dishes come
            // between the two rows of plates.
            Stools(brush, view, -46);
            Cloth(brush, view);
            Plates(brush, view, -20);
            for (int i = 0; i < dishes.Length; i++)
            {
                // Spreads the dishes evenly, 26 units short of both ends: three of them lie at
                // -274, 0 and 274.
                SKPoint at = view.Point(-Half + 26 + i * (Length - 52) / (dishes.Length - 1), 0, Top);
                brush.Oval(at.X + 4, at.Y + 1, 16 * view.Scale, 5 * view.Scale, Rgb(0x7A4A5A, 80));
                brush.Picture(dishes[i], at.X, at.Y + 4, 34 * view.Scale);
            }
            Plates(brush, view, 20);
            Stools(brush, view, 58);
        });
    }

    /// <summary>
    /// The middle of a place. Places are 29 units wide, so they run from -275.5 to 275.5, and
    /// stools and plates line up by sharing this.
    /// </summary>
    static float Seat(int i) => -Half + 10 + (Length - 20) / Seats * (i + .5f);

    static void Stools(Brush brush, View view, float forward)
    {
        // Cushion colours repeat after five places and start alike in both rows, so stools that
        // face each other match.
        for (int i = 0; i < Seats; i++)
        {
            (SKPoint foot, float size, SKColor cushion) = (view.Point(Seat(i), forward, 0), view.Scale, s_cushions[i % s_cushions.Length]);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                brush.Line(foot.X + side * 8 * size, foot.Y - 18 * size, foot.X + side * 10 * size, foot.Y, Rgb(0x9A643C), 4 * size);
            brush.Oval(foot.X, foot.Y - 19 * size, 14 * size, 7.6f * size, Rgb(0x8A5230));
            brush.Oval(foot.X, foot.Y - 22 * size, 14 * size, 7.4f * size, cushion.Darker(.12f));
            brush.Oval(foot.X - 2, foot.Y - 24 * size, 10 * size, 4.4f * size, cushion.Lighter(.34f));
        }
    }

    static void Cloth(Brush brush, View view)
    {
        using SKPath front = Outlines.Corners(view.Point(-Half, 28, Top), view.Point(Half, 28, Top), view.Point(Half, 28, 12), view.Point(-Half, 28, 12));
        // The sign of view.Side selects which end of the table gets its side painted.
        float end = Half * view.Side;
        using SKPath side = Outlines.Corners(view.Point(end, 28, Top), view.Point(end, -28, Top), view.Point(end, -28, 12), view.Point(end, 28, 12));
        using SKPath top = Outlines.Corners(view.Point(-Half, 28, Top), view.Point(Half, 28, Top), view.Point(Half, -28, Top), view.Point(-Half, -28, Top));
        using SKPath runner = Outlines.Corners(view.Point(-Half, 8, Top), view.Point(Half, 8, Top), view.Point(Half, -8, Top), view.Point(-Half, -8, Top));
        brush.Fill(front, Rgb(0xFFF6E4), Rgb(0xD9C6C4));
        brush.Fill(side, Rgb(0xE2D2CC), Rgb(0xB8A4B0));
        brush.Fill(top, SKColors.White, Rgb(0xFFF4E0));
        brush.Stroke(top, SKColors.White, 3);
        brush.Fill(runner, Rgb(0xF2A840));
        // Dots at -292, -276 and so on up to 284, 4 units above the lower edge of the cloth.
        for (float across = -Half + 8; across < Half; across += 16)
        {
            SKPoint hem = view.Point(across, 28, 16);
            brush.Oval(hem.X, hem.Y, 3.2f, 3.2f, Rgb(0xE8503A));
        }
    }

    static void Plates(Brush brush, View view, float forward)
    {
        for (int i = 0; i < Seats; i++)
        {
            (SKPoint at, float size) = (view.Point(Seat(i), forward, Top), view.Scale);
            brush.Oval(at.X + 1, at.Y + 2, 11 * size, 5.6f * size, Rgb(0x9A7A8A, 130));
            brush.Oval(at.X, at.Y, 11 * size, 5.6f * size, SKColors.White);
            brush.Oval(at.X, at.Y, 7.4f * size, 3.6f * size, Rgb(0xA9CDE6));
        }
    }
}
