namespace Pebblewick;

/// <summary>Shows how many frames a second there really are, beside the wish. For developers, who switch it.</summary>
public sealed class FPSLogger : Component
{
    const float Interval = .1f;

    public static bool ShowFPS;

    /// <summary>Below this component's object, since it is switched off with the read-out.</summary>
    public Label? Text;

    public bool ShownFromStart;

    double m_lastUpdate;
    int m_frames;

    protected override void Start() => ShowFPS |= ShownFromStart;

    protected override void Update()
    {
        Text.SetActive(ShowFPS);
        if (!ShowFPS)
        {
            (m_lastUpdate, m_frames) = (Time.Real, 0);
            return;
        }
        m_frames++;
        double passed = Time.Real - m_lastUpdate;
        if (passed < Interval)
            return;
        if (Text.Alive())
            Text.Text = $"{(int)(m_frames / passed)} / {Time.TargetFrameRate}";
        (m_lastUpdate, m_frames) = (Time.Real, 0);
    }
}
