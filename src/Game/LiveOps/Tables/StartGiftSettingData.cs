namespace Pebblewick;

/// <summary>The offer for new players.</summary>
public sealed class StartGiftSettingData : DataSetting<StartGiftSettingData>
{
    const int MostItems = 3;

    /// <summary>Seconds that its clock runs.</summary>
    public float duration;

    /// <summary>Diamonds, energy and some items.</summary>
    public MergeRewards rewards = new();

    /// <summary>The offer, in the catalogue of the shop.</summary>
    public int purchaseId;

    public int openLevel;

    /// <summary>The part of the full price that it costs.</summary>
    public float discountPercent;

    public override void Validate()
    {
        MergeReward.Check(rewards.mergeRewards, "The offer for new players");
        Require(rewards.mergeRewards.Count(static reward => reward.type == MergeReward.RewardType.MergeItem) <= MostItems, $"There is room for {MostItems} items.");
        Require(rewards.mergeRewards.TrueForAll(static reward => reward.type is MergeReward.RewardType.Diamond or MergeReward.RewardType.Heart or MergeReward.RewardType.MergeItem),
            "There is room for diamonds, energy and items only.");
    }
}
