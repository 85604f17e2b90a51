namespace Pebblewick;

/// <summary>
/// A bar of five tabs, "Btn1" to "Btn5", each with a "Text" and a picture "BtnImg". The chosen one is wider, stands higher and shows its text.
/// </summary>
public sealed class PageSelector : Component
{
    static readonly string[] s_btnSpriteName = ["m_btn_shop", "m_btn_book", "m_btn_home", "m_btn_team", "m_btn_setting"];

    public float moveDuration = .2f;

    /// <summary>How high the chosen tab and the others stand.</summary>
    public float deltaY = 10, btnPosY = -35;

    /// <summary>How many times as wide as the others the chosen tab is.</summary>
    public float bigItemTime = 1.57f;

    readonly RectTransform[] m_tabs = new RectTransform[s_btnSpriteName.Length];
    readonly float[] m_startX = new float[s_btnSpriteName.Length];
    float m_time, m_width;
    bool m_moving;

    [NotCopied] public int curIndex { get; private set; } = s_btnSpriteName.Length / 2;

    protected override void Awake()
    {
        for (int i = 0; i < m_tabs.Length; i++)
        {
            m_tabs[i] = Object.Find($"Btn{i + 1}")?.Rect ?? throw new InvalidOperationException($"\"{Object.Name}\" has no \"Btn{i + 1}\".");
            m_tabs[i].AnchorMin = m_tabs[i].AnchorMax = new(0, .5f);
        }
        StartMove();
        m_time = moveDuration;
    }

    /// <summary>Chooses a tab that was clicked. False when it is chosen already or while the tabs move.</summary>
    public bool CanClickBtn(int index)
    {
        if (m_moving || index == curIndex)
            return false;
        curIndex = index;
        StartMove();
        return true;
    }

    void StartMove()
    {
        (m_moving, m_time) = (true, 0);
        for (int i = 0; i < m_tabs.Length; i++)
        {
            bool chosen = i == curIndex;
            SceneObject tab = m_tabs[i].Object;
            m_startX[i] = m_tabs[i].AnchoredPosition.X;
            tab.Find("Text")?.SetActive(chosen);
            tab.Get<Image>()?.Enabled = !chosen;
            if (tab.Find("BtnImg")?.Get<Image>() is not { } picture)
                continue;
            picture.SetSprite(chosen ? s_btnSpriteName[i] : s_btnSpriteName[i] + "_1");
            picture.SetAlpha(1);
        }
    }

    protected override void Update()
    {
        float width = Object.Rect.Width;
        if (!m_moving && m_width == width)
            return;
        m_width = width;
        m_time = Math.Min(moveDuration, m_time + Time.Delta);
        m_moving = m_time < moveDuration;
        float unit = width / (bigItemTime + m_tabs.Length - 1), left = 0;
        for (int i = 0; i < m_tabs.Length; i++)
        {
            bool chosen = i == curIndex;
            float tab = chosen ? unit * bigItemTime : unit, x = left + tab / 2;
            left += tab;
            m_tabs[i].Width = tab;
            m_tabs[i].AnchoredPosition = new(m_moving ? float.Lerp(m_startX[i], x, m_time / moveDuration) : x, chosen ? deltaY : btnPosY);
        }
    }
}
