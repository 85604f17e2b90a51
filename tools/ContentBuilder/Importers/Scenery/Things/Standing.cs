using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A picture that stands upright, with its own long shadow.</summary>
static class Standing
{
    /// <param name="lift">How far it is above its ground.</param>
    public static void Stand(Scene scene, SKImage picture, float x, float y, float size, bool flip = false, float lift = 0, float cut = 1, SKColorFilter? colours = null)
    {
        scene.Shadow(brush => Shadow(brush, scene.Light.Reach, picture, x, y, size, cut));
        scene.Stand(y, brush => brush.Picture(picture, x, y - lift, size, flip, cut, colours));
    }

    /// <summary>The picture laid down on the ground, away from the sun.</summary>
    static void Shadow(Brush brush, SKPoint reach, SKImage picture, float x, float y, float size, float cut)
    {
        const float foot = .92f;
        var laid = new SKMatrix(
            size / picture.Width * .96f, -reach.X * size / picture.Height, x - size * .48f + reach.X * size * foot,
            0, -reach.Y * size / picture.Height, y + reach.Y * size * foot, 0, 0, 1);
        var part = SKRect.Create(picture.Width, picture.Height * cut);
        using SKColorFilter black = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn);
        using var paint = new SKPaint { ColorFilter = black };
        brush.On(laid, () => brush.Canvas.DrawImage(picture, part, part, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint));
        brush.Oval(x + size * .03f, y - size * .01f, size * .3f, size * .07f, SKColors.Black);
    }
}
