namespace Pebblewick.Engine;

/// <summary>
/// Arranges layout groups once a frame, or at once when asked. Only groups in which something changed are solved: widths from
/// the leaves up and then from the top down, and the same for heights, which may follow from the widths.
/// </summary>
public sealed class Layout
{
    readonly HashSet<RectTransform> m_changed = [];
    readonly HashSet<RectTransform> m_tops = [];
    bool m_solving;

    /// <summary>How many trees were arranged so far; it stands still while nothing changes.</summary>
    public int Solved { get; private set; }

    /// <summary>A rectangle has another size, other children or another content.</summary>
    internal void Changed(RectTransform rect)
    {
        if (!m_solving)
            m_changed.Add(rect);
    }

    internal void Update()
    {
        if (m_changed.Count == 0)
            return;
        foreach (RectTransform rect in m_changed)
        {
            if (Top(rect) is { } top)
                m_tops.Add(top);
        }
        m_changed.Clear();
        foreach (RectTransform top in m_tops)
        {
            if (!HasTopAbove(top))
                TryRebuild(top);
        }
        m_tops.Clear();
    }

    void TryRebuild(RectTransform top)
    {
        try
        {
            Rebuild(top);
        }
        catch (Exception error)
        {
            Log.Error($"Layout of \"{top.Object.Name}\"", error);
        }
    }

    /// <summary>Arranges everything below a rectangle now, so that its numbers can be read.</summary>
    public void Rebuild(RectTransform root)
    {
        Solved++;
        m_solving = true;
        try
        {
            for (int axis = 0; axis < 2; axis++)
            {
                Measure(root, axis);
                Arrange(root, axis, above: null);
            }
        }
        finally
        {
            m_solving = false;
        }
    }

    /// <summary>The highest rectangle whose arrangement may follow from this one's, or null when none does.</summary>
    static RectTransform? Top(RectTransform rect)
    {
        if (rect.Destroyed || !rect.Object.ActiveInHierarchy)
            return null;
        RectTransform? top = Group(rect) != null || rect.Object.Get<ContentFitter>() is { Enabled: true } ? rect : null;
        for (RectTransform at = rect; at.Parent is RectTransform parent && Group(parent) != null && LayoutGroup.Places(at); at = parent)
            top = parent;
        return top;
    }

    bool HasTopAbove(RectTransform top)
    {
        for (Transform? at = top.Parent; at != null; at = at.Parent)
        {
            if (at is RectTransform rect && m_tops.Contains(rect))
                return true;
        }
        return false;
    }

    static LayoutGroup? Group(RectTransform rect) => rect.Object.Get<LayoutGroup>() is { Enabled: true } group ? group : null;

    static void Measure(RectTransform rect, int axis)
    {
        for (int i = 0; i < rect.Count; i++)
        {
            if (rect[i] is RectTransform { Object.ActiveSelf: true } child)
                Measure(child, axis);
        }
        Group(rect)?.Measure(axis);
    }

    static void Arrange(RectTransform rect, int axis, LayoutGroup? above)
    {
        bool sized = above != null && above.Sizes(axis) && LayoutGroup.Places(rect);
        Vector2 size = rect.Size;   // a rectangle tells of its next change only after it was read
        if (!sized && rect.Object.Get<ContentFitter>()?.Fits(axis) == true)
            rect.Size = size.With(axis, Ask(rect, axis).Preferred);
        LayoutGroup? group = Group(rect);
        group?.Arrange(axis);
        for (int i = 0; i < rect.Count; i++)
        {
            if (rect[i] is RectTransform { Object.ActiveSelf: true } child)
                Arrange(child, axis, group);
        }
    }

    /// <summary>What the components of a rectangle ask for; a <see cref="LayoutElement"/> has the last word.</summary>
    internal static Extent Ask(RectTransform rect, int axis)
    {
        float min = 0, preferred = 0;
        LayoutElement? element = null;
        IReadOnlyList<Component> components = rect.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case LayoutElement { Enabled: true } found:
                    element = found;
                    break;
                case LayoutGroup { Enabled: true } group:
                    (min, preferred) = (Math.Max(min, group.Extent.Min), Math.Max(preferred, group.Extent.Preferred));
                    break;
                case Graphic { Enabled: true } graphic:
                    preferred = Math.Max(preferred, graphic.Preferred(axis));
                    break;
            }
        }
        var content = new Extent(min, Math.Max(min, preferred), 0);
        return element?.Over(content, axis) ?? content;
    }
}
