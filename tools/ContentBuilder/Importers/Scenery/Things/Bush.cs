/*
 * Paints a bush as a shadow and five overlapping balls of one colour.
 */
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

static class Bush
{
    /// <summary>
    /// Shares of the size, with later balls over earlier ones. At size 50 the third is highest,
    /// reaching 31.5 above the ground.
    /// </summary>
    static readonly (float X, float Y, float Radius)[] s_puffs = [(-.3f, -.16f, .27f), (.3f, -.15f, .26f), (0, -.3f, .33f), (-.1f, -.13f, .26f), (.16f, -.12f, .24f)];

    public static void Stand(Scene scene, float x, float y, float size, SKColor colour)
    {
        scene.Shadow(x, y, size);
        scene.Stand(y, brush =>
        {
            foreach ((float dx, float dy, float radius) in s_puffs)
                brush.Ball(x + dx * size, y + dy * size, radius * size, radius * size, colour);
        });
    }
}
