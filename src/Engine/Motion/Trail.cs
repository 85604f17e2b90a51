namespace Pebblewick.Engine;

/// <summary>A ribbon along the way that its object went.</summary>
public sealed class Trail : Drawable, IFlight
{
    const int Most = 128;

    /// <summary>Where the object was, in its space of today, and how long ago.</summary>
    struct Point
    {
        public Vector2 Place;
        public float Age;
    }

    readonly Point[] m_points = new Point[Most];   // the newest first
    int m_count;
    Matrix3x2 m_place;
    Rect m_bounds;

    /// <summary>How long a piece of it is seen.</summary>
    public float Seconds = .35f;

    /// <summary>Width at the object; it ends in a point.</summary>
    public float Width = 40;

    /// <summary>The colours at the object and at the end of the ribbon.</summary>
    public Color ColorStart = Color.White, ColorEnd = Color.White.WithAlpha(0);

    /// <summary>The picture whose middle, from top to bottom, is how the ribbon looks from side to side. Null is a plain ribbon.</summary>
    public Sprite? Sprite;

    public override Rect Bounds => m_bounds;

    /// <summary>Whether there is something of it to see. An object that stands still leaves none.</summary>
    public bool IsSeen => m_count > 1 && (m_bounds.Size - new Vector2(2 * Width)).LengthSquared() > 1;

    /// <summary>Fingers go through.</summary>
    public override bool Hit(Vector2 point) => false;

    /// <summary>Forgets the way, as after a jump.</summary>
    public void Clear() => m_count = 0;

    protected internal override void OnEnable() => Host.Current.Particles.Add(this);

    protected internal override void OnDisable()
    {
        Host.Current.Particles.Remove(this);
        Clear();
    }

    void IFlight.Advance(float seconds)
    {
        Matrix3x2 before = m_place;
        m_place = Transform.World.Flat();
        if (!Matrix3x2.Invert(m_place, out Matrix3x2 back))
        {
            Clear();
            return;
        }
        Matrix3x2 way = before * back;
        for (int i = 0; i < m_count; i++)
        {
            ref Point point = ref m_points[i];
            point.Place = Vector2.Transform(point.Place, way);
            point.Age += seconds;
        }
        while (m_count > 0 && m_points[m_count - 1].Age >= Seconds)
            m_count--;
        // A new point only after some way; until then the first one goes along.
        if (m_count < 2 || Vector2.Distance(m_points[1].Place, default) > Width / 8)
        {
            m_count = Math.Min(m_count + 1, Most);
            Array.Copy(m_points, 0, m_points, 1, m_count - 1);
        }
        m_points[0] = default;
        Measure();
    }

    void Measure()
    {
        Vector2 min = default, max = default;
        for (int i = 1; i < m_count; i++)
            (min, max) = (Vector2.Min(min, m_points[i].Place), Vector2.Max(max, m_points[i].Place));
        m_bounds = Rect.FromMinMax(min - new Vector2(Width), max + new Vector2(Width));
    }

    protected internal override void Draw(Painter painter)
    {
        if (m_count < 2 || Sprite is { Loaded: false })
            return;
        Texture texture = Sprite?.Texture ?? Texture.White;
        Rect uv = Sprite?.Uv ?? default;
        (Corner left, Corner right) = Edge(0, uv);
        for (int i = 1; i < m_count; i++)
        {
            (Corner nextLeft, Corner nextRight) = Edge(i, uv);
            painter.Quad(texture, left, right, nextRight, nextLeft);
            (left, right) = (nextLeft, nextRight);
        }
    }

    /// <summary>Both edges of the ribbon at a point.</summary>
    (Corner Left, Corner Right) Edge(int index, Rect uv)
    {
        Vector2 way = m_points[Math.Max(0, index - 1)].Place - m_points[Math.Min(m_count - 1, index + 1)].Place;
        float length = way.Length(), part = Math.Min(1, m_points[index].Age / Seconds);
        float half = Width / 2 * (1 - part);
        Vector2 side = length > 0 ? new Vector2(-way.Y, way.X) / length * half : default;
        Color color = Color.Lerp(ColorStart, ColorEnd, part) * Color;
        Vector2 place = m_points[index].Place;
        return (new(place + side, new(uv.Center.X, uv.Y), color), new(place - side, new(uv.Center.X, uv.Top), color));
    }
}
