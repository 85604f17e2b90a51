/*
 * Paints fresh water in several forms, each from the bank inwards or from the back to the front.
 * Paint layers strokes along a path, then walks it once, adding glints on the water and handing
 * places on both banks to Bank, which may call Pebble. Pond closes the same kind of bank around a
 * filled outline and borrows the ripples of the sea. Mouth and Fall are single pieces that the
 * caller puts at the ends or drops of a stream.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Running water on land, with stones and reed at its banks.</summary>
static class Stream
{
    public static void Paint(Brush brush, float width, SKPath way)
    {
        brush.Stroke(way, Rgb(0x3E6B2A, 90), width + 36, 7);
        brush.On(SKMatrix.CreateTranslation(0, 4), () => brush.Stroke(way, Rgb(0x9C7650), width + 20));
        brush.Stroke(way, Rgb(0xE2C38C), width + 18);
        // The darker water lies 5 lower and is 5 wider than the light one painted next, so it
        // shows mostly along the lower bank.
        brush.On(SKMatrix.CreateTranslation(0, 5), () => brush.Stroke(way, Rgb(0x2A8FC0), width));
        brush.Stroke(way, Rgb(0x5CCBE4), width - 5);
        brush.On(SKMatrix.CreateTranslation(-width * .1f, 0), () => brush.Stroke(way, Rgb(0xA4EEF2, 150), width * .38f, 7));
        var random = new Random((int)width);
        foreach ((SKPoint at, SKPoint to) in Outlines.Along(way, () => 12))
        {
            // One place in three. The glint starts at most .37 of the width from the middle, so it
            // begins on the water.
            if (random.Next(3) == 0)
                Glint(brush, at, to, (random.NextSingle() - .5f) * width * .74f, random);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // The sign chooses the bank; the place lies 8 to 14 outside the water.
                float apart = side * (width / 2 + 8 + random.Next(7));
                Bank(brush, at.X - to.Y * apart, at.Y + to.X * apart, random);
            }
        }
    }

    /// <summary>Still water in a meadow.</summary>
    public static void Pond(Brush brush, SKPath water)
    {
        SKRect area = water.Bounds;
        // The strokes are centred on the shore and the fill covers their inner halves, so of the
        // 13 of light sand 6.5 remain.
        brush.Stroke(water, Rgb(0x8A9A3C, 130), 40, 10);
        brush.On(SKMatrix.CreateTranslation(0, 3), () => brush.Stroke(water, Rgb(0xB08A5A), 17));
        brush.Stroke(water, Rgb(0xEBCB90), 13);
        brush.Fill(water, Rgb(0x6FC8D0), Rgb(0x2F86B4));
        // Ripples are spread over the bounds, and the stroke would also darken the bank; the clip
        // keeps both on the water.
        brush.Within(water, () =>
        {
            brush.Oval(area.MidX, area.Top + area.Height * .3f, area.Width * .3f, area.Height * .1f, Rgb(0xDFF8EE, 130), 12);
            brush.Stroke(water, Rgb(0x2F6F94, 120), 16, 5);
            Sea.Ripples(brush, area, 16);
        });
    }

    /// <summary>Where it runs into the sea.</summary>
    public static void Mouth(Brush brush, float x, float y, float width, float height)
    {
        brush.Oval(x, y, width, height, Rgb(0x9FEFEA, 210), height * .38f);
        for (int i = 0; i < 3; i++)
        {
            // Three waves, each wider, lower and fainter: they reach .8, 1 and 1.2 of the width,
            // with an opacity of 200, 150 and 100.
            float reach = width * (.8f + i * .2f), down = y + i * height * .7f;
            using SKPath wave = Outlines.Way(x - reach, down, x, down + height * .6f, x + reach, down);
            brush.Stroke(wave, Rgb(0xFFFFFF, (byte)(200 - i * 50)), 5);
        }
    }

    static void Glint(Brush brush, SKPoint at, SKPoint to, float aside, Random random)
    {
        // The direction turned by a right angle leads across the stream, and the glint then runs
        // 20 along it, bent 3 to the right at its middle.
        float x = at.X - to.Y * aside, y = at.Y + to.X * aside;
        using SKPath glint = Outlines.Way(x, y, x + to.X * 9 + 3, y + to.Y * 9, x + to.X * 20, y + to.Y * 20);
        brush.Stroke(glint, Rgb(0xFFFFFF, (byte)(90 + random.Next(110))), 2.6f);
    }

    static void Bank(Brush brush, float x, float y, Random random)
    {
        // Of seven numbers, 0 gives a pebble, 1 and 2 give a tuft, and the other four leave the
        // bank bare.
        int what = random.Next(7);
        if (what == 0)
            Pebble(brush, x, y, 8 + random.Next(12));
        else if (what < 3)
            brush.Tuft(x, y + 3, 15 + random.Next(8), 5, Rgb(0x79BF4D), Rgb(0x4F9A3C));
    }

    public static void Pebble(Brush brush, float x, float y, float size)
    {
        brush.Oval(x + 3, y + 4, size, size * .6f, Rgb(0x1F2A5E, 90));
        brush.Oval(x, y, size, size * .7f, Rgb(0xA89AA0));
        brush.Oval(x - size * .18f, y - size * .2f, size * .7f, size * .4f, Rgb(0xEADFD6));
    }

    /// <param name="y">The edge over which it falls.</param>
    public static void Fall(Brush brush, float x, float y, float width, float height)
    {
        var random = new Random((int)x);
        float left = x - width / 2;
        brush.Box(left - 8, y - 8, width + 16, height + 10, Rgb(0x7A6478), Rgb(0x5E5070), 10);
        brush.Box(left, y - 12, width, height + 16, Rgb(0x6FD6EE), Rgb(0xD9F8FB), 8);
        for (int i = 0; i < 12; i++)
        {
            // Strands keep 4 from either side of the water, so a width below 8 would turn their
            // range around.
            float strand = left + 4 + random.NextSingle() * (width - 8);
            brush.Line(strand, y - 6 + random.Next(10), strand, y + height * (.4f + random.NextSingle() * .6f), Rgb(0xFFFFFF, 190), 3 + random.Next(3));
        }
        // Foam is wider than the water by a fifth of its width at each side, and is painted last
        // to hide where the strands end.
        for (int i = 0; i < 18; i++)
            brush.Oval(x + (random.NextSingle() - .5f) * width * 1.4f, y + height + 4 + random.Next(12), 9 + random.Next(9), 6 + random.Next(5), Rgb(0xFFFFFF, 200), 1);
    }
}
