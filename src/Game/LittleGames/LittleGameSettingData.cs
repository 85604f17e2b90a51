namespace Pebblewick;

/// <summary>The little games, one after another. There are none yet.</summary>
public sealed class LittleGameSettingData : DataSetting<LittleGameSettingData>
{
    /// <summary>The first day of the first game.</summary>
    public int startYear, startMonth, startDay;

    public override DataMode GetMode() => DataMode.GraphBinary;
}
