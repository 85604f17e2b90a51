namespace Pebblewick;

/// <summary>What a place has shown, as it is stored.</summary>
public sealed class AdPlayData
{
    public string logicPoint = "";
    public int perDayPlayCount, perOpenPlayCount, perStagePlayCount;

    /// <summary>Chances that still pass unused.</summary>
    public int space;
}
