/*
 * Announces a season and counts down to its end. Showing it calls SetPopOpen on the manager and
 * writes the name; updates then rewrite the remaining time about once a second.
 */
namespace Pebblewick;

/// <summary>A season has begun: its name, and the time until it ends.</summary>
public sealed class UICardSeasonStart : UIWindow
{
    [Child("m_textTitle")] readonly Label m_textTitle = null!;
    [Child("m_textTime")] readonly Label m_textTime = null!;
    float m_nextTime;

    static CardSeasonManager Manager => CardSeasonManager.Instance!;

    protected override void OnPreShow()
    {
        Manager.SetPopOpen();
        m_textTitle.Text = Manager.GetSeasonName();
        // Zero makes the first update write the time at once, even if an earlier showing left a
        // later time here.
        m_nextTime = 0;
    }

    protected override void OnUpdate()
    {
        if (Time.Now < m_nextTime)
            return;
        m_nextTime = Time.Now + 1;
        m_textTime.Text = Manager.GetSeasonCountdownStr();
    }

    [Click("m_buttonOpen"), Click("m_buttonHelp")]
    static void OpenSeason() => Windows.Pop<UICardSeason>();

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
