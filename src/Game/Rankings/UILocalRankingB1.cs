/*
 * Shows both sides of the duel twice, as a card with points and as a boat on the water. Refresh
 * goes through the users, gives the player the left side and the rival the right, and starts each
 * from oldScore. ShowScore then moves card and boat together, from the same share of the level's
 * points, so they can't disagree.
 */
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>A duel of two boats, which sail away to the island. Only who is there first opens the chest.</summary>
public sealed class UILocalRankingB1() : LocalRankingPage(AllLocalRankingManager.EActivityType.B1)
{
    [Child("LeftRoot")] readonly Card m_left = null!;
    [Child("RightRoot")] readonly Card m_right = null!;
    [Child("CarLeft")] readonly Boat m_leftBoat = null!;
    [Child("CarRight")] readonly Boat m_rightBoat = null!;
    [Child("RankingBox")] readonly SceneObject m_chest = null!;

    protected override void Refresh(LocalRankingManager ranking)
    {
        // The side hangs on isSelf, not on the order of the list. There is one card for the rival,
        // so a third user would draw over the second.
        foreach (RankingUser user in ranking.Users)
        {
            (user.isSelf ? m_left : m_right).Refresh(ranking, user);
            (user.isSelf ? m_leftBoat : m_rightBoat).SetHead(ranking.GetUserHead(user));
            ShowScore(ranking, user, user.oldScore);
        }
    }

    protected override void ShowScore(LocalRankingManager ranking, RankingUser user, float score)
    {
        (user.isSelf ? m_left : m_right).ShowScore(score, ranking.GetCurrentLevelMaxScore());
        (user.isSelf ? m_leftBoat : m_rightBoat).SailTo(score / ranking.GetCurrentLevelMaxScore());
    }

    [Click("RankingBox")]
    protected override void ShowGoal() => ShowTips(Ranking?.GetRewards(0), m_chest.Transform, new(0, -190));

    /// <summary>
    /// The place makes no difference to the chest here.
    /// </summary>
    protected override string ChestOf(int place) => "rank-chest-1";

    sealed class Card : UIPart
    {
        [Child("Frame")] readonly Image m_frame = null!;
        [Child("Portrait")] readonly Image m_portrait = null!;
        [Child("Name")] readonly Label m_name = null!;
        [Child("Progerss")] readonly Slider m_progress = null!;
        [Child("ScoreText")] readonly Label m_score = null!;
        [Child("DebugBg")] readonly RankingDebug m_debug = null!;

        public void Refresh(LocalRankingManager ranking, RankingUser user)
        {
            m_frame.SetSprite(ranking.GetUserHeadFrame(user));
            m_portrait.SetSprite(ranking.GetUserHead(user));
            m_name.Text = ranking.GetUserName(user);
            m_debug.Refresh(ranking, user);
        }

        public void ShowScore(float score, int goal) => (m_score.Text, m_progress.Value) = ($"{(int)score}/{goal}", score / goal);
    }

    sealed class Boat : UIPart
    {
        /// <summary>At the island, seen from the start: how near to the middle, how high, and how small.</summary>
        const float FarSide = .36f, FarHeight = 850, FarScale = .46f;

        [Child("Pin")] readonly Image m_head = null!;
        Vector2 m_start;

        /// <summary>
        /// The place from the layout is kept before the boat first moves. SailTo reckons from it
        /// each time, so repeated calls don't add up.
        /// </summary>
        protected override void OnCreate() => m_start = Object.Rect.AnchoredPosition;

        public void SetHead(string head) => m_head.SetSprite(head);

        /// <param name="part">From 0 to 1. What is far away seems to move slowly.</param>
        public void SailTo(float part)
        {
            // The size shrinks as with distance, from 1 at the start to .46 at the island, and
            // away turns that into 0 to 1. At half the points the scale is about .63 and away
            // about .68: the boat has climbed some 582 of the 850, and the second half covers the
            // rest.
            float scale = 1 / (1 + part * (1 / FarScale - 1)), away = (1 - scale) / (1 - FarScale);
            Object.Transform.LocalScale = new(scale);
            // At the island X is .36 of its starting value, so boats on either side of the middle
            // draw closer to it.
            Object.Rect.AnchoredPosition = m_start + new Vector2(m_start.X * (FarSide - 1) * away, FarHeight * away);
        }
    }
}
