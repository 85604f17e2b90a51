/*
 * Shows how long the bonus will last, with an explanation on demand, and starts the countdown
 * through TaskDailyRewardManager once the window is gone.
 */
namespace Pebblewick;

/// <summary>Tells that orders bring more for a while. That begins when the window is closed.</summary>
public sealed class UITaskDailyReward : UIWindow
{
    /// <summary>Seconds after which the explanation hides by itself.</summary>
    const float m_interval = 5;

    [Child("m_textTime")] Label m_textTime = null!;
    [Child("m_panelTip")] SceneObject m_panelTip = null!;
    float m_hideTime;

    protected override void OnPreShow()
    {
        m_panelTip.SetActive(false);
        // OnLeave must take this off again, or the event would keep calling a closed window.
        TouchEventManager.OnTouchBegin += HideTip;
        // The whole duration, in minutes, as this window starts the countdown only in OnGone.
        m_textTime.Text = TimeSpan.FromMinutes(TaskDailyRewardSettingData.Instance.duration).GetCountdownStr();
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideTip;

    protected override void OnUpdate()
    {
        if (m_panelTip.ActiveSelf && Time.Now >= m_hideTime)
            m_panelTip.SetActive(false);
    }

    void HideTip(Finger finger) => m_panelTip.SetActive(false);

    [Click("m_buttonTip")]
    void OnClickTip()
    {
        // Each tap sets the time anew, so the explanation stays five seconds from the last one.
        m_hideTime = Time.Now + m_interval;
        m_panelTip.SetActive(true);
    }

    [Click("m_buttonCollect")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnGone() => TaskDailyRewardManager.Instance!.StartCountDown();
}
