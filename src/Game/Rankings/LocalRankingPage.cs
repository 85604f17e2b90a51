using static Pebblewick.AllLocalRankingManager;
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>The main window of a format: where all stand. It shows first what has happened since it was seen last, and then what follows from it.</summary>
public abstract class LocalRankingPage(EActivityType format) : LocalRankingWindow
{
    const float ScoreSeconds = 1;

    /// <summary>What is always seen of a page.</summary>
    const float PageWidth = 1060;

    /// <summary>What the player plays for is shown so long. A tip that he opens stays.</summary>
    const float GoalSeconds = 2;

    /// <summary>What a tip is wide for each reward and around them, and how far its tail stands out.</summary>
    const float TipCell = 140, TipEdge = 44, TailLength = 14;

    /// <summary>Seconds between two who introduce themselves.</summary>
    const float HeadPause = .1f;

    [Child("RewardTip")] readonly SceneObject m_tip = null!;
    [Child("RewardTip/Item{1..4}")] readonly UIRewardItemModule[] m_tipItems = null!;
    [Child("RewardTip/Tail")] readonly RectTransform m_tail = null!;
    float m_tipTime;

    [Child("Hint")] readonly Label? m_hint = null;

    /// <summary>For developers.</summary>
    [Child("DebugLevel")] readonly Label? m_debugLevel = null;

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
            if (m_hint != null)
                m_hint.Text = LocalizationManager.GetLocalizationStr(ranking.UI.HintKey);
            if (m_debugLevel != null)
                m_debugLevel.Text = GameApp.DevelopMode ? $"Level: {ranking.GetCurrentLevel() + 1}/{ranking.GetMaxLevel()}" : "";
        }
        base.OnPreShow();
        foreach (SceneObject head in Heads)
            head.Transform.LocalScale = Ranking is { IsActive: true, CurrentData.hasShowHeadAnim: false } ? default : Vector3.One;
    }

    /// <summary>Everybody's picture, which come one after another when a level is seen first.</summary>
    protected virtual IEnumerable<SceneObject> Heads => [];

    protected void ShowHeads(LocalRankingUserData record)
    {
        if (record.hasShowHeadAnim)
            return;
        record.hasShowHeadAnim = true;
        float delay = 0;
        foreach (SceneObject head in Heads)
            AgileManager.Mode2("UILocalRanking_Head_Show", head).Delay(delay += HeadPause).Play();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Time.Now >= m_tipTime)
            m_tip.SetActive(false);
    }

    /// <summary>Shows points of somebody, on their way from the old ones to the new.</summary>
    protected virtual void ShowScore(LocalRankingManager ranking, RankingUser user, float score) { }

    /// <summary>Tells at first for what the player plays.</summary>
    protected virtual void ShowGoal() { }

    /// <summary>The chest in which the reward of a place comes; null where it comes without one.</summary>
    protected virtual string? ChestOf(int place) => null;

    protected override void OnShowOver()
    {
        if (Ranking is not { IsActive: true } ranking)
            return;
        ShowHeads(ranking.CurrentData);
        if (!ranking.IsUserWin() && !ranking.IsRobotWin())
        {
            ShowGoal();
            m_tipTime = Time.Now + GoalSeconds;
        }
        m_isPlaying = true;
        RankingUser[] users = [.. ranking.Users];
        float seconds = Array.Exists(users, static user => user.oldScore != user.score) ? ScoreSeconds : 0;
        Tween.Value(0, 1, seconds, part =>
        {
            foreach (RankingUser user in users)
                ShowScore(ranking, user, user.oldScore + (user.score - user.oldScore) * part);
        }).Ease(Ease.Flash).OnComplete(() =>
        {
            foreach (RankingUser user in users)
                user.oldScore = user.score;
            m_isPlaying = false;
            if (Windows.CurrentPop == this && ranking.IsActive)
                CheckStateChange(ranking);
        }).Play();
    }

    protected override void OnLeave() => Windows.Hide<UILocalRankingHelp>();

    /// <summary>Comes back when another window took its place, or its map went, before the player had what he won. Who closes it himself finds it behind its button.</summary>
    protected override void OnGone()
    {
        bool isReplaced = !Windows.CanOpen || Windows.CurrentPop?.PopFrom == this;
        if (Ranking is { IsActive: true } ranking && (isReplaced && ranking.IsUserWin() || ranking.IsRoundTimeout))
            ranking.UI.DoAutoPopUI();
    }

    [Click("BtnTips")]
    protected void OnHelp()
    {
        if (!m_isPlaying && Ranking is { IsActive: true } ranking)
            ranking.UI.ShowUIHelp();
    }

    [Click("ButtonClose")]
    protected override void OnBackKey()
    {
        if (!m_isPlaying && !HideTips())
            base.OnBackKey();
    }

    [Click("TipsMask")]
    void OnClickTipsMask() => HideTips();

    /// <returns>Whether there were any.</returns>
    protected bool HideTips()
    {
        bool wereShown = m_tip.ActiveSelf;
        m_tip.SetActive(false);
        return wereShown;
    }

    /// <summary>Tells what something brings.</summary>
    protected void ShowTips(MergeRewards? rewards, Transform at, Vector2 offset)
    {
        if (rewards == null)
            return;
        UIRewardItemModule.ShowRewards(m_tipItems, rewards.mergeRewards);
        m_tip.SetActive(true);
        m_tip.Rect.Width = TipEdge + TipCell * Math.Min(rewards.mergeRewards.Count, m_tipItems.Length);
        m_tip.Transform.Position = at.Position;
        float aim = m_tip.Rect.AnchoredPosition.X;
        Vector2 place = m_tip.Rect.AnchoredPosition + offset;
        float most = (PageWidth - m_tip.Rect.Width) / 2;
        m_tip.Rect.AnchoredPosition = place with { X = Math.Clamp(place.X, -most, most) };
        m_tipTime = float.PositiveInfinity;
        PointBack(offset, aim - m_tip.Rect.AnchoredPosition.X);
    }

    /// <summary>Puts the tail on the side of what the tip tells about.</summary>
    void PointBack(Vector2 offset, float aside)
    {
        bool isBeside = offset.X != 0;
        Vector2 edge = new Vector2(m_tip.Rect.Width, m_tip.Rect.Height) / 2 + new Vector2(TailLength);
        m_tail.AnchoredPosition = isBeside ? new(-edge.X, 0) : new(aside, offset.Y < 0 ? edge.Y : -edge.Y);
        m_tail.LocalAngles = new(0, 0, isBeside ? -90 : offset.Y < 0 ? 180 : 0);
    }

    /// <summary>Goes on to what follows from the points, if anything does.</summary>
    protected virtual void CheckStateChange(LocalRankingManager ranking)
    {
        if (ranking.IsUserWin())
            DoGetReward(ranking);
        else if (ranking.IsRobotWin())
        {
            ranking.DoRobotWin();
            ranking.UI.ShowUIRobotWin();
        }
    }

    /// <summary>Gives what the player's place brings; when he has seen it, the next level begins.</summary>
    protected void DoGetReward(LocalRankingManager ranking)
    {
        string? chest = ChestOf(ranking.Place);
        bool hasWon = ranking.TakeReward();
        if (!hasWon)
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
            if (ranking.GetLeftTime() > TimeSpan.Zero && !ranking.IsUserWinAll())
                ranking.UI.ShowUILevelUp(hasWon);
        }
    }
}
