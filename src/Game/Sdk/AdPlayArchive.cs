namespace Pebblewick;

/// <summary>What all places have shown together, as it is stored.</summary>
public sealed class AdPlayArchive
{
    public int todayPlayTimes;
}
