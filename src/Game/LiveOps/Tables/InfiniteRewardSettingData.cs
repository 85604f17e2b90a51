namespace Pebblewick;

/// <summary>The chain of rewards that never ends, in which each step opens the next one.</summary>
public sealed class InfiniteRewardSettingData : DataSetting<InfiniteRewardSettingData>
{
    /// <summary>Each offer, or ad, is the last of so many steps.</summary>
    public const int CycleSteps = 3;

    public int openLevel = 6;

    /// <summary>After so many offers the first one comes again.</summary>
    public int AdsRound = 2;

    public List<WeekDuration> durations = [];

    /// <summary>The steps, up to each offer.</summary>
    public List<PurchaseConfig> purchaseConfigs = [];

    /// <summary>The steps of a chain without offers, over and over: ads take their place. It comes when there are no <see cref="purchaseConfigs"/>.</summary>
    public List<InfiniteReward> configs = [];

    /// <summary>The tide runs for so many days from this one on.</summary>
    public sealed class WeekDuration
    {
        public DayOfWeek week;
        public int duration;
    }

    public sealed class InfiniteReward
    {
        public List<MergeReward> rewards = [];
    }

    public sealed class PurchaseConfig
    {
        /// <summary>The offer, in the catalogue of the shop.</summary>
        public int purchaseId;

        public List<InfiniteReward> config = [];
    }

    public override void Validate()
    {
        Require(AdsRound > 0, "There must be a round of offers.");
        Require(purchaseConfigs.Count + configs.Count > 0, "The chain has no steps.");
        Require(purchaseConfigs.TrueForAll(static cycle => cycle.config.Count == CycleSteps), $"Each offer needs {CycleSteps} steps.");
        foreach (InfiniteReward step in purchaseConfigs.SelectMany(static cycle => cycle.config).Concat(configs))
            MergeReward.Check(step.rewards, "A step of the chain");
    }
}
