namespace Pebblewick;

/// <summary>Gifts for players who were away for some days.</summary>
public sealed class ReturnGiftConfig : DataSetting<ReturnGiftConfig>
{
    public int openLevel;

    /// <summary>The gifts by rising interval.</summary>
    public ReturnGift[] returnGifts = [];

    public sealed class ReturnGift
    {
        /// <summary>Days.</summary>
        public int interval;

        public MergeReward[] rewards = [];
    }

    public override void Validate()
    {
        RequireRising(returnGifts.Select(static gift => gift.interval), "The days away");
        foreach (ReturnGift gift in returnGifts)
            MergeReward.Check(gift.rewards, $"The gift after {gift.interval} days");
    }
}
