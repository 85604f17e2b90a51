namespace Pebblewick;

/// <summary>The way of a producer into the store and out of it.</summary>
partial class ContainerStoreManager
{
    static MergeLogic Board => MergeLogic.Instance!;

    /// <summary>Puts away a producer of a group, from this cell; -1 and -1: wherever it is.</summary>
    public bool MoveToStore(int groupId, int x, int y)
    {
        if (GetItem(groupId) is not { itemState: ItemState.NewGrid or ItemState.OutStore } entry)
            return false;
        int producer = MergeDataManager.GetMergeId(groupId, MergeDataManager.Instance!.GetGroupMaxLevel(groupId));
        if ((TakeFromBoard(producer, new(x, y)) ?? TakeFromBag(producer) ?? Board.TakeFromBasket(producer)) is not { } item)
            return false;
        if (entry.itemState == ItemState.NewGrid)
            Report("PutIn", groupId);
        SetItemState(groupId, ItemState.InStore);
        SetInStoreItem(groupId, item);
        return true;
    }

    /// <summary>Takes a producer out of its place again.</summary>
    public bool MoveToArea(int groupId)
    {
        Position cell = Board.GetEmptyAreaPos();
        if (GetItemState(groupId) != ItemState.InStore || !cell.IsAvailable())
            return false;
        Board.SetMergeItem(cell, GetInStoreItem(groupId));
        Board.mergeView.RefreshItem(cell);
        SetItemState(groupId, ItemState.OutStore);
        SetInStoreItem(groupId, null);
        return true;
    }

    static MergeItem? TakeFromBoard(int mergeId, Position wanted)
    {
        Position cell = IsThere(wanted) ? wanted : BoardGrid.Cells.FirstOrDefault(IsThere, Position.UnAvailablePos);
        if (Board.GetMergeItem(cell) is not { } item)
            return null;
        Board.RemoveMergeItem(cell);
        Board.mergeView.RefreshItem(cell);
        return item;

        // One in a web or a box isn't the player's yet.
        bool IsThere(Position cell) => Board.GetMergeItem(cell) is { IsFree: true } there && there.Id == mergeId;
    }

    static MergeItem? TakeFromBag(int mergeId)
    {
        if (ItemBagManager.Instance?.GetGrids().Find(grid => grid.item?.Id == mergeId) is not { item: { } item } grid)
            return null;
        Board.TakeOut(grid);
        return item;
    }
}
