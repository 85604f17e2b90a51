/*
 * Builds a fence along a line of points. The public Stand splits the line into segments, and the
 * private one splits a segment into fields, passed to scene.Stand one by one so that a long fence
 * has a depth for every field.
 */
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Pickets with pointed heads on two rails.</summary>
static class Fence
{
    public static void Stand(Scene scene, float height, SKColor colour, params float[] points)
    {
        // Takes x and y in turn: six numbers make two segments, fewer than four make none.
        for (int i = 0; i + 3 < points.Length; i += 2)
            Stand(scene, height, colour, new SKPoint(points[i], points[i + 1]), new SKPoint(points[i + 2], points[i + 3]));
    }

    static void Stand(Scene scene, float height, SKColor colour, SKPoint from, SKPoint to)
    {
        SKPoint way = to - from;
        // Depth counts double under the root. At height 20, a way of 100 across gets 10 fields,
        // one of 100 in depth 14. At least one field keeps At from dividing by zero.
        int fields = Math.Max(1, (int)(MathF.Sqrt(way.X * way.X + way.Y * way.Y * 2) / (height * .5f)));
        float width = height * .25f;
        for (int i = 0; i < fields; i++)
        {
            SKPoint left = At(i), right = At(i + 1);
            // A field paints its left picket only; the last one also closes the segment.
            bool last = i == fields - 1;
            scene.Shadow(left.X, left.Y, height, width * .9f);
            scene.Stand(Math.Max(left.Y, right.Y), brush =>
            {
                foreach (float up in (ReadOnlySpan<float>)[.3f, .66f])
                {
                    brush.Line(left.X, left.Y - height * up + 2, right.X, right.Y - height * up + 2, colour.Darker(.34f), height * .12f);
                    brush.Line(left.X, left.Y - height * up, right.X, right.Y - height * up, colour.Darker(.06f), height * .11f);
                }
                Picket(brush, left);
                if (last)
                    Picket(brush, right);
            });
        }

        SKPoint At(int i) => new(from.X + way.X * i / fields, from.Y + way.Y * i / fields);

        void Picket(Brush brush, SKPoint foot)
        {
            (float left, float right, float neck) = (foot.X - width / 2, foot.X + width / 2, foot.Y - height * .8f);
            using SKPath picket = Outlines.Corners(left, foot.Y, left, neck, foot.X, foot.Y - height, right, neck, right, foot.Y);
            brush.Fill(picket, colour.Lighter(.4f), colour.Darker(.24f), sideways: true);
        }
    }
}
