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

    static void Add(List<int> items, MergeItem? item)
    {
        if (item != null)
            items.Add(item.groupId < 0 ? -item.rewardFromId : item.Id);
    }
}
