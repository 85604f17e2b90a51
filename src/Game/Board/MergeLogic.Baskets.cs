namespace Pebblewick;

/// <summary>Baskets: each lies in one cell and holds the producers of one group, which merge in it by themselves.</summary>
partial class MergeLogic
{
    static bool IsBasket(MergeItem item) => item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag;

    /// <summary>
    /// A new basket is for the producers that take most cells of the board, of those in use that recharge and have none yet.
    /// </summary>
    void StartBasket(MergeItem basket)
    {
        int group = ChainSettingData.Instance.chainTree.ConvertAll(static tree => tree.containerGroupId)
            .FindAll(NeedsBasket).OrderByDescending(group => Find(item => item.groupId == group && item.IsFree).Count)
            .ThenByDescending(GetMaxInfoLevel).FirstOrDefault(-1);
        if (group < 0)
            return;
        basket.containerBagGroupId = group;
        userMergeData.containerBag.Add(new() { bagGroupId = group });
    }

    /// <summary>Empty baskets of chains that have retired serve others.</summary>
    public void ReuseBaskets()
    {
        foreach (Position cell in Find(item => IsBasket(item) && ChainManager.Instance?.IsDisusedItem(item.containerBagGroupId) == true))
        {
            MergeItem basket = GetMergeItem(cell)!;
            if (userMergeData.GetContainerBag(basket.containerBagGroupId) is not { mergeItemList.Count: 0 } bag)
                continue;
            StartBasket(basket);
            if (basket.containerBagGroupId != bag.bagGroupId)
                userMergeData.containerBag.Remove(bag);
            mergeView.RefreshItem(cell);
        }
    }

    /// <summary>Once a day each basket shows a producer that can work.</summary>
    public void ResetContainerBasket()
    {
        if (GlobalVars.ResetContainerBagPerDay)
            return;
        GlobalVars.ResetContainerBagPerDay = true;
        foreach (UserMergeData.ContainerBag bag in userMergeData.containerBag)
        {
            if (bag.curSelectIndex != 0 && bag.mergeItemList.FindIndex(static item => item.products.Count + item.refillProducts.Count > 0) is >= 0 and var ready)
                bag.curSelectIndex = ready;
        }
        RefreshArea();
    }

    bool NeedsBasket(int groupId) =>
        userMergeData.GetContainerBag(groupId) == null && ChainManager.Instance?.IsDisusedItem(groupId) != true
        && Catalogue.GetContainerConfig(groupId, Catalogue.GetGroupMaxLevel(groupId)) is { overType: MergeData.ContainerItem.OverType.CD, isAuto: false };

    /// <summary>Shows another producer of a basket.</summary>
    public void SelectBasketItem(int bagGroupId, int index)
    {
        if (userMergeData.GetContainerBag(bagGroupId) is not { } bag || bag.curSelectIndex == index
            || bag.mergeItemList[index] is not { } item || Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) == null)
            return;
        bag.curSelectIndex = index;
        mergeView.PlayChangeContainerBagItem(SelectPos.x, SelectPos.y);
    }

    /// <summary>Takes a producer out of its basket, if there is room.</summary>
    public void PopOutBasketItem(int bagGroupId, int index)
    {
        if (userMergeData.GetContainerBag(bagGroupId) is not { } bag)
            return;
        Position basket = Find(item => item.containerBagGroupId == bagGroupId) is [var first, ..] ? first : Position.UnAvailablePos;
        Position free = GetNearestEmptyPos(basket);
        if (!free.IsAvailable())
            return;
        Put(free, TakeOut(bag, index));
        mergeView.RefreshItem(SelectPos);
        mergeView.RefreshSelected(SelectPos);
        mergeView.RefreshItem(free);
        AnalyticsManager.LogEvent<AnalyticsGA>("ContainerBasket:ThrowOut");
    }

    /// <summary>Takes a producer out of its basket for another place than the board; null when none of this kind is there.</summary>
    internal MergeItem? TakeFromBasket(int mergeId)
    {
        if (userMergeData.containerBag.Find(bag => bag.mergeItemList.Exists(IsWanted)) is not { } bag)
            return null;
        MergeItem item = TakeOut(bag, bag.mergeItemList.FindIndex(IsWanted));
        RefreshArea();
        mergeView.RefreshSelected(SelectPos);
        return item;

        bool IsWanted(MergeItem item) => item.Id == mergeId;
    }

    MergeItem TakeOut(UserMergeData.ContainerBag bag, int index)
    {
        MergeItem item = bag.mergeItemList[index];
        if (index < bag.curSelectIndex)
            bag.curSelectIndex--;
        bag.mergeItemList.RemoveAt(index);
        ReuseBaskets();
        return item;
    }

    /// <summary>Puts a producer into the basket of its group.</summary>
    bool PutIntoBasket(MergeItem item, MergeItem basket, Position itemPos, Position basketPos)
    {
        if (!IsBasket(basket) || basket.containerBagGroupId != item.groupId || userMergeData.GetContainerBag(item.groupId) is not { } bag)
            return false;
        bag.AddMergeItem(item);
        Put(itemPos, null);
        if (bag.AutoMerge())
            mergeView.PlayBlockEffect(basketPos.x, basketPos.y, "Effect_Container_Merge", above: true, asAnimation: false, null);
        mergeView.RefreshItem(basketPos);
        mergeView.RefreshItem(itemPos);
        mergeView.PlayBlockAnimation(basketPos.x, basketPos.y, "Ani_ContainerClick");
        return true;
    }
}
