namespace Pebblewick;

/// <summary>Orders get their items, and the player their rewards.</summary>
partial class MergeLogic
{
    public void FinishTask(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>The same without flights.</summary>
    public void FinishTaskNoAnim(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>Completes it without items and rewards.</summary>
    public void ForceFinishTask(MergeTask.TaskItem task) => throw new NotImplementedException();

    public void SendTaskRewards(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>Clears away what was dropped for a mission that is over.</summary>
    public void RemoveMissionItems() => throw new NotImplementedException();

    /// <summary>Keeps the rewards of a level until <see cref="SendLevelReward"/>.</summary>
    public void SaveLevelReward(List<MergeReward> rewards) => throw new NotImplementedException();

    public void SendLevelReward() => throw new NotImplementedException();
}
