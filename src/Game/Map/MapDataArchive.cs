namespace Pebblewick;

/// <summary>How far the player has come on a map.</summary>
public sealed class MapDataArchive
{
    /// <summary>The ids of the zones, in the order in which they opened.</summary>
    public List<int> openZones = [0];
}
