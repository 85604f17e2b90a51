namespace Pebblewick;

/// <summary>The offers of the days of the week.</summary>
public sealed class WeeklyGiftSettingData : DataSetting<WeeklyGiftSettingData>
{
    /// <summary>The gifts. Each day has the first one that is open.</summary>
    public List<WeeklyGiftItem> configs = [];

    public sealed class WeeklyGiftItem
    {
        public MergeRewards rewards = new();

        /// <summary>The offer, in the catalogue of the shop.</summary>
        public int purchaseId;

        public WeeklyGiftManager.WeeklyGift type;
        public List<DayOfWeek> openDay = [];

        /// <summary>The part of the full price that it costs.</summary>
        public float discountPercent;

        public bool showDiscount;
    }

    public override void Validate()
    {
        foreach (WeeklyGiftItem offer in configs)
            MergeReward.Check(offer.rewards.mergeRewards, $"The {offer.type}");
    }
}
