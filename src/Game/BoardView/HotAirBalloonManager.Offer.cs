namespace Pebblewick;

/// <summary>Which order a balloon serves, and what it brings.</summary>
partial class HotAirBalloonManager
{
    const string KEY_APPEARED = "HotAirBalloonAppearedTaskId";
    const int MostItems = 2;

    /// <summary>The orders served today, each as often as it was.</summary>
    List<int> m_appearedTaskId = [];

    int m_lastTaskId;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>A new day has begun, maybe in the middle of a game.</summary>
    public static void PerDayLogic()
    {
        Instance?.m_appearedTaskId.Clear();
        DB.DeleteKey(KEY_APPEARED);
    }

    /// <summary>The items that it brings. It notes the order that needs them; null when there is none.</summary>
    public List<int>? GetItemId()
    {
        if (m_appearedTaskId.Count == 0)
            m_appearedTaskId = ArchiveLoader.Load<List<int>>(KEY_APPEARED);
        List<MergeTask.TaskItem> orders = MergeTaskManager.Instance?.currentTasks ?? [];
        MergeTask.TaskItem? best = orders.FindAll(order => CanServe(order, orders.Count)).MaxBy(GetMissingValue);
        if (best == null || GetMissingValue(best) <= 0)
            return null;
        m_appearedTaskId.Add(best.id);
        (TaskItem, m_lastTaskId) = (best, best.id);
        ArchiveLoader.Save(KEY_APPEARED, m_appearedTaskId);

        List<int> missing = GetMissing(best);
        return GetMissingValue(best) > Config.valueLine ? [Cheapen(missing.MaxBy(Catalogue.GetItemSellValue))] : [.. missing.Take(MostItems)];
    }

    bool CanServe(MergeTask.TaskItem order, int orderCount) =>
        order.type != MergeTask.TaskType.Sub
        && m_appearedTaskId.Count(id => id == order.id) < Config.offersPerDay
        && (order.id != m_lastTaskId || orderCount == 1);

    static List<int> GetMissing(MergeTask.TaskItem order) =>
        [.. order.collects.Where(static need => MergeLogic.Instance!.GetAreaItemCount(need) == 0).Select(static need => need.mergeId)];

    static int GetMissingValue(MergeTask.TaskItem order) => GetMissing(order).Sum(Catalogue.GetItemSellValue);

    /// <summary>A lower item of its group, if it is worth too much for a balloon.</summary>
    static int Cheapen(int mergeId)
    {
        int value = Catalogue.GetItemSellValue(mergeId), level = MergeDataManager.GetMergeLevel(mergeId);
        int less = value > 2 * Config.valueLine ? 2 : value > Config.valueLine ? 1 : 0;
        return level >= less ? mergeId - less : mergeId;
    }
}
