/*
 * Shows the newest find of a little game as a large picture with its name, above the rewards that
 * come with it. Bind makes the inner part from the sheet's content, and Refresh then hands it the
 * theme, the collected entries and Rewards, so Bind has to run first. Rewards is empty unless a
 * subclass overrides it, and an empty list hides the reward board.
 */
namespace Pebblewick;

/// <summary>The friends of a little game celebrate, around the best thing that was collected.</summary>
public abstract class LittleGameFeast : LittleGameSheet
{
    Feast m_feast = null!;

    sealed class Feast : UIPart
    {
        [Child("Land")] readonly Image m_land = null!;
        [Child("Best")] readonly Image m_imageBest = null!;
        [Child("Tag")] readonly SceneObject m_tag = null!;
        [Child] readonly Label m_textBest = null!;
        [Child("RewardBoard")] readonly SceneObject m_rewardBoard = null!;
        [Child("RewardItem_{1..4}")] readonly UIRewardItemModule[] m_rewardItems = null!;

        public void Show(LittleGameTheme theme, IEnumerable<LittleGameCtrl.Collectable> collected, IReadOnlyList<MergeReward> rewards)
        {
            m_land.SetSprite(theme.GetLand().Wide);
            m_rewardBoard.SetActive(rewards.Count > 0);
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
            // Best means last in the order of GetCollectables, not highest id. With nothing
            // collected LastOrDefault gives 0, which hides picture and tag and ends the method
            // before 0 is parsed as an item id.
            int best = collected.Select(static item => item.ItemId).LastOrDefault();
            m_imageBest.SetActive(best > 0);
            m_tag.SetActive(best > 0);
            if (best == 0)
                return;
            m_imageBest.SetSprite(LittleGameTheme.GetLargeIcon(best));
            MergeDataManager.ParseMergeId(best, out int group, out int level);
            m_textBest.Text = LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemName(group, level));
        }
    }

    /// <summary>What the player gets with it.</summary>
    protected virtual IReadOnlyList<MergeReward> Rewards => [];

    public override string ShowSound => "sound_popmusic";

    protected override void Bind(SceneObject content)
    {
        base.Bind(content);
        m_feast = MakePart<Feast>(content);
    }

    protected override void Refresh(LittleGameCtrl game)
    {
        base.Refresh(game);
        m_feast.Show(game.Theme, game.GetCollectables().Where(static item => item.IsCollected), Rewards);
    }
}
