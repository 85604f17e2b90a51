namespace Pebblewick;

/// <summary>The service that follows single players.</summary>
public sealed class ThinkingAnalyticsSettingData : DataSetting<ThinkingAnalyticsSettingData>
{
    /// <summary>The name of the game there. Blank: nothing is sent.</summary>
    public string APPID_Android = "";

    /// <summary>Seconds over which events are added up: for the first times, and afterwards.</summary>
    public int newUserDuration, oldUserDuration;

    /// <summary>So many times count as the first.</summary>
    public int changeDurationTimes;

    /// <summary>How many players in a hundred take part.</summary>
    public int percent = 100;

    /// <summary>All who installed an earlier build do.</summary>
    public int samplingVersion = 99999999;
}
