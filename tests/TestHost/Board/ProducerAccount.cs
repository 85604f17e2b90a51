namespace Pebblewick.TestHost;

/// <summary>
/// How near the player is to a producer of each kind that lasts, in parts of the lowest level. Once there is one, it doesn't matter how
/// many more there are. Nothing may ever take the player back, since some kinds come only once.
/// </summary>
public sealed class ProducerAccount
{
    readonly Dictionary<int, int> m_parts = [];

    ProducerAccount()
    {
        UserMergeData data = MergeLogic.Instance!.userMergeData;
        foreach (Position cell in BoardGrid.Cells)
            Add(data[cell]);
        foreach (MergeItem item in data.containerBag.SelectMany(static basket => basket.mergeItemList))
            Add(item);
        foreach (ItemBagArchive.BagGrid place in ItemBagManager.Instance!.GetGrids())
            Add(place.item);
        foreach (int group in ContainerStoreManager.Instance?.GetAllStoreGroups() ?? [])
            Add(ContainerStoreManager.Instance!.GetItem(group)!.item);
        foreach (UserMergeData.RewardItem reward in data.rewardItems)
            Add([reward.mergeId, .. reward.products]);
    }

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    public static ProducerAccount Take() => new();

    /// <summary>The groups of which less is left than there was.</summary>
    public IEnumerable<int> LostUntil(ProducerAccount after) => m_parts.Keys.Where(group => Enough(group) > after.Enough(group));

    /// <summary>What counts of a group: no more than the first producer needs.</summary>
    int Enough(int group) => Math.Min(m_parts.GetValueOrDefault(group), 1 << Enumerable.Range(0, Catalogue.GetGroupMaxLevel(group) + 1).First(level => Lasts(group, level)));

    static bool Lasts(int group, int level) => Catalogue.GetContainerConfig(group, level) is { overType: MergeData.ContainerItem.OverType.CD };

    /// <summary>What lies in a producer is made anew again and again, and doesn't count.</summary>
    void Add(MergeItem? item)
    {
        if (item is { IsCounted: true })
            Add(Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) == null ? [item.Id, .. item.products] : [item.Id]);
    }

    void Add(IEnumerable<int> mergeIds)
    {
        foreach (int mergeId in mergeIds)
        {
            MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
            if (Enumerable.Range(0, Catalogue.GetGroupMaxLevel(group) + 1).Any(step => Lasts(group, step)))
                m_parts[group] = m_parts.GetValueOrDefault(group) + (1 << level);
        }
    }
}
