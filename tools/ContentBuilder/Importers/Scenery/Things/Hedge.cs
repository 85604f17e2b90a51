/*
 * Builds a hedge from rounded puffs along a way, passed to scene.Stand one by one with their own y
 * as depth.
 */
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

static class Hedge
{
    public static void Stand(Scene scene, float height, SKColor colour, params float[] points)
    {
        using SKPath way = Outlines.Way(points);
        // Steps of .42 of the height are shorter than a puff's width of .72, so neighbours overlap
        // and the hedge looks closed.
        foreach ((SKPoint at, _) in Outlines.Along(way, () => height * .42f))
        {
            (float x, float y) = (at.X, at.Y);
            scene.Shadow(x + height * .1f, y + 2, height);
            scene.Stand(y, brush =>
            {
                using SKShader leaves = SKShader.CreateRadialGradient(new(x - height * .16f, y - height * .72f), height * .95f,
                    [colour.Lighter(.34f), colour, colour.Darker(.36f)], [0, .5f, 1], SKShaderTileMode.Clamp);
                // Reaches slightly below y, so that the puff is rooted in the ground.
                using var path = new SKPathBuilder();
                path.AddRoundRect(new(x - height * .36f, y - height * .86f, x + height * .36f, y + height * .06f), height * .3f, height * .3f);
                using SKPath puff = path.Detach();
                brush.Fill(puff, leaves);
            });
        }
    }
}
