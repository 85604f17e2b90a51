namespace Pebblewick;

/// <summary>
/// A bar of steps: those that are done, of which the last one pulses, with a marker for each. Its parts are called "SliderAlpha" (that
/// pulses), "SliderNormal", "Layout" and "Split", the pattern of the markers.
/// </summary>
public abstract class SplitBar : Component
{
    const float PulseSeconds = .5f, PulseAlpha = .5f;

    readonly List<Transform> m_splits = [];
    int m_totalCount, m_currentCount;
    Tween? m_pulse;

    public void SetSlider(int totalCount, int currentCount)
    {
        (m_totalCount, m_currentCount) = (totalCount, currentCount);
        RefreshSlider();
    }

    /// <summary>Draws the bar anew, for when it got another size.</summary>
    public void RefreshSlider()
    {
        Transform pattern = Part("Split");
        pattern.Object.SetActive(false);
        int marked = m_totalCount > 1 ? m_currentCount : 0;
        for (int i = 0; i < Math.Max(marked, m_splits.Count); i++)
        {
            if (i == m_splits.Count)
                m_splits.Add(pattern.Object.Copy(Part("Layout")).Transform);
            m_splits[i].Object.SetActive(i < marked);
            if (i < marked)
                Place(m_splits[i], i + 1, m_totalCount);
        }
        (float pulsing, float steady) = m_currentCount == 0 ? (1f, 0f) : m_totalCount == 1 ? (0, 1) : ((float)m_currentCount / m_totalCount, (m_currentCount - 1f) / m_totalCount);
        Drawable bar = Part("SliderAlpha").Object.Get<Drawable>()!;
        Show(bar, pulsing);
        Show(Part("SliderNormal").Object.Get<Drawable>()!, steady);
        m_pulse?.Kill();
        bar.Color = Color.White;
        m_pulse = Tween.Fade(bar, PulseAlpha, PulseSeconds).Ease(Ease.Linear).Loops(-1, yoyo: true).Play();
    }

    protected Transform Part(string name) => Object.Find(name)!.Transform;

    protected abstract void Show(Drawable bar, float part);

    /// <param name="step">From 1.</param>
    protected abstract void Place(Transform split, int step, int count);
}
