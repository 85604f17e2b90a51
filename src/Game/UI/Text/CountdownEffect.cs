namespace Pebblewick;

/// <summary>Runs from one remaining time to another, faster or slower than the clock. Whoever shows it calls <see cref="Update"/> every frame.</summary>
public sealed class CountdownEffect
{
    const float Near = .01f;

    float m_startSeconds, m_endSeconds, m_currentSeconds, m_duration, m_timer;
    Action? m_onComplete;

    public bool IsPlaying { get; private set; }

    /// <summary>A run that has not ended yet gives way without a word.</summary>
    public void Play(float startSeconds, float endSeconds, float duration, Action? onComplete = null)
    {
        (m_startSeconds, m_endSeconds, m_currentSeconds) = (startSeconds, endSeconds, startSeconds);
        (m_duration, m_timer, m_onComplete, IsPlaying) = (duration, 0, onComplete, true);
    }

    public void Update()
    {
        if (!IsPlaying)
            return;
        m_timer += Time.Delta;
        m_currentSeconds = m_timer < m_duration ? float.Lerp(m_startSeconds, m_endSeconds, m_timer / m_duration) : m_endSeconds;
        if (Math.Abs(m_currentSeconds - m_endSeconds) > Near)
            return;
        (IsPlaying, m_currentSeconds) = (false, m_endSeconds);
        m_onComplete?.Invoke();
    }

    public string GetCountdownStr() => TimeSpan.FromSeconds((long)m_currentSeconds).GetCountdownStr();
}
