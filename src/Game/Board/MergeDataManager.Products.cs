namespace Pebblewick;

/// <summary>What comes out of items, and out of which ones.</summary>
partial class MergeDataManager
{
    /// <summary>The items that give one of the group up to this level: producers and what works like them, gifts, and boxes of building materials.</summary>
    public List<int> GetFromList(int groupId, int mergeLevel, bool skipGift)
    {
        bool Gives(List<MergeData.ProductItem> products) =>
            products.Exists(product => GetMergeGroupId(product.mergeId) == groupId && GetMergeLevel(product.mergeId) <= mergeLevel);

        List<int> from = [];
        foreach ((int mergeId, MergeData.ContainerItem producer) in mergeData.containerConfig)
        {
            bool leaves = producer.overType == MergeData.ContainerItem.OverType.BecomeNew && Gives([producer.overItem]);
            if (leaves || Gives(producer.products) || Gives(producer.autoProducts))
                from.Add(mergeId);
        }
        from.AddRange(mergeData.factoryConfig.Where(pair => Gives(pair.Value.products)).Select(static pair => pair.Key));
        from.AddRange(mergeData.translatorConfig.Where(pair => Gives(pair.Value.products)).Select(static pair => pair.Key));
        if (!skipGift)
        {
            foreach ((int mergeId, MergeData.GiftItem gift) in mergeData.giftConfig)
            {
                if (!gift.noComeFrom && Gives(gift.products))
                    from.Add(mergeId);
            }
        }
        if (MaterialItemManager.Instance?.IsMaterialGroup(groupId) == true)
            from.AddRange(MaterialItemConfig.Instance.materialBoxes.Select(static box => box.itemId));
        return from;
    }

    /// <summary>The groups of producers that give something of this group.</summary>
    public List<int> GetFromGroupList(int groupId)
    {
        bool Gives(List<MergeData.ProductItem> products) => products.Exists(product => GetMergeGroupId(product.mergeId) == groupId);

        return GroupsOf(mergeData.containerConfig.Where(pair => Gives(pair.Value.products) || Gives(pair.Value.autoProducts)).Select(static pair => pair.Key));
    }

    /// <summary>Draws from the pool of a producer; fewer when it can't give as many.</summary>
    public List<int> GetContainerProducts(int groupId, int level, int addCount)
    {
        List<int> drawn = [];
        while (drawn.Count < addCount && ProduceManager.Instance!.Produce(groupId, level) is >= 0 and var mergeId)
            drawn.Add(mergeId);
        return drawn;
    }

    /// <summary>So many products in proportion to their weights; what is left over is drawn.</summary>
    public List<int> GetProducts(List<MergeData.ProductItem> entries, int addCount)
    {
        List<int> products = [];
        if (entries.Count == 0)
            return products;
        int total = entries.Sum(static entry => entry.value);
        float ratio = total > 0 ? (float)addCount / total : 0;
        foreach (MergeData.ProductItem entry in entries)
            Repeat(products, entry.mergeId, (int)(ratio * entry.value));
        while (products.Count < addCount)
            products.Add(entries[Dice.Range(0, entries.Count)].mergeId);
        Mix(products, products.Count - 1);
        return products;
    }

    /// <summary>Each product as often as its value says, mixed unless the order is fixed.</summary>
    public List<int> GetMergeRewardProducts(List<MergeData.ProductItem> entries, bool fixedOrder)
    {
        List<int> products = [];
        foreach (MergeData.ProductItem entry in entries)
            Repeat(products, entry.mergeId, entry.value);
        if (!fixedOrder)
            Mix(products, products.Count);
        return products;
    }

    static void Repeat(List<int> products, int mergeId, int count)
    {
        for (int i = 0; i < count; i++)
            products.Add(mergeId);
    }

    /// <summary>Exchanges each with one of the first <paramref name="among"/>.</summary>
    static void Mix(List<int> products, int among)
    {
        for (int i = 0; i < products.Count; i++)
        {
            int other = Dice.Range(0, among);
            (products[i], products[other]) = (products[other], products[i]);
        }
    }
}
