/*
 * Paints a box as three filled faces: the front, the one flank that view.Side turns to the viewer,
 * and the lid. Paint works out the edges in space, and view.Point brings each corner into the
 * picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>A plain upright box, such as a chimney, a leg or a hive.</summary>
static class Post
{
    /// <param name="at">The middle of its foot.</param>
    public static void Paint(Brush brush, View view, Vector3 at, Vector3 size, SKColor colour)
    {
        // Y grows towards the front and Z upwards from the foot. A size of 108, 48, 40 at zero
        // gives left -54, right 54, front 24, back -24 and top 40.
        float left = at.X - size.X / 2, right = at.X + size.X / 2, front = at.Y + size.Y / 2, back = at.Y - size.Y / 2, top = at.Z + size.Z;
        float side = view.Side > 0 ? right : left;
        using SKPath face = Outlines.Corners(view.Point(left, front, at.Z), view.Point(right, front, at.Z), view.Point(right, front, top), view.Point(left, front, top));
        using SKPath flank = Outlines.Corners(view.Point(side, front, at.Z), view.Point(side, back, at.Z), view.Point(side, back, top), view.Point(side, front, top));
        using SKPath lid = Outlines.Corners(view.Point(left, front, top), view.Point(right, front, top), view.Point(right, back, top), view.Point(left, back, top));
        brush.Fill(face, colour.Lit(view.Light(Vector3.UnitY)));
        brush.Fill(flank, colour.Lit(view.Light(Vector3.UnitX * view.Side)));
        brush.Fill(lid, colour.Lighter(.35f));
        brush.Stroke(lid, colour.Lighter(.2f), 1.5f);
    }
}
