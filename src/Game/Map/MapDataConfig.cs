namespace Pebblewick;

/// <summary>The table of a map.</summary>
public sealed class MapDataConfig
{
    public SerializableDictionary<int, ZoneConfig> zones = [];

    public sealed class ZoneConfig
    {
        public int unlockBuildingId;
        public List<BuildingGroup> buildingGroups = [];
    }

    public sealed class BuildingGroup
    {
        /// <summary>Ids.</summary>
        public List<int> buildings = [];
    }
}
