namespace Pebblewick.Engine;

static class MatrixExtensions
{
    /// <summary>The matrix as seen along z, for points of the plane z = 0.</summary>
    public static Matrix3x2 Flat(this in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
}
