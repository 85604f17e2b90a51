namespace Pebblewick;

/// <summary>Asks how many stars the game deserves.</summary>
public sealed class UIRateUs : UIWindow
{
    /// <summary>Seconds after which the question can be closed.</summary>
    const float ClosePause = 3;

    [Child("Star{0..4}")] SceneObject[] m_stars = null!;
    [Child("Hand")] SceneObject m_hand = null!;
    [Child("CloseBtn1")] SceneObject m_close = null!;

    double m_time;
    int m_currentStar;
    bool m_clickedStar, m_countDown;

    protected override void OnPreShow()
    {
        m_close.SetActive(false);
        m_hand.SetActive(true);
        (m_time, m_countDown) = (Time.Real + ClosePause, true);
        (m_currentStar, m_clickedStar) = (0, false);
        ShowStars(m_stars.Length);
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
        (m_currentStar, m_clickedStar) = (index + 1, true);
        ShowStars(m_currentStar);
    }

    void ShowStars(int count)
    {
        for (int i = 0; i < m_stars.Length; i++)
            m_stars[i].SetActive(i < count);
    }

    /// <summary>Who has chosen nothing yet may have missed it, so only the second tap counts.</summary>
    [Click("RateBtn1"), Click("CloseBtn1")]
    void OnFirstClickRate()
    {
        if (!m_clickedStar)
        {
            m_clickedStar = true;
            return;
        }
        RateUsManager.Answer(m_currentStar);
        OnBackKey();
    }

    protected override void OnBackKey() => Windows.ClosePop();
}
