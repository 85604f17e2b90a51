namespace Pebblewick;

/// <summary>Items come out of items.</summary>
partial class MergeLogic
{
    // Taps. False when nothing came of it.

    public bool ContainerProduce(Position containerPos) => throw new NotImplementedException();
    public bool GiftProduce(Position giftPos) => throw new NotImplementedException();
    public bool MaterialBoxProduce(Position boxPos) => throw new NotImplementedException();
    public bool FactoryProduce(Position factoryPos) => throw new NotImplementedException();
    public bool DoubleClickTranslator(Position translatorPos, MergeItem? translatorItem) => throw new NotImplementedException();
    public bool DoubleClickUnlockGift(Position pos) => throw new NotImplementedException();
    public bool DoubleClickGrow(Position position, MergeItem? item) => throw new NotImplementedException();

    // What goes on by itself, for the timers.

    public void ProcessFactoryItem(int x, int y, MergeItem item, MergeData.FactoryItem config) => throw new NotImplementedException();
    public void ProcessTranslatorItem(int x, int y, MergeItem item, MergeData.TranslatorItem config) => throw new NotImplementedException();

    // Gifts take a time to open. The first two work on the selected one.

    public bool StartUnlockGift() => throw new NotImplementedException();
    public void OpenGiftNow(int cost) => throw new NotImplementedException();
    public void UnlockGift(Position position) => throw new NotImplementedException();
    public void OpenGift(Position position) => throw new NotImplementedException();

    /// <summary>What a gift holds when it opens.</summary>
    public static List<int> GetGiftProducts(MergeData.GiftItem gift)
    {
        if (gift.type == MergeData.ProductType.ByCount)
            return Catalogue.GetMergeRewardProducts(gift.products, fixedOrder: false);
        List<int> pool = Catalogue.GetMergeRewardProducts(gift.products, fixedOrder: true), drawn = [];
        for (int i = 0; i < gift.times && pool.Count > 0; i++)
            drawn.Add(pool[Dice.Range(0, pool.Count)]);
        return drawn;
    }

    /// <summary>Sets what an item gives. A producer is then full.</summary>
    public void SetItemProducts(Position position, List<int> products)
    {
        MergeItem item = GetMergeItem(position)!;
        item.products = products;
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) != null)
            item.containerCdPart.Clear();
    }
}
