/*
 * Builds paths from lists of numbers and walks along them. Corners, Round and Way turn the numbers
 * into points with Points and hand the caller a new path, which the caller has to dispose. Along
 * goes the other way and gives places on a finished path, from which the painters set stones,
 * grass and glints.
 */
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>Paths through points that are given as x and y in turn.</summary>
static class Outlines
{
    public static SKPath Corners(params ReadOnlySpan<float> points) => Corners(Points(points));

    public static SKPath Corners(params SKPoint[] points)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(points, close: true);
        return path.Detach();
    }

    /// <summary>A closed shape without corners, which passes between its points.</summary>
    public static SKPath Round(params ReadOnlySpan<float> points)
    {
        SKPoint[] all = Points(points);
        using var path = new SKPathBuilder();
        // The given points only pull the curve; it passes through the middles between them. For a
        // square from (0, 0) to (10, 10) it starts at (5, 0) and bends towards (10, 0) on its way
        // to (10, 5).
        path.MoveTo(Between(0));
        // The last round takes point 0 as its control and ends where the curve began.
        for (int i = 1; i <= all.Length; i++)
            path.QuadTo(all[i % all.Length], Between(i));
        path.Close();
        return path.Detach();

        SKPoint Between(int i) => new((all[i % all.Length].X + all[(i + 1) % all.Length].X) / 2, (all[i % all.Length].Y + all[(i + 1) % all.Length].Y) / 2);
    }

    /// <summary>A line without corners through all of its points.</summary>
    public static SKPath Way(params ReadOnlySpan<float> points)
    {
        SKPoint[] all = Points(points);
        using var path = new SKPathBuilder();
        path.MoveTo(all[0]);
        for (int i = 0; i + 1 < all.Length; i++)
        {
            // Neighbours set the slope at each point, so the pieces join without a bend. At the
            // ends the point itself stands in for the missing neighbour. At least one point is
            // needed.
            SKPoint before = all[Math.Max(0, i - 1)], from = all[i], to = all[i + 1], behind = all[Math.Min(i + 2, all.Length - 1)];
            path.CubicTo(
                new(from.X + (to.X - before.X) / 6, from.Y + (to.Y - before.Y) / 6),
                new(to.X - (behind.X - from.X) / 6, to.Y - (behind.Y - from.Y) / 6), to);
        }
        return path.Detach();
    }

    /// <summary>Points along a path with the direction in which it leads there.</summary>
    public static IEnumerable<(SKPoint At, SKPoint Direction)> Along(SKPath path, Func<float> step)
    {
        using var measure = new SKPathMeasure(path);
        // The step is asked for after each place and has to be above 0, or the walk never ends.
        // Places are worked out as the caller takes them, so the path must live that long.
        for (float way = 0; way <= measure.Length; way += step())
        {
            if (measure.GetPositionAndTangent(way, out SKPoint at, out SKPoint direction))
                yield return (at, direction);
        }
    }

    static SKPoint[] Points(ReadOnlySpan<float> numbers)
    {
        // An odd last number is dropped: 5 numbers give 2 points.
        var points = new SKPoint[numbers.Length / 2];
        for (int i = 0; i < points.Length; i++)
            points[i] = new(numbers[i * 2], numbers[i * 2 + 1]);
        return points;
    }
}
