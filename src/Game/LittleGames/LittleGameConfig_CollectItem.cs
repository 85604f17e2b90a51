namespace Pebblewick;

/// <summary>One catches things with what one merges. Each brings stars, and in the end energy.</summary>
public sealed class LittleGameConfig_CollectItem : LittleGameConfig_Levels
{
    /// <summary>The producers that catch.</summary>
    [Names("item")] public List<int> containerIds = [];

    /// <summary>What can be caught, as the windows show it.</summary>
    public List<CollectConfig> collectConfigs = [];

    /// <summary>Catches from one star of a thing to the next.</summary>
    public int[] targetStar = [];

    /// <summary>By rarity, from 1 on: what something brings that has all its stars, besides its weight.</summary>
    public int[] rarityEnergy = [];

    Dictionary<int, CollectConfig>? m_byItem;

    public sealed class CollectConfig
    {
        [Names("item")] public int itemId;

        /// <summary>Each catch has a weight of its own between these. The upper one is never reached.</summary>
        public int minWeight, maxWeight;

        /// <summary>The rarity, from 1 on.</summary>
        public int rarity;
    }

    /// <summary>Null for what lands on the board.</summary>
    public CollectConfig? GetCollectConfig(int itemId) => (m_byItem ??= collectConfigs.ToDictionary(static thing => thing.itemId)).GetValueOrDefault(itemId);

    public override void Check()
    {
        base.Check();
        Require(containerIds.Count > 0, "has nothing to catch with");
        Require(collectConfigs.Count is >= 2 and <= 10, "needs 2 to 10 things to catch");
        Require(collectConfigs.DistinctBy(static thing => thing.itemId).Count() == collectConfigs.Count, "has a thing twice");
        Require(collectConfigs.TrueForAll(thing => thing.rarity >= 1 && thing.rarity <= rarityEnergy.Length), "has a rarity that brings no energy");
        Require(collectConfigs.TrueForAll(static thing => thing.minWeight >= 0 && thing.minWeight <= thing.maxWeight), "has something that weighs nothing");
        Require(targetStar.Length is >= 1 and <= 3 && targetStar.All(static catches => catches > 0), "needs 1 to 3 stars");
    }
}
