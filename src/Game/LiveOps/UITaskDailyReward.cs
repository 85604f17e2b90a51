namespace Pebblewick;

/// <summary>Tells that orders bring more for a while. That begins when the window is closed.</summary>
public sealed class UITaskDailyReward : UIWindow
{
    /// <summary>Seconds after which the explanation hides by itself.</summary>
    const float m_interval = 5;

    [Child("m_textTime")] Label m_textTime = null!;
    [Child("m_panelTip")] SceneObject m_panelTip = null!;
    float m_hideTime;

    /// <summary>It runs already, and the player looks how long. The window goes with it.</summary>
    bool m_isRunning;

    static TaskDailyRewardManager Manager => TaskDailyRewardManager.Instance!;

    protected override void OnPreShow()
    {
        m_isRunning = false;
        m_panelTip.SetActive(false);
        TouchEventManager.OnTouchBegin += HideTip;
        ShowTime();
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideTip;

    protected override void OnUpdate()
    {
        if (m_panelTip.ActiveSelf && Time.Now >= m_hideTime)
            m_panelTip.SetActive(false);
        m_isRunning |= Manager.IsActive();
        if (!m_isRunning || Manager.IsActive())
            ShowTime();
        else if (Windows.CurrentPop == this)
            OnBackKey();
    }

    /// <summary>What is left if it runs already, else how long it will last.</summary>
    void ShowTime() => m_textTime.Text = Manager.IsActive() ? Manager.GetCountdownStr() : TimeSpan.FromMinutes(TaskDailyRewardSettingData.Instance.duration).GetCountdownStr();

    void HideTip(Finger finger) => m_panelTip.SetActive(false);

    [Click("m_buttonTip")]
    void OnClickTip()
    {
        m_hideTime = Time.Now + m_interval;
        m_panelTip.SetActive(true);
    }

    [Click("m_buttonCollect")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnGone() => TaskDailyRewardManager.Instance!.StartCountDown();
}
