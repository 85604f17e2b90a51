namespace Pebblewick;

/// <summary>The orders of <see cref="SubTaskManager"/>.</summary>
public sealed class SubTaskSettingData : DataSetting<SubTaskSettingData>
{
    /// <summary>Minutes from one to the next.</summary>
    public float interval = 30;

    /// <summary>The factor on their stars.</summary>
    public float coinTime = 1.3f;

    /// <summary>What the first one gives.</summary>
    public MergeReward? firstReward;
}
