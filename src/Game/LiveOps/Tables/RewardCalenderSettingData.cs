namespace Pebblewick;

/// <summary>What players get for coming each day.</summary>
public sealed class RewardCalenderSettingData : DataSetting<RewardCalenderSettingData>
{
    const int Days = 7;

    public int openLevel;

    /// <summary>The gifts from the first to the seventh day.</summary>
    public List<MergeRewards> sevenSignRewards = [];

    /// <summary>The chests for so many days of a month.</summary>
    public List<MergeRewards> monthSignRewards = [];

    public List<int> monthSignTargetDays = [];

    public override void Validate()
    {
        Require(sevenSignRewards.Count == Days, $"The calendar has {Days} days.");
        Require(monthSignRewards.Count == monthSignTargetDays.Count, "Each reward of the month needs its number of days.");
        RequireRising(monthSignTargetDays, "The days of the month");
        foreach (MergeRewards rewards in sevenSignRewards.Concat(monthSignRewards))
            MergeReward.Check(rewards.mergeRewards, "The calendar");
    }
}
