/*
 * Paints a crate in three quarter view, with up to four copies of one picture in it. Stand first
 * lays a shadow on the ground, then passes scene.Stand a callback that paints from back to front:
 * walls, dark opening, wares.
 */
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

static class Crate
{
    /// <summary>
    /// Offsets as parts of the crate's size, sorted from far to near so that nearer wares overlap
    /// those behind.
    /// </summary>
    static readonly (float X, float Y)[] s_wares = [(-.08f, -.16f), (.14f, -.12f), (-.24f, -.09f), (.02f, -.03f)];

    /// <param name="wares">What lies in it.</param>
    public static void Stand(Scene scene, float x, float y, float size, SKColor colour, SKImage? wares)
    {
        scene.Shadow(brush =>
        {
            using SKPath shadow = Outlines.Corners(
                x - size * .45f, y - size * .1f, x, y + size * .1f, x + size * .75f, y + size * .12f, x + size * .9f, y - size * .05f, x, y - size * .25f);
            brush.Fill(shadow, SKColors.Black);
        });
        scene.Stand(y, brush =>
        {
            // The near corner is off the middle: at size 100 the front spans 55 pixels, the side
            // 35.
            float left = x - size * .45f, corner = x + size * .1f, right = x + size * .45f, height = size * .42f;
            float leftFoot = y - size * .16f, rightFoot = y - size * .14f;
            using SKPath front = Outlines.Corners(left, leftFoot, corner, y, corner, y - height, left, leftFoot - height);
            using SKPath side = Outlines.Corners(corner, y, right, rightFoot, right, rightFoot - height, corner, y - height);
            using SKPath inside = Outlines.Corners(left, leftFoot - height, corner, y - height, right, rightFoot - height, x - size * .1f, y - size * .3f - height);
            brush.Fill(front, colour.Lighter(.2f), colour);
            brush.Fill(side, colour.Darker(.26f));
            brush.Line(left, leftFoot - height / 2, corner, y - height / 2, colour.Darker(.35f), 2);
            brush.Line(corner, y - height / 2, right, rightFoot - height / 2, colour.Darker(.45f), 2);
            // Covers the upper ends of both walls, so it comes after them.
            brush.Fill(inside, colour.Darker(.45f));
            brush.Stroke(inside, colour.Lighter(.25f), 3);
            // Leaves only the callback: without wares the crate stays empty.
            if (wares == null)
                return;
            foreach ((float dx, float dy) in s_wares)
                brush.Picture(wares, x + dx * size, y - height + (dy + .1f) * size, size * .36f);
        });
    }
}
