namespace Pebblewick.GenData;

/// <summary>With how many colours a stage is played.</summary>
public sealed class StageColorConfig
{
    public int stage, color_android, color_ios;
}
