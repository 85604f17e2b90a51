namespace Pebblewick;

/// <summary>Tells what has to be read: its only button can't be used at once. It opens as a pop.</summary>
public sealed class UIGameNotice : UIWindow
{
    const float ReadingSeconds = 5;

    [Child("TextTips")] Label m_textTips = null!;
    [Child("ButtonSure")] Button m_buttonSure = null!;
    [Child("ButtonText")] Label m_buttonText = null!;
    Action? m_onSure;
    float m_readUntil;

    /// <summary>What the button says; -1: that the player may go on.</summary>
    int m_shownSeconds;

    /// <param name="action">Runs once, when the player has read it.</param>
    public void SetData(string text, Action? action)
    {
        (m_textTips.Text, m_onSure) = (text, action);
        Wait();
    }

    protected override void OnPreShow() => Wait();

    void Wait()
    {
        m_readUntil = Time.Now + ReadingSeconds;
        ShowSeconds((int)ReadingSeconds);
    }

    protected override void OnUpdate()
    {
        float left = m_readUntil - Time.Now;
        int seconds = left > 0 ? (int)left : -1;
        if (seconds != m_shownSeconds)
            ShowSeconds(seconds);
    }

    void ShowSeconds(int seconds)
    {
        m_shownSeconds = seconds;
        m_buttonSure.Interactable = seconds < 0;
        m_buttonText.Text = seconds < 0 ? LocalizationManager.GetLocalizationStr("UI_Btn_OK") : TimeUnits.Seconds(seconds);
    }

    [Click("ButtonSure")]
    protected override void OnBackKey()
    {
        if (Time.Now >= m_readUntil)
            Windows.ClosePop();
    }

    protected override void OnGone() => SafeCall.Call(ref m_onSure);
}
