/*
 * Lays out a garden around a house from words read once in the constructor: first the enclosure or
 * "open", then two flower colours. Lay paints path and beds on the ground, then sets up the
 * enclosure and its gate posts. An open garden has neither.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Beds, a path to the door and what encloses them.</summary>
sealed class Garden
{
    readonly Enclosure? m_enclose;
    readonly SKColor m_flower, m_other;

    /// <summary>What encloses it, or "open", and the colours of its flowers.</summary>
    public Garden(Words words, Art art)
    {
        m_enclose = words.Take("open") ? null : Enclosures.Read(words);
        (m_flower, m_other) = (art.Palette.Colour(words), art.Palette.Colour(words));
    }

    public void Lay(Scene scene, float scale, int seed)
    {
        scene.Ground(brush =>
        {
            Slabs.Paint(brush, new(-5 * scale, 70 * scale), new(5 * scale, 122 * scale), 46 * scale);
            // The unscaled x is added to the seed, so the three beds differ from each other but do
            // not change with the scale.
            Bed(brush, -88, 74, 76, 28, m_flower, m_other);
            Bed(brush, 88, 78, 74, 28, m_other, m_flower, SKColors.White);
            Bed(brush, -126, 20, 30, 40, m_flower, SKColors.White);
        });
        if (m_enclose == null)
            return;
        // Pairs of x and y. The two runs stop at x = -36 and 36, which leaves a gap of 72 where
        // the path goes through and the posts stand.
        m_enclose(scene, scale, Scaled(-146, 18, -132, 80, -36, 106));
        m_enclose(scene, scale, Scaled(36, 106, 126, 86, 146, 16));
        GatePost(scene, -36 * scale, 106 * scale, scale);
        GatePost(scene, 36 * scale, 106 * scale, scale);

        void Bed(Brush brush, float x, float y, float width, float height, params SKColor[] colours) =>
            FlowerBed.Paint(brush, x * scale, y * scale, width * scale, height * scale, seed + (int)x, colours);

        float[] Scaled(params float[] points) => [.. points.Select(number => number * scale)];
    }

    void GatePost(Scene scene, float x, float y, float scale) => scene.Stand(y + 2, brush =>
    {
        brush.Box(x - 6 * scale, y - 34 * scale, 12 * scale, 36 * scale, Rgb(0xFFF6E4), Rgb(0xC9B8A8), 4, sideways: true);
        brush.Oval(x, y - 36 * scale, 8 * scale, 7 * scale, m_flower);
        brush.Oval(x - 2, y - 38 * scale, 4 * scale, 3 * scale, Rgb(0xFFFFFF, 170));
    });
}
