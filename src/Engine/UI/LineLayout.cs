namespace Pebblewick.Engine;

/// <summary>A row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>
    /// Gives the children their preferred size along the line, less down to their smallest where room lacks; otherwise they keep
    /// their own.
    /// </summary>
    public bool SizeAlong { get; set => Set(ref field, value); }

    /// <summary>Gives the children the full size across the line; otherwise they keep their own, or their distance from both sides.</summary>
    public bool SizeAcross { get; set => Set(ref field, value); }

    /// <summary>Shares what is left along the line among all children: they grow, or stand apart when they keep their size.</summary>
    public bool Stretch { get; set => Set(ref field, value); }

    private protected abstract int Axis { get; }

    internal override bool Sizes(int axis) => axis == Axis ? SizeAlong : SizeAcross;

    private protected override bool Leaves(RectTransform child, int axis) =>
        axis != Axis && !SizeAcross && child.AnchorMin[axis] != child.AnchorMax[axis];

    private protected override Extent Sum(int axis)
    {
        if (axis != Axis)
            return Widest(axis);
        float rest = PaddingOn(axis) + Spacing * Math.Max(0, m_items.Count - 1);
        float min = rest, preferred = rest, stretch = 0;
        foreach ((_, Extent child) in m_items)
        {
            min += child.Min;
            preferred += child.Preferred;
            stretch += Weight(child);
        }
        return new(min, preferred, stretch);
    }

    Extent Widest(int axis)
    {
        float min = 0, preferred = 0;
        foreach ((_, Extent child) in m_items)
            (min, preferred) = (Math.Max(min, child.Min), Math.Max(preferred, child.Preferred));
        return new(min + PaddingOn(axis), preferred + PaddingOn(axis), 0);
    }

    float Weight(Extent child) => Stretch ? Math.Max(1, child.Stretch) : child.Stretch;

    internal override void Arrange(int axis)
    {
        float space = Object.Rect.Size[axis];
        if (axis == Axis)
            ArrangeAlong(axis, space);
        else
            ArrangeAcross(axis, space - PaddingOn(axis));
    }

    void ArrangeAlong(int axis, float space)
    {
        float left = space - Extent.Preferred;
        float shrink = left < 0 && SizeAlong && Extent.Preferred > Extent.Min ? Math.Min(1, -left / (Extent.Preferred - Extent.Min)) : 0;
        float share = left > 0 && Extent.Stretch > 0 ? left / Extent.Stretch : 0;
        float at = PaddingBefore(axis);
        if (share == 0)
            at += (left + shrink * (Extent.Preferred - Extent.Min)) * Align.Share(axis);
        foreach ((RectTransform child, Extent asked) in m_items)
        {
            float size = asked.Preferred - shrink * (asked.Preferred - asked.Min);
            float extra = share * Weight(asked);
            if (SizeAlong)
                Place(child, axis, at, size + extra);
            else
                Place(child, axis, at + extra * Align.Share(axis), size);
            at += size + extra + Spacing;
        }
    }

    void ArrangeAcross(int axis, float space)
    {
        foreach ((RectTransform child, Extent asked) in m_items)
        {
            if (Leaves(child, axis))
                continue;
            float size = SizeAcross ? Math.Max(space, asked.Min) : asked.Preferred;
            Place(child, axis, PaddingBefore(axis) + (space - size) * Align.Share(axis), size);
        }
    }
}
