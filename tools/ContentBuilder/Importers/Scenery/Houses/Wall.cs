/*
 * Paints one wall within its outline, from the plain face to the light that falls on it. Paint
 * picks the colour by state, fills the outline and then adds pattern, foot stones, openings, signs
 * of age and roses where they apply, with Shade at the end so that it tints all of them. These
 * steps draw from one seeded row of random numbers, so another draw in an early step changes the
 * later ones. The caller must have set the brush to the plane of the wall.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A wall with its openings. It is painted flat, x to the right from 0 and y downwards to the ground at 0.</summary>
/// <param name="gable">The height of the triangle on top of the wall.</param>
/// <param name="light">How much sun it gets, from 0 to 1.</param>
sealed class Wall(Site site, Form form, float width, float gable, float light, bool front)
{
    static readonly SKColor s_shade = Rgb(0x2E2350);
    static readonly SKColor[] s_ivy = [Rgb(0x5B8F45), Rgb(0x7CAE55)], s_leaves = [Rgb(0x4FA040), Rgb(0x7CC85A)];

    readonly Brush m_brush = site.Brush;
    /// <summary>
    /// The added 1 gives a side wall another pattern than a front of the same width.
    /// </summary>
    readonly Random m_random = new(site.Seed + (front ? 0 : 1) + (int)width);
    readonly float m_height = form.Size.Z;

    public void Paint()
    {
        // The case for planks must stay above the general one for a scaffold, which would take it
        // otherwise.
        SKColor colour = site.State switch
        {
            BuildingState.Ruin => form.Wall.Mix(Rgb(0x9B8C82), .62f),
            BuildingState.Scaffold when form.Kind == WallKind.Planks => Rgb(0xE8C48C),
            BuildingState.Scaffold => form.Wall.Mix(Rgb(0xF3E6D2), .5f),
            _ => form.Wall,
        };
        using SKPath outline = gable > 0
            ? Outlines.Corners(0, 0, width, 0, width, -m_height, width / 2, -m_height - gable, 0, -m_height)
            : Outlines.Corners(0, 0, width, 0, width, -m_height, 0, -m_height);
        using (SKShader face = SKShader.CreateLinearGradient(new(0, -m_height - gable), default,
            [colour.Darker(.1f), colour.Lighter(.22f), colour, colour.Darker(.12f)], [0, .35f, .75f, 1], SKShaderTileMode.Clamp))
            m_brush.Fill(outline, face);
        // The clip lets the painters overshoot: foot stones start at -4 and may run past the right
        // edge.
        m_brush.Within(outline, () =>
        {
            new WallPattern(m_brush, m_random, width, m_height, gable).Paint(form.Kind, colour, site.State);
            if (form.Kind is WallKind.Plaster or WallKind.Timber or WallKind.Brick)
                FootStones();
            if (form.Kind != WallKind.Glass)
                PaintOpenings();
            if (site.State == BuildingState.Ruin)
                Age();
            if (site.State == BuildingState.Garden && form.Roses is { } roses)
                Climb(roses);
            Shade();
        });
    }

    void FootStones()
    {
        for (float x = -4; x < width; x += 17)
        {
            m_brush.Box(x, -13, 15.6f, 14, Rgb(0xB5ABA3).Mix(Rgb(0x8F8893), m_random.NextSingle()), 4);
            m_brush.Box(x + 2, -12, 10, 3, Rgb(0xFFFFFF, 70), 2);
        }
    }

    void PaintOpenings()
    {
        int count = front ? form.Front : form.Side;
        // With no openings, Max avoids a division by zero and the loop below paints nothing. A
        // width of 180 with 3 openings gives rooms of 60 and windows 27.6 wide.
        float floor = m_height / form.Floors, room = width / Math.Max(1, count);
        float wide = Math.Min(room * .46f, form.Arched ? 26 : 38), high = form.Arched ? floor * .42f : floor * (form.Floors == 1 ? .35f : .5f);
        // Blind takes away that many of the upper levels. On two floors of 40 each, the window on
        // level 1 has its top at -40 * 1.82 = -72.8.
        for (int level = 0; level < form.Floors - form.Blind; level++)
        {
            for (int i = 0; i < count; i++)
            {
                float middle = room * (i + .5f);
                // Only the ground level of the front has a door or gate, and only if DoorPlace is
                // one of its openings. Gate takes the middle, Door the left edge.
                if (front && level == 0 && i == form.DoorPlace && form.ForCarts)
                    Openings.Gate(site, middle, room * 1.35f, floor * .76f, form.Door);
                else if (front && level == 0 && i == form.DoorPlace)
                    Openings.Door(site, middle - wide / 2, wide, floor * (form.Floors == 1 ? .66f : .8f), form.Door);
                else
                    Openings.Window(site, SKRect.Create(middle - wide / 2, -floor * (level + (form.Floors == 1 ? .64f : .82f)), wide, high),
                        level == form.Floors - 1 && room > wide * 2.1f ? form.Shutters : null, flowers: front, round: form.Arched);
            }
        }
        // The smallest of three limits counts: width 120 and gable 60 give 21.6 from the width.
        // This window depends on neither the floors nor Blind.
        float attic = Math.Min(28, Math.Min(width * .18f, gable * .42f));
        if (gable > 40 && width > 80)
            Openings.Window(site, SKRect.Create((width - attic) / 2, -m_height - gable * .2f - attic, attic, attic * 1.1f), front ? form.Shutters : null, round: true);
    }

    /// <summary>Cracks, and ivy that comes from the corners.</summary>
    void Age()
    {
        for (int i = 0; i < 3; i++)
        {
            float x = m_random.Next((int)width), y = -m_height * (.3f + m_random.NextSingle() * .7f);
            // Each crack goes on where its last piece ended, 6 to 15 further down and up to 12 to
            // either side.
            for (int bend = 0; bend < 4; bend++)
            {
                float toX = x + m_random.Next(-12, 13), toY = y + 6 + m_random.Next(10);
                m_brush.Line(x, y, toX, toY, Rgb(0x4A3B4A, 170), 2.2f);
                (x, y) = (toX, toY);
            }
        }
        for (int i = 0; i < 12; i++)
        {
            // Even leaves keep to the left corner and odd ones to the right, at most 17 from it
            // and below .8 of the height.
            float fromCorner = m_random.Next(18);
            m_brush.Oval(i % 2 == 0 ? fromCorner : width - fromCorner, -m_height * .8f * m_random.NextSingle(), 7, 6, s_ivy[m_random.Next(2)]);
        }
    }

    /// <summary>Roses grow up at the left corner and on along the eaves.</summary>
    void Climb(SKColor roses)
    {
        const int leaves = 54;
        const float corner = .68f;
        float bend = m_random.Next(6);
        for (int i = 0; i < leaves; i++)
        {
            // The first 37 of 54 leaves climb the corner to about .84 of the height. The others go
            // right along the eaves, over not quite a quarter of the width.
            float way = i / (float)leaves, size = 4.4f + m_random.Next(3);
            (float x, float y) = way < corner
                ? (9 + MathF.Sin(way * 9 + bend) * 5, -way / corner * m_height * .84f)
                : (10 + (way - corner) * width * .8f, -m_height * .86f + MathF.Sin(way * 30) * 4);
            (x, y) = (x + m_random.Next(-5, 6), y + m_random.Next(-3, 4));
            m_brush.Oval(x + 1, y + 2, size, size * .8f, Rgb(0x2F7230));
            m_brush.Oval(x, y, size * .92f, size * .74f, s_leaves[m_random.Next(2)]);
            // Each fifth leaf, beginning with the first, carries a rose, which makes 11.
            if (i % 5 != 0)
                continue;
            m_brush.Oval(x + 1, y, 4, 3.8f, roses);
            m_brush.Oval(x, y - 1, 1.9f, 1.7f, Rgb(0xFFFFFF, 180));
        }
    }

    /// <summary>It is darker below the eaves and at the ground, and violet where the sun doesn't reach.</summary>
    void Shade()
    {
        // A wall with a gable has no level eaves above it, so this shadow is left out there.
        if (gable == 0)
            m_brush.Box(0, -m_height, width, 26, s_shade.WithAlpha(90), s_shade.WithAlpha(0));
        m_brush.Box(0, -20, width, 20, s_shade.WithAlpha(0), s_shade.WithAlpha(70));
        using var sun = new SKPaint
        {
            Color = light < .5f ? Rgb(0x5A4E9A, (byte)((.5f - light) * 300)) : Rgb(0xFFE2A0, (byte)((light - .5f) * 90)),
            BlendMode = light < .5f ? SKBlendMode.Multiply : SKBlendMode.SoftLight,
        };
        m_brush.Canvas.DrawRect(0, -m_height - gable, width, m_height + gable, sun);
    }
}
