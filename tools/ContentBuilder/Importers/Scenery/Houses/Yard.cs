/*
 * Paints an uneven oval of ground around the point 0, 0, in one of four looks chosen by the state
 * of the building. Paint first makes the outline and then hands it to the painter of that state,
 * which fills it, strews small things over it and, except on the lawn, sets tufts along its edge.
 * They all draw from one Random made from the seed, so the order of the steps decides the picture.
 * The outline takes the first numbers, so new yards with the same seed and radius share it
 * whatever their state; a second Paint on the same yard gets another one.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>The ground on which a building stands. It tells the state before one looks at the house.</summary>
sealed class Yard(Brush brush, float radius, SKColor lawn, int seed)
{
    readonly Random m_random = new(seed);
    /// <summary>
    /// The ground is seen at a slant, so the oval is little more than half as deep as it is wide.
    /// </summary>
    readonly float m_depth = radius * .55f;

    public void Paint(BuildingState state)
    {
        using SKPath edge = Edge();
        // Each painter only borrows the outline, which is disposed when Paint ends; none may keep
        // it.
        Action<SKPath> paint = state switch
        {
            BuildingState.Ruin => Weeds,
            BuildingState.Scaffold => Tracks,
            BuildingState.House => Sand,
            _ => Lawn,
        };
        paint(edge);
    }

    /// <summary>An oval that is nowhere quite round.</summary>
    SKPath Edge()
    {
        const int corners = 14;
        var points = new float[corners * 2];
        for (int i = 0; i < corners; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / corners);
            // Each corner lies at .97 to 1.11 of the radius. The same reach serves x and y, so a
            // corner moves straight outwards or inwards.
            float reach = .97f + m_random.NextSingle() * .14f;
            (points[i * 2], points[i * 2 + 1]) = (cos * radius * reach, sin * m_depth * reach);
        }
        return Outlines.Round(points);
    }

    void Weeds(SKPath edge)
    {
        brush.Fill(edge, Rgb(0x9A9A58, 150), 16);
        brush.Fill(edge, Rgb(0x9C8564), Rgb(0xB39C6C), blur: 4);
        foreach (SKPoint at in Spread(74))
        {
            // Two of three places get a dry tuft, the third a stone with its shadow.
            if (m_random.Next(3) > 0)
            {
                brush.Tuft(at.X, at.Y, 9 + m_random.Next(8), 3, Rgb(0xC4B266), Rgb(0x93A04C), 2.6f);
                continue;
            }
            brush.Oval(at.X + 2, at.Y + 2, 7, 4, Rgb(0x4A3B4A, 90));
            brush.Oval(at.X, at.Y, 6, 4.2f, Rgb(0xC2B8B0));
        }
        Tufts(edge, Rgb(0xA9B458), Rgb(0x7F9A44));
    }

    /// <summary>Sand in which carts have left their tracks.</summary>
    void Tracks(SKPath edge)
    {
        brush.Fill(edge, Rgb(0xD9B070, 130), 12);
        brush.Fill(edge, Rgb(0xF6D894), Rgb(0xE2B970), blur: 3);
        brush.Within(edge, () =>
        {
            // Each rut enters low at the left and leaves higher at the right: for .5 it runs
            // through .64, .6 and .3 of the depth. It begins outside the oval, which is why it is
            // painted within the edge.
            foreach (float way in (ReadOnlySpan<float>)[.5f, .74f])
            {
                using SKPath track = Outlines.Way(-radius, m_depth * (way + .14f), 0, m_depth * (way + .1f), radius, m_depth * (way - .2f));
                brush.Stroke(track, Rgb(0xB98745, 90), 7, 1);
            }
        });
        foreach (SKPoint at in Spread(24))
            brush.Oval(at.X, at.Y, 5, 3, Rgb(0xC99A55, 170));
        Tufts(edge, Rgb(0x9AD25C), Rgb(0x5FA63F));
    }

    void Sand(SKPath edge)
    {
        brush.Fill(edge, Rgb(0xE9D08E, 140), 14);
        brush.Fill(edge, Rgb(0xF8E6B8), Rgb(0xF0D59A), blur: 3);
        foreach (SKPoint at in Spread(46))
            brush.Oval(at.X, at.Y, 3 + m_random.Next(5), 2.8f, m_random.Next(2) == 0 ? Rgb(0xD9B676) : Rgb(0xFFF6DC));
        Tufts(edge, Rgb(0x9AD25C), Rgb(0x5FA63F));
    }

    /// <summary>Mown in stripes.</summary>
    void Lawn(SKPath edge)
    {
        brush.Fill(edge, lawn.WithAlpha(235), 7);
        brush.Fill(edge, lawn.Lighter(.4f).WithAlpha(90), 20);
        brush.Within(edge, () =>
        {
            // Stripes and gaps are equally wide. With a radius of 100 a stripe is 18, and the
            // first goes from -126 to -108 at its lower end; its upper end lies 50 further right.
            // They overshoot the oval above and below, and Within cuts them.
            float stripe = radius * .18f, end = m_depth * 1.3f;
            for (int i = -7; i < 9; i += 2)
            {
                using SKPath mown = Outlines.Corners(i * stripe, end, (i + 1) * stripe, end, (i + 1) * stripe + radius / 2, -end, i * stripe + radius / 2, -end);
                brush.Fill(mown, Rgb(0xFFFFFF, 24), 5);
            }
        });
        foreach (SKPoint at in Spread(16))
        {
            brush.Oval(at.X, at.Y, 3, 2.6f, SKColors.White);
            brush.Oval(at.X, at.Y, 1.2f, 1, Rgb(0xF2A33A));
        }
    }

    /// <summary>
    /// The .94 stays below .97, the smallest reach of the corners in Edge, to keep things off the
    /// rim.
    /// </summary>
    IEnumerable<SKPoint> Spread(int count) => FlowerBed.Spread(m_random, count, radius * .94f, m_depth * .94f);

    /// <summary>In loose groups: an even ring would make a plate of the yard.</summary>
    void Tufts(SKPath edge, SKColor middle, SKColor sides)
    {
        // The next tuft usually follows after 13; one time in three up to 69 more are added, which
        // makes the gaps between groups. Note that Tuft takes the colour of the sides before that
        // of the middle.
        foreach ((SKPoint at, _) in Outlines.Along(edge, () => 13 + (m_random.Next(3) == 0 ? m_random.Next(70) : 0)))
            brush.Tuft(at.X, at.Y + 5, 11 + m_random.Next(6), 3, sides, middle, 3.4f);
    }
}
