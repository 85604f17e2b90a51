/*
 * Goes over the saved board cell by cell, drops items that the catalogue no longer knows and notes
 * the discovery of those that stay. Then it gives a cell to each filled basket that is neither on
 * the board nor in the store, and last it cleans the list of rewards. CheckBusketExist can also be
 * called alone. All steps read the catalogue, so MergeDataManager must exist first.
 */
namespace Pebblewick;

/// <summary>Repairs a loaded board, whose items may have left the catalogue since.</summary>
partial class UserMergeData
{
    /// <summary>Producers that are used up once; their old stock goes when they no longer produce.</summary>
    static readonly int[] s_singleUse = [Items.Groups.Sewing, Items.Groups.Seeds];

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    public void CheckUserData()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (this[cell] is { } item && !Keep(item, cell))
                this[cell] = null;
        }
        // Comes after the sweep, so that cells just emptied can take a basket, and before the
        // rewards are checked, since an item pushed off the board joins them.
        CheckBusketExist();
        foreach (RewardItem reward in rewardItems)
            reward.mergeId = Renumbered(reward.mergeId);
        // Only after the renumbering, so that a reward is judged by its new number.
        rewardItems.RemoveAll(static reward => !Catalogue.IsAvailableItem(reward.mergeId));
    }

    /// <summary>Puts back a basket that has lost its cell, while it still holds producers.</summary>
    public void CheckBusketExist()
    {
        foreach (ContainerBag bag in containerBag)
        {
            if (bag.mergeItemList.Count == 0)
                continue;
            if (!HasCell(bag) && !IsStored(bag))
                PutBack(bag);
            // Things in a basket count as fully discovered, which is 2; the maximum never lowers a
            // state.
            foreach (MergeItem item in bag.mergeItemList)
                mergedInfos[item.Id] = Math.Max(2, mergedInfos.GetValueOrDefault(item.Id));
        }
    }

    /// <summary>Whether the item can stay on the board. What can is noted as discovered.</summary>
    bool Keep(MergeItem item, Position cell)
    {
        if (item.groupId < 0)
        {
            if (Catalogue.IsAvailableItem(item.rewardFromId))
                return true;
            GameDebug.Log(TAG, $"A bubble with the item {item.rewardFromId}, which is no more, is gone.");
            return false;
        }
        MergeData.ContainerItem? producer = Catalogue.GetContainerConfig(item.groupId, item.mergeLevel);
        // These groups skip the catalogue test below and stay on the board even without a producer
        // entry.
        if (s_singleUse.Contains(item.groupId))
        {
            if (producer == null)
                item.products.Clear();
        }
        else if (item.groupId != Items.Groups.Handcart && !Catalogue.IsAvailableItem(item.groupId, item.mergeLevel))
        {
            GameDebug.Log(TAG, $"游戏区保存的元素已经被删除 group:{item.groupId} level:{item.mergeLevel}");
            return false;
        }
        if (item.openLevel <= 0 && item.lockLevel is 0 or 1)
            Discover(item, cell);
        // With no part on its way back, nothing would refill this stock. With times at 10 and 7
        // products left, 3 are asked for.
        if (producer is { times: > 0, overType: MergeData.ContainerItem.OverType.CD } && item.products.Count < producer.times && item.containerCdPart.Count == 0)
            item.FillContainerByCount(producer.times - item.products.Count);
        return true;
    }

    void Discover(MergeItem item, Position cell)
    {
        // A free item gives 2, one in a web 1; the caller lets no other lock through.
        int state = 2 - item.lockLevel;
        if (mergedInfos.GetValueOrDefault(item.Id) < state)
        {
            mergedInfos[item.Id] = state;
            GameDebug.Log("AddMergeID", $"pos{cell.x}{cell.y}mergeId:{item.Id}Lv{state}");
        }
        ThinkingAnalyticsUtils.CheckUnlocks(item.groupId, item.Id);
    }

    bool HasCell(ContainerBag bag)
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (this[cell] is { } item && item.GetMergeItemType() == MergeItemType.ContainerBag && item.containerBagGroupId == bag.bagGroupId)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Without an active store this is false, and the basket goes to the board.
    /// </summary>
    static bool IsStored(ContainerBag bag) =>
        ContainerStoreManager.Instance is { m_isActive: true } store && store.GetItemState(bag.bagGroupId) == ContainerStoreManager.ItemState.InStore;

    void PutBack(ContainerBag bag)
    {
        Position? free = null, normal = null;
        foreach (Position cell in BoardGrid.Cells)
        {
            // An empty cell wins over a plain item, and the first of each counts. With neither,
            // the basket keeps its content and waits for another check.
            if (this[cell] is not { } item)
                free ??= cell;
            else if (item.GetMergeItemType() == MergeItemType.Normal)
                normal ??= cell;
        }
        if ((free ?? normal) is not { } place)
            return;
        // Only the id moves to the front of the rewards, so items with stock or timers aren't
        // chosen.
        if (this[place] is { } moved)
            rewardItems.Insert(0, new() { mergeId = moved.Id });
        this[place] = new() { groupId = Items.Groups.Handcart, containerBagGroupId = bag.bagGroupId };
    }

    /// <summary>Two groups got other numbers once, and boxes may still hold the old ones.</summary>
    static int Renumbered(int mergeId) => MergeDataManager.GetMergeGroupId(mergeId) switch
    {
        Items.Former.Exp => MergeDataManager.GetMergeId(Items.Groups.Exp, MergeDataManager.GetMergeLevel(mergeId)),
        Items.Former.Fruit => MergeDataManager.GetMergeId(Items.Groups.Fruit, MergeDataManager.GetMergeLevel(mergeId)),
        _ => mergeId,
    };
}
