/*
 * Paints the material of one wall over a rectangle whose lower left corner is 0, 0 and whose y
 * falls towards the top. Paint picks one painter by the kind of wall, and that painter draws
 * straight through the brush. Apart from the bare bricks the patterns reach up through the gable,
 * and some run past the right side; nothing in the class cuts them to the wall's outline. The
 * Random belongs to the caller, so one draw more or less changes whatever is drawn with it
 * afterwards.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What one sees of the material of a wall. It only suggests it: patterns without gaps make a house look small.</summary>
sealed class WallPattern(Brush brush, Random random, float width, float height, float gable)
{
    static readonly SKColor[] s_blossoms = [Rgb(0xFF6F91), Rgb(0xFFD34F), Rgb(0xB07CF0), SKColors.White];

    /// <summary>
    /// With a height of 90 and a gable of 40 the top lies at -130 and the whole is 130 high.
    /// </summary>
    readonly float m_top = -height - gable, m_all = height + gable;

    public void Paint(WallKind kind, SKColor colour, BuildingState state)
    {
        switch (kind)
        {
            case WallKind.Planks:
                Planks(colour);
                break;
            case WallKind.Timber:
                Timber();
                break;
            case WallKind.Brick:
                Bricks(colour);
                break;
            case WallKind.Stone:
                Stones(colour);
                break;
            case WallKind.Glass:
                Glass(state);
                break;
            // Plaster comes here, and so does None: a wall without a material still gets its few
            // bricks.
            default:
                BareBricks(colour);
                break;
        }
    }

    void Planks(SKColor colour)
    {
        // Each step of 13 is a dark joint of 2 and a board of 11; about half of the boards are
        // darkened, the others keep the wall as it is.
        for (float x = 0; x < width; x += 13)
        {
            brush.Box(x, m_top, 2, m_all, colour.Darker(.26f));
            if (random.Next(2) == 0)
                brush.Box(x + 2, m_top, 11, m_all, colour.Darker(.05f));
        }
    }

    void Timber()
    {
        const float beam = 8;
        SKColor wood = Rgb(0x8A5A38);
        foreach (float x in (ReadOnlySpan<float>)[0, (width - beam) / 2, width - beam])
            brush.Box(x, m_top, beam, m_all, wood);
        // The middle beam lies a little above half the height. The braces start from it at the
        // outer posts and rise to the beam at -height, where the gable begins.
        float middle = -height * .52f;
        brush.Box(0, middle - beam / 2, width, beam, wood);
        brush.Box(0, -height, width, beam, wood);
        brush.Line(beam, middle, width * .26f, -height, wood, beam - 1);
        brush.Line(width - beam, middle, width * .74f, -height, wood, beam - 1);
    }

    void Bricks(SKColor colour)
    {
        for (int i = 0; i < 200; i++)
        {
            // Bricks sit on a grid of 15 by 8, odd rows shifted by 7. Row 3 and column 2 give x =
            // 37 and y = -32. One place can be drawn twice, and then the later brick covers the
            // earlier.
            int row = random.Next((int)(m_all / 8));
            brush.Box(random.Next((int)(width / 15)) * 15 + row % 2 * 7, -row * 8 - 8, 13, 6.4f, colour.Darker(.16f).Mix(colour.Lighter(.25f), random.NextSingle()), 2);
        }
    }

    /// <summary>Field stones, each a little different.</summary>
    void Stones(SKColor colour)
    {
        for (float y = 0; y > m_top; y -= 12)
        {
            // Each row begins up to 13 left of the wall, so that the joints of the rows don't line
            // up. The step is at the end of the body, as each stone has its own length of 13 to
            // 27.
            for (float x = -random.Next(14); x < width;)
            {
                float length = 13 + random.Next(15);
                SKColor stone = colour.Mix(Rgb(0xB08A6A), random.NextSingle() * .5f).Mix(Rgb(0xFFF6E0), random.NextSingle() * .4f);
                brush.Box(x + .8f, y - 11, length - 1.4f, 10.8f, stone.Darker(.26f), 4.4f);
                brush.Box(x + .8f, y - 11.4f, length - 1.8f, 9.6f, stone.Lighter(.3f), stone, 4.2f);
                x += length;
            }
        }
    }

    /// <summary>Here and there the plaster is gone.</summary>
    void BareBricks(SKColor colour)
    {
        SKColor brick = colour.Mix(Rgb(0xC58A62), .36f);
        // One group for every 900 square units below the gable: a wall of 180 by 100 gets 20.
        for (int i = 0; i < width * height / 900; i++)
        {
            float x = random.Next((int)width), y = -random.Next((int)height);
            // A group has one to three bricks. Numbers 0 and 1 lie side by side at 0 and 10;
            // number 2 lies at 6 and one row lower, as 2 * 10 - 14 = 6.
            for (int count = random.Next(3); count >= 0; count--)
                brush.Box(x + count * 10 - count / 2 * 14, y + count / 2 * 6, 9, 4.6f, brick, 1.6f);
        }
    }

    void Glass(BuildingState state)
    {
        // The comparison relies on the order in which BuildingState declares its values. A ruin
        // still has plants but no blossoms, a scaffold has neither.
        bool finished = state >= BuildingState.House;
        brush.Box(0, m_top, width, m_all, state switch { BuildingState.Ruin => Rgb(0x4A4A52), BuildingState.Scaffold => Rgb(0x6A8A8A), _ => Rgb(0xBFEFE4) });
        if (state != BuildingState.Scaffold)
            Plants(finished);
        if (finished)
        {
            using SKPath gleam = Outlines.Corners(width * .1f, 0, width * .5f, m_top, width * .74f, m_top, width * .34f, 0);
            brush.Fill(gleam, Rgb(0xFFFFFF, 100));
        }
        SKColor frame = state == BuildingState.Ruin ? Rgb(0xA99C92) : SKColors.White;
        // Four posts for three panes, each centred on its line, so the outer two stick out by 2.5.
        // They come after plants and gleam because they must cover them.
        for (int i = 0; i <= 3; i++)
            brush.Box(width * i / 3 - 2.5f, m_top, 5, m_all, frame);
        brush.Box(0, -height - 3, width, 6, frame);
        brush.Box(0, -height * .5f, width, 4, frame);
    }

    void Plants(bool inBloom)
    {
        SKColor[] leaves = inBloom ? [Rgb(0x4FA040), Rgb(0x7CC85A)] : [Rgb(0x5B8F45), Rgb(0x7CAE55)];
        for (int i = 0; i < 26; i++)
        {
            float x = random.Next((int)width), y = -14 - random.Next((int)(height * .55f));
            brush.Oval(x, y, 9, 8, leaves[random.Next(2)]);
            if (inBloom && i % 2 == 0)
                brush.Oval(x + 2, y - 4, 4.6f, 4.4f, s_blossoms[random.Next(s_blossoms.Length)]);
        }
    }
}
