namespace Pebblewick;

/// <summary>The buildings of a map.</summary>
public sealed class BuildingManager
{
    public sealed class BuildingArchive
    {
        public int id, level, index;
    }

    public bool IsFinish(int buildingId) => false;
    public MapBuildingConfig.BuildingConfig? GetConfig(int buildingId) => null;

    /// <summary>Null for one that nobody has begun.</summary>
    public BuildingArchive? GetArchive(int buildingId) => null;
}
