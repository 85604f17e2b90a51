/*
 * Paints a filled sack with a darker, narrower neck.
 */
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

static class Sack
{
    public static void Stand(Scene scene, float x, float y, float size)
    {
        scene.Shadow(x, y, size);
        scene.Stand(y, brush =>
        {
            brush.Box(x - size * .43f, y - size * .95f, size * .87f, size, Rgb(0xFFF3DC), Rgb(0xD9BE94), size * .3f);
            // Overlaps the body by .1 of the size, so it must come second.
            brush.Box(x - size * .23f, y - size * 1.12f, size * .47f, size * .27f, Rgb(0xC9A878), 3);
        });
    }
}
