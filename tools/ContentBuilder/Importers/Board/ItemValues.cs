namespace Pebblewick.ContentBuilder.Board;

/// <summary>
/// What items are worth: the energy that making one takes. An item of the lowest level counts 1 with the first producer of its kind, and
/// less with each better one, since those give higher items.
/// </summary>
static class ItemValues
{
    public static JsonTemplate<GenData.DifficultyConfig> Difficulties(MergeData data) => new()
    {
        values = [.. data.groupConfig.Keys.Select(group => Difficulty(data, group))],
    };

    /// <summary>At the beginning; the game lowers them as it does the others.</summary>
    public static JsonTemplate<GenData.TransactionConfig> Prices(MergeData data) => new()
    {
        values =
        [
            .. from entry in data.groupConfig
               from level in Enumerable.Range(0, entry.Value.maxLevel + 1)
               select new GenData.TransactionConfig { itemId = MergeDataManager.GetMergeId(entry.Key, level), value = 1 << level },
        ],
    };

    static GenData.DifficultyConfig Difficulty(MergeData data, int group)
    {
        int producer = data.containerConfig
            .Where(entry => entry.Value.overType == MergeData.ContainerItem.OverType.CD && ProductsOf(entry.Value).Exists(product => MergeDataManager.GetMergeGroupId(product.mergeId) == group))
            .Select(static entry => MergeDataManager.GetMergeGroupId(entry.Key)).FirstOrDefault(group);
        return new()
        {
            groupId = group, rootGroup = producer, lastGroup = producer, starRate = 1, baseValue = 1,
            value0 = Energy(0), value1 = Energy(1), value2 = Energy(2), value3 = Energy(3), value4 = Energy(4),
            value5 = Energy(5), value6 = Energy(6), value7 = Energy(7), value8 = Energy(8), value9 = Energy(9),
        };

        // For one of the lowest level, while the player's best producer is of this one.
        float Energy(int level)
        {
            while (level > 0 && !data.containerConfig.ContainsKey(MergeDataManager.GetMergeId(producer, level)))
                level--;
            if (!data.containerConfig.TryGetValue(MergeDataManager.GetMergeId(producer, level), out MergeData.ContainerItem? config))
                return 1;
            List<MergeData.ProductItem> products = ProductsOf(config);
            float items = products.Sum(static product => product.value << MergeDataManager.GetMergeLevel(product.mergeId));
            return MathF.Round(products.Sum(static product => product.value) / items, 2);
        }
    }

    static List<MergeData.ProductItem> ProductsOf(MergeData.ContainerItem producer) => producer.isAuto ? producer.autoProducts : producer.products;
}
