/*
 * Checks how an image draws, sizes itself and meets a finger, by running a small game and looking
 * at what reaches its graphics and pointers. Each test puts a box of 200×200 on a screen and works
 * on the image that box carries. Drawing is judged through a helper that runs one frame and turns
 * the corners drawn last into an area and bounds, measured from the box's centre at pixel (540,
 * 1200).
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class ImageTests
{
    /// <summary>The area of all that was drawn, in pixels, and its bounds.</summary>
    static (float Area, Rect Bounds) Drawn(TestGame game)
    {
        // Without this frame the corners would still be those of the settings before.
        game.Frame();
        ReadOnlySpan<Vertex> corners = game.Platform.Gpu.LastDrawn!.Vertices;
        float area = 0;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < corners.Length; i++)
        {
            // Corners come in fours, so the last of a quad joins back to its first: corner 7 pairs
            // with 4, not with 8. The halved cross products are signed and add up to the area, so
            // quads that turn opposite ways would cancel out.
            Vector2 a = corners[i].Position, b = corners[i % 4 == 3 ? i - 3 : i + 1].Position;
            area += (a.X * b.Y - b.X * a.Y) / 2;
            (min, max) = (Vector2.Min(min, a), Vector2.Max(max, a));
        }
        return (Math.Abs(area), corners.Length == 0 ? default : Rect.FromMinMax(min - new Vector2(540, 1200), max - new Vector2(540, 1200)));
    }

    [Fact]
    public void A_filled_image_shows_its_part() => Fresh.Game(static game =>
    {
        var image = Nodes.Box(Nodes.Screen(), 200, 200).Object.Get<Image>()!;
        image.Sprite = Sprite.Of(new() { Width = 100, Height = 100, Pixels = new byte[40000] });
        (ImageFill Fill, float Amount, bool Reversed, Rect Bounds)[] cases =
        [
            (ImageFill.None, .1f, false, new(-100, -100, 200, 200)),
            (ImageFill.Horizontal, .25f, false, new(-100, -100, 50, 200)),
            (ImageFill.Horizontal, .25f, true, new(50, -100, 50, 200)),
            (ImageFill.Vertical, .5f, false, new(-100, -100, 200, 100)),
            (ImageFill.Vertical, .5f, true, new(-100, 0, 200, 100)),
            (ImageFill.Horizontal, 0, false, default),
            (ImageFill.Horizontal, float.NaN, false, default),
            (ImageFill.Horizontal, 7, false, new(-100, -100, 200, 200)),
            (ImageFill.Radial, 0, false, default),
            (ImageFill.Radial, .125f, false, new(0, 0, 100, 100)),
            (ImageFill.Radial, .25f, true, new(-100, 0, 100, 100)),
            (ImageFill.Radial, .5f, false, new(0, -100, 100, 200)),
            (ImageFill.Radial, .625f, false, new(-100, -100, 200, 200)),
            (ImageFill.Radial, 1, true, new(-100, -100, 200, 200)),
        ];
        foreach (var (fill, amount, reversed, bounds) in cases)
        {
            (image.Fill, image.FillAmount, image.FillReversed) = (fill, amount, reversed);
            (float area, Rect drawn) = Drawn(game);
            Assert.Equal((fill, amount, bounds), (fill, amount, new(MathF.Round(drawn.X), MathF.Round(drawn.Y), MathF.Round(drawn.Width), MathF.Round(drawn.Height))));
            // A radial fill of .625 already spans the whole box, so only its area of 25000 tells
            // it from a full one. The amount is read back from the image: 7 must have become 1,
            // and NaN 0, for the areas to match.
            Assert.Equal(fill == ImageFill.None ? 40000 : 40000 * image.FillAmount, area, 5f);
        }
    });

    [Fact]
    public void An_image_keeps_its_aspect_and_tells_its_size() => Fresh.Game(static game =>
    {
        RectTransform box = Nodes.Box(Nodes.Screen(), 200, 200);
        var image = box.Object.Get<Image>()!;
        image.SetNativeSize();
        Assert.Equal(new(200), box.Size);
        image.Sprite = Sprite.Of(new() { Width = 100, Height = 50, Pixels = new byte[20000] });
        image.KeepAspect = true;
        // A picture of 100×50 grows to the width of the box, which makes it 200×100 and centred.
        Assert.Equal(new(-100, -50, 200, 100), Drawn(game).Bounds);
        image.SetNativeSize();
        Assert.Equal(new(100, 50), box.Size);
    });

    [Fact]
    public void A_finger_meets_an_image_within_its_inset_or_its_shape() => Fresh.Game(static game =>
    {
        RectTransform box = Nodes.Box(Nodes.Screen(), 200, 200);
        var image = box.Object.Get<Image>()!;
        bool Met(float x, float y) => game.Host.Pointers.OverUI(new(540 + x, 1200 + y));

        Assert.True(Met(-99, 99));
        Assert.False(Met(-101, 0));
        image.TouchInset = new(-20, 0, 50, 0);
        Assert.True(Met(-119, 0));
        Assert.False(Met(51, 0));
        var triangle = box.Object.Add<PolygonCollider>();
        triangle.Points = [new(-100, -100), new(100, -100), new(0, 100)];
        image.TouchShape = triangle;
        // The shape takes the place of the inset: x = 90 lies beyond the inset's edge at 50, but
        // the triangle reaches 97.5 to each side at y = -95.
        Assert.True(Met(90, -95));
        Assert.False(Met(-60, 60));
        image.Touchable = false;
        Assert.False(Met(0, 0));
    });
}
