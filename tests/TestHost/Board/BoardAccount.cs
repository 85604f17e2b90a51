namespace Pebblewick.TestHost;

/// <summary>All that a player has: on the board, in its baskets, in the bag and in the reward box. A bubble is the negative of what it holds.</summary>
public static class BoardAccount
{
    /// <summary>The items in any order.</summary>
    public static List<int> Take()
    {
        UserMergeData data = TestBoard.Board.userMergeData;
        List<int> items = [];
        foreach (Position cell in BoardGrid.Cells)
            Add(items, data[cell]);
        foreach (UserMergeData.ContainerBag basket in data.containerBag)
            basket.mergeItemList.ForEach(item => Add(items, item));
        foreach (ItemBagArchive.BagGrid place in ItemBagManager.Instance!.GetGrids())
            Add(items, place.item);
        data.rewardItems.ForEach(reward => items.Add(reward.mergeId));
        return items;
    }

    /// <summary>What was there before and is no more, and what is new, each in rising order.</summary>
    public static (List<int> Gone, List<int> Come) Compare(List<int> before, List<int> after)
    {
        List<int> gone = [.. before], come = [];
        foreach (int item in after)
        {
            if (!gone.Remove(item))
                come.Add(item);
        }
        gone.Sort();
        come.Sort();
        return (gone, come);
    }

    /// <summary>
    /// What the board counts wrongly; null when all is right. Orders, hints and the card of an order go by how many of each item lie there and
    /// in the bag.
    /// </summary>
    public static string? FindMiscount()
    {
        MergeLogic board = MergeLogic.Instance!;
        Dictionary<int, int> there = BoardGrid.Cells.Select(board.GetMergeItem).Concat(ItemBagManager.Instance?.GetGrids().Select(static place => place.item) ?? [])
            .OfType<MergeItem>().Where(static item => item.IsCounted).CountBy(static item => item.Id).ToDictionary();
        foreach ((int group, MergeData.MergeGroup items) in MergeDataManager.Instance!.mergeData.groupConfig)
        {
            for (int mergeId = MergeDataManager.GetMergeId(group, 0); mergeId <= MergeDataManager.GetMergeId(group, items.maxLevel); mergeId++)
            {
                if (board.GetAreaItemCount(mergeId) != there.GetValueOrDefault(mergeId))
                    return $"the board counts {board.GetAreaItemCount(mergeId)} of item {mergeId}, and there are {there.GetValueOrDefault(mergeId)}";
            }
        }
        return null;
    }

    static void Add(List<int> items, MergeItem? item)
    {
        if (item != null)
            items.Add(item.groupId < 0 ? -item.rewardFromId : item.Id);
    }
}
