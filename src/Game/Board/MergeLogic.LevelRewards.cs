namespace Pebblewick;

/// <summary>What the player gets for new levels, above all the producers with which chains begin.</summary>
partial class MergeLogic
{
    const string LevelReward = "LevelReward";

    /// <summary>The rewards of levels that the player has reached.</summary>
    List<MergeReward> m_levelRewards = [];

    /// <summary>Keeps the rewards of a level until <see cref="SendLevelReward"/>.</summary>
    public void SaveLevelReward(List<MergeReward> rewards) => m_levelRewards.AddRange(rewards);

    /// <summary>The window of the new level shows them, so they join no others that wait to be shown.</summary>
    public void SendLevelReward()
    {
        // Experience among them can bring the next level, and with it more rewards.
        (List<MergeReward> rewards, m_levelRewards) = (m_levelRewards, []);
        foreach (MergeReward reward in rewards)
            GameRewardManager.Credit(reward, LevelReward);
    }

    /// <summary>
    /// Gives the producers of past levels that the player never got. The table may have had something else when the level came.
    /// </summary>
    public void GiveMissedProducers()
    {
        for (int level = 1; level < Player.MergeLevel; level++)
        {
            foreach (MergeReward reward in MergeLevelManager.Instance!.GetLevelReward(level, onlyConfig: true))
            {
                if (reward.type == MergeReward.RewardType.MergeItem && (IsMissed(reward.mergeId) || reward.products.Exists(static product => Instance!.IsMissed(product.mergeId))))
                    AddRewardItem(reward, refresh: false, LevelReward);
            }
        }
    }

    /// <summary>Whether the player has never had anything of the producer's group, and none waits in the reward box or in a gift.</summary>
    bool IsMissed(int mergeId)
    {
        int groupId = MergeDataManager.GetMergeGroupId(mergeId);
        bool IsSame(int other) => MergeDataManager.GetMergeGroupId(other) == groupId;

        return Catalogue.IsContainerItem(groupId)
            && !userMergeData.mergedInfos.Any(info => info.Value >= Obtained && IsSame(info.Key))
            && !userMergeData.rewardItems.Exists(item => IsSame(item.mergeId) || item.products.Exists(IsSame))
            && Find(item => item.products.Exists(IsSame)).Count == 0
            && ItemBagManager.Instance?.GetGrids().Exists(grid => grid.item?.products.Exists(IsSame) == true) != true;
    }
}
