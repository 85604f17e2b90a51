/*
 * Paints a pool flat on the ground from a size and a place read once at construction. Paint sets
 * up a plane whose origin is the pool's far left corner, so rim, bed and water share plain
 * coordinates from 0 to width and depth.
 */
using System.Numerics;
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Water to swim in, in the ground before a house.</summary>
sealed class Pool(Words words)
{
    /// <summary>
    /// Fields are set in the order in which they are written, and each takes words, so width, depth
    /// and place must stay in this order.
    /// </summary>
    readonly float m_width = words.Number() ?? 160, m_depth = words.Number() ?? 90;
    readonly Vector3 m_at = words.Take("at") ? new(words.Number() ?? 0, words.Number() ?? 0, 0) : default;

    public void Paint(Site site)
    {
        Brush brush = site.Brush;
        bool ruin = site.State == BuildingState.Ruin;
        SKColor rim = ruin ? Rgb(0xB5A9A0) : Rgb(0xFFF6E4);
        brush.On(site.View.Plane(m_at - new Vector3(m_width / 2, m_depth / 2, 0), Vector3.UnitX, Vector3.UnitY), () =>
        {
            // This darker box reaches 6 further to the front than the rim painted over it, and
            // shows there as its edge.
            brush.Box(-10, -8, m_width + 20, m_depth + 24, rim.Darker(.4f), 22);
            brush.Box(-10, -10, m_width + 20, m_depth + 20, rim, 22);
            if (site.Finished)
                Water(brush);
            else
                brush.Box(0, 0, m_width, m_depth, Rgb(0x7A6A62), Rgb(0x98887A), 14);
        });
    }

    void Water(Brush brush)
    {
        brush.Box(0, 0, m_width, m_depth, Rgb(0x2F9CC8), Rgb(0x6FE0E8), 14);
        // A depth of 90 gives waves at 20, 44 and 68; one of 28 or less gives none.
        for (float y = 20; y < m_depth - 8; y += 24)
        {
            using SKPath wave = Outlines.Way(12, y, m_width * .25f, y - 5, m_width * .5f, y, m_width * .75f, y - 5, m_width - 12, y);
            brush.Stroke(wave, Rgb(0xFFFFFF, 110), 3);
        }
    }
}
