namespace Pebblewick;

/// <summary>After the main story: orders that take back what the player has too many of.</summary>
partial class AutoTaskManager
{
    /// <summary>May offer an order for items of which the player has too many.</summary>
    public void TryCreateCoverTask(int mergeId)
    {
        if (!LocalUser.Current.FinishMainChapter || !Values.NeedCreateCoverTask(mergeId) || Values.GetCoverTaskCollectCount(mergeId) is not (> 0 and var count))
            return;
        List<MergeTask.CollectItem> needs = [.. Enumerable.Range(0, count).Select(_ => NeedOf(mergeId))];
        MergeTask.TaskItem task = new()
        {
            id = m_userData.GetCoverTaskId(), type = MergeTask.TaskType.Cover, collects = needs, rewards = [GetStars(Settings.coverTaskRatio, needs)],
        };
        m_userData.coverTasks.Add(task);
        Offer(task);
        if (MergeLogic.Instance is { IsPlaying: true } board)
            board.mergeView.RefreshNewTaskItem();
    }

    /// <summary>May offer orders for what a finished order needed, if the player has too many of it.</summary>
    public void TryCreateCoverTask(MergeTask.TaskItem finished)
    {
        foreach (MergeTask.CollectItem need in finished.collects)
            TryCreateCoverTask(need.mergeId);
    }

    void TryCreateCoverTasks()
    {
        if (!LocalUser.Current.FinishMainChapter)
            return;
        foreach (int mergeId in Values.GetCoverTaskConfigs().Keys)
            TryCreateCoverTask(mergeId);
    }
}
