namespace Pebblewick.Engine;

/// <summary>Axis 0 runs to the right, axis 1 upwards.</summary>
static class AxisExtensions
{
    /// <summary>The vector with another part on one axis.</summary>
    public static Vector2 With(this Vector2 value, int axis, float part)
    {
        value[axis] = part;
        return value;
    }
}
