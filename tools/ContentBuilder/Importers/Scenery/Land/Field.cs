/*
 * Paints a field as a slanted block of earth with furrows, and sets plants along each furrow at
 * even distances. Paint does the earth and the rows, and either places a picture of the crop or
 * calls Tuft for a round plant in the given colour. No chance is involved, so the same arguments
 * give the same field.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Furrows of earth in which something grows in rows.</summary>
static class Field
{
    static readonly SKColor s_earth = Rgb(0xB87E4C);

    /// <param name="area">Its upper edge and its height; it leans to the left.</param>
    /// <param name="crop">Null for round tufts in a colour.</param>
    public static void Paint(Brush brush, SKRect area, int rows, SKColor colour, SKImage? crop, float size)
    {
        const float lean = .4f;
        // The lower edge is shifted left by .4 of the height: with a height of 50, by 20.
        float left = area.Left - area.Height * lean, right = area.Right - area.Height * lean;
        using SKPath earth = Outlines.Corners(area.Left, area.Top, area.Right, area.Top, right, area.Bottom, left, area.Bottom);
        brush.Stroke(earth, Rgb(0x3E6B2A, 110), 20, 5);
        brush.Stroke(earth, Rgb(0x8A5A34), 8);
        brush.Fill(earth, s_earth, Rgb(0x97623A));
        for (int row = 0; row < rows; row++)
        {
            // A furrow runs through the middle of its strip, follows the lean and keeps 10 free at
            // both ends. Rows go downwards, so nearer plants cover those behind.
            float down = area.Height * (row + .5f) / rows, y = area.Top + down, x = area.Left - down * lean + 10, length = area.Width - 20;
            brush.Line(x, y + 4, x + length, y + 4, Rgb(0x7A4A2C), 9);
            brush.Line(x, y, x + length, y, Rgb(0xCB9460), 7);
            int count = (int)(area.Width / (crop == null ? 17 : size * .62f));
            // Both ends get a plant, so there is one more than count: a width of 170 gives 10 gaps
            // of 15 and 11 tufts.
            for (int i = 0; i <= count; i++)
            {
                float at = x + length * i / count;
                if (crop != null)
                    brush.Picture(crop, at, y + 3, size * (.92f + (i * 31 + row) % 4 * .05f));
                else
                    Tuft(brush, at, y, colour);
            }
        }
    }

    static void Tuft(Brush brush, float x, float y, SKColor colour)
    {
        brush.Oval(x, y - 1, 9, 5, colour.Darker(.3f));
        brush.Oval(x - 1, y - 6, 8, 7, colour);
        brush.Oval(x - 3, y - 9, 5, 4, colour.Lighter(.35f));
    }
}
