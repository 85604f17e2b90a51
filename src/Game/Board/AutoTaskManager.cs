namespace Pebblewick;

/// <summary>The orders that the game makes up; part of <see cref="MergeTaskManager"/>.</summary>
public sealed class AutoTaskManager
{
    /// <summary>Where the ids begin: of orders at a place, and of those of a chain.</summary>
    public const int AUTO_TASK_ID = 20000, CHAIN_TASK_ID = 30000;

    /// <summary>Fills all places that are empty.</summary>
    public void RefreshAutoTask() => throw new NotImplementedException();

    /// <summary>What follows when an order that was made here is done.</summary>
    public void FinishTask(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>Offers the first order of a chain that has come into use.</summary>
    public void TryCreateChainTask(ChainSettingData.ChainTree tree) => throw new NotImplementedException();

    /// <summary>May offer an order for items of which the player has too many.</summary>
    public void TryCreateCoverTask(int mergeId) => throw new NotImplementedException();

    public void TryCreateCoverTask(MergeTask.TaskItem finished) => throw new NotImplementedException();

    /// <summary>The place of an order, from 1.</summary>
    public static int GetTaskDifficulty(MergeTask.TaskItem task) => task.id % AUTO_TASK_ID + 1;

    public void SaveUserData() => throw new NotImplementedException();
}
