namespace Pebblewick;

/// <summary>General numbers of the game. That it is there is the sign that the tables are.</summary>
public sealed class MergeAppSettingData : DataSetting<MergeAppSettingData>
{
    /// <summary>What a new player begins with.</summary>
    public int DefaultDiamond = 1000, DefaultStar = 1, FreeCdChance = 3;

    /// <summary>Skipping seconds costs this ratio times the seconds to the power of the discount.</summary>
    public float SkipCdRatio = .025f, SkipCdDiscount = .74f;

    /// <summary>What a refill puts into a producer, by its level.</summary>
    public List<int> refillItemConfig = [];

    /// <summary>The highest level that a camera copies, by its own.</summary>
    public List<int> copyCamConfig = [];

    /// <summary>Seconds.</summary>
    public int infiniteEnergyDuration, magicHatDuration;

    /// <summary>With so much energy behind it a magic hat gives something for the next.</summary>
    public int magicHatEnergy = 5;

    /// <summary>Minutes that an ad takes off.</summary>
    public int AdsReduceCD = 20;

    /// <summary>The price of a bubble is this factor times the value of its item.</summary>
    public float bubbleTime = 1;

    /// <summary>The chance of a bubble for a merged item of level 4, and what each further level adds.</summary>
    public int bubbleInitialProbability, bubbleProbabilityStep;

    /// <summary>From this level on items can be sold, and from the second on the producers of chains, too.</summary>
    public int SellLevel = 4, SellProducerLevel = 11;

    /// <summary>The levels at which the game asks to be rated.</summary>
    public int firstRateUsLevel, secondRateUsLevel;

    /// <summary>What the way to the store's page brings. Null for nothing, since many stores forbid it.</summary>
    public MergeReward? rateReward;

    /// <summary>Below this level the game asks before the last item that an order needs goes into a locked one.</summary>
    public int closeTaskTipLevel = 10;

    /// <summary>Seconds until help opens by itself, and the level from which it no longer does.</summary>
    public float popHelpDuration = 180;

    public int popHelpLevel = 10;

    /// <summary>From this level on a held producer goes on producing: after the first seconds, and then in steps of the second.</summary>
    public int containerPressLevel;

    public float containerPressDuration = .5f, containerInterval = .2f;

    /// <summary>Seconds until the board hints at a merge, by rising level.</summary>
    public List<HelpInterval> helpIntervals = [];

    /// <summary>In little games a diamond skips so many seconds.</summary>
    public int SkipConfig = 50;

    /// <summary>An item of a little game that is worth more is only sold after a question.</summary>
    public int secondConfirmValue = 100;

    /// <summary>Seconds between two hints at bubbles: at one that would open a web, and at one with the like of a free item.</summary>
    public float openBubbleHelpInterval = 3, mergeBubbleHelpInterval = 20;

    public override Importance GetImportance() => Importance.Vital;

    public override void Validate()
    {
        Require(refillItemConfig.Count > 0 && copyCamConfig.Count > 0, "Refills and cameras do nothing.");
        Require(infiniteEnergyDuration > 0 && magicHatDuration > 0 && AdsReduceCD > 0, "A time is missing.");
        Require(SkipCdRatio > 0 && SkipCdDiscount > 0 && bubbleTime > 0 && SkipConfig > 0, "Skips and bubbles must have a price.");
        Require(containerPressDuration >= 0 && containerInterval > 0, "A held producer can't produce all at once.");
        Require(helpIntervals.TrueForAll(static help => help.interval >= 0), "A hint can't come before the player waits.");
        RequireRising(helpIntervals.Select(static help => help.level), "The levels of hints");
    }

    public sealed class HelpInterval
    {
        public int level;
        public float interval;
    }
}
