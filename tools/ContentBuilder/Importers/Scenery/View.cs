using System.Numerics;
using SkiaSharp;

namespace Pebblewick.ContentBuilder.Scenery;

/// <summary>
/// The one camera of all maps, and something that is turned on its spot below it. Places of the thing are across its front, forward
/// to the player, and up.
/// </summary>
/// <param name="Turn">Degrees; with more than 0 one sees its right side, with less its left one.</param>
readonly record struct View(SKPoint Foot, float Turn, float Scale)
{
    /// <summary>How much of a depth and of a height is seen from above.</summary>
    public const float Depth = .56f, Height = .9f;

    readonly (float Sin, float Cos) m_turn = MathF.SinCos(Turn * MathF.PI / 180);

    /// <summary>The side that is seen beside the front: 1 for the right one, -1 for the left one.</summary>
    public int Side => Turn >= 0 ? 1 : -1;

    public SKPoint Point(Vector3 at)
    {
        Vector2 ground = Ground(at);
        return new(Foot.X + Scale * ground.X, Foot.Y + Scale * (ground.Y * Depth - at.Z * Height));
    }

    public SKPoint Point(float across, float forward, float up) => Point(new Vector3(across, forward, up));

    /// <summary>A plane to paint on: where it begins, and where its x and y lead.</summary>
    public SKMatrix Plane(Vector3 from, Vector3 x, Vector3 y)
    {
        SKPoint at = Point(from), right = Point(from + x) - at, down = Point(from + y) - at;
        return new(right.X, down.X, at.X, right.Y, down.Y, at.Y, 0, 0, 1);
    }

    /// <summary>How much sun a side gets that looks into a direction, from 0 to 1.</summary>
    public float Light(Vector3 direction)
    {
        Vector2 ground = Ground(direction);
        return Math.Clamp(.42f + .62f * (-ground.X * .62f + ground.Y * .5f) + direction.Z * .3f, 0, 1);
    }

    Vector2 Ground(Vector3 at) => new(at.X * m_turn.Cos - at.Y * m_turn.Sin, at.X * m_turn.Sin + at.Y * m_turn.Cos);
}
