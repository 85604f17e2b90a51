/*
 * Strews grass and flowers over the ground, either thinly over a whole area with Scatter or
 * densely in an oval with Blossoms. Both make their Random from the place they are given, so the
 * same place looks the same in each build, and moving it changes the pattern. Scatter lays its
 * soft patches first and then puts tufts or small groups of flowers on top, drawing from one
 * Random throughout.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Few tufts and flowers on wide soft patches. More of them would be noise under what players look for.</summary>
static class Grass
{
    /// <summary>
    /// White stands here twice, so half of the groups are white.
    /// </summary>
    static readonly SKColor[] s_flowers = [SKColors.White, Rgb(0xFFE066), Rgb(0xFF9EC4), SKColors.White];

    /// <summary>Over an area, which the caller clips.</summary>
    public static void Scatter(Brush brush, SKRect area, Daylight light)
    {
        var random = new Random((int)(area.Width + area.Top));
        // One plant for every 2400 square units: 1200 by 800 gives 400 plants and 28 patches. An
        // empty area gives none.
        int count = (int)(area.Width * area.Height / 2400);
        for (int i = 0; i < count / 14; i++)
        {
            SKPoint at = Somewhere();
            brush.Oval(at.X, at.Y, 50 + random.Next(110), 18 + random.Next(34), light.Blades[random.Next(2)].WithAlpha(38), 14);
        }
        for (int i = 0; i < count; i++)
        {
            SKPoint at = Somewhere();
            // One place in nine holds flowers, the others a tuft. Two of three tufts take the
            // first blade colour, the third takes the second, so Blades needs at least two.
            if (random.Next(9) == 0)
                Flowers(brush, at, random, light.Blades[0]);
            else
                Tuft(brush, at, 5 + random.Next(6), light.Blades[random.Next(3) == 0 ? 1 : 0].WithAlpha(120));
        }

        SKPoint Somewhere() => new(area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
    }

    static void Tuft(Brush brush, SKPoint at, float size, SKColor colour)
    {
        // Three blades stand 2 apart. The outer ones lean away and the middle one is the tallest:
        // at size 10 it rises 12, the others 9.
        brush.Line(at.X, at.Y, at.X - size * .5f, at.Y - size * .9f, colour, 2.4f);
        brush.Line(at.X + 2, at.Y, at.X + 2, at.Y - size * 1.2f, colour, 2.4f);
        brush.Line(at.X + 4, at.Y, at.X + 4 + size * .5f, at.Y - size * .9f, colour, 2.4f);
    }

    static void Flowers(Brush brush, SKPoint at, Random random, SKColor shade)
    {
        SKColor colour = s_flowers[random.Next(s_flowers.Length)];
        // A group has three to five flowers around its point, up to 16 aside and 8 up or down, as
        // the upper bound of Next is not included.
        for (int i = 3 + random.Next(3); i > 0; i--)
        {
            float x = at.X + random.Next(-16, 17), y = at.Y + random.Next(-8, 9);
            brush.Oval(x, y + 2, 4, 2.4f, shade.WithAlpha(110));
            brush.Oval(x, y, 3.4f, 3, colour);
            brush.Oval(x, y, 1.2f, 1.2f, Rgb(0xF2A33A));
        }
    }

    /// <summary>A place where flowers grow close together.</summary>
    public static void Blossoms(Brush brush, float x, float y, float radiusX, float radiusY, SKColor[] colours)
    {
        var random = new Random((int)(x + y));
        brush.Oval(x, y, radiusX, radiusY, Rgb(0x4F9A3C, 60), Math.Min(radiusX, radiusY) * .42f);
        // The points come relative to the middle of the oval. Radii of 60 and 30 ask for 52
        // plants.
        foreach (SKPoint at in FlowerBed.Spread(random, (int)(radiusX * radiusY / 34), radiusX, radiusY))
        {
            (float left, float foot) = (x + at.X, y + at.Y);
            brush.Tuft(left, foot, 9, 3, Rgb(0x4F9A3C), Rgb(0x7CC24E), 2.4f);
            // A third of the plants stay green, which leaves leaves between the blossoms.
            if (random.Next(3) == 0)
                continue;
            SKColor colour = colours[random.Next(colours.Length)];
            float size = 3.4f + random.Next(3);
            brush.Oval(left, foot - 11, size, size * .9f, colour.Darker(.14f));
            brush.Oval(left - .6f, foot - 12, size * .74f, size * .62f, colour.Lighter(.25f));
            brush.Oval(left, foot - 11, 1.5f, 1.4f, Rgb(0xFFE27A));
        }
    }
}
