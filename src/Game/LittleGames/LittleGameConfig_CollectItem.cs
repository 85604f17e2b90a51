namespace Pebblewick;

/// <summary>One catches things with what one merges. Each earns stars the more often it is caught, and stars bring rewards.</summary>
public sealed class LittleGameConfig_CollectItem : LittleGameConfig
{
    /// <summary>Producers whose catches go into the collection.</summary>
    [Names("item")] public List<int> containerIds = [];

    public List<CollectLevel> collectLevels = [];

    /// <summary>What can be caught.</summary>
    public List<CollectConfig> collectConfigs = [];

    /// <summary>The catches that each star of an item takes.</summary>
    public int[] targetStar = [];

    /// <summary>The hearts for another catch of what has all its stars, by how rare it is.</summary>
    public int[] rarityEnergy = [];

    /// <summary>The offer, in the catalogue of the shop, with what it holds and what comes for nothing to those who took it.</summary>
    public int giftCode;

    public MergeReward[] buyRewards = [], freeRewards = [];

    Dictionary<int, CollectConfig>? m_byItem;

    public sealed class CollectLevel
    {
        /// <summary>Stars that it takes.</summary>
        public int exp;

        /// <summary>Counts on from the first gift box of the theme.</summary>
        public int boxId;

        public List<MergeReward> rewards = [];
    }

    public sealed class CollectConfig
    {
        [Names("item")] public int itemId;
        public int minWeight, maxWeight;

        /// <summary>From 1 on.</summary>
        public int rarity;
    }

    public Dictionary<int, CollectConfig> CollectMap => m_byItem ??= collectConfigs.ToDictionary(static item => item.itemId);

    public override void Check()
    {
        base.Check();
        Require(containerIds.Count > 0, "catches nothing");
        Require(collectConfigs.Count is >= 2 and <= 10, "needs 2 to 10 things to catch");
        Require(collectConfigs.DistinctBy(static item => item.itemId).Count() == collectConfigs.Count, "has something twice to catch");
        Require(targetStar.Length == 3 && targetStar.All(static count => count > 0), "needs three stars, each for some catches");
        Require(collectConfigs.TrueForAll(item => item.rarity >= 1 && item.rarity <= rarityEnergy.Length), "needs hearts for each rarity");
        Require(collectLevels.Count > 0 && collectLevels.TrueForAll(static level => level.exp > 0), "needs levels that take some stars");
        Require(buyRewards.Length > 2 && freeRewards.Length > 2, "has an offer that shows three rewards on each side");
        foreach (CollectLevel level in collectLevels)
            MergeReward.Check(level.rewards, $"A level of {name}");
    }
}
