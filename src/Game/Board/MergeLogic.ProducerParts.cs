namespace Pebblewick;

/// <summary>Keeps what leads to producers. Some of them come only once, in a gift, and orders need them ever after.</summary>
partial class MergeLogic
{
    /// <summary>Whether the player could make no producer of its group without it. Producers that are used up one day don't count.</summary>
    bool IsLastWayToProducer(MergeItem item)
    {
        int first = 0, highest = Catalogue.GetGroupMaxLevel(item.groupId);
        while (first <= highest && Catalogue.GetContainerConfig(item.groupId, first) is not { overType: MergeData.ContainerItem.OverType.CD })
            first++;
        return first <= highest && CountOthers(item) < 1 << first;
    }

    /// <summary>What else the player has of its group, wherever it is, in items of the lowest level.</summary>
    int CountOthers(MergeItem item)
    {
        IEnumerable<MergeItem?> items =
        [
            .. BoardGrid.Cells.Select(GetMergeItem),
            .. userMergeData.containerBag.SelectMany(static basket => basket.mergeItemList),
            .. ItemBagManager.Instance?.GetGrids().Select(static grid => grid.item) ?? [],
            ContainerStoreManager.Instance?.GetInStoreItem(item.groupId),
        ];
        return items.OfType<MergeItem>().Where(other => other != item && other.IsCounted).SelectMany(static other => ProducerPartsIn(other).Append(other.Id))
            .Concat(userMergeData.rewardItems.SelectMany(static reward => reward.products.Append(reward.mergeId)))
            .Where(mergeId => MergeDataManager.GetMergeGroupId(mergeId) == item.groupId)
            .Sum(static mergeId => 1 << MergeDataManager.GetMergeLevel(mergeId));
    }

    /// <summary>What lies in an item. What a producer makes comes again, and doesn't count.</summary>
    static List<int> ContentsOf(MergeItem item) => Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) == null ? item.products : [];

    static List<int> ProducerPartsIn(MergeItem item) =>
        ContentsOf(item).FindAll(static mergeId => Catalogue.IsContainerItem(MergeDataManager.GetMergeGroupId(mergeId)));

    /// <summary>Puts what lay in a gift that is no more into the one that came of it; if that is none, into the reward box.</summary>
    void KeepProducerParts(List<int> parts, MergeItem gift)
    {
        if (Catalogue.GetGiftConfig(gift.groupId, gift.mergeLevel) != null)
            gift.products.AddRange(parts);
        else
            parts.ForEach(AddRewardItem);
    }
}
