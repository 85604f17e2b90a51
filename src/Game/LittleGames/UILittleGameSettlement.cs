namespace Pebblewick;

/// <summary>The time of a little game is over, and its friends celebrate. However the player closes it, he gets what he has left.</summary>
public sealed class UILittleGameSettlement : LittleGameSheet
{
    /// <summary>Seconds until the first reward lands, and from one to the next.</summary>
    const float RewardsDelay = 1.8f, RewardPause = .12f;

    List<MergeReward> m_rewards = [];
    Feast m_feast = null!;

    /// <summary>The best thing that was collected hangs in the middle.</summary>
    sealed class Feast : UIPart
    {
        [Child("Best")] readonly Image m_imageBest = null!;
        [Child("Tag")] readonly SceneObject m_tag = null!;
        [Child] readonly Label m_textBest = null!;
        [Child(".")] readonly ClipPlayer m_clips = null!;

        /// <summary>Shows all of it at once.</summary>
        /// <returns>False when all had come.</returns>
        public bool Skip()
        {
            if (!m_clips.IsPlaying())
                return false;
            m_clips.Pose(m_clips.Playing, float.MaxValue);
            return true;
        }

        public void Show(IEnumerable<LittleGameCtrl.Collectable> collected)
        {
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

    protected override IReadOnlyList<MergeReward> Rewards => m_rewards;

    protected override string ContentOf(LittleGameTheme theme) => theme.GetSettlementWindow();

    protected override void Bind(SceneObject content)
    {
        base.Bind(content);
        m_feast = MakePart<Feast>(content);
    }

    protected override void Refresh(LittleGameCtrl game)
    {
        m_rewards = game.GetSettlementRewards();
        base.Refresh(game);
        Content!.ShowAnswer(m_rewards.Count > 0 ? "UI_Btn_Claim" : "UI_Btn_OK");
        m_feast.Show(game.GetCollectables().Where(static item => item.IsCollected));
        GameAudioManager.PlaySound("sound_popmusic");
        for (int i = 0; i < m_rewards.Count; i++)
            Timer.AddDelayFunc(RewardsDelay + i * RewardPause, PlayReward);
    }

    void PlayReward()
    {
        if (State == UIWindowManager.UIWindowState.Show)
            GameAudioManager.PlaySound("sound_rewardjump");
    }

    protected override void OnClickBeside()
    {
        if (!m_feast.Skip())
            OnBackKey();
    }

    protected override void OnBackKey()
    {
        Windows.ClosePop();
        LittleGameManager.Instance?.Settlement(m_rewards);
        m_rewards = [];
    }
}
