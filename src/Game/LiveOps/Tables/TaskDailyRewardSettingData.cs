namespace Pebblewick;

/// <summary>What orders give beside their own rewards, for some minutes a day.</summary>
public sealed class TaskDailyRewardSettingData : DataSetting<TaskDailyRewardSettingData>
{
    public int openLevel;

    /// <summary>Minutes.</summary>
    public int duration;

    public List<TaskReward> taskRewards = [];

    /// <summary>Gifts of which one comes, for orders of such a value. A highest value of 0 is none.</summary>
    public sealed class TaskReward
    {
        public int minValue, maxValue;
        public List<MergeReward> rewards = [];
    }

    public override void Validate()
    {
        Require(duration > 0 && taskRewards.Count > 0, "It must last a while, and bring something.");
        foreach (TaskReward pool in taskRewards)
            MergeReward.Check(pool.rewards, $"An order from {pool.minValue}");
    }
}
