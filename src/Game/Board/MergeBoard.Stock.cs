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
