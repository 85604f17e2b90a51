namespace Pebblewick;

/// <summary>The time of a little game is over. However the player closes it, he gets what he has left.</summary>
public sealed class UILittleGameSettlement : LittleGameFeast
{
    /// <summary>Seconds until the first reward lands, and from one to the next.</summary>
    const float RewardsDelay = 1.8f, RewardPause = .12f;

    List<MergeReward> m_rewards = [];

    protected override IReadOnlyList<MergeReward> Rewards => m_rewards;

    protected override string ContentOf(LittleGameTheme theme) => theme.GetSettlementWindow();

    protected override void Refresh(LittleGameCtrl game)
    {
        m_rewards = game.GetSettlementRewards();
        base.Refresh(game);
        Content!.ShowAnswer(m_rewards.Count > 0 ? "UI_Btn_Claim" : "UI_Btn_OK");
        for (int i = 0; i < m_rewards.Count; i++)
            Timer.AddDelayFunc(RewardsDelay + i * RewardPause, PlayReward);
    }

    void PlayReward()
    {
        if (State == UIWindowManager.UIWindowState.Show)
            GameAudioManager.PlaySound("sound_rewardjump");
    }

    protected override void OnGone()
    {
        LittleGameManager.Instance?.Settlement(m_rewards);
        m_rewards = [];
    }
}
