namespace Pebblewick;

/// <summary>Orders get their items, and the player their rewards.</summary>
partial class MergeLogic
{
    /// <summary>Takes the items of an order, from the board first and then from the bag, and completes it. When some are missing, nothing happens.</summary>
    public void FinishTask(MergeTask.TaskItem task)
    {
        if (TakeItems(task, withFlights: true))
            CompleteTask(task);
    }

    /// <summary>Finishes an order without flights. Its card goes at once.</summary>
    public void FinishTaskNoAnim(MergeTask.TaskItem task)
    {
        if (!TakeItems(task, withFlights: false))
            return;
        CompleteTask(task);
        mergeView.OnTaskRemoveRefreshTask();
    }

    /// <summary>Completes an order without items and rewards.</summary>
    public void ForceFinishTask(MergeTask.TaskItem task)
    {
        MergeTaskManager.Instance?.FinishTask(task);
        mergeView.OnTaskRemoveRefreshTask();
    }

    public void SendTaskRewards(MergeTask.TaskItem task)
    {
        string source = task.type == MergeTask.TaskType.Main ? $"MainTask_{MergeTaskManager.Instance?.GetCurrentChapterId()}" : task.type + "Task";
        foreach (MergeReward reward in task.rewards)
            reward.Accept(source);
        Features.PayBonuses(task);
        GameRewardManager.Instance?.Finished();
    }

    /// <summary>Clears away what was dropped for a mission that is over.</summary>
    public void RemoveMissionItems()
    {
        if (GameMapLogic.Instance?.missionCollect?.GetMissionTarget() is not (>= 0 and var target))
            return;
        int groupId = MergeDataManager.GetMergeGroupId(target);
        foreach (Position cell in GetItemPosByGroup(groupId))
        {
            RemoveMergeItem(cell);
            if (IsPlaying)
                mergeView.RefreshItem(cell);
        }
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance?.GetGrids() ?? [])
        {
            if (grid.item?.groupId == groupId)
                TakeOut(grid);
        }
    }

    /// <summary>Pays for an order whose items are taken.</summary>
    public void CompleteTask(MergeTask.TaskItem task)
    {
        SendTaskRewards(task);
        MergeTaskManager.Instance?.FinishTask(task);
        OnItemCountChange();
        mergeView.OnAreaNotFull();
        GameApp.Instance?.SaveSoon();
    }

    /// <returns>False when there weren't enough, and all are left where they are.</returns>
    bool TakeItems(MergeTask.TaskItem task, bool withFlights)
    {
        int[] missing = [.. task.collects.Select(static need => need.count)];
        List<(Position Cell, int Need)> fromBoard = [];
        List<(ItemBagArchive.BagGrid Grid, int Need)> fromBag = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { IsFree: true } item && Match(item) is >= 0 and var need)
                fromBoard.Add((cell, need));
        }
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance?.GetGrids() ?? [])
        {
            if (grid.item is { } item && Match(item) is >= 0 and var need)
                fromBag.Add((grid, need));
        }
        if (missing.Any(static count => count > 0))
            return false;

        int left = fromBoard.Count + fromBag.Count;
        foreach ((Position cell, int need) in fromBoard)
        {
            RemoveMergeItem(cell);
            mergeView.RefreshItem(cell);
            if (cell == SelectPos)
                SetSelectPos(Position.UnAvailablePos, hideFrame: false);
            Fly(need, cell, fromBag: false);
        }
        foreach ((ItemBagArchive.BagGrid grid, int need) in fromBag)
        {
            TakeOut(grid);
            Fly(need, Position.UnAvailablePos, fromBag: true);
        }
        mergeView.ResetHelpPos();
        return true;

        // The first need that still lacks such an item; -1 when none does.
        int Match(MergeItem item)
        {
            for (int need = 0; need < missing.Length; need++)
            {
                if (missing[need] <= 0 || task.collects[need].mergeId != item.Id)
                    continue;
                missing[need]--;
                return need;
            }
            return -1;
        }

        void Fly(int need, Position cell, bool fromBag)
        {
            left--;
            if (withFlights)
                mergeView.PlayCollect(need, task, cell, fromBag, isLast: left == 0);
        }
    }

    /// <summary>Empties a place of the bag.</summary>
    internal void TakeOut(ItemBagArchive.BagGrid grid)
    {
        grid.item = null;
        OnItemCountChange();
    }
}
