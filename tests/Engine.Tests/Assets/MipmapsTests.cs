/*
 * Checks Mipmaps, which keeps a picture and its ever smaller copies in one buffer: the caller puts
 * the full picture first, and Fill works out the rest behind it.
 */
using System.Runtime.InteropServices;

namespace Pebblewick.Engine.Tests;

public class MipmapsTests
{
    /// <summary>
    /// Sides are halved, rounded down and never below 1: 1 by 6 gives 1 by 3, then 1 by 1.
    /// </summary>
    [Theory]
    [InlineData(4, 2, 4 * 2 + 2 + 1)]
    [InlineData(5, 3, 5 * 3 + 2 + 1)]   // odd sides leave out their last points
    [InlineData(1, 6, 6 + 3 + 1)]
    public void A_plain_picture_stays_as_it_is_in_every_size(int width, int height, int pixels)
    {
        const uint colour = 0xFF017FFE;
        var picture = new byte[Mipmaps.Length(width, height)];
        Assert.Equal(pixels * 4, picture.Length);
        Span<uint> points = MemoryMarshal.Cast<byte, uint>(picture.AsSpan());
        points[..(width * height)].Fill(colour);
        Mipmaps.Fill(picture, width, height);
        Assert.All(points.ToArray(), point => Assert.Equal(colour, point));
    }

    [Fact]
    public void Four_points_become_their_mean()
    {
        byte[] picture = [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 9, 255, 1, 0, 0, 0, 0, 0, 0, 0];
        Mipmaps.Fill(picture, 2, 2);
        // Rounded to the nearest: 256 / 4 = 64, 255 / 4 = 63.75, 9 / 4 = 2.25 and 765 / 4 =
        // 191.25.
        Assert.Equal([64, 64, 2, 191], picture[16..]);
    }
}
