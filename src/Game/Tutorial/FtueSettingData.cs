namespace Pebblewick;

/// <summary>The tutorials. There are none yet.</summary>
public sealed class FtueSettingData : DataSetting<FtueSettingData>
{
    public override DataMode GetMode() => DataMode.GraphBinary;
}
