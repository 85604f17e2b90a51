namespace Pebblewick.Engine;

/// <summary>Arranges the active children of its rectangle.</summary>
public abstract class LayoutGroup : LayoutPart
{
    /// <summary>A child with what it asks for on the axis that is being solved.</summary>
    private protected readonly record struct Item(RectTransform Rect, Extent Extent);

    private protected readonly List<Item> m_items = [];

    /// <summary>Free edge: left, bottom, right, top.</summary>
    public Vector4 Padding { get; set => Set(ref field, value); }

    public Align Align { get; set => Set(ref field, value); } = Align.Center;

    /// <summary>What the group needs for its children on the axis that was measured last.</summary>
    internal Extent Extent { get; private protected set; }

    /// <summary>Whether it decides the size of its children on that axis.</summary>
    internal abstract bool Sizes(int axis);

    /// <summary>Whether a child that is tied to both sides stays so on that axis.</summary>
    private protected virtual bool Leaves(RectTransform child, int axis) => false;

    internal void Measure(int axis)
    {
        m_items.Clear();
        for (int i = 0; i < Transform.Count; i++)
        {
            if (Transform[i] is RectTransform child && Places(child))
                m_items.Add(new(child, Ask(child, axis)));
        }
        Extent = Sum(axis);
    }

    internal static bool Places(RectTransform child) =>
        child.Object.ActiveSelf && child.Object.Get<LayoutElement>() is not { Ignore: true, Enabled: true };

    Extent Ask(RectTransform child, int axis)
    {
        if (Leaves(child, axis))
            return default;
        return Sizes(axis) || child.Object.Get<ContentFitter>()?.Fits(axis) == true ? Layout.Ask(child, axis) : Extent.Fixed(child.Size[axis]);
    }

    private protected abstract Extent Sum(int axis);

    internal abstract void Arrange(int axis);

    private protected float PaddingOn(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected float PaddingBefore(int axis) => axis == 0 ? Padding.X : Padding.W;

    /// <summary>Puts a child at a distance from the left or the top. Tied to that corner, it stays there when the group grows.</summary>
    internal static void Place(RectTransform child, int axis, float start, float size)
    {
        float corner = axis;
        child.AnchorMin = child.AnchorMin.With(axis, corner);
        child.AnchorMax = child.AnchorMax.With(axis, corner);
        child.SizeDelta = child.SizeDelta.With(axis, size);
        float pivot = child.Pivot[axis];
        child.AnchoredPosition = child.AnchoredPosition.With(axis, axis == 0 ? start + pivot * size : (pivot - 1) * size - start);
    }
}
