using System.Runtime.InteropServices;

namespace Pebblewick.Engine;

/// <summary>Something that is seen, with what it inherits from above.</summary>
/// <param name="Canvas">What it belongs to; null in the open world.</param>
/// <param name="Clip">A number for <see cref="DrawOrder.ClipOf"/>; 0 is none.</param>
/// <param name="Stencil">A number for <see cref="DrawOrder.StencilOf"/>; 0 is none.</param>
/// <param name="Blocks">Whether a finger may meet it.</param>
readonly record struct Seen(Drawable Drawable, Camera? Camera, Canvas? Canvas, float Alpha, int Clip, int Stencil, bool Blocks)
{
    /// <summary>Whether a camera shows it. A canvas is shown by one camera, the open world by each that draws the layer.</summary>
    public bool By(Camera camera) => Canvas == null ? (camera.Mask >> Drawable.Object.Layer & 1) != 0 : Camera == camera;
}

/// <summary>The rectangle of a mask in the world.</summary>
/// <param name="Outer">The one around it.</param>
readonly record struct MaskArea(Rect Rect, Matrix3x2 World, int Outer);

/// <summary>
/// Walks the scene and puts what is seen into drawing order: by sorting order, then layer root, then depth, then place in the
/// tree. A canvas and a sorting group each take one place in that order with all they hold. Inside a canvas only the tree counts;
/// what has a sorting order of its own there, another than that of the canvas, leaves it.
/// </summary>
sealed class DrawOrder
{
    /// <param name="Item">The number of a drawable, or the complement of that of a group.</param>
    readonly record struct Place(int Order, int Level, float Z, int Sequence, int Item);

    sealed class Group
    {
        public readonly List<Place> Places = [];

        /// <summary>Keeps the order in which things came.</summary>
        public bool ByTree;
    }

    /// <summary>What an object hands down.</summary>
    struct Inherited
    {
        /// <summary>The group that takes what comes, and the nearest one that sorts.</summary>
        public Group Into, Sorted;

        public Camera? Camera;
        public Canvas? Canvas;
        public int CanvasOrder, Level, Clip, Stencil;
        public float Alpha;
        public bool Blocks;
    }

    static readonly Comparison<Place> s_compare = static (a, b) =>
    {
        int result = a.Order.CompareTo(b.Order);
        if (result == 0)
            result = a.Level.CompareTo(b.Level);
        if (result == 0)
            result = b.Z.CompareTo(a.Z);
        return result != 0 ? result : a.Sequence.CompareTo(b.Sequence);
    };

    readonly List<Group> m_groups = [];
    readonly List<Seen> m_found = [], m_ordered = [];
    readonly List<MaskArea> m_clips = [];
    readonly List<(Texture Texture, Matrix3x2 Uv)> m_stencils = [];
    int m_used;

    /// <summary>All that is drawn, from the lowest to the topmost.</summary>
    public ReadOnlySpan<Seen> Items => CollectionsMarshal.AsSpan(m_ordered);

    public ref readonly MaskArea ClipOf(int number) => ref CollectionsMarshal.AsSpan(m_clips)[number - 1];

    /// <summary>The texture of a sprite mask, and the way there from the world.</summary>
    public (Texture Texture, Matrix3x2 Uv) StencilOf(int number) => m_stencils[number - 1];

    public void Collect(Scene scene)
    {
        m_found.Clear();
        m_ordered.Clear();
        m_clips.Clear();
        m_stencils.Clear();
        m_used = 0;
        Group all = NewGroup(byTree: false);
        var start = new Inherited { Into = all, Sorted = all, Alpha = 1, Blocks = true };
        IReadOnlyList<SceneObject> roots = scene.Roots;
        for (int i = 0; i < roots.Count; i++)
            Walk(roots[i], start);
        Flatten(all);
    }

