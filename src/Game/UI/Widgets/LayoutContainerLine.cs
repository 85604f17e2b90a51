namespace Pebblewick;

/// <summary>
/// Places the active children of a container one after another and lets them slide there. They count from its left edge, or
/// upwards from its bottom, so their anchors and pivots have to lie there and in their middle.
/// </summary>
public sealed class LayoutContainerLine(RectTransform content, LayoutContainerLine.Axis axis, float padding, float spacing, bool fitterSize)
{
    public enum Axis { Horizontal, Vertical }

    const float SlideSeconds = .3f;

    /// <summary>A child that stands here is new and takes its place without a way.</summary>
    public static readonly Vector2 DEFAULT_POSITION = new(99999);

    readonly Vector2 m_defaultSize = content.Size;
    readonly List<(RectTransform Child, Vector2 Target, Tween Tween)> m_slides = [];

    /// <summary>Room before the first child.</summary>
    public float Lead { get; set; }

    public bool IsPlaying => m_slides.Exists(static slide => slide.Tween.IsPlaying);

    /// <param name="duration">Above 0 lets the children slide.</param>
    public void Refresh(float duration = 0)
    {
        m_slides.RemoveAll(static slide => !slide.Tween.IsPlaying);
        int along = (int)axis;
        float end = padding + Lead;
        bool isEmpty = true;
        for (int i = 0; i < content.Count; i++)
        {
            if (!content[i].Object.ActiveSelf)
                continue;
            RectTransform child = content[i].Object.Rect;
            float length = child.Size[along];
            end += spacing + length;
            Vector2 target = default;
            target[along] = end - length / 2;
            Place(child, target, duration > 0);
            isEmpty = false;
        }
        Vector2 size = m_defaultSize;
        if (fitterSize)
            size[along] = end + padding;
        content.Size = isEmpty ? default : size;
    }

    void Place(RectTransform child, Vector2 target, bool slides)
    {
        int sliding = m_slides.FindIndex(slide => slide.Child == child);
        if (sliding >= 0)
        {
            if (m_slides[sliding].Target == target)
                return;
            m_slides[sliding].Tween.Kill();
            m_slides.RemoveAt(sliding);
        }
        if (Vector2.DistanceSquared(child.AnchoredPosition, target) < 1e-10f)
            return;
        if (slides && child.AnchoredPosition != DEFAULT_POSITION)
            m_slides.Add((child, target, Tween.Anchored(child, target, SlideSeconds).Play()));
        else
            child.AnchoredPosition = target;
    }
}
