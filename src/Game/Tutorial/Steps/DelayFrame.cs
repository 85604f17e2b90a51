namespace Pebblewick;

/// <summary>Waits some frames of a sixtieth of a second, but never long.</summary>
public sealed class DelayFrame : WaitingStep
{
    const float FrameRate = 60, LongestDelay = .2f;

    public int frameCount;

    float m_delay;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_delay = Math.Min(frameCount / FrameRate, LongestDelay);
        if (m_delay <= 0)
            End();
    }

    public override void Update()
    {
        if (m_delay > 0 && (m_delay -= Time.Delta) <= 0)
            End();
    }

    public override string DumpLogic() => $"延迟{frameCount}帧";
}
