namespace Pebblewick;

/// <summary>Missions that are orders on the board, of all maps.</summary>
public sealed class MissionConfig_Task
{
    /// <summary>The missions by their ids.</summary>
    public SerializableDictionary<int, MissionConfig> missions = [];

    public sealed class MissionConfig
    {
        public int id;
        [Names("key")] public string name = "";

        /// <summary>Who asks for it.</summary>
        public string role = "";

        public int mapId;
        public float zoom;
        public MergeTask.TaskItem item = new();
    }
}
