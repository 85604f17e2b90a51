namespace Pebblewick;

/// <summary>Bends the letters of the label beside it onto a ring.</summary>
public sealed class FontCurve : Component
{
    /// <summary>The way from the middle of the text down to that of the ring.</summary>
    public float radius = 2500;

    protected override void Start() => Object.Get<Label>()!.Bend = RingText;

    void RingText(Span<CharacterPlace> characters)
    {
        Vector2 middle = default;
        foreach (ref readonly CharacterPlace at in characters)
            middle += at.BottomLeft + at.TopLeft + at.TopRight + at.BottomRight;
        middle /= Math.Max(1, characters.Length * 4);
        foreach (ref CharacterPlace at in characters)
        {
            at.BottomLeft = OnRing(at.BottomLeft, middle);
            at.TopLeft = OnRing(at.TopLeft, middle);
            at.TopRight = OnRing(at.TopRight, middle);
            at.BottomRight = OnRing(at.BottomRight, middle);
        }
    }

    Vector2 OnRing(Vector2 point, Vector2 middle)
    {
        float down = middle.Y - radius;
        (float sin, float cos) = MathF.SinCos(point.X / radius);
        return new(middle.X + sin * (point.Y - down), down + cos * (point.Y - down));
    }
}
