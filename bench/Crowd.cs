/*
 * Builds an artificial scene to be timed: a camera, a canvas, sprites scattered over it, and
 * labels attached to the first 150 of them. Build has Paint draw the atlas pages, then cuts each
 * sprite's picture out of one of them. If moving is set, each sprite also carries a Mover that
 * shifts it in every update.
 */
using Pebblewick.Engine;
using SkiaSharp;

namespace Pebblewick.Bench;

/// <summary>500 sprites from four atlas pages and 150 labels, as many as on a full board with its bars.</summary>
static class Crowd
{
    const int Sprites = 500, Labels = 150, Pages = 4, PageSide = 2048, PictureSide = 256;

    sealed class Mover : Component
    {
        protected override void Update()
        {
            // The Id shifts the phase, so the sprites don't move in step. Each update adds a step
            // of length 1 whatever time has passed, and a label moves along with its sprite.
            float way = Time.Now * 4 + Object.Id;
            Transform.LocalPosition += new Vector3(MathF.Sin(way), MathF.Cos(way), 0);
        }
    }

    public static void Build(bool moving)
    {
        new SceneObject("Camera").Add<Camera>().Background = Color.Parse("9FE3F2");
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        Texture[] pages = [.. Enumerable.Range(0, Pages).Select(Paint)];
        // The fixed seed gives the moving and the still crowd the same layout.
        var dice = new Random(1);
        for (int i = 0; i < Sprites; i++)
        {
            var item = new SceneObject("Item", canvas.Transform, rect: true);
            item.Rect.SizeDelta = new(104);
            item.Rect.AnchoredPosition = new(dice.Next(-490, 490), dice.Next(-1150, 1150));
            var image = item.Add<RawImage>();
            image.Texture = pages[dice.Next(Pages)];
            // 256 / 2048 = 0.125, so a page holds 8 by 8 pictures, and a roll of 3 starts at
            // 0.375.
            const float part = PictureSide / (float)PageSide;
            image.Part = new(dice.Next(8) * part, dice.Next(8) * part, part, part);
            if (moving)
                item.Add<Mover>();
            if (i >= Labels)
                continue;
            var text = new SceneObject("Text", item.Transform, rect: true);
            text.Rect.SizeDelta = new(120, 40);
            text.Rect.AnchoredPosition = new(0, -40);
            text.Add<Label>().Text = $"{i} of {Labels}";
        }
    }

    static Texture Paint(int page)
    {
        var info = new SKImageInfo(PageSide, PageSide, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < 64; i++)
        {
            paint.Color = SKColor.FromHsl(i * 5 + page * 40, 80, 60);
            // Picture 10 lies in column 2, row 1, with its centre at (640, 384). The radius of
            // 115.2 leaves 12.8 pixels free on each side, so a circle doesn't reach into the next
            // picture.
            surface.Canvas.DrawCircle(i % 8 * PictureSide + PictureSide / 2, i / 8 * PictureSide + PictureSide / 2, PictureSide * .45f, paint);
        }
        using SKPixmap painted = surface.PeekPixels();
        // The pixels belong to the surface, which is disposed on return, so the texture gets a
        // copy.
        return Texture.Shrinking("page", PageSide, PageSide, painted.GetPixelSpan().ToArray());
    }
}
