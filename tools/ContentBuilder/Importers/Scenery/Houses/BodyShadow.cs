/*
 * Throws each upper corner of the house along the light's reach by its height, and fills the
 * smallest dentless outline around these points and the foot. The outline is built from two chains
 * over the sorted points, one in each direction.
 */
using System.Numerics;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>The shadow of a house: all that lies between its foot, its eaves and its ridge as the sun throws them on the ground.</summary>
static class BodyShadow
{
    public static void Cast(Scene scene, View view, Form form)
    {
        const float over = 5;
        (float x, float y) = (form.Size.X / 2 + over, form.Size.Y / 2 + over);
        Vector3[] corners = [new(-x, -y, 0), new(x, -y, 0), new(x, y, 0), new(-x, y, 0)];
        // From the middle to one end of the ridge; the other end is its opposite.
        Vector3 ridge = form.GableInFront ? new(0, form.Size.Y / 2, 0) : new(form.Size.X / 2, 0, 0);
        SKPoint[] foot = [.. corners.Select(corner => view.Point(form.At + corner))];
        List<SKPoint> points = [.. foot];
        points.AddRange(foot.Select(point => point + Thrown(form.Size.Z)));
        points.Add(view.Point(form.At + ridge) + Thrown(form.Size.Z + form.Roof));
        points.Add(view.Point(form.At - ridge) + Thrown(form.Size.Z + form.Roof));
        scene.Shadow(brush =>
        {
            using SKPath whole = Outlines.Corners(Around(points)), below = Outlines.Corners(foot);
            brush.Fill(whole, SKColors.Black);
            brush.Stroke(below, SKColors.Black, 10);
        });

        // In daylight, with a reach of .86 and .22, a height of 100 at scale 1 lands 86 to the
        // right and 22 down.
        SKPoint Thrown(float height) => new(height * view.Scale * scene.Light.Reach.X, height * view.Scale * scene.Light.Reach.Y);
    }

    /// <summary>The corners of the smallest shape without dents that holds all points.</summary>
    static SKPoint[] Around(List<SKPoint> points)
    {
        // Half relies on this order.
        SKPoint[] sorted = [.. points.OrderBy(point => point.X).ThenBy(point => point.Y)];
        return [.. Half(sorted), .. Half(sorted.Reverse())];

        static List<SKPoint> Half(IEnumerable<SKPoint> points)
        {
            List<SKPoint> half = [];
            foreach (SKPoint point in points)
            {
                // Drops the last corner when it makes a dent, lies on a straight line or is a
                // duplicate.
                while (half.Count >= 2 && Turn(half[^2], half[^1], point) <= 0)
                    half.RemoveAt(half.Count - 1);
                half.Add(point);
            }
            // The last point begins the other half, so it would otherwise appear twice.
            half.RemoveAt(half.Count - 1);
            return half;
        }

        static float Turn(SKPoint from, SKPoint by, SKPoint to) => (by.X - from.X) * (to.Y - from.Y) - (by.Y - from.Y) * (to.X - from.X);
    }
}
