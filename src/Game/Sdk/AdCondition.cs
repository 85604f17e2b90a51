namespace Pebblewick;

/// <summary>How often a place may show ads.</summary>
public sealed class AdCondition
{
    /// <summary>Levels of the ad service between which it works, without the last; 0: no bound.</summary>
    public int stageStart, stageEnd;

    /// <summary>Seconds after an ad until the next one.</summary>
    public int watchCD;

    /// <summary>Ads in a day, in a run and in a stage. 0: as many as there are; below it none.</summary>
    public int perDayCount, perOpenCount, perStageCount;

    /// <summary>After an ad, so many chances pass unused.</summary>
    public int showSpace;
}
