namespace Pebblewick;

/// <summary>A window of a ranking, which has its title and tells how long it runs. It goes when the ranking is over.</summary>
public abstract class LocalRankingWindow : UIWindow
{
    [Child("TitleTxt")] readonly Label m_title = null!;
    [Child("RankingClock")] readonly SceneObject m_clock = null!;
    [Child("TextRefreshCd")] readonly Label m_countdown = null!;
    float m_time;

    /// <summary>Which of the rankings of its format it shows; 0 for none.</summary>
    int m_shown;

    public abstract LocalRankingManager? Ranking { get; }
    public override bool IsOutdated => m_shown != 0 && !(Ranking is { IsActive: true } ranking && ranking.CurrentData.activeTimes == m_shown);

    /// <summary>There is a ranking, and the window shows it.</summary>
    protected abstract void Refresh(LocalRankingManager ranking);

    protected virtual TimeSpan GetTime(LocalRankingManager ranking) => ranking.GetLeftTime();

    protected override void OnPreShow()
    {
        (m_time, m_shown) = (0, 0);
        if (Ranking is not { IsActive: true } ranking)
            return;
        m_shown = ranking.CurrentData.activeTimes;
        m_title.Text = ranking.GetSkinStr("UI_Title");
        ChangeSkinMono.ChangeSkinImage(transform.Object, ranking);
        Refresh(ranking);
    }

    protected override void OnUpdate()
    {
        if (Time.Now < m_time || m_shown == 0 || Ranking is not { } ranking)
            return;
        m_time = Time.Now + 1;
        if (!IsOutdated)
        {
            TimeSpan left = GetTime(ranking);
            m_clock.SetActive(left > TimeSpan.Zero);   // a result waits for the player without one
            m_countdown.Text = left.GetCountdownStr();
        }
        else if (Windows.CurrentPop == this)
            Windows.ClosePop();
    }

    protected override void OnBackKey() => Windows.ClosePop();
}
