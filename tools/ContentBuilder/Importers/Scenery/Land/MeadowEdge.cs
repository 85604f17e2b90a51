/*
 * Paints the border of a meadow: a dark copy of the area slightly lower, the grass over it, and
 * then tufts along the outline. Only the part near the seen rectangle gets tufts.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Where grass ends on sand: a low step, and long tufts that hang over it.</summary>
static class MeadowEdge
{
    public static void Paint(Brush brush, SKPath area, SKColor grass, SKRect seen)
    {
        var random = new Random((int)area.Bounds.Bottom);
        // The copy lies 9 lower, so the grass hides it except along the lower edges, where it
        // looks like a step.
        brush.On(SKMatrix.CreateTranslation(0, 9), () =>
        {
            brush.Stroke(area, Rgb(0xC99F5E, 150), 14, 5);
            brush.Fill(area, grass.Darker(.3f));
        });
        brush.Fill(area, grass);
        foreach ((SKPoint at, _) in Outlines.Along(area, () => 9 + random.Next(16)))
        {
            // The margin of 20 keeps tufts whose foot is just outside but whose blades reach into
            // view.
            if (!SKRect.Inflate(seen, 20, 20).Contains(at))
                continue;
            if (random.Next(4) == 0)
                brush.Oval(at.X, at.Y + 4, 20 + random.Next(20), 9 + random.Next(6), grass);
            float x = at.X + random.Next(-6, 7), y = at.Y + random.Next(20);
            brush.Oval(x + 5, y + 2, 15, 4, Rgb(0xC99F5E, 150));
            brush.Tuft(x, y, 16 + random.Next(9), 5, grass, grass.Darker(.28f), 3.2f);
        }
    }
}
