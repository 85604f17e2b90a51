/*
 * Sets poles, boards and braces before the two walls of a form that face the viewer. Paint finds
 * the corner that both runs share and calls Run for the side first and the front second, so the
 * front covers the side where they meet. Run measures everything from the height of the walls,
 * through its local At.
 */
using System.Numerics;
using SkiaSharp;
using static Pebblewick.ContentBuilder.Scenery.Colours;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Orange poles with two floors of boards, along the front and the side of a body.</summary>
static class Scaffold
{
    const float Distance = 20;

    static readonly SKColor s_pole = Rgb(0xF2B13C), s_brace = Rgb(0xD9952A), s_board = Rgb(0xDDA866), s_edge = Rgb(0x9A6A38);

    public static void Paint(Site site, Form form)
    {
        int side = site.View.Side;
        Vector3 half = form.Size / 2;
        Vector3 corner = new(side * (half.X + Distance), half.Y + Distance, 0);
        Vector3 back = new(corner.X, -half.Y, 0), far = new(-side * (half.X + 6), corner.Y, 0);
        // The boards reach 17 inwards from poles that stand 20 off the wall, which leaves a gap of
        // 3.
        Run(site, form, corner, back, new(-side * (Distance - 3), 0, 0), 2);
        Run(site, form, far, corner, new(0, 3 - Distance, 0), 3);
    }

    /// <param name="inwards">From the poles to the wall.</param>
    static void Run(Site site, Form form, Vector3 from, Vector3 to, Vector3 inwards, int fields)
    {
        (Brush brush, View view, float walls) = (site.Brush, site.View, form.Size.Z);
        float[] floors = [walls * .5f, walls * 1.02f];
        foreach (float floor in floors)
        {
            using SKPath boards = Outlines.Corners(At(0, floor), At(1, floor), At(1, floor, inwards), At(0, floor, inwards));
            brush.Fill(boards, s_board);
            using SKPath edge = Outlines.Corners(At(0, floor), At(1, floor), At(1, floor - 6), At(0, floor - 6));
            brush.Fill(edge, s_edge);
        }
        for (int i = 0; i <= fields; i++)
        {
            float way = i / (float)fields;
            brush.Line(At(way, 0), At(way, walls * 1.34f), Rgb(0x8A5A1C), 6.5f * view.Scale);
            brush.Line(At(way, 0), At(way, walls * 1.34f), s_pole, 4.4f * view.Scale);
        }
        // The braces zigzag between the ground and the first floor: field 0 goes up, field 1 down,
        // field 2 up again.
        for (int i = 0; i < fields; i++)
            brush.Line(At(i / (float)fields, i % 2 * floors[0]), At((i + 1f) / fields, (i + 1) % 2 * floors[0]), s_brace, 3.4f * view.Scale);
        brush.Line(At(0, walls * 1.24f), At(1, walls * 1.24f), s_pole, 3.4f * view.Scale);

        // Here way runs from 0 to 1 along the run and up is the height above the form's foot.
        SKPoint At(float way, float up, Vector3 moved = default) => view.Point(form.At + Vector3.Lerp(from, to, way) + moved + new Vector3(0, 0, up));
    }
}
