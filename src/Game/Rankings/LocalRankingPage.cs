using static Pebblewick.AllLocalRankingManager;

namespace Pebblewick;

/// <summary>The main window of a format: where all stand. It shows first what has happened since it was seen last, and then what follows from it.</summary>
public abstract class LocalRankingPage(EActivityType format) : LocalRankingWindow
{
    protected const float ScoreSeconds = 1;

    /// <summary>What is always seen of a page.</summary>
    const float PageWidth = 1060;

    const float TipSeconds = 3;

    [Child("RewardTip")] readonly SceneObject m_tip = null!;
    [Child("RewardTip/Item{1..4}")] readonly UIRewardItemModule[] m_tipItems = null!;
    float m_tipTime;

    /// <summary>Points are counted up, or a reward is on its way.</summary>
    protected bool m_isPlaying;

    public override LocalRankingManager? Ranking => Instance?.GetLocalRankingManager(format);

    protected override void OnPreShow()
    {
        m_tip.SetActive(false);
        m_isPlaying = false;
        if (Ranking is { IsActive: true } ranking)
        {
            ranking.UpdateRobot();
            ranking.CurrentData.hasPopUpStart |= ranking.HasConfirmStart;
        }
        base.OnPreShow();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now >= m_tipTime)
            m_tip.SetActive(false);
    }

    [Click("BtnTips")]
    void OnHelp()
    {
        if (!m_isPlaying && Ranking is { IsActive: true } ranking)
            ranking.UI.ShowUIHelp();
    }

    [Click("ButtonClose")]
    protected override void OnBackKey()
    {
        if (!m_isPlaying)
            base.OnBackKey();
    }

    /// <summary>Tells for a while what something brings.</summary>
    protected void ShowTips(MergeRewards? rewards, Transform at, Vector2 offset)
    {
        if (rewards == null)
            return;
        UIRewardItemModule.ShowRewards(m_tipItems, rewards.mergeRewards);
        m_tip.SetActive(true);
        m_tip.Transform.Position = at.Position;
        Vector2 place = m_tip.Rect.AnchoredPosition + offset;
        float most = (PageWidth - m_tip.Rect.Width) / 2;
        m_tip.Rect.AnchoredPosition = place with { X = Math.Clamp(place.X, -most, most) };
        m_tipTime = Time.Now + TipSeconds;
    }

    /// <summary>Goes on to what follows from the points, if anything does.</summary>
    protected void CheckStateChange()
    {
        m_isPlaying = false;
        if (Ranking is not { IsActive: true } ranking)
            return;
        if (ranking.IsUserWin())
            DoGetReward(ranking);
        else if (ranking.IsRobotWin())
        {
            ranking.DoRobotWin();
            Windows.ClosePop();
            ranking.UI.ShowUIRobotWin();
        }
    }

    /// <summary>Gives what the level brings; when it has been seen, the next one begins.</summary>
    /// <param name="chest">The chest out of which it comes; null without one.</param>
    protected static void DoGetReward(LocalRankingManager ranking, string? chest = null)
    {
        if (!ranking.TakeReward())
        {
            Windows.ClosePop();
            GoOn();
            return;
        }
        GameRewardManager.Instance!.OnAllComplete(GoOn);
        if (chest == null)
            GameRewardManager.Instance.Show(UIWindowManager.WindowMode.Pop);
        else
            Windows.Pop<UILocalRankingReward>(window => window.SetIcon(chest));

        void GoOn()
        {
            if (ranking is { IsActive: true } && !ranking.IsUserWinAll())
                ranking.UI.ShowUILevelUp();
        }
    }
}
