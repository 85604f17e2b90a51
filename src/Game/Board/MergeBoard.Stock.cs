namespace Pebblewick;

/// <summary>What producers and gifts hold.</summary>
partial class MergeBoard
{
    internal static bool IsEmpty(MergeItem producer) => producer is { products.Count: 0, refillProducts.Count: 0 };

    protected static int TakeFirst(List<int> products)
    {
        int first = products[0];
        products.RemoveAt(0);
        return first;
    }

    /// <summary>One of the products, by their weights; -1 when none has any.</summary>
    protected static int Draw(List<MergeData.ProductItem> products)
    {
        int total = 0;
        foreach (MergeData.ProductItem product in products)
            total += product.value;
        int at = Dice.Range(0, total);
        foreach (MergeData.ProductItem product in products)
        {
            at -= product.value;
            if (at < 0)
                return product.mergeId;
        }
        return -1;
    }

    /// <summary>Takes one item out of an open gift. False when nothing came of it.</summary>
    public bool GiftProduce(Position cell)
    {
        if (GetMergeItem(cell) is not { IsFree: true, rewardCd: <= 0, giftLock: false, giftCd: <= 0, products.Count: > 0 } gift
            || Catalogue.GetGiftConfig(gift.groupId, gift.mergeLevel) == null || !FindRoom(cell, out Position target))
            return false;
        Give(cell, target, TakeFirst(gift.products), () => OnGiven(cell));
        if (gift.products.Count > 0)
            return true;
        if (Catalogue.GetGroupMaxLevel(gift.groupId) > 0)
            AnalyticsManager.LogEvent<AnalyticsGA>($"ExplodeGiftID:{gift.Id}");
        BreakUp(cell, gift);
        return true;
    }

    /// <summary>What was in a gift has landed.</summary>
    protected virtual void OnGiven(Position gift) { }

    /// <summary>Ends an item that is used up.</summary>
    /// <param name="nextId">What it turns into; nothing when there is no such item.</param>
    protected abstract void BreakUp(Position cell, MergeItem item, int nextId = -1);

    /// <summary>What a gift holds when it opens.</summary>
    protected static List<int> GetGiftProducts(MergeData.GiftItem gift)
    {
        if (gift.type == MergeData.ProductType.ByCount)
            return Catalogue.GetMergeRewardProducts(gift.products, fixedOrder: false);
        List<int> pool = Catalogue.GetMergeRewardProducts(gift.products, fixedOrder: true), drawn = [];
        for (int i = 0; i < gift.times && pool.Count > 0; i++)
            drawn.Add(pool[Dice.Range(0, pool.Count)]);
        return drawn;
    }
}
