namespace Pebblewick;

/// <summary>What the player has of each item, on the board and in the bag, and what the orders make of it.</summary>
partial class MergeLogic
{
    /// <summary>Levels that are counted for analytics; higher ones happen too seldom.</summary>
    const int CountedLevels = 20;

    readonly Dictionary<int, int[]> m_mergeAnalytics = [];

    /// <summary>A sum over what the open orders need and the player has, as the view has heard it last.</summary>
    int m_shownNeeds;

    static List<MergeTask.TaskItem>? Orders => MergeTaskManager.Instance?.currentTasks;

    /// <summary>How many free ones lie on the board and in the bag.</summary>
    public override int GetAreaItemCount(int mergeId)
    {
        int count = base.GetAreaItemCount(mergeId);
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance?.GetGrids() ?? [])
            count += IsCopy(grid.item, mergeId) ? 1 : 0;
        return count;
    }

    /// <summary>Whether an order needs it, and there is one.</summary>
    public bool CanCollect(int mergeId) => IsNeeded(mergeId) && HasMergeItem(mergeId);

    /// <summary>Whether an order that needs it can be completed.</summary>
    public bool CanFinishTask(int mergeId)
    {
        foreach (MergeTask.TaskItem order in Orders ?? [])
        {
            if (!MergeTaskManager.IsLocked(order) && CountNeeds(order, mergeId) > 0 && IsComplete(order))
                return true;
        }
        return false;
    }

    /// <summary>Whether an order that is open to the player needs it.</summary>
    static bool IsNeeded(int mergeId)
    {
        foreach (MergeTask.TaskItem order in Orders ?? [])
        {
            if (!MergeTaskManager.IsLocked(order) && CountNeeds(order, mergeId) > 0)
                return true;
        }
        return false;
    }

    bool IsComplete(MergeTask.TaskItem order)
    {
        foreach (MergeTask.CollectItem need in order.collects)
        {
            if (GetAreaItemCount(need) < CountNeeds(order, need.mergeId))
                return false;
        }
        return true;
    }

    /// <summary>How many of an item an order needs. It may also name it twice.</summary>
    static int CountNeeds(MergeTask.TaskItem order, int mergeId)
    {
        int count = 0;
        foreach (MergeTask.CollectItem need in order.collects)
            count += need.mergeId == mergeId ? need.count : 0;
        return count;
    }

    /// <summary>The orders are only sorted anew when one of them has come nearer to its end, or is farther from it.</summary>
    protected override void OnShowChanges()
    {
        var needs = new HashCode();
        foreach (MergeTask.TaskItem order in Orders ?? [])
        {
            if (MergeTaskManager.IsLocked(order))
                continue;
            foreach (MergeTask.CollectItem need in order.collects)
                needs.Add((need.mergeId, Math.Min(GetAreaItemCount(need), CountNeeds(order, need.mergeId))));
        }
        int now = needs.ToHashCode();
        if (now == m_shownNeeds)
            return;
        m_shownNeeds = now;
        mergeView.OnItemCountChange();
    }

    /// <summary>Tells of an item that has come, or has become another one.</summary>
    internal void NoteItem(int mergeId)
    {
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int level);
        if (level > 4 && Catalogue.GetSpecialConfig(groupId, level) == null && Catalogue.GetCollectConfig(groupId, level) == null)
            MergeItemAnalytics(groupId, level);
        MergeTaskManager.Instance?.TryCreateCoverTask(mergeId);
    }

    /// <summary>Tells how often high items come, in batches that are the smaller the rarer they are.</summary>
    public void MergeItemAnalytics(int groupId, int level)
    {
        if (level >= CountedLevels)
            return;
        if (!m_mergeAnalytics.TryGetValue(groupId, out int[]? counts))
            m_mergeAnalytics.Add(groupId, counts = new int[CountedLevels]);
        int batch = level < 8 ? 1 << (7 - level) : 1;
        if (++counts[level] < batch)
            return;
        AnalyticsManager.LogSumEvent<AnalyticsGA>($"MergerItem:{groupId}:{level}", batch, batch);
        counts[level] = 0;
    }
}
