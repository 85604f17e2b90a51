namespace Pebblewick;

/// <summary>The chains: producers with all that comes of them.</summary>
public sealed class ChainSettingData : DataSetting<ChainSettingData>
{
    public List<ChainTree> chainTree = [];

    /// <summary>Diamonds for a producer in the store.</summary>
    public int inStoreReward = 1;

    HashSet<int>? m_baseContainers;

    public sealed class ChainTree
    {
        /// <summary>Its producer.</summary>
        [Names("group")] public int containerGroupId;

        /// <summary>All groups of the chain.</summary>
        [Names("group")] public List<int> coverGroupId = [];

        /// <summary>The level of the player at which it retires; below 1: never.</summary>
        public int disuseLevel = -1;

        /// <summary>Once the player has met this group, the chain rests; below 0: never.</summary>
        [Names("group")] public int freezeGroupId = -1;

        /// <summary>Groups that generated orders never ask for.</summary>
        [Names("group")] public List<int> taskIgnoreGroups = [];

        /// <summary>For what a car may ask, and what makes up for too few of these.</summary>
        [Names("item")] public List<int> subTaskId = [], forceSubTaskId = [];

        /// <summary>The chain's own orders, one after another.</summary>
        public List<MergeTask.TaskItem> taskItem = [];
    }

    public ChainTree? GetTree(int groupId) => chainTree.Find(tree => tree.containerGroupId == groupId);

    /// <summary>The rows of the chains in use, null for one that the table lacks.</summary>
    public List<ChainTree?> GetCurrentTrees() => [.. ChainManager.Instance!.GetCurrentChains().Select(GetTree)];

    public bool IsBaseContainer(int groupId) => (m_baseContainers ??= [.. chainTree.Select(static tree => tree.containerGroupId)]).Contains(groupId);

    public override Importance GetImportance() => Importance.Vital;

    public override void Validate()
    {
        Require(chainTree.DistinctBy(static tree => tree.containerGroupId).Count() == chainTree.Count, "A producer has two chains.");
        Require(chainTree.TrueForAll(static tree => tree.coverGroupId.Count > 0), "A chain has no groups.");
        foreach (MergeTask.TaskItem order in chainTree.SelectMany(static tree => tree.taskItem))
        {
            Require(order.collects.Count > 0 && order.collects.TrueForAll(static need => need is { mergeId: > 0, count: > 0 }), "An order of a chain must ask for something.");
            MergeReward.Check(order.rewards, "An order of a chain");
        }
    }
}
