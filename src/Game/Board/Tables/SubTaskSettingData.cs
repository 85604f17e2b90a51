namespace Pebblewick;

/// <summary>Orders that come for a time. They are switched off.</summary>
public sealed class SubTaskSettingData : DataSetting<SubTaskSettingData>
{
    public int openLevel = 7;

    /// <summary>What the first one gives.</summary>
    public MergeReward? firstReward;
}
