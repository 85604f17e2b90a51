namespace Pebblewick;

/// <summary>
/// Asks how many stars the game deserves. Its other boards lead to the page of a store, and the last one pays for the way. Nothing opens them:
/// who gave all stars is asked for a review in another way, see <see cref="RateUsManager"/>.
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

    double m_time;
    int m_currentStar;
    bool m_countDown;

    /// <summary>The next tap on one of the buttons is the answer.</summary>
    bool m_clickedStar;

    protected override void OnPreShow()
    {
        firstBoard.SetActive(true);
        secondBoard.SetActive(false);
        thirdBoard.SetActive(false);
        m_close.SetActive(false);
        m_hand.SetActive(true);
        (m_time, m_countDown) = (Time.Real + ClosePause, true);
        ShowStars(m_stars.Length);
        (m_currentStar, m_clickedStar, m_rate.Interactable) = (0, false, false);
    }

    protected override void OnUpdate()
    {
        if (!m_countDown || Time.Real < m_time)
            return;
        m_countDown = false;
        m_close.SetActive(true);
        AgileManager.Mode2("ShowBlock", m_close).Play();
    }

    [Click("starbg{0..4}")]
    void OnClickStar(int index)
    {
        m_hand.SetActive(false);
        ShowStars(index + 1);
        (m_currentStar, m_clickedStar, m_rate.Interactable) = (index + 1, true, true);
    }

    void ShowStars(int count)
    {
        for (int i = 0; i < m_stars.Length; i++)
            m_stars[i].SetActive(i < count);
    }

    /// <summary>Takes the answer. Whoever has chosen no star must mean it: the first tap on the cross does nothing yet.</summary>
    [Click("RateBtn1"), Click("CloseBtn1")]
    void OnFirstClickRate()
    {
        if (!m_clickedStar)
        {
            m_clickedStar = true;
            return;
        }
        RateUsManager.Answer(m_currentStar);
        Windows.ClosePop();
    }

    [Click("CloseBtn2"), Click("CloseBtn3")]
    static void OnClickClose()
    {
        RateUsManager.EndAsking();
        Windows.ClosePop();
    }

    /// <summary>That is no answer, and the question comes again.</summary>
    protected override void OnBackKey() => Windows.ClosePop();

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
        GameRewardManager.Instance!.Append(MergeAppSettingData.Instance.rateReward!, "GoldRate").RefreshResources(true).Show(UIWindowManager.WindowMode.Pop);
    }
}
