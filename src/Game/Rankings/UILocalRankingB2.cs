/*
 * Fills five lanes from the ranking's users, in list order, and turns each score into a position
 * along the track. Refresh puts a lane at the user's oldScore; the ShowScore override then moves a
 * single lane whenever it is called with a newer score. OnShowOver starts a delayed check that may
 * open the rules, and hasPopHelp in the ranking's CurrentData keeps that from happening twice.
 */
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>A race of five on horses. Who has all points of the level is in the goal, and the first of them take the chests.</summary>
public sealed class UILocalRankingB2() : LocalRankingPage(AllLocalRankingManager.EActivityType.B2)
{
    /// <summary>Seconds until the rules come by themselves, the first time.</summary>
    const float HelpSeconds = 1.5f;

    [Child("Lane{1..5}")] readonly Lane[] m_lanes = null!;
    [Child("ScoreTotal")] readonly Label m_goal = null!;
    [Child("ButtonReward_{1..3}")] readonly SceneObject[] m_chests = null!;

    protected override void Refresh(LocalRankingManager ranking)
    {
        m_goal.Text = $"{ranking.GetCurrentLevelMaxScore()}";
        // Bounded by both counts, so fewer users than lanes leave the remaining lanes untouched,
        // and more users are not drawn.
        for (int i = 0; i < m_lanes.Length && i < ranking.Users.Count; i++)
            m_lanes[i].Refresh(ranking, ranking.Users[i]);
    }

    protected override void OnShowOver()
    {
        base.OnShowOver();
        // The pattern also fails when Ranking is null, so no timer is started without an active
        // ranking.
        if (Ranking is { IsActive: true, CurrentData.hasPopHelp: false })
            Timer.AddDelayFunc(HelpSeconds, ShowRules);
    }

    /// <summary>Shows the rules once. Who has left before is told the next time.</summary>
    void ShowRules()
    {
        // Everything is asked again, because in the 1.5 seconds another window may have come on
        // top, an animation may be running, or the ranking may have ended.
        if (Windows.CurrentPop != this || m_isPlaying || Ranking is not { IsActive: true, CurrentData: { hasPopHelp: false } record })
            return;
        record.hasPopHelp = true;
        OnHelp();
    }

    protected override void ShowScore(LocalRankingManager ranking, RankingUser user, float score)
    {
        // IndexOf gives -1 for a user who is not in the list, and a user beyond the fifth has no
        // lane; both are passed over.
        if (ranking.Users.IndexOf(user) is >= 0 and var lane && lane < m_lanes.Length)
            m_lanes[lane].ShowScore(ranking, score);
    }

    /// <summary>
    /// place counts from 0 here, as it indexes m_chests.
    /// </summary>
    [Click("ButtonReward_{1..3}")]
    void ShowReward(int place) => ShowTips(Ranking?.GetRewards(place), m_chests[place].Transform, new(0, -190));

    protected override IEnumerable<SceneObject> Heads => m_lanes.Select(static lane => lane.Head);

    protected override string ChestOf(int place) => $"rank-chest-{place}";

    sealed class Lane : UIPart
    {
        /// <summary>How far the horse runs on.</summary>
        const float BeyondGoal = 60;

        [Child("Portrait")] readonly Image m_portrait = null!;
        [Child("Face")] readonly Image m_face = null!;
        [Child("Name")] readonly Label m_name = null!;
        [Child("NameBg")] readonly Image m_nameBg = null!;
        [Child("Rider")] readonly Image m_rider = null!;
        [Child("Horse")] readonly Image m_horse = null!;
        [Child("Runner")] readonly RectTransform m_runner = null!;
        [Child("ScoreText")] readonly Label m_score = null!;
        [Child("Medal")] readonly Image m_medal = null!;
        [Child("DebugBg")] readonly RankingDebug m_debug = null!;

        public SceneObject Head => m_face.Object;

        public void Refresh(LocalRankingManager ranking, RankingUser user)
        {
            string head = ranking.GetUserHead(user);
            m_portrait.SetSprite(head);
            m_rider.SetSprite(head);
            m_name.Text = ranking.GetUserName(user);
            m_face.SetSprite(ranking.GetUserHeadFrame(user));
            m_nameBg.SetSprite(user.isSelf ? "derby-name-you" : "derby-name");
            m_horse.SetSprite(user.isSelf ? "derby-horse-you" : $"derby-horse-{user.id}");
            m_medal.SetActive(GameApp.DevelopMode || user.ranking <= ranking.GetCurrentRewardUserCount());
            // The clamp keeps the sprite name within the three medals: in develop mode place 5
            // shows its medal too, as rank-medal-3.
            m_medal.SetSprite($"rank-medal-{Math.Clamp(user.ranking, 1, 3)}");
            m_debug.Refresh(ranking, user);
            ShowScore(ranking, user.oldScore);
        }

        public void ShowScore(LocalRankingManager ranking, float score)
        {
            m_score.Text = $"{(int)score}";
            // The share of the level that is done, used as the runner's horizontal anchor: 150 of
            // 200 points give .75.
            float way = Math.Min(1, score / ranking.GetCurrentLevelMaxScore());   // a new table may have made the level shorter
            (m_runner.AnchorMin, m_runner.AnchorMax) = (m_runner.AnchorMin with { X = way }, m_runner.AnchorMax with { X = way });
            // Below the goal the anchor alone places the runner; from way 1 on it stands 60
            // further.
            m_runner.AnchoredPosition = m_runner.AnchoredPosition with { X = way < 1 ? 0 : BeyondGoal };
        }
    }
}
