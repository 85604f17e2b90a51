/*
 * Paints a barrel standing at a point: a shadow on the ground, then the staves as one closed
 * outline, the hoops within it, and the lid on top.
 */
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

static class Barrel
{
    public static void Stand(Scene scene, float x, float y, float size, SKColor colour)
    {
        scene.Shadow(x, y, size * .8f, size * .56f);
        scene.Stand(y, brush =>
        {
            // belly is where the control points lie, not the real width: at size 42 the sides
            // bulge from 11.8 to 14.7, not to 17.6.
            float top = y - size * .8f, edge = size * .28f, belly = size * .42f;
            using var path = new SKPathBuilder();
            path.MoveTo(x - edge, top);
            path.QuadTo(x - belly, y - size * .4f, x - edge, y);
            path.QuadTo(x, y + size * .18f, x + edge, y);
            path.QuadTo(x + belly, y - size * .4f, x + edge, top);
            path.Close();
            using SKPath staves = path.Detach();
            brush.Fill(staves, colour.Lighter(.3f), colour.Darker(.42f), sideways: true);
            // The hoops are as wide as belly, beyond the staves, so the clip must trim them.
            brush.Within(staves, () =>
            {
                brush.Hoop(x, y - size * .53f, belly, size * .13f, Rgb(0x6B6F86), size * .07f);
                brush.Hoop(x, y - size * .18f, belly, size * .14f, Rgb(0x6B6F86), size * .07f);
            });
            // Painted after the staves to cover their straight upper edge.
            brush.Oval(x, top, edge, size * .1f, colour.Lighter(.35f));
            brush.Oval(x, top + size * .01f, size * .21f, size * .07f, colour.Darker(.3f));
        });
    }
}
