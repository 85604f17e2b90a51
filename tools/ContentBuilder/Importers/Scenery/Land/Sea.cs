/*
 * Paints water and the coast around a land outline. Strokes centred on the coast get narrower one
 * by one, so each leaves a band of the one before, and the sand then covers their inner halves.
 * Paint does this for the main land together with the open sea, while Isle adds just a coast and
 * expects the water to be there already. Ripples is shared with the ponds of Stream.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Water around land: deep far out, and lighter until a line of foam on wet sand.</summary>
sealed record Sea(SKColor Near, SKColor Far, SKColor Shallow, SKColor Sand)
{
    static readonly SKColor s_wetSand = Rgb(0xE3C07A);

    /// <param name="area">What of the picture is water; the land is painted over it.</param>
    public void Paint(Brush brush, SKRect area, SKPath land)
    {
        brush.Box(area.Left - Land.Turning, area.Top, area.Width + Land.Turning * 2, area.Height, Near, Far);
        // One ripple for 30000 square units: an area of 1800 by 1000 gets 60.
        Ripples(brush, area, (int)(area.Width * area.Height / 30000));
        brush.Stroke(land, Shallow.WithAlpha(120), 330, 60);
        brush.Stroke(land, Shallow.WithAlpha(200), 170, 26);
        brush.Stroke(land, Shallow.Lighter(.45f), 86, 7);
        // Half of each width shows outside the land: the foam reaches 32 and the next stroke
        // covers 25 of that, which leaves a white line of about 7.
        brush.Stroke(land, Rgb(0xFFFFFF, 235), 64, 1.5f);
        brush.Stroke(land, Shallow.Lighter(.3f), 50, 1);
        brush.Stroke(land, s_wetSand, 36, 2);
        brush.Fill(land, Sand);
        var random = new Random((int)area.Width);
        // Spots are counted and placed in the part of the land inside the area. Without overlap
        // the rectangle is empty and the loop doesn't run.
        SKRect beach = SKRect.Intersect(area, land.Bounds);
        // Spots are spread over a rectangle, so they have to be clipped to the outline or they
        // would lie on the water.
        brush.Within(land, () =>
        {
            for (int i = 0; i < beach.Width * beach.Height / 3600; i++)
            {
                brush.Oval(beach.Left + random.NextSingle() * beach.Width, beach.Top + random.NextSingle() * beach.Height, 3 + random.Next(9), 2,
                    random.Next(2) == 0 ? Sand.Darker(.1f) : Sand.Lighter(.45f));
            }
        });
    }

    /// <summary>A small island with its own shallow water.</summary>
    public void Isle(Brush brush, SKPath land)
    {
        brush.Stroke(land, Shallow.WithAlpha(130), 90, 22);
        brush.Stroke(land, Shallow.Lighter(.4f).WithAlpha(150), 34, 5);
        brush.Stroke(land, Rgb(0xFFFFFF, 200), 18, 1.5f);
        brush.Stroke(land, s_wetSand, 11);
        brush.Fill(land, Sand.Lighter(.3f), Sand.Darker(.06f));
    }

    /// <summary>Only here and there: the sea is the calm part of a map.</summary>
    public static void Ripples(Brush brush, SKRect area, int count)
    {
        // The count is also the seed: equal counts give the same arrangement, stretched to the
        // area. A count of 0 paints nothing.
        var random = new Random(count);
        for (int i = 0; i < count; i++)
        {
            float x = area.Left + random.NextSingle() * area.Width, y = area.Top + random.NextSingle() * area.Height, size = 12 + random.Next(30);
            if (random.Next(2) == 0)
            {
                brush.Oval(x, y, 10 + random.Next(36), 2.2f, Rgb(0xFFF3C0, (byte)(50 + random.Next(90))));
                continue;
            }
            using SKPath wave = Outlines.Way(x - size, y, x - size * .5f, y - 5, x, y, x + size * .5f, y - 5, x + size, y);
            brush.Stroke(wave, Rgb(0xFFFFFF, (byte)(60 + random.Next(90))), 2.6f + random.Next(2));
        }
    }
}
