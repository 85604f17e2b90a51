using System.Numerics;
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>A sprite as pixels, without the transparent room around it.</summary>
/// <param name="Drawn">What the pixels cover of the sprite's size, from its top left. It may reach over.</param>
sealed record SpritePixels(Drawing Drawing, SKRectI Drawn, SKBitmap Pixels)
{
    /// <summary>Shadows may reach this far over the edge.</summary>
    const int Over = 40;

    public const int Largest = PagePacker.Largest - (Over + PagePixels.Room) * 2;

    /// <summary>Pictures without a free edge are made to be stretched, if they are narrower.</summary>
    const int Narrow = 64;

    /// <summary>Painted larger and then reduced: finer than what drawing at the real size gives.</summary>
    const int Fineness = 2;

    /// <summary>What stays free around it on its page, to each side.</summary>
    public SKSizeI Room => new(RoomBeside(Drawn.Width), RoomBeside(Drawn.Height));

    int RoomBeside(int side) => Drawing.Cropped && side < Narrow ? PagePixels.WideRoom : PagePixels.Room;

    public static SpritePixels Paint(Drawing drawing)
    {
        int over = drawing.Cropped ? 0 : Over;
        int width = (int)drawing.Size.Width + over * 2, height = (int)drawing.Size.Height + over * 2;
        using var large = SKSurface.Create(new SKImageInfo(width * Fineness, height * Fineness, SKColorType.Rgba8888, SKAlphaType.Premul));
        large.Canvas.Scale(Fineness);
        large.Canvas.Translate(width / 2f, height / 2f);
        large.Canvas.DrawPicture(drawing.Strokes);

        using var whole = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKImage image = large.Snapshot();
        image.ScalePixels(whole.PeekPixels(), new SKSamplingOptions(SKFilterMode.Linear));

        SKRectI seen = Seen(whole);
        var pixels = new SKBitmap(new SKImageInfo(seen.Width, seen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        whole.PeekPixels().ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, seen.Left, seen.Top);
        seen.Offset(-over, -over);
        return new(drawing, seen, pixels);
    }

    public AtlasFile.Entry Entry(int page, SKPointI at)
    {
        (string name, SKSize size, SliceBorder border) = (Drawing.Name, Drawing.Size, Drawing.Border);
        var drawn = new Rect(Drawn.Left, size.Height - Drawn.Bottom, Drawn.Width, Drawn.Height);
        return new(name, page, at.X, at.Y, drawn, new Vector2(size.Width, size.Height), new Vector4(border.Left, border.Bottom, border.Right, border.Top));
    }

    /// <summary>All that is not transparent, with a pixel around it where there is one, so that edges stay smooth between pixels.</summary>
    static SKRectI Seen(SKBitmap whole)
    {
        int left = whole.Width, top = whole.Height, right = 0, bottom = 0;
        ReadOnlySpan<byte> bytes = whole.GetPixelSpan();
        for (int y = 0; y < whole.Height; y++)
        {
            for (int x = 0; x < whole.Width; x++)
            {
                if (bytes[y * whole.RowBytes + x * 4 + 3] < 2)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
                (top, bottom) = (Math.Min(top, y), y + 1);
            }
        }
        return left >= right
            ? SKRectI.Create(1, 1)
            : new(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(whole.Width, right + 1), Math.Min(whole.Height, bottom + 1));
    }
}
