namespace Pebblewick;

/// <summary>When balloons come, and what they ask for.</summary>
public sealed class HotAirBloonSettingData : DataSetting<HotAirBloonSettingData>
{
    public int openLevel = 6;

    /// <summary>Seconds from one to the next: at the first level, and the least.</summary>
    public int interval = 420, minInterval = 240;

    /// <summary>Not read: each further level takes off the same.</summary>
    public int reduceInterval = 30;

    /// <summary>Seconds of its way.</summary>
    public int duration = 30;

    /// <summary>The factor on the rest of its way when it is slowed.</summary>
    public float slowTime = 1.3f;

    /// <summary>Above this value a balloon brings only one item.</summary>
    public int valueLine = 32;

    /// <summary>Diamonds for a unit of value.</summary>
    public float diamondTime = 1.2f;

    /// <summary>Up to so many diamonds an ad pays for it, too.</summary>
    public int highestAdPrice = 20;

    /// <summary>How many come for the same order in a day.</summary>
    public int offersPerDay = 2;

    public override void Validate()
    {
        Require(minInterval > 0 && duration > 0, "A balloon must take its time.");
        Require(slowTime >= 1, "A slowed balloon may not be faster.");
    }
}
