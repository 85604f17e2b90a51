using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The pixels of a page. The edges of each sprite go on a little, so that none takes in its neighbour when it is drawn smaller.</summary>
sealed class PagePixels(SKSizeI size)
{
    /// <summary>Free pixels around a sprite. A multiple of four keeps neighbours apart down to a quarter of the size.</summary>
    public const int Room = 4;

    /// <summary>
    /// Free pixels around a narrow picture that is stretched over a window. Small and photographic pages mix colours up to this far, and there
    /// one sees it.
    /// </summary>
    public const int WideRoom = 40;

    /// <summary>Of 100; below it thin lines on a plain colour get a halo.</summary>
    const float Quality = 90;

    readonly uint[] m_pixels = new uint[size.Width * size.Height];

    /// <param name="room">How far its edges go on, to each side.</param>
    public void Put(SKBitmap sprite, SKPointI at, SKSizeI room)
    {
        ReadOnlySpan<uint> from = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(sprite.GetPixelSpan());
        for (int y = -room.Height; y < sprite.Height + room.Height; y++)
        {
            ReadOnlySpan<uint> row = from.Slice(Math.Clamp(y, 0, sprite.Height - 1) * sprite.Width, sprite.Width);
            Span<uint> to = m_pixels.AsSpan((at.Y + y) * size.Width + at.X - room.Width, sprite.Width + room.Width * 2);
            to[..room.Width].Fill(row[0]);
            row.CopyTo(to[room.Width..]);
            to[^room.Width..].Fill(row[^1]);
        }
    }

    /// <param name="photographic">Loses what the eye doesn't miss in a painting.</param>
    public byte[] Encode(bool photographic)
    {
        unsafe
        {
            fixed (uint* pixels = m_pixels)
            {
                using var pixmap = new SKPixmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
                using SKData file = photographic
                    ? pixmap.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality))!
                    : pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 3))!;
                return file.ToArray();
            }
        }
    }
}
