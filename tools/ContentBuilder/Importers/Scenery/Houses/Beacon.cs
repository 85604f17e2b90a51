/*
 * Paints the tower about its foot at 0, 0, with heights as negative y, and lets the view's scale
 * act on the whole. Rows of stones go up from the ground, each narrower than the one below; the
 * basket follows once the site is finished, and the fire only in the garden state. Cast is
 * separate and needs no instance.
 */
using Pebblewick.ContentBuilder.Recipes;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A round tower of field stones with an iron basket, in which a fire burns when all is done.</summary>
sealed class Beacon(Words words, Art art)
{
    const int Rows = 9, RowsOfRuin = 5;
    const float Row = 13;

    readonly SKImage m_fire = art.Picture("fire", words);

    public static void Cast(Scene scene, View view) => scene.Shadow(view.Foot.X, view.Foot.Y, 150 * view.Scale, 66 * view.Scale);

    public void Paint(Site site) => site.Brush.On(SKMatrix.CreateScale(site.View.Scale, site.View.Scale), () =>
    {
        Brush brush = site.Brush;
        // The fixed seed gives the same stones in each state, so a ruin shows the five lowest rows
        // of the whole tower.
        var random = new Random(Rows);
        for (int row = 0; row < (site.State == BuildingState.Ruin ? RowsOfRuin : Rows); row++)
            Stones(brush, random, 44 - row * 2.7f, -row * Row, site.State == BuildingState.Ruin);
        if (!site.Finished)
            return;
        const float top = -Rows * Row - 1;
        brush.Oval(0, top, 30, 11, Rgb(0x4A3A4A));
        for (int i = -2; i <= 2; i++)
            brush.Line(i * 12, top + 2, i * 14, top - 24, Rgb(0x5A4A5E), 4);
        brush.Hoop(0, top - 24, 29, 9, Rgb(0x5A4A5E), 5);
        if (site.State == BuildingState.Garden)
            brush.Picture(m_fire, 0, top - 4, 62);
    });

    static void Stones(Brush brush, Random random, float half, float y, bool old)
    {
        // Ends when less than 4 is left, which avoids slivers; the last stone is cut to fit.
        for (float x = -half; x < half - 4;)
        {
            // way runs from 0 at the left to 1 at the right. round is 0 at both ends and 7 in the
            // middle, so the row sags like a ring seen from above.
            float length = Math.Min(13 + random.Next(12), half - x), way = (x + half) / (2 * half), round = (1 - MathF.Pow(way * 2 - 1, 2)) * 7;
            SKColor stone = Rgb(0xE3BE92).Mix(Rgb(0xD0A080), random.NextSingle() * .6f).Mix(Rgb(0x8C8C76), old ? .5f : 0).Darker(way * .42f);
            brush.Box(x, y - Row + round, length - 1, 14, stone.Darker(.34f), 5);
            brush.Box(x, y - Row - 1 + round, length - 1.6f, 12.6f, stone.Lighter(.4f), stone, 5);
            x += length;
        }
    }
}
