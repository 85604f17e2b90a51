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

    [Click("ButtonClose")]
    protected override void OnBackKey() => base.OnBackKey();

    /// <summary>Without a time the others begin, whether the player looks on or not.</summary>
    protected override void OnGone()
    {
        if (!m_isConfirmed && Ranking is { HasRounds: false } ranking)
            ranking.DoConfirmStart();
    }
}
