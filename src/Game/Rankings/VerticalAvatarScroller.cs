namespace Pebblewick;

/// <summary>Lets faces roll by, ever faster, and at last slower, until the one who comes stands still.</summary>
public sealed class VerticalAvatarScroller : Component
{
    /// <summary>The last part of the time, in which it slows down.</summary>
    const float SlowSeconds = .8f;

    /// <summary>Pixels in a second, and how many more each second.</summary>
    public float scrollSpeed = 2400, acceleration = 3000;

    public float stopTime = 2;

    /// <summary>The faces, one below the other. The last one is the first again, so that the roll has no end.</summary>
    public RectTransform? content;

    /// <summary>Seconds until it stands still.</summary>
    float m_time;

    int m_target;
    Action? m_onFinish;

    bool IsScrolling => m_onFinish != null;

    /// <param name="heads">As many as there are faces, without the last one.</param>
    /// <param name="target">Which of them comes.</param>
    public void InitializeAvatars(IReadOnlyList<string> heads, int target)
    {
        (m_target, m_onFinish) = (target, null);
        for (int i = 0; i < content!.Count; i++)
            content[i].Object.Get<Image>()!.SetSprite(heads[i % heads.Count]);
    }

    public void StartScroll(Action onFinish) => (m_time, m_onFinish) = (stopTime, onFinish);

    protected override void Update()
    {
        if (!IsScrolling)
            return;
        float step = ((RectTransform)content![0]).Height, whole = step * (content.Count - 1);
        m_time = Math.Max(0, m_time - Time.Delta);
        float y = (m_target * step - Left(m_time)) % whole;
        content.AnchoredPosition = content.AnchoredPosition with { Y = y < 0 ? y + whole : y };
        if (m_time <= 0)
            SafeCall.Call(ref m_onFinish);
    }

    /// <summary>How far it still rolls in so many seconds.</summary>
    float Left(float seconds)
    {
        if (seconds < SlowSeconds)
            return scrollSpeed * seconds * seconds / (2 * SlowSeconds);
        float faster = scrollSpeed / acceleration, since = stopTime - seconds;
        float way = scrollSpeed * (seconds - SlowSeconds / 2);
        return since < faster ? way - acceleration * (faster - since) * (faster - since) / 2 : way;
    }
}
