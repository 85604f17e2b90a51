namespace Pebblewick;

/// <summary>The player may collect cards from now on, and gets a package to begin with. It also tells of his first season, so that no second window has to.</summary>
public sealed class UICardSeasonUnlock : UIWindow
{
    [Child("m_textTitle")] readonly Label m_textTitle = null!;
    [Child("m_textTime")] readonly Label m_textTime = null!;
    float m_nextTime;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow()
    {
        Manager.SetUnlockTold();
        m_textTitle.Text = Manager.GetSeasonName();
        m_nextTime = 0;
    }

    protected override void OnUpdate()
    {
        if (Time.Now < m_nextTime)
            return;
        m_nextTime = Time.Now + 1;
        m_textTime.Text = Manager.GetSeasonCountdownStr();
    }

    [Click("m_buttonMask"), Click("m_buttonOK")]
    protected override void OnBackKey() => Windows.ClosePop();
}
