/*
 * Draws how near the player is to the end of the current stage, as a text, a bar and a figure that
 * walks along the path. Refresh lays out the stages for the current level, then calls ShowScore
 * with oldScore, so the window starts from the points it showed last. ShowScore keeps no state of
 * its own: it places everything anew from the level and the points it is given.
 */
namespace Pebblewick;

/// <summary>A path of stages up to a light. The player walks it alone, and each stage brings something.</summary>
public sealed class UILocalRankingA1() : LocalRankingPage(AllLocalRankingManager.EActivityType.A1)
{
    [Child("LevelTxt")] readonly Label m_level = null!;
    [Child("ScoreText")] readonly Label m_score = null!;
    [Child("Progerss")] readonly Slider m_progress = null!;
    [Child("RewardIcon")] readonly UIRewardItemModule m_reward = null!;
    [Child("Stage{1..6}")] readonly Stage[] m_stages = null!;
    [Child("Walker")] readonly SceneObject m_walker = null!;
    [Child("Walker/Head")] readonly Image m_head = null!;
    [Child("Start")] readonly SceneObject m_start = null!;
    [Child("FinalChest")] readonly SceneObject m_chest = null!;

    protected override void Refresh(LocalRankingManager ranking)
    {
        int level = ranking.GetCurrentLevel();
        // Levels count from 0, the text from 1. Without the cap, a level of 6 in a ranking of 6
        // would read 7/6.
        m_level.Text = $"{LocalizationManager.GetLocalizationStr("UI_Stage")} {Math.Min(level + 1, ranking.GetMaxLevel())}/{ranking.GetMaxLevel()}";
        for (int i = 0; i < m_stages.Length; i++)
            m_stages[i].Refresh(i, level, ranking.GetMaxLevel());
        if (ranking.GetRewards() is { } rewards)
            m_reward.Refresh(rewards.mergeRewards[0]);
        m_head.SetSprite(SkinManager.Instance!.GetHeadIcon());
        ShowScore(ranking, ranking.Users[0], ranking.Users[0].oldScore);
    }

    protected override void ShowScore(LocalRankingManager ranking, LocalRankingUserData.RankingUser user, float score)
    {
        // Points may lie between two whole numbers here. The bar and the walker use the fraction,
        // while the text cuts it off, so 59.9 of 60 still reads 59/60.
        float progress = score / ranking.GetCurrentLevelMaxScore();
        m_score.Text = $"{(int)score}/{ranking.GetCurrentLevelMaxScore()}";
        m_progress.Value = progress;
        // Between two stages he goes a straight way.
        int level = Math.Min(ranking.GetCurrentLevel(), m_stages.Length - 1);
        // He comes from the stage won last, or from the start on level 0. On level 2 with 30 of
        // 120 points he stands a quarter of the way from m_stages[1] to m_stages[2].
        Vector3 from = level == 0 ? m_start.Transform.LocalPosition : m_stages[level - 1].Object.Transform.LocalPosition;
        m_walker.Transform.LocalPosition = Vector3.Lerp(from, m_stages[level].Object.Transform.LocalPosition, progress);
    }

    [Click("FinalChest")]
    protected override void ShowGoal() => ShowTips(Ranking?.GetRewards(Ranking.GetMaxLevel() - 1, 0), m_chest.Transform, new(0, -190));

    protected override void OnBackKey()
    {
        HideTips();   // they come by themselves here, and nobody wants to close them first
        base.OnBackKey();
    }

    sealed class Stage : UIPart
    {
        [Child("Number")] readonly Label m_number = null!;
        [Child("Done")] readonly SceneObject m_done = null!;
        [Child("Now")] readonly SceneObject m_now = null!;

        public void Refresh(int index, int level, int count)
        {
            // Stages beyond the ranking's number of levels are hidden.
            SetActive(index < count);
            m_number.Text = $"{index + 1}";
            m_done.SetActive(index < level);
            m_now.SetActive(index == level);
        }
    }
}
