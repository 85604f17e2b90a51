namespace Pebblewick.Engine;

/// <summary>Corner of a free quad in the space of the drawable.</summary>
public readonly record struct Corner(Vector2 Position, Vector2 Uv, Color Color);

/// <summary>
/// Turns what drawables ask for into the quads of a <see cref="DrawList"/>. It knows the place of the drawable and its material,
/// fades it as its groups say, and cuts off what its masks hide.
/// </summary>
public sealed class Painter
{
    readonly ClipArea m_area = new();
    DrawOrder m_order = null!;
    DrawList m_list = null!;
    Drawable m_drawable = null!;
    Matrix3x2 m_view, m_place;
    Material? m_material;
    float m_alpha;
    int m_clip, m_stencil, m_stencilInList;
    bool m_upright;

    /// <summary>Screen pixels for one unit of the drawable's space: what is painted at just that size looks sharpest.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <param name="view">From the world to the pixels of the list.</param>
    internal void Begin(DrawOrder order, DrawList list, in Matrix3x2 view)
    {
        (m_order, m_list, m_view, m_clip, m_stencil, m_stencilInList) = (order, list, view, -1, 0, 0);
    }

    internal void Draw(in Seen item)
    {
        m_drawable = item.Drawable;
        m_place = m_drawable.Transform.World.Flat() * m_view;
        m_upright = m_place.M12 == 0 && m_place.M21 == 0;
        if (item.Clip != m_clip)
        {
            m_clip = item.Clip;
            m_area.Set(m_order, m_clip, m_view, new(m_list.Width, m_list.Height));
        }
        if (!IsSeen(m_drawable.Painted))
            return;
        if (item.Stencil != m_stencil)
            SetStencil(item.Stencil);
        m_material = m_drawable.Material;
        m_alpha = item.Alpha;
        PixelsPerUnit = new Vector2(m_place.M21, m_place.M22).Length();
        m_drawable.Draw(this);
    }

    void SetStencil(int stencil)
    {
        m_stencil = stencil;
        m_stencilInList = 0;
        if (stencil == 0)
            return;
        (Texture texture, Matrix3x2 uv) = m_order.StencilOf(stencil);
        Matrix3x2.Invert(m_view, out Matrix3x2 toWorld);
        m_stencilInList = m_list.Add(new Stencil(texture.Upload(), toWorld * uv));
    }

    /// <summary>The way from a point to the nearest one between whole pixels, both in the drawable's space; none when it is turned.</summary>
    public Vector2 ToPixelGrid(Vector2 point)
    {
        if (!m_upright || m_place.M11 == 0 || m_place.M22 == 0)
            return default;
        Vector2 pixel = Vector2.Transform(point, m_place);
        return (Vector2.Round(pixel) - pixel) / new Vector2(m_place.M11, m_place.M22);
    }

    /// <summary>What follows is drawn in a space of other units, or mirrored.</summary>
    internal void Scale(Vector2 scale) => m_place = Matrix3x2.CreateScale(scale) * m_place;

    bool IsSeen(Rect bounds)
    {
        Vector2 center = Vector2.Transform(bounds.Center, m_place), half = bounds.Size / 2;
        Vector2 reach = new(
            MathF.Abs(half.X * m_place.M11) + MathF.Abs(half.Y * m_place.M21),
            MathF.Abs(half.X * m_place.M12) + MathF.Abs(half.Y * m_place.M22));
        return m_area.Bounds.Overlaps(Rect.FromMinMax(center - reach, center + reach));
    }

    /// <summary>A whole sprite stretched over a rectangle in the space of the drawable, in the drawable's colour.</summary>
    public void Sprite(Sprite sprite, Rect rect)
    {
        if (sprite.Texture is not { } texture)
        {
            MissingSprite.Draw(this, sprite, rect);
            return;
        }
        Vector2 scale = rect.Size / sprite.Size;
        Rect drawn = sprite.Drawn;
        Region(texture, new(rect.X + drawn.X * scale.X, rect.Y + drawn.Y * scale.Y, drawn.Width * scale.X, drawn.Height * scale.Y), sprite.Uv, m_drawable.Color);
    }

