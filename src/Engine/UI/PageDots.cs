namespace Pebblewick.Engine;

/// <summary>A dot for each page of a pager; its first child is the pattern.</summary>
public sealed class PageDots : Component
{
    int m_count = -1, m_selected;

    public Pager? Pager;

    /// <summary>The sprites of the shown page's dot and of the others.</summary>
    public Sprite? On, Off;

    protected internal override void LateUpdate()
    {
        if (!Pager.Alive() || Transform.Count == 0 || (m_count == Pager.Count && m_selected == Pager.Selected))
            return;
        (m_count, m_selected) = (Pager.Count, Pager.Selected);
        while (Transform.Count < m_count)
            Transform[0].Object.Copy();
        for (int i = 0; i < Transform.Count; i++)
        {
            Transform[i].Object.SetActive(i < m_count);
            if (Transform[i].Object.Get<Image>() is { } dot)
                dot.Sprite = i == m_selected ? On : Off;
        }
    }
}
