namespace Pebblewick;

/// <summary>What the player has built on a map.</summary>
public sealed class MapBuildingArchive
{
    /// <summary>The buildings by their ids, each from its first step on.</summary>
    public SerializableDictionary<int, BuildingData> buildings = [];

    /// <summary>The building that was begun last.</summary>
    public int lastBuildingId;

    public sealed class BuildingData
    {
        public int id;

        /// <summary>Complete levels.</summary>
        public int level;

        /// <summary>Steps of the next one.</summary>
        public int index;
    }
}
