namespace Pebblewick;

/// <summary>Turns features on and off, also from afar.</summary>
public sealed class ModuleSwitch : DataSetting<ModuleSwitch>
{
    public SwitchItem
        RateUs = new(), DailyReward = new(), HotAirBalloon = new(), InfiniteReward = new(), BattlePass = new(), EnergyBooster = new(), WeeklyGift = new(),
        WeekChallenge = new(), ThinkingAnalytics = new(), ThinkingAnalyticsOptimize = new(), NewBubbleGenerate = new(), TaxCoin = new(), ManualReward = new(),
        ContainerStore = new(), NewValueConfig = new(), FlashSales = new(), RewardCalender = new(), CardSeason = new(),
        TaskDailyReward = new(), LittleGame = new(), JigsawPuzzle = new(), Pet = new(), DynamicDifficulty = new(), Dialog = new();

    /// <summary>Nobody asks for these, so they turn nothing off.</summary>
    public SwitchItem
        Ads = new(), GoldRate = new(), FBLogin = new(), IDFATips = new(), HatLottery = new(), SpContainerTask = new(), LoopSpContainer = new(),
        ExtraStar = new(), MergeRace = new(), Mail = new();

    public override Importance GetImportance() => Importance.Vital;

    public sealed class SwitchItem
    {
        /// <summary>The switch's name afar. A blank one is always off.</summary>
        public string cloudKey = "";

        /// <summary>Holds while nothing else is said afar.</summary>
        public bool state;

        bool? m_active;

        /// <summary>Asked once, so that a feature doesn't appear or vanish in the middle of a game.</summary>
        public bool IsActive() => m_active ??= !string.IsNullOrWhiteSpace(cloudKey) && CloudFlag.GetInt("CloudSwitch" + cloudKey, state ? 1 : 0) == 1;
    }
}
