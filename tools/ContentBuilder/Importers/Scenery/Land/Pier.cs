/*
 * Paints a pier between two points. The constructor turns them into a direction and a length on
 * the ground, and At turns distances along and across the pier back into places on the picture;
 * Deck and EachPole build on it. Paint goes from the water upwards: shadow, poles, deck, planks,
 * and last the heads of the poles.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A wooden landing stage on poles.</summary>
sealed class Pier
{
    const float Height = 34;

    readonly SKPoint m_from, m_along;
    readonly float m_length, m_half;

    public Pier(SKPoint from, SKPoint to, float width)
    {
        m_from = from;
        // Dividing y by View.Depth undoes the slanted view, so that lengths and right angles hold
        // in any direction. Both points must differ, as the way is divided by its length.
        SKPoint way = new(to.X - from.X, (to.Y - from.Y) / View.Depth);
        m_length = way.Length;
        m_along = new(way.X / m_length, way.Y / m_length);
        m_half = width / 2;
    }

    public void Paint(Brush brush)
    {
        var random = new Random((int)m_length);
        using SKPath shadow = Deck(0, m_length, Height), edge = Deck(0, m_length, 7), deck = Deck(0, m_length, 0);
        brush.On(SKMatrix.CreateTranslation(16, 6), () => brush.Fill(shadow, Rgb(0x0C4A7E, 120), 7));
        // The poles come before the deck, which has to cover their tops. The second round adds the
        // heads that rise above the planks.
        EachPole(top =>
        {
            float foot = top.Y + Height;
            brush.Oval(top.X, foot, 10, 4, Rgb(0xFFFFFF, 150));
            brush.Line(top.X, top.Y, top.X, foot, Rgb(0x6B4630), 10);
            brush.Line(top.X - 2, top.Y, top.X - 2, foot, Rgb(0x9A6A46), 4);
        });
        brush.Fill(edge, Rgb(0x7A5236));
        brush.Stroke(edge, Rgb(0x7A5236), 3);
        brush.Fill(deck, Rgb(0xB8824E));
        // The planks share the whole length: 310 gives 20 of 15.5 each, and the 1.5 left free
        // between them shows the darker deck. Below a length of 15 there is only the deck.
        int planks = (int)(m_length / 15);
        for (int i = 0; i < planks; i++)
        {
            using SKPath plank = Deck(i * m_length / planks, (i + 1) * m_length / planks - 1.5f, 0);
            brush.Fill(plank, Rgb(0xEBC08A).Mix(Rgb(0xDDAA70), random.NextSingle()));
        }
        EachPole(top =>
        {
            brush.Box(top.X - 6, top.Y - 24, 12, 27, Rgb(0xC08A5C), Rgb(0x7A5236), 5, sideways: true);
            brush.Oval(top.X, top.Y - 23, 6, 3.4f, Rgb(0xE9C49A));
        });
    }

    void EachPole(Action<SKPoint> paint)
    {
        // Pairs stand at 12, 106, 200 and so on; a pier of 250 has three.
        for (float way = 12; way <= m_length; way += 94)
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                paint(At(way, side * m_half, 0));
        }
    }

    SKPath Deck(float from, float to, float down) => Outlines.Corners(At(from, -m_half, down), At(to, -m_half, down), At(to, m_half, down), At(from, m_half, down));

    /// <summary>
    /// Across is the direction turned by a right angle. Depth is applied to y only at the end, and
    /// down is added after it, since it is already in pixels of the picture.
    /// </summary>
    SKPoint At(float way, float aside, float down) =>
        new(m_from.X + m_along.X * way - m_along.Y * aside, m_from.Y + (m_along.Y * way + m_along.X * aside) * View.Depth + down);
}
