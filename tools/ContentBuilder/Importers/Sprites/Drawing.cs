using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>A sprite before it becomes pixels. Its strokes have their origin in the middle of its size, y downwards.</summary>
/// <param name="Cropped">Nothing is drawn outside its size; otherwise shadows may reach over.</param>
/// <param name="Pieces">Of a jigsaw, which are sprites too.</param>
sealed record Drawing(string Name, SKSize Size, SliceBorder Border, bool Cropped, SKPicture Strokes, JigsawCut Pieces = default)
{
    /// <summary>The same with the smallest size about its middle that holds all strokes, as a small copy shows it.</summary>
    public Drawing Snug()
    {
        const int grain = 8;
        SKRect area = Strokes.CullRect;
        int width = (int)area.Width / grain, height = (int)area.Height / grain;
        using var small = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(1f / grain);
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(Strokes);
        }
        int reachX = 0, reachY = 0;
        ReadOnlySpan<byte> pixels = small.GetPixelSpan();
        for (int i = 0; i < width * height; i++)
        {
            if (pixels[i * small.BytesPerPixel + 3] == 0)
                continue;
            reachX = Math.Max(reachX, Math.Abs(i % width - width / 2) + 1);
            reachY = Math.Max(reachY, Math.Abs(i / width - height / 2) + 1);
        }
        return this with { Size = new((reachX + 1) * 2 * grain, (reachY + 1) * 2 * grain) };
    }
}
