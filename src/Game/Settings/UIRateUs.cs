namespace Pebblewick;

/// <summary>
/// Asks how many stars the game deserves. Who gave all of them is later led to the store, where that has a page of the game, and may get
/// something for the way.
/// </summary>
public sealed class UIRateUs : UIWindow
{
    /// <summary>Seconds after which the question can be closed.</summary>
    const float ClosePause = 3;

    [Child("FirstBoard")] SceneObject firstBoard = null!;
    [Child("SecondBoard")] SceneObject secondBoard = null!;
    [Child("ThirdBoard")] SceneObject thirdBoard = null!;
    [Child("Star{0..4}")] SceneObject[] m_stars = null!;
    [Child("Hand")] SceneObject m_hand = null!;
    [Child("CloseBtn1")] SceneObject m_close = null!;
    [Child("RateBtn1")] Button m_rate = null!;
    [Child("Reward")] UIRewardItemModule m_reward = null!;

    double m_time;
    int m_currentStar;
    bool m_countDown;

    static MergeReward? Reward => MergeAppSettingData.Instance.rateReward;

    protected override void OnPreShow()
    {
        bool asksForStars = !RateUsManager.HasStars;
        firstBoard.SetActive(asksForStars);
        secondBoard.SetActive(!asksForStars && Reward == null);
        thirdBoard.SetActive(!asksForStars && Reward != null);
        if (Reward != null)
            m_reward.Refresh(Reward);
        m_close.SetActive(false);
        m_hand.SetActive(true);
        (m_time, m_countDown) = (Time.Real + ClosePause, asksForStars);
        ShowStars(0);
    }

    protected override void OnUpdate()
    {
        if (!m_countDown || Time.Real < m_time)
            return;
        m_countDown = false;
        m_close.SetActive(true);
        AgileManager.Mode2("UI_Btn_Show", m_close).Play();
    }

    [Click("starbg{0..4}")]
    void OnClickStar(int index)
    {
        m_hand.SetActive(false);
        ShowStars(index + 1);
    }

    void ShowStars(int count)
    {
        m_currentStar = count;
        for (int i = 0; i < m_stars.Length; i++)
            m_stars[i].SetActive(i < count);
        m_rate.Interactable = count > 0;
    }

    /// <summary>Whoever closes a question has answered it, too.</summary>
    [Click("RateBtn1"), Click("CloseBtn1"), Click("CloseBtn2"), Click("CloseBtn3")]
    protected override void OnBackKey()
    {
        if (RateUsManager.HasStars)
            RateUsManager.EndAsking();
        else
            RateUsManager.Answer(m_currentStar);
        Windows.ClosePop();
    }

    [Click("RateBtn2")]
    void OnSecondClickRate()
    {
        RateUsManager.GoToStore();
        Windows.ClosePop();
    }

    [Click("RateBtn3")]
    void OnThirdClickRate()
    {
        OnSecondClickRate();
        GameRewardManager.Instance!.Append(Reward!, "GoldRate").RefreshResources(true).Show(UIWindowManager.WindowMode.Pop);
    }
}
