namespace Pebblewick;

/// <summary>On a scroll view whose content holds five pages: each is as wide as the view, which comes to rest with one of them.</summary>
public sealed class PageView : Component, IPointerDrag
{
    const int Pages = 5;
    const float AtRest = .0001f;

    /// <summary>The part of the way that is left which it goes in a second.</summary>
    public float recoverSpeed = 4;

    /// <summary>Turns the faster the longer it takes, so that it arrives for sure within a second of this speed.</summary>
    public bool fastRecover;

    /// <summary>A short drag turns a page when it goes more than <see cref="dragSpeedLimit"/> of the whole way in a second.</summary>
    public bool dragSpeedCheck;

    public float dragSpeedLimit, maxSpeedCheckTime = .2f;

    /// <summary>Shows where the pages are. It belongs to no scroll view, since its handle keeps its size.</summary>
    public ScrollBar? slideBar;

    public float slideBarSize = .25f;

    /// <summary>Told the page before and the new one.</summary>
    [NotCopied] public Action<int, int>? onPageChange;

    Action? m_onPageChangeComplete;
    ScrollView m_scroll = null!;
    RectTransform m_content = null!;
    bool m_isDrag, m_lockEvent;
    float m_recoverTime, m_startDragHorizontal, m_startTime, m_width;

    [NotCopied] public int curIndex { get; private set; }

    protected override void Start()
    {
        m_scroll = Object.Get<ScrollView>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has pages and no scroll view.");
        m_content = m_scroll.Content is { Count: Pages } content ? content : throw new InvalidOperationException($"\"{Object.Name}\" needs {Pages} pages.");
        (m_scroll.Horizontal, m_scroll.Vertical, m_scroll.Inertia) = (!m_lockEvent, false, false);
        (m_content.AnchorMin, m_content.AnchorMax, m_content.SizeDelta) = (default, new(Pages, 1), default);
        for (int i = 0; i < Pages; i++)
        {
            RectTransform page = m_content[i].Object.Rect;
            (page.AnchorMin, page.AnchorMax) = (new((float)i / Pages, 0), new((i + 1f) / Pages, 1));
            (page.SizeDelta, page.AnchoredPosition) = (default, default);
        }
        slideBar?.Size = slideBarSize;
    }

    /// <summary>Turns to a page.</summary>
    public void pageTo(int index)
    {
        if (index == curIndex)
            return;
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)Pages, nameof(index));
        int old = curIndex;
        (curIndex, m_isDrag, m_recoverTime) = (index, false, 0);
        onPageChange?.Invoke(old, index);
    }

    /// <summary>Shows a page at once and tells nobody.</summary>
    public void SetDefaultIndex(int index)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)Pages, nameof(index));
        (curIndex, m_width) = (index, 0);
    }

    /// <summary>Runs once, as soon as only the chosen page is in view.</summary>
    public void OnPageChangeComplete(Action action) => m_onPageChangeComplete = action;

    /// <summary>Fingers no longer turn the pages. A drag that has begun ends at the nearest one.</summary>
    public void LockEvent() => Lock(true);

    public void UnLockEvent() => Lock(false);

    void Lock(bool on)
    {
        m_lockEvent = on;
        m_scroll?.Horizontal = !on;
    }

    public void BeginDrag(PointerEvent e)
    {
        if (!m_lockEvent)
            (m_isDrag, m_startDragHorizontal, m_startTime) = (true, m_scroll.Position.X, Time.Now);
    }

    public void Drag(PointerEvent e) { }

    public void EndDrag(PointerEvent e)
    {
        if (!m_isDrag)
            return;
        (m_isDrag, m_recoverTime) = (false, 0);
        pageTo(Chosen(m_scroll.Position.X));
    }

    int Chosen(float position)
    {
        float seconds = Time.Now - m_startTime, way = position - m_startDragHorizontal;
        int next = curIndex + Math.Sign(way);
        bool flick = dragSpeedCheck && seconds < maxSpeedCheckTime && Math.Abs(way) / seconds > dragSpeedLimit;
        return flick && next is >= 0 and < Pages ? next : (int)MathF.Round(position * (Pages - 1));
    }

    /// <summary>Whether a target lies in a range around a value, half of it to each side.</summary>
    public static bool ValueInRange(float target, float value, float range) => Math.Abs(target - value) < range / 2;

    /// <summary>Where a page is in view, from 0 for the first to 1 for the last.</summary>
    static float PositionOf(int page) => page / (Pages - 1f);

    protected override void Update()
    {
        float target = PositionOf(curIndex), at = m_scroll.Position.X;
        if (m_width != Object.Rect.Width)
        {
            m_width = Object.Rect.Width;
            at = target;
            m_scroll.Position = new(at, 1);
        }
        else if (!m_isDrag && at != target)
        {
            m_recoverTime += Time.Delta;
            at = float.Lerp(at, target, Math.Clamp((fastRecover ? m_recoverTime : Time.Delta) * recoverSpeed, 0, 1));
            if (ValueInRange(target, at, AtRest))
                at = target;
            m_scroll.Position = new(at, 1);
        }
        slideBar?.Value = at;
        for (int i = 0; i < Pages; i++)
            m_content[i].Object.SetActive(ValueInRange(PositionOf(i), at, 2 * PositionOf(1) - AtRest));
        if (m_isDrag || !ValueInRange(target, at, AtRest) || m_onPageChangeComplete is not { } complete)
            return;
        m_onPageChangeComplete = null;
        complete();
    }
}
