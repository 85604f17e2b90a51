using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>Corner of a quad as the GPU takes it.</summary>
/// <param name="Position">Pixels of the target, from its bottom left.</param>
/// <param name="Uv">In fractions of the texture, from its top left.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Vertex(Vector2 Position, Vector2 Uv, Ink Ink)
{
    internal static Vertex Lerp(in Vertex a, in Vertex b, float t) =>
        new(Vector2.Lerp(a.Position, b.Position, t), Vector2.Lerp(a.Uv, b.Uv, t), Ink.Lerp(a.Ink, b.Ink, t));
}

/// <summary>
/// What becomes of the colours of a texture: grey, multiplied, added to, and laid on as light, each by its own degree. It travels
/// with the corners, so that drawables of different materials still go to the GPU together.
/// </summary>
/// <param name="Times">A packed colour; its alpha is that of the whole.</param>
/// <param name="Plus">A packed colour that is added inside the shape; in place of alpha, half of the range is for grey and the highest bit for light.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Ink(uint Times, uint Plus)
{
    const uint Grey = 127u << 24, Light = 128u << 24, Colors = 0xFFFFFF;

    public static Ink Of(Material? material, Color color, float alpha)
    {
        if (material == null)
            return new(color.WithAlpha(color.A * alpha).Packed, 0);
        Color own = material.Color, times = (color * own).WithAlpha(color.A * own.A * alpha);
        switch (material.Kind)
        {
            case MaterialKind.Grey:
                return new(times.Packed, Grey);
            case MaterialKind.GreyByAlpha:
                uint grey = (uint)((1 - Math.Clamp(color.A, 0, 1)) * 127 + .5f);
                return new(times.WithAlpha(own.A * alpha).Packed, grey << 24);
            case MaterialKind.Shadow:
                return new(new Color(0, 0, 0, times.A).Packed, own.Packed & Colors);
            case MaterialKind.Tint:
                Color rest = new(color.R * (1 - own.A), color.G * (1 - own.A), color.B * (1 - own.A), color.A * alpha);
                return new(rest.Packed, new Color(own.R * own.A, own.G * own.A, own.B * own.A).Packed & Colors);
            case MaterialKind.Additive:
                return new(times.Packed, Light);
            default:
                return new(times.Packed, 0);
        }
    }

    internal static Ink Lerp(Ink a, Ink b, float t) => a == b ? a : new(Lerp(a.Times, b.Times, t), Lerp(a.Plus, b.Plus, t));

    static uint Lerp(uint a, uint b, float t)
    {
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            float from = a >> shift & 0xFF, to = b >> shift & 0xFF;
            mixed |= (uint)(from + (to - from) * t + .5f) << shift;
        }
        return mixed;
    }
}
