namespace Pebblewick;

/// <summary>How much the items of a chain are worth beside what its first producer gives.</summary>
partial class ChainManager
{
    /// <summary>The player has merged a higher producer than ever before.</summary>
    public void OnContainerLevelUp(int groupId)
    {
        if (Find(groupId) is not { } chain)
            return;
        int level = Board.GetMaxInfoLevel(groupId) + 1;
        float difficulty = GetBaseHard(groupId) / GetContainerHard(Catalogue.GetContainerConfig(groupId, level));
        // A table can leave a level without products.
        if (!float.IsFinite(difficulty))
            return;
        GameDebug.Log(TAG, $"组ID:{groupId} 当前最高等级:{level} 难度更新:{chain.difficulty}=>{difficulty}");
        chain.difficulty = difficulty;
    }

    /// <summary>1 for a group that is no producer.</summary>
    public float GetDifficultScore(int groupId)
    {
        if (Find(groupId) is not { } chain)
            return 1;
        GameDebug.Log(TAG, $"组ID:{groupId} 当前难度:{chain.difficulty}");
        return chain.difficulty == 0 ? 1 : chain.difficulty;
    }

    /// <summary>The factor on prices. Once tables tell what items are worth, they have all of it in them.</summary>
    public static float GetPriceFactor(int groupId) => ItemValueManager.UseNewConfig() ? 1 : Instance?.GetDifficultScore(groupId) ?? 1;

    /// <summary>The average difficulty of the chains in use.</summary>
    public float GetAverangeDifficult() => GetCurrentChains() is { Count: > 0 } chains ? chains.Average(GetDifficultScore) : 1;

    /// <summary>The difficulty of the lowest level that gives anything.</summary>
    static float GetBaseHard(int groupId)
    {
        for (int level = 0; level < Catalogue.GetGroupMaxLevel(groupId); level++)
        {
            if (Catalogue.GetContainerConfig(groupId, level) is { products.Count: > 0 } producer)
                return GetContainerHard(producer);
        }
        return 1;
    }

    /// <summary>What a product of the main group is worth on average, in items of level 0. Not a number when there are no products.</summary>
    static float GetContainerHard(MergeData.ContainerItem? config)
    {
        if (config?.products.MaxBy(static product => product.value) is not { } main)
            return float.NaN;
        float worth = 0, total = 0;
        foreach (MergeData.ProductItem product in config.products)
        {
            total += product.value;
            if (MergeDataManager.GetMergeGroupId(product.mergeId) == MergeDataManager.GetMergeGroupId(main.mergeId))
                worth += MathF.Pow(2, MergeDataManager.GetMergeLevel(product.mergeId)) * product.value;
        }
        return worth / total;
    }
}
