/*
 * Packs named pictures into rows on one wide image and writes each name under its picture. Draw
 * has to call Arrange first, because the surface can't be made before the total height is known.
 * The places come back in the order of m_pictures, so one index serves for picture, name and
 * place.
 */
using SkiaSharp;

namespace Pebblewick.Gallery;

/// <summary>Many pictures with their names in one.</summary>
sealed class Sheet(float scale, IEnumerable<(string Name, SKImage Picture)> pictures)
{
    const int Width = 2400, Gap = 24, NameHeight = 34;

    readonly List<(string Name, SKImage Picture)> m_pictures = [.. pictures.OrderByDescending(named => named.Picture.Height)];

    public SKImage Draw()
    {
        using var font = new SKFont(SKTypeface.Default, 22);
        List<SKRect> places = Arrange(font, out float height);
        using var surface = SKSurface.Create(new SKImageInfo(Width, (int)height));
        SKCanvas canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xFF3A4A5C));
        using var ink = new SKPaint { IsAntialias = true, Color = SKColors.White };
        for (int i = 0; i < places.Count; i++)
        {
            canvas.DrawImage(m_pictures[i].Picture, places[i], new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.DrawText(m_pictures[i].Name, places[i].Left, places[i].Bottom + 24, SKTextAlign.Left, font, ink);
        }
        return surface.Snapshot();
    }

    /// <summary>Rows from the top down, the highest pictures first.</summary>
    List<SKRect> Arrange(SKFont font, out float height)
    {
        List<SKRect> places = [];
        float x = Gap, y = Gap, row = 0;
        foreach ((string name, SKImage picture) in m_pictures)
        {
            float width = picture.Width * scale, tall = picture.Height * scale;
            // A long name under a narrow picture widens its room, so that names don't run into
            // each other.
            float room = Math.Max(width, font.MeasureText(name)) + Gap;
            // With pictures 1000, 900 and 600 wide, x goes 24, 1048, 1972, and the third would end
            // past 2400, so it opens a new row below the highest picture so far.
            if (x + room > Width)
                (x, y, row) = (Gap, y + row + NameHeight + Gap, 0);
            places.Add(SKRect.Create(x, y, width, tall));
            x += room;
            row = Math.Max(row, tall);
        }
        height = y + row + NameHeight + Gap;
        return places;
    }
}
