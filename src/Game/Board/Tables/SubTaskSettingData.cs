namespace Pebblewick;

/// <summary>The orders of <see cref="SubTaskManager"/>.</summary>
public sealed class SubTaskSettingData : DataSetting<SubTaskSettingData>
{
    /// <summary>Minutes from one to the next.</summary>
    public float interval = 30;

    /// <summary>The factor on their stars.</summary>
    public float coinTime = 1.3f;

    /// <summary>How many things they ask for.</summary>
    public int minTaskCount = 3, maxTaskCount = 6;

    /// <summary>Not read: nobody has to be let in where no player comes.</summary>
    public int openLevel = 7;

    /// <summary>What the first one gives.</summary>
    public MergeReward? firstReward;

    public override void Validate() => Require(minTaskCount > 0 && minTaskCount <= maxTaskCount && maxTaskCount <= 6, "The car has room for six things.");
}
