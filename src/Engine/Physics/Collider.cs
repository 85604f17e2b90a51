/*
 * Tests whether world points hit 2D shapes. Colliders are listed in Colliders while enabled;
 * Covers carries a world point into the object's own space, and each shape's Contains decides
 * there.
 */
namespace Pebblewick.Engine;

/// <summary>Makes an object of the world touchable.</summary>
public abstract class Collider : Component
{
    public Vector2 Offset;

    /// <summary>Whether a point of its own space lies in it.</summary>
    public abstract bool Contains(Vector2 point);

    protected internal override void OnEnable() => Colliders.Add(this);
    protected internal override void OnDisable() => Colliders.Remove(this);

    /// <summary>Whether it covers a point of the world, seen along z.</summary>
    internal bool Covers(Vector2 world)
    {
        Matrix4x4 own = Transform.World;
        // The determinant of the x and y axes. It is 0 when the object is flattened, for example
        // by a scale of 0, and then no inverse exists.
        float area = own.M11 * own.M22 - own.M12 * own.M21;
        if (area == 0)
            return false;
        Vector2 way = world - new Vector2(own.M41, own.M42);
        // Applies the inverse by hand: at (10, 0) with scale 2, the world point (14, 0) becomes
        // (2, 0).
        return Contains(new Vector2(way.X * own.M22 - way.Y * own.M21, way.Y * own.M11 - way.X * own.M12) / area);
    }
}

public sealed class BoxCollider : Collider
{
    public Vector2 Size = Vector2.One;

    /// <summary>
    /// Points on the edge count as inside.
    /// </summary>
    public override bool Contains(Vector2 point) =>
        MathF.Abs(point.X - Offset.X) <= Size.X / 2 && MathF.Abs(point.Y - Offset.Y) <= Size.Y / 2;
}

public sealed class PolygonCollider : Collider
{
    public List<Vector2> Points = [];

    public override bool Contains(Vector2 point)
    {
        point -= Offset;
        bool inside = false;
        for (int i = 0, last = Points.Count - 1; i < Points.Count; last = i++)
        {
            (Vector2 a, Vector2 b) = (Points[i], Points[last]);
            // Counts edges crossed to the right of the point; an odd number means inside.
            // Comparing both ends with the same > counts a shared corner consistently and skips
            // level edges, which would divide by zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }
}
