namespace Pebblewick;

/// <summary>Missions for which items drop on the board, of all maps.</summary>
public sealed class MissionConfig_Collect
{
    /// <summary>The missions by their ids.</summary>
    public SerializableDictionary<int, MissionConfig> missions = [];

    /// <summary>The first row whose value an item doesn't exceed tells how often its merge drops one.</summary>
    public List<MissionProbability> missionProbabilities = [];

    public sealed class MissionConfig
    {
        public int id;
        [Names("key")] public string name = "";

        /// <summary>Who asks for it.</summary>
        public string role = "";

        public int mapId;

        /// <summary>It comes when this building is complete; 0: from the start.</summary>
        public int linkBuildingId;

        [Names("item")] public int targetItem;
        public int targetScore;
        public float zoom;
        public List<MergeReward> rewards = [];
    }

    public sealed class MissionProbability
    {
        public int value;

        /// <summary>Percent; 0 takes that of the last row.</summary>
        public int probability;
    }
}
