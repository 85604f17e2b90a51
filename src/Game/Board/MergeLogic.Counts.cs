using System.Runtime.InteropServices;

namespace Pebblewick;

/// <summary>
/// How many free copies of each item lie on the board and in the bag, and what follows from it. All that changes a cell or a place of the
/// bag without moving an item from one to the other must count, too.
/// </summary>
partial class MergeLogic
{
    /// <summary>Levels that are counted for analytics; higher ones happen too seldom.</summary>
    const int CountedLevels = 20;

    readonly Dictionary<int, int> m_itemCounts = [];
    readonly Dictionary<int, int[]> m_mergeAnalytics = [];

    ItemMarks m_marks = new(), m_lastMarks = new();

    readonly List<int> m_webbed = [];

    /// <summary>
    /// What the view marks on the cells: items that an order needs and of which there is one, those that complete an order, and those that
    /// open a web.
    /// </summary>
    sealed class ItemMarks
    {
        public readonly List<int> Collect = [], Finish = [], UnlockGrid = [];

        public void Clear()
        {
            Collect.Clear();
            Finish.Clear();
            UnlockGrid.Clear();
        }

        public bool IsSame(ItemMarks other) => Same(Collect, other.Collect) && Same(Finish, other.Finish) && Same(UnlockGrid, other.UnlockGrid);

        static bool Same(List<int> one, List<int> other) => CollectionsMarshal.AsSpan(one).SequenceEqual(CollectionsMarshal.AsSpan(other));
    }

    public int GetAreaItemCount(int itemId) => m_itemCounts.GetValueOrDefault(itemId);
    public int GetAreaItemCount(MergeTask.CollectItem need) => GetAreaItemCount(need.mergeId);
    public bool HasMergeItem(int mergeId) => m_itemCounts.ContainsKey(mergeId);

    /// <summary>Whether an order needs it, and there is one.</summary>
    public bool CanCollect(int mergeId) => m_marks.Collect.Contains(mergeId);

    /// <summary>Whether an order that needs it can be completed.</summary>
    public bool CanFinishTask(int mergeId) => m_marks.Finish.Contains(mergeId);

    /// <summary>Whether one lies in a web and another one free.</summary>
    public bool CanUnlockGrid(int mergeId) => m_marks.UnlockGrid.Contains(mergeId);

    public void AddItemCount(int mergeId, int count)
    {
        m_itemCounts[mergeId] = m_itemCounts.GetValueOrDefault(mergeId) + count;
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int level);
        if (level > 4 && Catalogue.GetSpecialConfig(groupId, level) == null && Catalogue.GetCollectConfig(groupId, level) == null)
            MergeItemAnalytics(groupId, level);
        OnItemCountChange();
        MergeTaskManager.Instance?.TryCreateCoverTask(mergeId);
    }

    public void RemoveItemCount(int mergeId, int count)
    {
        if (m_itemCounts.TryGetValue(mergeId, out int before))
        {
            if (before > count)
                m_itemCounts[mergeId] = before - count;
            else
                m_itemCounts.Remove(mergeId);
        }
        OnItemCountChange();
    }

    /// <summary>Counts anew what is there. For changes that go past the counts.</summary>
    public void RefreshItemCount()
    {
        m_itemCounts.Clear();
        foreach (Position cell in BoardGrid.Cells)
            Count(userMergeData[cell]);
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance?.GetGrids() ?? [])
            Count(grid.item);
        OnItemCountChange();
    }

    void Count(MergeItem? item)
    {
        if (item is { IsCounted: true })
            m_itemCounts[item.Id] = m_itemCounts.GetValueOrDefault(item.Id) + 1;
    }

    /// <summary>Also for when the orders have changed.</summary>
    public void OnItemCountChange()
    {
        (m_marks, m_lastMarks) = (m_lastMarks, m_marks);
        m_marks.Clear();
        foreach (MergeTask.TaskItem task in MergeTaskManager.Instance?.currentTasks ?? [])
        {
            if (!MergeTaskManager.IsLocked(task))
                MarkNeeds(task);
        }
        MarkWebs();
        if (!m_marks.IsSame(m_lastMarks))
            mergeView.OnItemCountChange();
        mergeView.RefreshBg();
    }

    /// <summary>An order that needs two of a kind names it twice.</summary>
    void MarkNeeds(MergeTask.TaskItem task)
    {
        bool isComplete = true;
        foreach (MergeTask.CollectItem need in task.collects)
        {
            int count = GetAreaItemCount(need.mergeId), needed = 0;
            foreach (MergeTask.CollectItem other in task.collects)
                needed += other.mergeId == need.mergeId ? 1 : 0;
            if (count > 0)
                m_marks.Collect.Add(need.mergeId);
            isComplete &= count >= needed;
        }
        if (!isComplete)
            return;
        foreach (MergeTask.CollectItem need in task.collects)
            AddOnce(m_marks.Finish, need.mergeId);
    }

    void MarkWebs()
    {
        m_webbed.Clear();
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { } item && item.GetLockType() == UserMergeData.LockType.WeakLock)
                AddOnce(m_webbed, item.Id);
        }
        foreach (int mergeId in m_webbed)
        {
            foreach (Position cell in BoardGrid.Cells)
            {
                if (userMergeData[cell] is { IsFree: true } item && item.Id == mergeId)
                {
                    m_marks.UnlockGrid.Add(mergeId);
                    break;
                }
            }
        }
    }

    static void AddOnce(List<int> list, int mergeId)
    {
        if (!list.Contains(mergeId))
            list.Add(mergeId);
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
