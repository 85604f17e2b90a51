/*
 * Paints one roof side by the state of its building and the kind of its form. A finished one
 * becomes glass, thatch or tiles with a gleam of sun; any other gets rafters first and then tiles
 * over a part of them. The painters share one seeded row of random numbers, so the order in which
 * they draw from it shapes the result. The caller must have set the brush to the plane of the
 * roof.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>One side of a roof. It is painted flat, x along the ridge from 0 and y from the ridge at 0 down to the eaves.</summary>
/// <param name="light">How much sun it gets, from 0 to 1.</param>
sealed class Slope(Site site, Form form, float length, float depth, float light)
{
    static readonly SKColor s_shade = Rgb(0x2E2350);

    readonly Brush m_brush = site.Brush;
    /// <summary>
    /// The length is part of the seed, so slopes of different lengths on one building differ, while
    /// the same seed and length repeat the same pattern.
    /// </summary>
    readonly Random m_random = new(site.Seed + (int)length);
    readonly SKColor m_colour = (site.State == BuildingState.Ruin ? form.Tiles.Mix(Rgb(0x7D6C6E), .58f) : form.Tiles).Lit(light);

    public void Paint()
    {
        if (site.Finished)
        {
            if (form.Kind == WallKind.Glass)
                Glass();
            else if (form.Thatched)
                Thatch();
            else
                Finished();
            return;
        }
        // Unfinished roofs get rafters and tiles whatever the form is made of, glass and thatch
        // included. The rafters go first, as they must show where tiles are missing.
        Rafters(site.State == BuildingState.Ruin ? Rgb(0x8A6A50) : Rgb(0xEDBE78));
        // Tiles start at .62 of the depth, so on a slope 100 deep the upper 62 still show bare
        // rafters.
        if (site.State == BuildingState.Scaffold)
            Tiles(depth * .62f);
        else
            Ruin();
    }

    void Finished()
    {
        Tiles(0);
        using SKShader sun = SKShader.CreateLinearGradient(default, new(0, depth),
            [Rgb(0xFFFFFF, 60), Rgb(0xFFFFFF, 0), s_shade.WithAlpha(40)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = sun };
        m_brush.Canvas.DrawRect(0, 0, length, depth, paint);
    }

    /// <summary>Rows of tiles that overlap and differ a little, from a place down to the eaves.</summary>
    void Tiles(float from)
    {
        const float row = 13, tile = 15;
        m_brush.Box(-2, from, length + 4, depth - from + 5, m_colour.Darker(.45f), 4);
        m_brush.Box(-1, from, length + 2, depth - from, m_colour.Darker(.12f), 4);
        // Rounding up and then sharing out the space fills it evenly, with rows at most 13 apart.
        // A depth of 100 gives 8 rows, 12.5 apart.
        int rows = (int)MathF.Ceiling((depth - from) / row);
        // Rows are laid from the eaves upwards, so each overlaps the one below it, as the tiles
        // are 18.4 high.
        for (int i = rows - 1; i >= 0; i--)
        {
            float y = from + i * (depth - from) / rows;
            // Odd rows start half a tile to the left. Their first tile is cut at 0 and keeps 6.5
            // of its width.
            for (float x = i % 2 == 0 ? 0 : -tile / 2; x < length; x += tile)
            {
                SKColor colour = m_colour.Mix(m_random.Next(2) == 0 ? m_colour.Lighter(.3f) : m_colour.Darker(.22f), m_random.NextSingle() * .55f);
                float left = Math.Max(x, 0), width = Math.Min(x + tile - 1, length) - left;
                // Slivers are left out, but only after their colour was drawn, so they use up
                // random numbers as well.
                if (width < 3)
                    continue;
                m_brush.Box(left, y + 1, width, row + 5, m_colour.Darker(.38f), 5.5f);
                m_brush.Box(left, y - 3, width, row + 5.4f, colour, colour.Lighter(.16f), 5.5f);
            }
        }
        m_brush.Box(0, from, length, 5, m_colour.Lighter(.2f), 3);
    }

    void Rafters(SKColor wood)
    {
        m_brush.Box(0, 0, length, depth, Rgb(0x3A2C3E), Rgb(0x55404A), 3);
        // A length of 72 gives steps of 10 and rafters at 4, 14 and so on up to 64.
        for (float x = 4; x <= length; x += length / 7.2f)
        {
            m_brush.Box(x - 2, 0, 7, depth + 3, wood.Darker(.35f));
            m_brush.Box(x - 3, 0, 6, depth + 3, wood, 2);
        }
        for (float y = 12; y < depth; y += 22)
            m_brush.Box(0, y, length, 4, wood.Darker(.12f), 2);
        m_brush.Box(-3, -3, length + 6, 7, wood, 3);
    }

    /// <summary>Old tiles with moss, and two holes that show the rafters.</summary>
    void Ruin()
    {
        float l = length, d = depth;
        using SKPath high = Outlines.Round(l * .1f, d * .15f, l * .4f, -d * .1f, l * .62f, d * .22f, l * .5f, d * .55f, l * .3f, d * .72f, l * .14f, d * .5f);
        using SKPath low = Outlines.Round(l * .7f, d * .55f, l * .9f, d * .4f, l * 1.1f, d * .7f, l * .98f, d * 1.1f, l * .76f, d * .96f);
        // The holes are cut out of the clip, so neither tiles nor moss cover the rafters there.
        // Restore must follow, or later painting would miss the same places. The lower hole runs
        // past the right edge and the eaves and breaks both.
        m_brush.Canvas.Save();
        m_brush.Canvas.ClipPath(high, SKClipOperation.Difference, true);
        m_brush.Canvas.ClipPath(low, SKClipOperation.Difference, true);
        Tiles(0);
        for (int i = 0; i < 9; i++)
            m_brush.Oval(m_random.Next((int)l), m_random.Next((int)d), 8 + m_random.Next(9), 5 + m_random.Next(4), Rgb(0x6E9A4C, 210));
        m_brush.Canvas.Restore();
    }

    void Glass()
    {
        m_brush.Box(0, 0, length, depth, Rgb(0xD9F7F2, 235), Rgb(0x8FD6D4, 225), 3);
        // The spare 1 keeps the seventh bar at the far end, even if the added sixths come out
        // slightly above the length.
        for (float x = 0; x <= length + 1; x += length / 6)
            m_brush.Box(x - 2, 0, 4, depth, SKColors.White);
        m_brush.Box(0, depth / 2, length, 3, SKColors.White);
        m_brush.Box(-2, depth - 4, length + 4, 6, SKColors.White, 2);
        using SKPath gleam = Outlines.Corners(length * .12f, depth, length * .34f, 0, length * .5f, 0, length * .28f, depth);
        m_brush.Fill(gleam, Rgb(0xFFFFFF, 110));
    }

    /// <summary>Straw, thick and round at its edges, sewn along the ridge.</summary>
    void Thatch()
    {
        const float over = 7;
        float width = length + 2 * over;
        // The dark box ends at depth + 11 and the straw above it at depth + 7, so a shadow 4 high
        // shows below.
        m_brush.Box(-over, -4, width, depth + 15, m_colour.Darker(.34f), m_colour.Darker(.52f), 13);
        m_brush.Box(-over, -6, width, depth + 13, m_colour.Lighter(.34f), m_colour, 13);
        // The number of straws grows with the area: 180 by 100 gives 530. Each is cut off at depth
        // + 3 to stay on the roof.
        for (int i = 0; i < length * depth / 34; i++)
        {
            float x = -over + 3 + m_random.NextSingle() * (width - 6), y = m_random.NextSingle() * (depth - 6), straw = 9 + m_random.Next(15);
            m_brush.Line(x, y, x + m_random.Next(-2, 3), Math.Min(y + straw, depth + 3),
                (m_random.Next(2) == 0 ? m_colour.Lighter(.5f) : m_colour.Darker(.3f)).WithAlpha(130), 1.9f);
        }
        for (float x = -over; x < length + over; x += 12)
            m_brush.Oval(x + 6, depth + 4, 6, 5.4f, m_colour.Mix(m_colour.Darker(.3f), m_random.Next(3) * .3f));
        // The ridge goes on after the straws to hide their upper ends, and the zigzag of the
        // stitches lies on top of it.
        m_brush.Box(-over - 2, -9, width + 4, 23, m_colour.Lighter(.42f), m_colour.Darker(.12f), 9);
        for (float x = -over + 3; x < length + over - 6; x += 13)
        {
            m_brush.Line(x, 13, x + 6.5f, 2, m_colour.Darker(.42f), 2.2f);
            m_brush.Line(x + 6.5f, 2, x + 13, 13, m_colour.Darker(.42f), 2.2f);
        }
    }
}
