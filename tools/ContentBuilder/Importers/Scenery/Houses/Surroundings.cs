/*
 * Sets out things around a building: worn ones and weeds for a ruin, materials and a barrier for a
 * building site. The pictures are chosen once, when the object is made, and Lay then picks the set
 * by state; other states get nothing. Places are given about the building's foot and multiplied by
 * the scale.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>What lies around every ruin and every building site.</summary>
sealed class Surroundings(Art art, Words words)
{
    /// <summary>Takes the life out of colours.</summary>
    public static readonly SKColorFilter Dull = SKColorFilter.CreateColorMatrix(
    [
        .69f, .29f, .03f, 0, 0,
        .09f, .89f, .03f, 0, 0,
        .09f, .29f, .63f, 0, 0,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>
    /// The pictures are asked for in this order, each with the same words.
    /// </summary>
    readonly SKImage m_rock = art.Picture("rock", words), m_log = art.Picture("wood", words), m_herb = art.Picture("herb", words);
    readonly SKImage m_barrier = art.Picture("construction", words);

    public void Lay(Scene scene, BuildingState state, float scale)
    {
        if (state == BuildingState.Ruin)
            Ruin(scene, scale);
        else if (state == BuildingState.Scaffold)
            Site(scene, scale);
    }

    void Ruin(Scene scene, float scale)
    {
        Standing.Stand(scene, m_rock, -96 * scale, 34 * scale, 44 * scale, colours: Dull);
        Standing.Stand(scene, m_rock, 84 * scale, 46 * scale, 34 * scale, colours: Dull);
        Standing.Stand(scene, m_herb, 20 * scale, 58 * scale, 34 * scale, colours: Dull);
        Standing.Stand(scene, m_log, 46 * scale, 64 * scale, 42 * scale);
        Bush.Stand(scene, -84 * scale, 6 * scale, 46 * scale, Rgb(0x7F9A48));
        Bush.Stand(scene, 100 * scale, 0, 40 * scale, Rgb(0x8B9A4C));
        Barrel.Stand(scene, -58 * scale, 52 * scale, 36 * scale, Rgb(0x8F7A68));
        Fence.Stand(scene, 30 * scale, Rgb(0xA08A74), -116 * scale, 30 * scale, -84 * scale, 58 * scale);
    }

    /// <summary>Bricks, a heap of sand and boards. Who works here comes by himself.</summary>
    void Site(Scene scene, float scale)
    {
        // The brush is scaled here, so the numbers inside are plain units; the calls after it
        // scale their own.
        scene.Stand(66 * scale, brush => brush.On(SKMatrix.CreateScale(scale, scale), () =>
        {
            for (int i = 0; i < 9; i++)
            {
                int row = i / 3;
                // Three rows of three bricks, the middle row shifted by 5: brick 4 lies at x -76,
                // y 47.
                brush.Box(-100 + i % 3 * 19 + row % 2 * 5, 58 - row * 11, 18, 10, Rgb(0xF08A64), Rgb(0xC95B42), 2.5f);
            }
            brush.Line(26, 52, 96, 40, Rgb(0xB9803F), 9);
            brush.Line(26, 47, 96, 35, Rgb(0xE9B870), 8);
            brush.Line(30, 41, 90, 31, Rgb(0xF4CB88), 8);
            using SKPath sand = Outlines.Round(58, 66, 74, 36, 92, 30, 112, 64, 86, 76);
            brush.Fill(sand, Rgb(0xFFE9B0), Rgb(0xD9AE62));
        }));
        Standing.Stand(scene, m_barrier, -24 * scale, 84 * scale, 46 * scale);
        Crate.Stand(scene, -62 * scale, 84 * scale, 40 * scale, Rgb(0xD9A05B), null);
    }
}
