using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>Tells that a level begins, and with whom. Where rounds have a time, the player says when.</summary>
public class UILocalRankingNotice : LocalRankingWindow
{
    [Child("TextTip")] readonly Label m_tip = null!;
    [Child("Other{1..4}")] readonly Other[] m_others = null!;
    LocalRankingManager? m_ranking;
    LocalRankingUI.ENoticeType m_type;

    public override LocalRankingManager? Ranking => m_ranking;

    public void SetType(LocalRankingManager ranking, LocalRankingUI.ENoticeType type) => (m_ranking, m_type) = (ranking, type);

    protected override void Refresh(LocalRankingManager ranking)
    {
        m_tip.Text = LocalizationManager.GetLocalizationStr($"{ranking.ActivityType}_NoticeContent_{m_type}");
        RankingUser[] others = [.. ranking.Users.Where(static user => !user.isSelf)];
        for (int i = 0; i < m_others.Length; i++)
        {
            m_others[i].SetActive(i < others.Length);
            if (i < others.Length)
                m_others[i].Refresh(ranking, others[i]);
        }
    }

    [Click("BtnOK")]
    void OnConfirm()
    {
        if (Ranking is not { IsActive: true } ranking)
            return;
        ranking.DoConfirmStart();
        ranking.UI.ShowUI();
    }

    /// <summary>Without a time the others begin, whether the player looks on or not.</summary>
    [Click("ButtonClose")]
    protected override void OnBackKey()
    {
        if (Ranking is { HasRounds: false } ranking)
            ranking.DoConfirmStart();
        base.OnBackKey();
    }

    sealed class Other : UIPart
    {
        [Child("Portrait")] readonly Image m_portrait = null!;
        [Child("Name")] readonly Label m_name = null!;

        public void Refresh(LocalRankingManager ranking, RankingUser user)
        {
            m_portrait.SetSprite(ranking.GetUserHead(user));
            m_name.Text = ranking.GetUserName(user);
        }
    }
}
