using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>
/// Smaller copies of a picture, each half as wide and high, down to a single point. They lie behind its pixels. The GPU could make
/// them too, but meanwhile the game would stand still.
/// </summary>
public static class Mipmaps
{
    const int PixelBytes = 4;

    /// <summary>Every other byte of a pixel, and what rounds the sum of four.</summary>
    const uint Half = 0x00FF00FF, Rounding = 0x00020002;

    /// <summary>How many sizes of a picture there are, with its own.</summary>
    public static int Levels(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    /// <summary>The width or height of the next copy.</summary>
    public static int Next(int side) => Math.Max(1, side / 2);

    /// <summary>The bytes of a picture with all its copies.</summary>
    public static int Length(int width, int height)
    {
        int pixels = 0;
        for (int level = Levels(width, height); level > 0; level--)
        {
            pixels += width * height;
            (width, height) = (Next(width), Next(height));
        }
        return pixels * PixelBytes;
    }

    /// <param name="picture">Only its first pixels are given.</param>
    public static void Fill(Span<byte> picture, int width, int height)
    {
        Span<uint> from = MemoryMarshal.Cast<byte, uint>(picture);
        while (width > 1 || height > 1)
        {
            (int nextWidth, int nextHeight) = (Next(width), Next(height));
            Span<uint> to = from[(width * height)..];
            for (int y = 0; y < nextHeight; y++)
            {
                ReadOnlySpan<uint> above = from.Slice(2 * y * width, width), below = from.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
                Span<uint> row = to.Slice(y * nextWidth, nextWidth);
                for (int x = 0; x < row.Length; x++)
                {
                    int left = 2 * x, right = Math.Min(left + 1, width - 1);
                    row[x] = Mean(above[left], above[right], below[left], below[right]);
                }
            }
            from = to;
            (width, height) = (nextWidth, nextHeight);
        }
    }

    static uint Mean(uint a, uint b, uint c, uint d) =>
        (((a & Half) + (b & Half) + (c & Half) + (d & Half) + Rounding) >> 2 & Half)
        | (((a >> 8 & Half) + (b >> 8 & Half) + (c >> 8 & Half) + (d >> 8 & Half) + Rounding) >> 2 & Half) << 8;
}
