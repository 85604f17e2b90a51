namespace Pebblewick;

/// <summary>One merges along a chain, and each of its items brings rewards when it comes for the first time.</summary>
public sealed class LittleGameConfig_MergeChain : LittleGameConfig
{
    public List<CollectItem> collectItems = [];

    /// <summary>What is said when an item comes for the first time in the player's life.</summary>
    public List<CollectDialog> collectDialogs = [];

    Dictionary<int, CollectItem>? m_byItem;

    public sealed class CollectItem
    {
        [Names("item")] public int itemId;
        public List<MergeReward> rewards = [];
    }

    public sealed class CollectDialog
    {
        [Names("item")] public int itemId;
        public List<DialogConfigData.DialogItem> content = [];
    }

    /// <summary>Null for an item that is not in the chain.</summary>
    public CollectItem? GetCollectItem(int itemId) => (m_byItem ??= collectItems.ToDictionary(static item => item.itemId)).GetValueOrDefault(itemId);

    public override void Check()
    {
        base.Check();
        Require(collectItems.Count is >= 2 and <= 10, "needs a chain of 2 to 10 items");
        Require(collectItems.DistinctBy(static item => item.itemId).Count() == collectItems.Count, "has an item twice in its chain");
        foreach (CollectItem item in collectItems)
            MergeReward.Check(item.rewards, $"The item {item.itemId} of {name}");
    }
}
