namespace Pebblewick.Engine;

/// <summary>What is left of a target inside the masks around a drawable, in pixels: an upright rectangle, and the sides of masks that are turned.</summary>
sealed class ClipArea
{
    /// <summary>The most corners that a quad can have after all cuts; nobody turns more than a few masks inside each other.</summary>
    const int MostCorners = 16;

    readonly List<Vector3> m_sides = [];   // a point is inside where x·X + y·Y + Z is not negative
    readonly Vertex[] m_one = new Vertex[MostCorners], m_other = new Vertex[MostCorners];

    public Rect Bounds { get; private set; }

    public bool Turned => m_sides.Count > 0;

    public void Set(DrawOrder order, int clip, in Matrix3x2 view, Vector2 target)
    {
        Bounds = new(0, 0, target.X, target.Y);
        m_sides.Clear();
        while (clip != 0)
        {
            ref readonly MaskArea mask = ref order.ClipOf(clip);
            clip = mask.Outer;
            Matrix3x2 place = mask.World * view;
            Vector2 a = Vector2.Transform(mask.Rect.Min, place), c = Vector2.Transform(mask.Rect.Max, place);
            if (place.M12 == 0 && place.M21 == 0)
            {
                Bounds = Bounds.Intersect(Rect.FromMinMax(Vector2.Min(a, c), Vector2.Max(a, c)));
                continue;
            }
            Vector2 b = Vector2.Transform(new(mask.Rect.Right, mask.Rect.Y), place), d = Vector2.Transform(new(mask.Rect.X, mask.Rect.Top), place);
            float turn = place.GetDeterminant() < 0 ? -1 : 1;   // a mirrored mask has its inside on the other hand
            AddSide(a, b, turn);
            AddSide(b, c, turn);
            AddSide(c, d, turn);
            AddSide(d, a, turn);
        }
    }

    void AddSide(Vector2 from, Vector2 to, float turn)
    {
        Vector2 inward = new Vector2(from.Y - to.Y, to.X - from.X) * turn;
        m_sides.Add(new(inward, -Vector2.Dot(inward, from)));
    }

    /// <summary>The corners of what is left of a quad; good until the next call.</summary>
    public ReadOnlySpan<Vertex> Cut(ReadOnlySpan<Vertex> quad)
    {
        quad.CopyTo(m_one);
        int count = quad.Length;
        Vertex[] from = m_one, to = m_other;
        int sides = 4 + m_sides.Count;
        for (int i = 0; i < sides && count > 0; i++)
        {
            Vector3 side = i switch
            {
                0 => new(1, 0, -Bounds.X),
                1 => new(-1, 0, Bounds.Right),
                2 => new(0, 1, -Bounds.Y),
                3 => new(0, -1, Bounds.Top),
                _ => m_sides[i - 4],
            };
            count = Cut(from.AsSpan(0, count), to, side);
            (from, to) = (to, from);
        }
        return from.AsSpan(0, count);
    }

    static int Cut(ReadOnlySpan<Vertex> shape, Span<Vertex> to, Vector3 side)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly Vertex last = ref shape[(i == 0 ? shape.Length : i) - 1], next = ref shape[i];
            float lastIn = Height(last, side), nextIn = Height(next, side);
            if (lastIn >= 0 != nextIn >= 0 && count < to.Length)
                to[count++] = Vertex.Lerp(last, next, lastIn / (lastIn - nextIn));
            if (nextIn >= 0 && count < to.Length)
                to[count++] = next;
        }
        return count;
    }

    static float Height(in Vertex at, Vector3 side) => at.Position.X * side.X + at.Position.Y * side.Y + side.Z;
}
