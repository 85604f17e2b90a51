/*
 * Adds up to four other users to what the base notice shows, and offers the close button only for
 * rankings with rounds. The mask and the close button both end in the base class's back key
 * handling.
 */
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>Shows some of those who take part.</summary>
public sealed class UILocalRankingNotice : LocalRankingNotice
{
    [Child("Other{1..4}")] readonly Other[] m_others = null!;
    [Child("ButtonClose")] readonly SceneObject m_close = null!;

    protected override void Refresh(LocalRankingManager ranking)
    {
        base.Refresh(ranking);
        m_close.SetActive(ranking.HasRounds);   // else there is nothing to decide
        RankingUser[] others = [.. ranking.Users.Where(static user => !user.isSelf)];
        for (int i = 0; i < m_others.Length; i++)
        {
            // Slots without a user are hidden, and shown again when a later refresh has one: two
            // others leave slots three and four empty.
            m_others[i].SetActive(i < others.Length);
            if (i < others.Length)
                m_others[i].Refresh(ranking, others[i]);
        }
    }

    [Click("ButtonMask"), Click("ButtonClose")]
    protected override void OnBackKey() => base.OnBackKey();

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