    void Walk(SceneObject item, Inherited now)
    {
        if (!item.ActiveSelf)
            return;
        Transform transform = item.Transform;
        RectMask? mask = null;
        SpriteMask? shape = null;
        Drawable? drawable = null;
        foreach (Component component in item.ComponentSpan)
        {
            if (component is Transform || !component.Enabled)
                continue;
            switch (component)
            {
                case Drawable found:
                    if (drawable != null)
                        Add(drawable, now);
                    drawable = found;
                    break;
                case Canvas canvas:
                    Enter(canvas, ref now);
                    break;
                case SortingGroup group:
                    Enter(group, ref now);
                    break;
                case CanvasGroup group:
                    now.Alpha *= group.Alpha;
                    now.Blocks &= group.BlocksFingers;
                    break;
                case LayerRoot root:
                    now.Level = root.Level;
                    break;
                case RectMask found:
                    mask = found;
                    break;
                case SpriteMask found:
                    shape = found;
                    break;
            }
        }
        if (drawable != null)
            Add(drawable, now);
        if (transform.Count == 0)
            return;
        if (mask != null && transform is RectTransform rect)
            AddClip(Rect.FromMinMax(rect.Rect.Min - mask.Margin, rect.Rect.Max + mask.Margin), rect, ref now);
        if (shape?.Sprite is { Texture: not null } sprite)
        {
            AddClip(shape.Area, transform, ref now);
            Matrix3x2.Invert(transform.World.Flat(), out Matrix3x2 toLocal);
            m_stencils.Add((sprite.Texture, toLocal * shape.Uv));
            now.Stencil = m_stencils.Count;
        }
        for (int i = 0; i < transform.Count; i++)
            Walk(transform[i].Object, now);
    }

    void AddClip(Rect area, Transform at, ref Inherited now)
    {
        m_clips.Add(new(area, at.World.Flat(), now.Clip));
        now.Clip = m_clips.Count;
    }

    void Add(Drawable drawable, in Inherited now)
    {
        int order = drawable is SpriteRenderer sprite ? sprite.Order : 0;
        Put(now.Into, order, now.Level, drawable, m_found.Count);
        m_found.Add(new(drawable, now.Camera, now.Canvas, now.Alpha, now.Clip, now.Stencil, now.Blocks));
    }

    void Enter(Canvas canvas, ref Inherited now)
    {
        if (now.Canvas == null)
            now.Camera = canvas.SeenBy;
        else if (!canvas.OwnOrder || canvas.Order == now.CanvasOrder)
            return;
        Group into = now.Canvas == null ? now.Into : now.Sorted;
        now.Canvas = canvas;
        now.CanvasOrder = canvas.Order;
        now.Into = Open(into, canvas.Order, now.Level, canvas, byTree: true);
    }

    void Enter(SortingGroup group, ref Inherited now)
    {
        Group into = now.Into.ByTree && group.Order != now.CanvasOrder ? now.Sorted : now.Into;
        now.Into = now.Sorted = Open(into, group.Order, now.Level, group, byTree: false);
    }

    Group Open(Group into, int order, int level, Component at, bool byTree)
    {
        Put(into, order, level, at, ~m_used);
        return NewGroup(byTree);
    }

    static void Put(Group into, int order, int level, Component at, int item)
    {
        // Inside a canvas nobody asks for the depth, and working it out costs more than the rest.
        float z = into.ByTree ? 0 : at.Transform.World.M43;
        into.Places.Add(new(order, level, z, into.Places.Count, item));
    }

    Group NewGroup(bool byTree)
    {
        if (m_used == m_groups.Count)
            m_groups.Add(new());
        Group group = m_groups[m_used++];
        group.Places.Clear();
        group.ByTree = byTree;
        return group;
    }

    void Flatten(Group group)
    {
        Span<Place> places = CollectionsMarshal.AsSpan(group.Places);
        if (!group.ByTree)
            places.Sort(s_compare);
        foreach (ref readonly Place place in places)
        {
            if (place.Item < 0)
                Flatten(m_groups[~place.Item]);
            else
                m_ordered.Add(m_found[place.Item]);
        }
    }
}
