namespace Pebblewick.Engine;

/// <summary>Makes an object of the world touchable.</summary>
public abstract class Collider : Component
{
    public Vector2 Offset;

    /// <summary>Whether a point of its own space lies in it.</summary>
    public abstract bool Contains(Vector2 point);
}

public sealed class BoxCollider : Collider
{
    public Vector2 Size = Vector2.One;

    public override bool Contains(Vector2 point) =>
        MathF.Abs(point.X - Offset.X) <= Size.X / 2 && MathF.Abs(point.Y - Offset.Y) <= Size.Y / 2;
}

public sealed class PolygonCollider : Collider
{
    public List<Vector2> Points = [];

    public override bool Contains(Vector2 point) => throw new NotImplementedException();
}
