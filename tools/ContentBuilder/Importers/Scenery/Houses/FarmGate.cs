/*
 * Paints a gate that grows with the state of its site: two pillars at first, a beam once it is
 * finished, and a garland in the garden state. Paint works in unscaled units about the middle of
 * the road, with the ground at y = 0 and heights negative. Each layer covers the one before, so
 * the order of the calls matters. Cast lays the shadows separately and multiplies by the scale
 * itself.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Two posts with a bent beam over the road. In the end the harvest hangs on it.</summary>
sealed class FarmGate(Words words, Art art)
{
    const float Half = 108, Height = 196;

    static readonly SKColor[] s_leaves = [Rgb(0xD9B23A), Rgb(0xE8873A), Rgb(0xC9C24A), Rgb(0xE0583A)];

    readonly SKImage m_flower = art.Picture("sunflower", words), m_fruit = art.Picture("grapes", words);

    public static void Cast(Scene scene, View view)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            scene.Shadow(side * Half * view.Scale, 0, Height * view.Scale, 16);
    }

    public void Paint(Site site) => site.Brush.On(SKMatrix.CreateScale(site.View.Scale, site.View.Scale), () =>
    {
        Brush brush = site.Brush;
        bool ruin = site.State == BuildingState.Ruin;
        // A ruin has uneven stumps, about 108 high on the left and 157 on the right.
        Pillar(brush, -Half, ruin ? Height * .55f : Height, ruin);
        Pillar(brush, Half, ruin ? Height * .8f : Height, ruin);
        if (!site.Finished)
            return;
        Beam(brush);
        if (site.State == BuildingState.Garden)
            Garland(brush);
    });

    static void Pillar(Brush brush, float x, float height, bool old)
    {
        brush.Box(x - 11, -height, 22, height + 2, old ? Rgb(0xA89078) : Rgb(0xE0A868), old ? Rgb(0x6A5448) : Rgb(0x8A5234), 7, sideways: true);
        brush.Box(x - 19, -14, 38, 18, Rgb(0x8F6A5A), 6);
        brush.Box(x - 17, -18, 34, 14, Rgb(0xDDBB98), 6);
    }

    static void Beam(Brush brush)
    {
        using var path = new SKPathBuilder();
        // The lower edge rises from -178 at the ends to -207 in the middle, the upper one from
        // -202 to -233. Over the pillars the beam spans about -189 to -214, which hides their tops
        // at -196.
        path.MoveTo(-Half - 30, -178);
        path.QuadTo(0, -236, Half + 30, -178);
        path.LineTo(Half + 30, -202);
        path.QuadTo(0, -264, -Half - 30, -202);
        path.Close();
        using SKPath beam = path.Detach();
        brush.On(SKMatrix.CreateTranslation(0, 6), () => brush.Fill(beam, Rgb(0x6A3A26)));
        brush.Fill(beam, Rgb(0xEDB878), Rgb(0xB5743F));
    }

    void Garland(Brush brush)
    {
        const int count = 46;
        // The fixed seed repeats the same garland at each painting. Another call to random inside
        // the loop would shift the leaves that follow.
        var random = new Random(count);
        for (int i = 0; i < count; i++)
        {
            // Dividing by count - 1 puts the first leaf at x = -134 and the last at 134.
            float way = i / (count - 1f), x = -Half - 26 + way * (Half + 26) * 2, y = -204 - MathF.Sin(way * MathF.PI) * 29 + random.Next(-7, 8);
            brush.Oval(x + 1, y + 3, 10, 8, Rgb(0x7A5A24));
            brush.Oval(x, y, 9, 7.4f, s_leaves[random.Next(s_leaves.Length)]);
            if (i % 6 == 2)
                brush.Picture(m_flower, x, y + 16, 38);
            else if (i % 6 == 5)
                brush.Picture(m_fruit, x, y + 30, 34);
        }
    }
}
