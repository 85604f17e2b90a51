namespace Pebblewick;

/// <summary>Lets faces roll by, ever faster, until the one who comes stands there. Each has its own frame.</summary>
public sealed class VerticalAvatarScroller : Component
{
    /// <summary>Pixels in a second at most, and how many more each second.</summary>
    public float scrollSpeed = 800, acceleration = 3;

    public float stopTime = 2;

    /// <summary>The faces, one below the other. The last one is the first again, so that the roll has no end.</summary>
    public RectTransform? content;

    /// <summary>Stands still around the face that is in sight.</summary>
    public Image? frame;

    IReadOnlyList<Look> m_looks = [];

    /// <summary>Seconds until it stands still.</summary>
    float m_time;

    float m_speed;

    int m_target;
    Action? m_onFinish;

    bool IsScrolling => m_onFinish != null;

    /// <summary>A face and the frame around it.</summary>
    public readonly record struct Look(string Head, string Frame);

    /// <param name="looks">As many as there are faces, without the last one.</param>
    /// <param name="target">Which of them comes.</param>
    public void InitializeAvatars(IReadOnlyList<Look> looks, int target)
    {
        (m_looks, m_target, m_onFinish) = (looks, target, null);
        for (int i = 0; i < content!.Count; i++)
            content[i].Object.Get<Image>()!.SetSprite(looks[i % looks.Count].Head);
    }

    public void StartScroll(Action onFinish) => (m_time, m_speed, m_onFinish) = (stopTime, 0, onFinish);

    protected override void Update()
    {
        if (!IsScrolling)
            return;
        float step = ((RectTransform)content![0]).Height, whole = step * (content.Count - 1);
        m_time -= Time.Delta;
        m_speed = Math.Min(scrollSpeed, m_speed + acceleration * Time.Delta);
        float y = m_time > 0 ? (content.AnchoredPosition.Y + m_speed * Time.Delta) % whole : m_target * step;
        content.AnchoredPosition = content.AnchoredPosition with { Y = y };
        frame!.SetSprite(m_looks[(int)(y / step) % m_looks.Count].Frame);
        if (m_time <= 0)
            SafeCall.Call(ref m_onFinish);
    }
}
