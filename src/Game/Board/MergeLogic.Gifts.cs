namespace Pebblewick;

/// <summary>Gifts. Some take a time to open, one after another.</summary>
partial class MergeLogic
{
    /// <summary>Some gift is opening, perhaps in the bag.</summary>
    bool HasUnlockingGift
    {
        get
        {
            foreach (Position cell in BoardGrid.Cells)
            {
                if (IsOpening(userMergeData[cell]))
                    return true;
            }
            return ItemBagManager.Instance?.GetGrids().Exists(static grid => IsOpening(grid.item)) == true;
        }
    }

    protected override void OnGiven(Position gift) => EndTutorialTap(gift);

    /// <summary>Begins to open the selected gift, unless another one is opening.</summary>
    public bool StartUnlockGift()
    {
        if (GetMergeItem(SelectPos) is not { giftLock: true })
            return false;
        if (HasUnlockingGift)
        {
            mergeView.ShowBlockTips("tip_waitforotrherchest", SelectPos, "ContainerNotGenerate", null);
            return false;
        }
        UnlockGift(SelectPos);
        mergeView.PlayContainerCdStart(SelectPos.x, SelectPos.y);
        return true;
    }

    /// <summary>Begins to open a gift by a double tap, which has selected it.</summary>
    public bool DoubleClickUnlockGift(Position pos)
    {
        if (InTutorial || GetMergeItem(pos) is not { giftLock: true, giftCd: 0 })
            return false;
        if (StartUnlockGift())
            return true;
        SetSelectPos(Position.UnAvailablePos, hideFrame: false);
        return false;
    }

    public void UnlockGift(Position position)
    {
        if (GetMergeItem(position) is { } item && Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is { } gift)
            (item.giftLock, item.giftCd) = (false, After(gift.lockTime));
    }

    public void OpenGift(Position position)
    {
        if (GetMergeItem(position) is not { } item || Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is not { } gift)
            return;
        (item.giftLock, item.giftCd) = (false, 0);
        if (item.products.Count == 0)
            item.products = GetGiftProducts(gift);
        mergeView.PlayGiftOpenEnd(position.x, position.y);
    }

    /// <summary>Opens the selected gift at once.</summary>
    /// <param name="cost">In diamonds.</param>
    public void OpenGiftNow(int cost)
    {
        if (GetMergeItem(SelectPos) is { } gift && IsClosed(gift) && SpendDiamonds(cost, "OpenGiftItem"))
            OpenGift(SelectPos);
    }
}
