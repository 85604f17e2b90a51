namespace Pebblewick;

/// <summary>Plays a clip whose speed follows a curve over a time.</summary>
public sealed class AnimationSpeed : Component
{
    /// <summary>The speed from the start, at 0, to the end, at 1.</summary>
    public Curve curve = TweenerData.Linear;

    float m_duration = 1, m_startTime;
    bool m_play;
    Action? m_onAllComplete;

    ClipPlayer? Anim => Object.Get<ClipPlayer>();

    public AnimationSpeed SetDuration(float duration)
    {
        m_duration = duration;
        return this;
    }

    /// <summary>So long that the clip gets as far as it would in <paramref name="area"/> seconds, at a speed that is this many times the curve's.</summary>
    public AnimationSpeed SetDurationByArea(float speed, float area) => curve.Area > 0 ? SetDuration(area / speed / curve.Area) : this;

    public AnimationSpeed OnAllComplete(Action onAllComplete)
    {
        m_onAllComplete = onAllComplete;
        return this;
    }

    public void Play(string animName = "")
    {
        if (Anim is not { } anim)
        {
            GameDebug.LogError(nameof(AnimationSpeed), "预制体需要Animation脚本!");
            return;
        }
        (m_startTime, m_play) = (Time.Now, true);
        anim.Speed = curve.At(0);
        anim.Play(animName);
    }

    /// <summary>Puts the clip back to its first moment, where it stands.</summary>
    public void ResetAnim()
    {
        m_play = false;
        if (Anim is not { Default: { } clip } anim)
            return;
        anim.ResetAnimation(clip.Name);
        anim.Speed = 0;
    }

    protected override void Update()
    {
        if (!m_play || Anim is not { } anim)
            return;
        float at = (Time.Now - m_startTime) / m_duration;
        if (at <= 1)
        {
            anim.Speed = curve.At(at);
            return;
        }
        m_play = false;
        m_onAllComplete?.Invoke();
    }
}
