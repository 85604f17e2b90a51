/*
 * Paints a cypress whose width follows from its height. Stand moves the origin to the tree's foot,
 * so Paint works upwards in negative y.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A slim dark tree: the sign of the hill from afar.</summary>
static class Cypress
{
    public static void Stand(Scene scene, float x, float y, float height)
    {
        float width = height * .15f;
        scene.Shadow(x, y, height * .94f, width * 1.1f);
        scene.Stand(y, brush => brush.On(SKMatrix.CreateTranslation(x, y), () => Paint(brush, height, width)));
    }

    static void Paint(Brush brush, float height, float width)
    {
        // Measured in pixels whatever the height, and painted first so that the crown covers its
        // top.
        brush.Box(-4, -14, 8, 15, Rgb(0x7A4A34), 3);
        using var path = new SKPathBuilder();
        path.MoveTo(0, -height);
        // Runs down the right side; the last curve is its mirror image, with control points in
        // reverse order.
        path.CubicTo(width * .7f, -height * .8f, width * 1.25f, -height * .3f, width * .6f, -height * .08f);
        path.QuadTo(0, -height * .02f, -width * .6f, -height * .08f);
        path.CubicTo(-width * 1.25f, -height * .3f, -width * .7f, -height * .8f, 0, -height);
        path.Close();
        using SKPath crown = path.Detach();
        using (SKShader round = SKShader.CreateLinearGradient(new(-width, -height * .7f), new(width, -height * .4f),
            [Rgb(0x9CC45A), Rgb(0x4F8F4A), Rgb(0x24564A)], [0, .45f, 1], SKShaderTileMode.Clamp))
            brush.Fill(crown, round);
        // Seeded by the height, so trees of equal height get the same strokes.
        var random = new Random((int)height);
        brush.Within(crown, () =>
        {
            for (int i = 0; i < height / 5; i++)
            {
                // Starts anywhere in a box around the crown, hence the limit to its outline. A
                // height of 100 gives 20 strokes.
                float at = (random.NextSingle() - .5f) * width * 2, up = -height * random.NextSingle();
                brush.Line(at, up, at + 2, up - 13, (at < 0 ? Rgb(0xC6DE78) : Rgb(0x3A7450)).WithAlpha(120), 4);
            }
        });
    }
}
