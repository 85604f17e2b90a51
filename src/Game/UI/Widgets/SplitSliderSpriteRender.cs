namespace Pebblewick;

/// <summary>A bar of steps in the world.</summary>
public sealed class SplitSliderSpriteRender : SplitBar
{
    Vector2 m_sliderSize;

    protected override void Awake() => m_sliderSize = Part("SliderAlpha").Object.Get<SpriteRenderer>()!.Size;

    protected override void Show(Drawable bar, float part) => ((SpriteRenderer)bar).Size = m_sliderSize with { X = m_sliderSize.X * part };

    /// <summary>Puts the split at the right end of its step.</summary>
    protected override void Place(Transform split, int step, int count) =>
        split.LocalPosition = split.LocalPosition with { X = m_sliderSize.X / count * step };
}
