using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>The pixels of a page. Colours go on a little around each sprite, so that none takes in its neighbour when it is drawn smaller.</summary>
sealed class PagePixels(SKSizeI size)
{
    /// <summary>Free pixels around a sprite. A multiple of four keeps neighbours apart down to a quarter of the size.</summary>
    public const int Room = 4;

    readonly uint[] m_pixels = new uint[size.Width * size.Height];

    public void Put(SKBitmap sprite, SKPointI at)
    {
        ReadOnlySpan<uint> from = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(sprite.GetPixelSpan());
        for (int y = -Room; y < sprite.Height + Room; y++)
        {
            ReadOnlySpan<uint> row = from.Slice(Math.Clamp(y, 0, sprite.Height - 1) * sprite.Width, sprite.Width);
            Span<uint> to = m_pixels.AsSpan((at.Y + y) * size.Width + at.X - Room, sprite.Width + Room * 2);
            to[..Room].Fill(row[0]);
            row.CopyTo(to[Room..]);
            to[^Room..].Fill(row[^1]);
        }
    }

    public byte[] Encode()
    {
        SpreadColours();
        unsafe
        {
            fixed (uint* pixels = m_pixels)
            {
                using var pixmap = new SKPixmap(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)pixels);
                using SKData png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 3))!;
                return png.ToArray();
            }
        }
    }

    /// <summary>Gives transparent pixels the colour of their neighbours: between two pixels the GPU mixes colours and transparency apart.</summary>
    void SpreadColours()
    {
        Queue<int> edge = new();
        for (int i = 0; i < m_pixels.Length; i++)
        {
            if (m_pixels[i] >> 24 != 0)
                edge.Enqueue(i);
            else
                m_pixels[i] = 0;
        }
        for (int step = 0; step < Room; step++)
        {
            for (int count = edge.Count; count > 0; count--)
            {
                int i = edge.Dequeue(), x = i % size.Width;
                uint colour = m_pixels[i] & 0xFFFFFF;
                Spread(x > 0, i - 1);
                Spread(x + 1 < size.Width, i + 1);
                Spread(i >= size.Width, i - size.Width);
                Spread(i + size.Width < m_pixels.Length, i + size.Width);

                void Spread(bool inside, int to)
                {
                    if (!inside || m_pixels[to] != 0 || colour == 0)
                        return;
                    m_pixels[to] = colour;
                    edge.Enqueue(to);
                }
            }
        }
    }
}
