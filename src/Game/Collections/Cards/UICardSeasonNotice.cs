namespace Pebblewick;

/// <summary>A notice about the season that runs: its name, and the time until it ends.</summary>
public abstract class UICardSeasonNotice : UIWindow
{
    [Child("m_textTitle")] readonly Label m_textTitle = null!;
    [Child("m_textTime")] readonly Label m_textTime = null!;
    float m_nextTime;

    protected static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow()
    {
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
}