    /// <summary>A part of a texture; <paramref name="uv"/> is in fractions from the top left.</summary>
    public void Region(Texture texture, Rect rect, Rect uv, Color color)
    {
        Ink ink = Ink.Of(m_material, color, m_alpha);
        if (m_upright)
        {
            Upright(texture, rect, uv, ink);
            return;
        }
        Emit(texture, [
            new(Vector2.Transform(rect.Min, m_place), new(uv.X, uv.Top), ink),
            new(Vector2.Transform(new(rect.Right, rect.Y), m_place), new(uv.Right, uv.Top), ink),
            new(Vector2.Transform(rect.Max, m_place), new(uv.Right, uv.Y), ink),
            new(Vector2.Transform(new(rect.X, rect.Top), m_place), new(uv.X, uv.Y), ink),
        ]);
    }

    /// <summary>A free quad, corners in turn.</summary>
    public void Quad(Texture texture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Ink ink = Ink.Of(m_material, a.Color, m_alpha);
        Emit(texture, [Place(a, ink), Place(b, InkOf(b, a, ink)), Place(c, InkOf(c, a, ink)), Place(d, InkOf(d, a, ink))]);
    }

    Vertex Place(in Corner corner, Ink ink) => new(Vector2.Transform(corner.Position, m_place), corner.Uv, ink);

    /// <summary>The ink of a corner. Most quads have one colour, which is worked out once.</summary>
    Ink InkOf(in Corner corner, in Corner first, Ink known) => corner.Color == first.Color ? known : Ink.Of(m_material, corner.Color, m_alpha);

    void Upright(Texture texture, Rect rect, Rect uv, Ink ink)
    {
        Vector2 scale = new(m_place.M11, m_place.M22);
        Vector2 min = rect.Min * scale + m_place.Translation, max = rect.Max * scale + m_place.Translation;
        Vector2 uvMin = new(uv.X, uv.Top), uvMax = new(uv.Right, uv.Y);
        if (min.X > max.X)
            (min.X, max.X, uvMin.X, uvMax.X) = (max.X, min.X, uvMax.X, uvMin.X);
        if (min.Y > max.Y)
            (min.Y, max.Y, uvMin.Y, uvMax.Y) = (max.Y, min.Y, uvMax.Y, uvMin.Y);

        Vector2 from = Vector2.Max(min, m_area.Bounds.Min), to = Vector2.Min(max, m_area.Bounds.Max);
        if (from.X >= to.X || from.Y >= to.Y)
            return;
        if (from != min || to != max)
        {
            Vector2 uvPerPixel = (uvMax - uvMin) / (max - min);
            (uvMin, uvMax) = (uvMin + (from - min) * uvPerPixel, uvMax + (to - max) * uvPerPixel);
            (min, max) = (from, to);
        }
        Span<Vertex> quad = [
            new(min, uvMin, ink), new(new(max.X, min.Y), new(uvMax.X, uvMin.Y), ink),
            new(max, uvMax, ink), new(new(min.X, max.Y), new(uvMin.X, uvMax.Y), ink),
        ];
        if (m_area.Turned)
            Fan(texture, m_area.Cut(quad));
        else
            Add(texture, quad);
    }

    void Emit(Texture texture, ReadOnlySpan<Vertex> quad)
    {
        Vector2 min = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
        Vector2 max = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
        Rect bounds = m_area.Bounds;
        if (min.X >= bounds.Right || min.Y >= bounds.Top || max.X <= bounds.X || max.Y <= bounds.Y)
            return;
        bool inside = min.X >= bounds.X && min.Y >= bounds.Y && max.X <= bounds.Right && max.Y <= bounds.Top;
        if (m_area.Turned || m_clip != 0 && !inside)
            Fan(texture, m_area.Cut(quad));
        else
            Add(texture, quad);
    }

    /// <summary>A convex shape of any number of corners.</summary>
    void Fan(Texture texture, ReadOnlySpan<Vertex> shape)
    {
        for (int i = 1; i + 1 < shape.Length; i += 2)
            Add(texture, [shape[0], shape[i], shape[i + 1], shape[Math.Min(i + 2, shape.Length - 1)]]);
    }

    void Add(Texture texture, ReadOnlySpan<Vertex> quad)
    {
        int number = texture.Upload();
        if (number != 0)
            m_list.Add(number, m_stencilInList, quad);
    }

    /// <summary>Fills the whole picture.</summary>
    internal void Fill(Color color)
    {
        Ink ink = new(color.Packed, 0);
        Add(Texture.White, [
            new(default, default, ink), new(new(m_list.Width, 0), default, ink),
            new(new(m_list.Width, m_list.Height), default, ink), new(new(0, m_list.Height), default, ink),
        ]);
    }
}
