namespace Pebblewick.Engine;

/// <summary>
/// A rectangle that is tied to its parent's: the anchors are fractions of the parent, <see cref="SizeDelta"/> is what it is
/// larger than the space between them, and <see cref="AnchoredPosition"/> leads from there to the pivot.
/// It is solved when it is read, so numbers are right without a frame.
/// </summary>
public class RectTransform : Transform
{
    Vector2 m_anchorMin = new(.5f), m_anchorMax = new(.5f), m_anchored, m_sizeDelta = new(100), m_pivot = new(.5f);
    Vector2 m_size, m_origin;
    bool m_solved;

    public Vector2 AnchorMin { get => m_anchorMin; set => Set(ref m_anchorMin, value); }
    public Vector2 AnchorMax { get => m_anchorMax; set => Set(ref m_anchorMax, value); }

    public Vector2 AnchoredPosition
    {
        get => m_anchored;
        set
        {
            if (m_anchored == value)
                return;
            m_anchored = value;
            // Only a move: the rectangles below keep their size.
            if (m_solved)
                m_position = new(m_origin + value, m_position.Z);
            Changed();
        }
    }

    public Vector2 SizeDelta { get => m_sizeDelta; set => Set(ref m_sizeDelta, value); }
    public Vector2 Pivot { get => m_pivot; set => Set(ref m_pivot, value); }

    /// <summary>How far behind the parent it lies.</summary>
    public float Depth { get => m_position.Z; set => LocalPosition = LocalPosition with { Z = value }; }

    /// <summary>The solved rectangle in this object's own space; its origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Solve();
            return new(-m_pivot.X * m_size.X, -m_pivot.Y * m_size.Y, m_size.X, m_size.Y);
        }
    }

    /// <summary>The solved size; setting it keeps the anchors.</summary>
    [NotCopied]
    public Vector2 Size
    {
        get
        {
            Solve();
            return m_size;
        }
        set => SizeDelta += value - Size;
    }

    [NotCopied] public float Width { get => Size.X; set => Size = Size with { X = value }; }
    [NotCopied] public float Height { get => Size.Y; set => Size = Size with { Y = value }; }

    /// <summary>Where a point of the screen lies in this object's own space, seen through the camera of its canvas.</summary>
    public Vector2 FromScreen(Vector2 screen)
    {
        Camera? camera = Object.FindUp<Canvas>()?.SeenBy ?? Camera.ThatDraws(Object.Layer);
        Vector3 local = ToLocal(camera?.ScreenToWorld(new(screen, 0)) ?? new(screen, 0));
        return new(local.X, local.Y);
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Unsolve();
    }

    /// <summary>The parent's rectangle or an own value changed: all rectangles below may have, too.</summary>
    internal void Unsolve()
    {
        Changed();
        if (!m_solved)
            return;
        m_solved = false;
        for (int i = 0; i < Count; i++)
            (this[i] as RectTransform)?.Unsolve();
        Host.Current.Layout.Changed(this);
    }

    protected override void Solve()
    {
        if (m_solved)
            return;
        m_solved = true;
        Rect parent = (Parent as RectTransform)?.Rect ?? default;
        Vector2 min = parent.Min + parent.Size * m_anchorMin;
        Vector2 max = parent.Min + parent.Size * m_anchorMax;
        m_size = max - min + m_sizeDelta;
        m_origin = min + (max - min) * m_pivot;
        m_position = new(m_origin + m_anchored, m_position.Z);
    }

    protected override void Place(Vector3 local)
    {
        Solve();
        m_anchored = new Vector2(local.X, local.Y) - m_origin;
        m_position = local;
    }

    public override void TakePlace(Transform source)
    {
        if (source is not RectTransform rect)
        {
            base.TakePlace(source);
            return;
        }
        (m_anchorMin, m_anchorMax, m_anchored, m_sizeDelta, m_pivot) = (rect.m_anchorMin, rect.m_anchorMax, rect.m_anchored, rect.m_sizeDelta, rect.m_pivot);
        m_position.Z = rect.m_position.Z;
        LocalAngles = rect.LocalAngles;
        LocalScale = rect.LocalScale;
        Unsolve();
    }

    protected override void ParentChanged() => Unsolve();

    protected internal override void ChildrenChanged() => Host.Current.Layout.Changed(this);
}
