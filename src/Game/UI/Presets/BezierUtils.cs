namespace Pebblewick;

/// <summary>Curved paths for what flies.</summary>
public static class BezierUtils
{
    /// <summary>Degrees between two points of a circle.</summary>
    const int Step = 10;

    /// <summary>A point of the curve that leaves p0 towards p1 and arrives at p2 from there.</summary>
    public static Vector3 CalculateCubicBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2)
    {
        float u = 1 - t;
        return u * u * p0 + 2 * u * t * p1 + t * t * p2;
    }

    /// <summary>Points along the curve. The first of them lies past the start, the last one is the end.</summary>
    public static Vector3[] GetBeizerList(Vector3 startPoint, Vector3 controlPoint, Vector3 endPoint, int segmentNum)
    {
        var points = new Vector3[Math.Max(0, segmentNum)];
        for (int i = 0; i < points.Length; i++)
            points[i] = CalculateCubicBezierPoint((i + 1f) / segmentNum, startPoint, controlPoint, endPoint);
        return points;
    }

    /// <summary>The point in the middle of the curve, by time.</summary>
    public static Vector3 GetBeizerCenter(Vector3 startPoint, Vector3 controlPoint, Vector3 endPoint) =>
        CalculateCubicBezierPoint(.5f, startPoint, controlPoint, endPoint);

    /// <summary>Points all the way round a circle through a place, which is the first and the last of them.</summary>
    /// <param name="defaultAngle">Where the middle of the circle lies, in degrees.</param>
    /// <param name="circleDir">1 goes round counter-clockwise, -1 the other way.</param>
    public static Vector3[] GetCirclePoint(Vector2 localPos, float defaultAngle, float circleDir, float r, int circleCount, out Vector3 circlePoint)
    {
        float start = 360 - defaultAngle;
        int turns = Math.Abs(circleCount * 360);
        circlePoint = new(localPos - circleDir * r * Direction(start), 0);
        var points = new Vector3[turns / Step + 1];
        if (circleDir is not (1 or -1))
            return points;
        for (int i = 0; i < points.Length; i++)
            points[i] = circlePoint + new Vector3(circleDir * r * Direction(start + (circleDir > 0 ? Step * i : turns - Step * i)), 0);
        return points;
    }

    static Vector2 Direction(float degrees)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(cos, sin);
    }
}
