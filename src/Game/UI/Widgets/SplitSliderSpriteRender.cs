namespace Pebblewick;

/// <summary>A bar of steps in the world.</summary>
public sealed class SplitSliderSpriteRender : SplitBar
{
    Vector2 m_sliderSize;

    float m_left;

    protected override void Awake()
    {
        Transform bar = Part("SliderAlpha");
        m_sliderSize = bar.Object.Get<SpriteRenderer>()!.Size;
        m_left = bar.LocalPosition.X - m_sliderSize.X / 2;
    }

    /// <summary>Shows a part of the bar. A sprite grows about its middle, and a bar from its left end.</summary>
    protected override void Show(Drawable bar, float part)
    {
        float width = m_sliderSize.X * part;
        ((SpriteRenderer)bar).Size = m_sliderSize with { X = width };
        bar.Transform.LocalPosition = bar.Transform.LocalPosition with { X = m_left + width / 2 };
    }

    /// <summary>Puts the split at the right end of its step, as seen from the left end of the bar.</summary>
    protected override void Place(Transform split, int step, int count) =>
        split.LocalPosition = split.LocalPosition with { X = m_sliderSize.X / count * step };
}
