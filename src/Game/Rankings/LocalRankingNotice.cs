namespace Pebblewick;

/// <summary>Tells that a level begins, and why. Where rounds have a time, the player says when.</summary>
public abstract class LocalRankingNotice : LocalRankingWindow
{
    [Child("TextTip")] readonly Label m_tip = null!;
    LocalRankingManager? m_ranking;
    LocalRankingUI.ENoticeType m_type;
    bool m_isConfirmed;

    public override LocalRankingManager? Ranking => m_ranking;

    public void SetType(LocalRankingManager ranking, LocalRankingUI.ENoticeType type) => (m_ranking, m_type, m_isConfirmed) = (ranking, type, false);

    protected override void Refresh(LocalRankingManager ranking) =>
        m_tip.Text = LocalizationManager.GetLocalizationStr($"{ranking.ActivityType}_NoticeContent_{m_type}");

    [Click("BtnOK")]
    protected virtual void OnConfirm()
    {
        if (Ranking is not { IsActive: true } ranking)
            return;
        m_isConfirmed = true;
        ranking.DoConfirmStart();
        ranking.UI.ShowUI();
    }

    /// <summary>Without a time the level begins however the notice is closed.</summary>
    protected override void OnBackKey()
    {
        if (Ranking is { IsActive: true, HasRounds: false })
            OnConfirm();
        else
            base.OnBackKey();
    }

    /// <summary>Another window took its place, or its map went. The others begin all the same.</summary>
    protected override void OnGone()
    {
        if (m_isConfirmed || Ranking is not { IsActive: true, HasRounds: false } ranking)
            return;
        ranking.DoConfirmStart();
        ranking.UI.ShowUILater();
    }
}
