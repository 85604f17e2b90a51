namespace Pebblewick;

/// <summary>The little games. There are none yet.</summary>
public sealed class LittleGameSettingData : DataSetting<LittleGameSettingData>
{
    public override DataMode GetMode() => DataMode.GraphBinary;
}
