/*
 * Paints a raised piece of land as layers that cover each other, so the order of the calls makes
 * the picture. Paint lays down the shadow, then copies of the outline as the bare face, then Rocks
 * or Wall over it, and the top surface last. Both kinds of face take their places from Edge, which
 * walks the outline and keeps just the points with open air below. All sizes, places and tints
 * draw on one shared random sequence, so an extra draw anywhere changes everything painted after
 * it.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Higher ground with a face below its front edge: rounded rocks with boulders at their foot, or a dry wall of field stones.</summary>
sealed class Plateau(Brush brush, SKPath top, float height, SKColor rock, SKColor near, SKColor far, SKColor shadow)
{
    /// <summary>
    /// The seed comes from the shape alone, so the same plateau looks the same in each build.
    /// </summary>
    readonly Random m_random = new((int)height + (int)top.Bounds.Bottom);

    /// <param name="walled">People have built the face.</param>
    public void Paint(bool walled)
    {
        brush.On(SKMatrix.CreateTranslation(22, height + 12), () => brush.Fill(top, shadow.WithAlpha(95), 16));
        // From the foot upwards, so each copy leaves a strip of 3 of the one below it in sight. At
        // height 60 there are 20 copies, the first at 60 with the full dark share of 1 and the
        // last at 3 with .05.
        for (float down = height; down > 0; down -= 3)
        {
            SKColor colour = rock.Darker(.22f).Mix(rock.Darker(.52f), down / height);
            brush.On(SKMatrix.CreateTranslation(0, down), () => brush.Fill(top, colour));
        }
        if (walled)
            Wall();
        else
            Rocks();
        // Has to come last: columns, stones and grass begin at or above the edge, and this hides
        // whatever of them lies inside the outline.
        brush.Fill(top, far, near);
    }

    /// <summary>Places along the edge below which one sees the face.</summary>
    List<SKPoint> Edge(Func<float> step) => [.. Outlines.Along(top, step).Select(place => place.At).Where(at => !top.Contains(at.X, at.Y + 5))];

    void Rocks()
    {
        // A place counts as front edge if the point 5 below it is outside the outline. The list is
        // filled at once, so all steps are drawn before the first column.
        List<SKPoint> edge = Edge(() => 16 + m_random.Next(24));
        // Nearer columns have to overlap those further back.
        edge.Sort((a, b) => a.Y.CompareTo(b.Y));
        foreach (SKPoint at in edge)
            Column(at, 26 + m_random.Next(40), -12, height * (.66f + m_random.NextSingle() * .24f), .02f);
        // A second, lower row in front: it starts at 44 to 66 % of the height and may end 8 %
        // below the foot. The filter keeps three places in five and runs lazily, so its draws
        // alternate with those of the columns.
        foreach (SKPoint at in edge.Where(_ => m_random.Next(5) > 1))
            Column(at + new SKPoint(m_random.Next(-10, 10), 0), 26 + m_random.Next(34), height * (.44f + m_random.NextSingle() * .22f), height * (.94f + m_random.NextSingle() * .14f), .12f);
        foreach (SKPoint at in edge)
            Foot(at.X + m_random.Next(-10, 10), at.Y + height + m_random.Next(2, 12));
        Lip(edge);
    }

    /// <summary>A rounded column, light at its left and dark at its right.</summary>
    void Column(SKPoint at, float width, float from, float to, float dark)
    {
        SKColor colour = rock.Mix(m_random.Next(2) == 0 ? Rgb(0xFFE7BE) : Rgb(0xB08AA0), m_random.NextSingle() * .24f).Darker(dark);
        using SKShader round = SKShader.CreateLinearGradient(new(at.X - width / 2, at.Y + from), new(at.X + width / 2, at.Y + from + (to - from) * .7f),
            [colour.Lighter(.5f), colour.Lighter(.08f), colour.Darker(.36f)], [0, .45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = round };
        brush.Canvas.DrawRoundRect(new(at.X - width / 2, at.Y + from, at.X + width / 2, at.Y + to), width * .3f, width * .3f, paint);
    }

    void Foot(float x, float y)
    {
        // One place in three gets a boulder, one in three a tuft, and the rest stay bare.
        if (m_random.Next(3) == 0)
        {
            float size = 9 + m_random.Next(13);
            brush.Oval(x + 6, y + size * .4f, size * 1.2f, size * .5f, shadow.WithAlpha(80));
            brush.Oval(x, y, size, size * .74f, rock.Darker(.22f));
            brush.Oval(x - size * .2f, y - size * .2f, size * .68f, size * .42f, rock.Lighter(.4f));
        }
        else if (m_random.Next(2) == 0)
        {
            brush.Tuft(x, y + 4, 15 + m_random.Next(6), 5, near.Darker(.18f), near.Darker(.06f), 3.4f);
        }
    }

    /// <summary>Grass that hangs over the edge.</summary>
    void Lip(List<SKPoint> edge)
    {
        // All dark undersides and hanging strands come before the light tufts of the second loop,
        // or they would cover the tufts of their neighbours.
        foreach (SKPoint at in edge)
        {
            float size = 9 + m_random.Next(9);
            brush.Oval(at.X + 2, at.Y + 9, size + 5, size, near.Darker(.42f));
            if (m_random.Next(4) != 0)
                continue;
            float length = 16 + m_random.Next(26);
            brush.Box(at.X - 5, at.Y, 10, length, near.Darker(.3f), 5);
            brush.Box(at.X - 5, at.Y, 7, length - 3, near.Darker(.1f), 4);
        }
        foreach (SKPoint at in edge)
        {
            float size = 9 + m_random.Next(8);
            brush.Oval(at.X, at.Y + 2, size + 7, size, near.Mix(far, .2f));
            brush.Oval(at.X + 13, at.Y + 1, size + 4, size * .8f, near);
        }
    }

    void Wall()
    {
        // Height 60 gives 4 rows of 15. The minimum of 2 keeps a low face from becoming a single
        // row, and the division below from meeting zero.
        int rows = Math.Max(2, (int)(height / 13));
        float high = height / rows;
        // The lowest row goes first, because the dark back of a stone reaches 3 into the row
        // beneath and shows there as the joint.
        for (int row = rows - 1; row >= 0; row--)
        {
            // Each row asks for its own places, so the upright joints don't line up.
            foreach (SKPoint at in Edge(() => 14 + m_random.Next(17)))
                Stone(at.X, at.Y + row * high, 16 + m_random.Next(17), high, row / (float)rows);
        }
        foreach (SKPoint at in Edge(() => 15 + m_random.Next(17)))
        {
            brush.Oval(at.X + 2, at.Y + 4, 12 + m_random.Next(8), 6, near.Darker(.35f));
            if (m_random.Next(3) == 0)
                brush.Tuft(at.X, at.Y + height + 6, 13 + m_random.Next(6), 3, near.Darker(.2f), near.Darker(.28f));
        }
        foreach (SKPoint at in Edge(() => 13 + m_random.Next(13)))
            brush.Oval(at.X, at.Y, 9 + m_random.Next(9), 5, near.Mix(far, .3f));
    }

    /// <summary>
    /// The part of the way down, from 0 in the top row, darkens the stone: the last of 4 rows gets
    /// .75 * .16 = .12.
    /// </summary>
    void Stone(float x, float y, float width, float high, float down)
    {
        SKColor colour = rock.Mix(Rgb(0xC99A7A), m_random.NextSingle() * .7f).Mix(Rgb(0xFFF0D0), m_random.NextSingle() * .35f).Darker(down * .16f);
        brush.Box(x - width / 2, y + 1, width - 1, high + 2, colour.Darker(.42f), high * .42f);
        brush.Box(x - width / 2, y, width - 2, high - .5f, colour.Lighter(.42f), colour.Darker(.06f), high * .42f);
    }
}
