namespace Pebblewick;

/// <summary>Where ads are shown in between, and the card that ends them.</summary>
public sealed class ExemptAdsConfig : DataSetting<ExemptAdsConfig>
{
    public enum InsertAdsPoint : byte { FinishRoom, LevelUp, FinishTile, CloseHeartUI }

    public int openLevel;

    /// <summary>The card, in the catalogue of the shop.</summary>
    public int purchaseCode;

    /// <summary>Days without ads.</summary>
    public int duration;

    /// <summary>What comes with the card.</summary>
    public MergeRewards rewards = new();

    public List<AdsPoint> adsPoints = [];

    public sealed class AdsPoint
    {
        public InsertAdsPoint point;
    }

    public override void Validate()
    {
        Require(duration > 0, "The card must be good for some days.");
        MergeReward.Check(rewards.mergeRewards, "The card");
    }
}
