namespace Pebblewick;

/// <summary>Gives more for some orders for a time. There is none yet.</summary>
public sealed class TaskDailyRewardManager
{
    public static TaskDailyRewardManager? Instance => null;

    public bool IsActive() => false;
    public void TrySendReward(int taskId) { }
}
