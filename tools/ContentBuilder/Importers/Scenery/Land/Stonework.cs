/*
 * Paints stonework straight onto the ground, each piece from its lowest layer to its highest.
 * Square and Stairs work alone, while Quay builds a block from copies of its outline, has Courses
 * lay bricks on the sides that face the viewer and Paving lay stones on top. Courses and Paving
 * share the random sequence that Quay hands them, so they have to keep their order for the picture
 * to stay as it is. Seeds come from a position or the number of corners, which makes each picture
 * repeatable.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What people have laid of stone: a round square, a quay, stairs. The paving is only suggested.</summary>
static class Stonework
{
    /// <summary>Rings of stones, every fourth of them pink, flattened by the view.</summary>
    public static void Square(Brush brush, float x, float y, float radiusX, float radiusY)
    {
        const int rings = 9;
        var random = new Random((int)x);
        brush.Oval(x + 4, y + 14, radiusX + 26, radiusY + 18, Rgb(0x3E6B2A, 90), 9);
        brush.Oval(x, y + 8, radiusX + 15, radiusY + 10, Rgb(0xA88A72));
        brush.Oval(x, y, radiusX + 15, radiusY + 10, Rgb(0xF3E4CC));
        // The darker bed of the stones, which shows between them as joints.
        brush.Oval(x, y, radiusX + 4, radiusY + 3, Rgb(0xC4A98F));
        for (int ring = 0; ring < rings; ring++)
        {
            // Parts of the radius, from 0 in the middle to 1 at the rim. A stone fills about 85 %
            // of its ring; the rest is joint.
            float inner = (ring + .11f) / rings, outer = (ring + .964f) / rings;
            // Stones are about 34 long at the middle of their ring. With a radius of 200 the
            // outermost ring gets 35, and the innermost, with room for just 2, gets the minimum of
            // 8.
            int count = Math.Max(8, (int)((inner + outer) / 2 * radiusX * MathF.Tau / 34));
            for (int i = 0; i < count; i++)
            {
                // Odd rings are turned by half a stone so that joints don't meet. A stone takes
                // .91 of its share of the circle, with .045 free at either end.
                float from = (i + ring % 2 * .5f + .045f) * MathF.Tau / count, to = from + .91f * MathF.Tau / count;
                SKColor colour = ring % 4 == 3 ? Rgb(0xE8A987).Mix(Rgb(0xF2C3A2), random.NextSingle()) : Rgb(0xF6E8D0).Mix(Rgb(0xE2CFB4), random.NextSingle());
                using SKPath stone = Outlines.Corners(At(from, inner), At((from + to) / 2, inner), At(to, inner), At(to, outer), At((from + to) / 2, outer), At(from, outer));
                brush.Fill(stone, colour);
                // The outline in the same colour makes the stone 1.2 larger all round, which
                // narrows the joints.
                brush.Stroke(stone, colour, 2.4f);
                if (random.Next(3) == 0)
                    brush.Line(At(from + (to - from) * .2f, inner + .012f), At(from + (to - from) * .7f, inner + .012f), Rgb(0xFFFFFF, 120), 2);
            }
        }

        SKPoint At(float angle, float way) => new(x + MathF.Cos(angle) * radiusX * way, y + MathF.Sin(angle) * radiusY * way);
    }

    /// <summary>A paved edge above the water, with its wall.</summary>
    public static void Quay(Brush brush, float height, float[] corners)
    {
        var random = new Random(corners.Length);
        using SKPath top = Outlines.Corners(corners);
        brush.On(SKMatrix.CreateTranslation(14, height + 10), () => brush.Fill(top, Rgb(0x0E3F6E, 110), 10));
        // From the bottom up, so each copy leaves a strip of 2 of the darker one below it.
        for (float down = height; down > 0; down -= 2)
        {
            SKColor colour = Rgb(0xB9A48F).Mix(Rgb(0x5E5670), down / height);
            brush.On(SKMatrix.CreateTranslation(0, down), () => brush.Fill(top, colour));
        }
        for (int i = 0; i < corners.Length; i += 2)
        {
            // The remainder leads the last corner back to the first. The numbers come in pairs, so
            // their count has to be even.
            SKPoint from = new(corners[i], corners[i + 1]), to = new(corners[(i + 2) % corners.Length], corners[(i + 3) % corners.Length]);
            // If the point 4 below the middle of a side is outside the outline, its wall can be
            // seen. The ends are swapped where needed, since Courses measures from left to right.
            if (!top.Contains((from.X + to.X) / 2, (from.Y + to.Y) / 2 + 4))
                Courses(brush, from.X < to.X ? from : to, from.X < to.X ? to : from, height, random);
        }
        brush.Fill(top, Rgb(0xF8ECD6), Rgb(0xF0DEC4));
        // Clipping hides the outer halves of the strokes, so the border is 17 wide, not 34, and no
        // paving hangs over the wall.
        brush.Within(top, () =>
        {
            Paving(brush, top.Bounds, random);
            brush.Stroke(top, Rgb(0xA88F80, 120), 34);
            brush.Stroke(top, Rgb(0xFBF0DA), 28);
            brush.Stroke(top, Rgb(0xFFFFFF, 110), 8);
        });
    }

    /// <summary>The blocks of a wall below an edge that leads from left to right.</summary>
    static void Courses(Brush brush, SKPoint from, SKPoint to, float height, Random random)
    {
        const float course = 15;
        // The slope lets blocks follow a slanting edge. A side that runs straight down has length
        // 0; the minimum of 1 prevents a division by zero, and the count of 0 then leaves it
        // without blocks.
        float length = to.X - from.X, rise = (to.Y - from.Y) / Math.Max(1, length);
        int count = (int)(length / 30);
        for (int row = 0; row < (int)(height / course); row++)
        {
            for (int i = 0; i < count; i++)
            {
                float width = length / count, left = from.X + (i + row % 2 * .5f) * width;
                // Odd rows start half a block later, so their last block would stick out. With
                // length 100 there are 3 blocks of 33.3; the third would start at 83.3 and is left
                // out.
                if (left + width * .9f > to.X)
                    continue;
                float y = from.Y + (left - from.X) * rise + row * course;
                SKColor colour = Rgb(0xD6C3AB).Mix(Rgb(0xB29E92), random.NextSingle()).Mix(Rgb(0x5E5670), row * course / height * .5f);
                using SKPath block = Outlines.Corners(left + 3, y + 4 + rise * 3, left + width - 3, y + 4 + rise * (width - 3),
                    left + width - 3, y + 13 + rise * (width - 3), left + 3, y + 13 + rise * 3);
                brush.Fill(block, colour.Lighter(.15f), colour.Darker(.1f));
                brush.Stroke(block, colour, 3.4f);
                brush.Line(left + 4, y + 4 + rise * 4, left + width - 5, y + 4 + rise * (width - 5), colour.Lighter(.3f), 2);
            }
        }
    }

    /// <summary>Flat stones in loose groups on a plain surface.</summary>
    static void Paving(Brush brush, SKRect area, Random random)
    {
        for (int i = 0; i < area.Width * area.Height / 42000 + 2; i++)
        {
            brush.Oval(area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height, 150, 44,
                i % 2 == 0 ? Rgb(0xFFF8E6, 130) : Rgb(0xDCC4AA, 70), 18);
        }
        for (float y = area.Top; y < area.Bottom; y += 15)
        {
            // Rows start up to 29 further left, so their first joints differ. The step is at the
            // end of the body, as each stone has its own width.
            for (float x = area.Left - random.Next(30); x < area.Right;)
            {
                float width = 32 + random.Next(26), group = MathF.Sin(x * .011f + y * .021f) + MathF.Sin(x * .023f - y * .013f);
                // The waves depend on the place alone, so neighbouring stones are mostly laid or
                // left out together, which forms the groups. Elsewhere one stone in nine is laid.
                if (group > .25f || random.Next(9) == 0)
                {
                    SKColor colour = Rgb(0xFAF0DC).Mix(Rgb(0xE9D6BC), random.NextSingle());
                    brush.Box(x, y + 1.5f, width - 4, 11.4f, colour.Darker(.12f), 5.5f);
                    brush.Box(x, y, width - 4, 11.4f, colour, 5.5f);
                    brush.Box(x + 5, y + 1.6f, width * .45f, 1.6f, Rgb(0xFFFFFF, 80), 1);
                }
                x += width;
            }
        }
    }

    /// <summary>Steps that cross a rock face, with boulders at both sides.</summary>
    public static void Stairs(Brush brush, float x, float y, float width, float height)
    {
        // Height 90 gives 10 steps, 11.2 apart because they are spread over 112. Below 9 there are
        // no steps, but the boulders are still painted.
        int steps = (int)(height / 9);
        for (int i = 0; i < steps; i++)
        {
            float way = i / (float)steps, wide = Wide(way), top = y + way * (height + 22);
            brush.Box(x - wide / 2 - 3, top + 5, wide + 6, 12, Rgb(0x9C8878), Rgb(0x7E6C72), 3);
            brush.Box(x - wide / 2, top, wide, 8, Rgb(0xFBEED6), Rgb(0xE6D2B2), 3);
        }
        for (int i = 0; i <= 3; i++)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                // Wide gives the width at this level, so the boulders stay 10 outside the steps as
                // these spread out.
                float stone = x + side * (Wide(i / 3f) / 2 + 10), at = y + i / 3f * (height + 20);
                brush.Oval(stone, at, 12, 10, Rgb(0x9C8878));
                brush.Oval(stone - 2, at - 3, 10, 8, Rgb(0xDCCCB8));
            }
        }

        // It gets wider towards the player.
        float Wide(float way) => width * (1 + way * .16f);
    }
}
