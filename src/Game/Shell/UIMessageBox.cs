namespace Pebblewick;

/// <summary>
/// Tells something and asks for an answer. There is one for all messages, and it keeps its buttons from one to the next; the setters
/// chain, and <see cref="ShowMessage"/> ends the chain.
/// </summary>
public sealed class UIMessageBox : UIWindow
{
    sealed class Answer : UIPart<UIMessageBox>
    {
        [Child("Text")] public Label Label = null!;
        public Action? Chosen;

        [Click(".")]
        void OnClick()
        {
            if (Time.Now >= Window.m_hearsFrom)
                Window.Choose(this);
        }
    }

    /// <summary>The longest time between the two halves of a double tap.</summary>
    const float DoubleTapSeconds = .6f;

    [Child("TextTitle")] Label textTitle = null!;
    [Child("TextTips")] Label textTips = null!;
    [Child("ButtonClose")] SceneObject buttonClose = null!;
    [Child("ButtonLeft")] Answer m_left = null!;
    [Child("ButtonRight")] Answer m_right = null!;
    [Child("ButtonCenter")] Answer m_center = null!;

    /// <summary>Set for a message that is open or will be shown. The last one may still be on its way out.</summary>
    bool m_canClose;

    /// <summary>From when on taps are meant for the message, which may have come under a finger that taps twice.</summary>
    float m_hearsFrom;

    /// <summary>From when on the right button may be used, and the seconds that it shows until then.</summary>
    float m_readUntil;

    int m_shownSeconds;

    /// <summary>What the right button says besides the seconds.</summary>
    string rightContent = "";

    /// <summary>Whether the player has a message before him. One on its way out counts, too.</summary>
    public static bool IsThere => Windows.Find<UIMessageBox>() is { Activite: true } or { IsLeaving: true };

    public override bool OutlivesState => true;

    public override bool KeepsOthersOut => true;
    public override BackKeyTurn BackKey => BackKeyTurn.AmongPops;

    protected override void OnPreShow() => buttonClose.SetActive(m_canClose);

    /// <param name="title">Blank: the usual one.</param>
    public UIMessageBox SetTitle(string title)
    {
        textTitle.Text = OrText(title, "UI_Message");
        return this;
    }

    public UIMessageBox SetTips(string text)
    {
        textTips.Text = text;
        return this;
    }

    /// <param name="action">Runs when the box is gone.</param>
    public UIMessageBox SetLeftButton(Action? action, string label = "") => Offer(m_left, action, OrText(label, "UI_Btn_Cancel"));

    public UIMessageBox SetRightButton(Action? action, string label = "") => Offer(m_right, action, OrText(label, "UI_Btn_OK"));

    /// <summary>The only answer.</summary>
    public UIMessageBox SetCenterButton(Action? action, string label = "") => Offer(m_center, action, OrText(label, "UI_Btn_OK"));

    /// <summary>Takes all answers away, for what only the game itself ends.</summary>
    public UIMessageBox SetNoButton()
    {
        foreach (Answer answer in (ReadOnlySpan<Answer>)[m_left, m_right, m_center])
            answer.SetActive(false);
        return SetCloseButton(false);
    }

    /// <summary>Whether this message can be put away without an answer.</summary>
    public UIMessageBox SetCloseButton(bool shown)
    {
        m_canClose = shown;
        buttonClose.SetActive(shown);
        return this;
    }

    /// <summary>Lets the player read before the right button, which must be set already, can be used.</summary>
    public UIMessageBox SetWaitDuration(float seconds)
    {
        (m_readUntil, rightContent) = (Time.Now + seconds, m_right.Label.Text);
        ShowWait();
        return this;
    }

    public void ShowMessage()
    {
        m_hearsFrom = Time.Now + DoubleTapSeconds;
        Show();
    }

    protected override void OnUpdate()
    {
        if (m_shownSeconds > 0 && m_shownSeconds != SecondsLeft)
            ShowWait();
    }

    int SecondsLeft => Math.Max(0, (int)MathF.Ceiling(m_readUntil - Time.Now));

    void ShowWait()
    {
        m_shownSeconds = SecondsLeft;
        m_right.Label.Text = m_shownSeconds > 0 ? $"({m_shownSeconds}){rightContent}" : rightContent;
    }

    protected override void OnPreHide() => m_readUntil = m_shownSeconds = 0;
    protected override void OnGone() => m_canClose = false;

    [Click("ButtonClose")]
    void OnClickClose() => Hide();

    /// <summary>Gives the careful answer: the one that does nothing, and otherwise the left one. A message whose only answer does something waits for it.</summary>
    protected override void OnBackKey()
    {
        if (m_left.Object.ActiveSelf)
            Choose(m_right.Object.ActiveSelf && m_right.Chosen == null ? m_right : m_left);
        else if (buttonClose.ActiveSelf || m_center.Object.ActiveSelf && m_center.Chosen == null)
            Hide();
    }

    UIMessageBox Offer(Answer answer, Action? action, string label)
    {
        (answer.Chosen, answer.Label.Text) = (action, label);
        answer.SetActive(true);
        foreach (Answer other in (ReadOnlySpan<Answer>)(answer == m_center ? [m_left, m_right] : [m_center]))
            other.SetActive(false);
        return this;
    }

    void Choose(Answer answer)
    {
        if (answer == m_right && Time.Now < m_readUntil)
            return;
        (Action? chosen, answer.Chosen) = (answer.Chosen, null);   // the next message may come before this one is gone
        SetStateCallBack(UIWindowManager.UIWindowState.Hide, () => chosen?.Invoke());
        Hide();
    }

    static string OrText(string text, string key) => text.Length > 0 ? text : LocalizationManager.GetLocalizationStr(key);
}
