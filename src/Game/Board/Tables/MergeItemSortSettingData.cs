namespace Pebblewick;

/// <summary>The pages of the item book, and what it gives.</summary>
public sealed class MergeItemSortSettingData : DataSetting<MergeItemSortSettingData>
{
    public int openLevel;

    /// <summary>The rewards by rising level.</summary>
    public AtlasReward[] atlasRewards = [];

    /// <summary>Groups in the order of the page. Without any, those of the catalogue stand there.</summary>
    [Names("group")] public List<int> container = [], item = [], gift = [], booster = [], littleGame = [];

    public sealed class AtlasReward
    {
        public int level;
        public MergeReward[] rewards = [];
    }

    /// <summary>A reward for the first item of this kind, by chance.</summary>
    public MergeReward GetManualReward(int groupId, int level)
    {
        MergeReward[] rewards = (Array.Find(atlasRewards, tier => tier.level >= level) ?? atlasRewards[^1]).rewards;
        return rewards[Dice.Range(0, rewards.Length)];
    }

    public override void Validate()
    {
        Require(atlasRewards.Length > 0, "The item book gives nothing.");
        RequireRising(atlasRewards.Select(static tier => tier.level), "The levels of items");
        foreach (AtlasReward tier in atlasRewards)
            MergeReward.Check(tier.rewards, "The item book");
    }
}
