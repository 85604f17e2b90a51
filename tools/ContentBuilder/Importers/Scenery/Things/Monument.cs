using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Something in bronze on two round steps.</summary>
static class Monument
{
    /// <summary>Any picture becomes golden brown where it is light and dark brown where it is not.</summary>
    static readonly float[] s_bronze = [.3f, 1, 0, 0, .08f, .1f, .86f, 0, 0, 0, .1f, .1f, .3f, 0, 0, 0, 0, 0, 1, 0];

    public static void Stand(Scene scene, float x, float y, float scale, SKImage picture)
    {
        scene.Shadow(x + 50 * scale, y, 130 * scale);
        scene.Stand(y, brush => brush.On(SKMatrix.CreateScaleTranslation(scale, scale, x, y), () =>
        {
            brush.Oval(0, 2, 66, 26, Rgb(0x8A7480));
            brush.Oval(0, -8, 66, 26, Rgb(0xF0DCCB));
            brush.Oval(0, -16, 46, 17, Rgb(0xA8929A));
            brush.Oval(0, -24, 46, 17, Rgb(0xFBEBDA));
            using SKColorFilter bronze = SKColorFilter.CreateColorMatrix(s_bronze);
            brush.Picture(picture, 0, -16, 128, colours: bronze);
        }));
    }
}
