namespace Pebblewick;

/// <summary>The buildings of a map, and what each step costs and brings.</summary>
public sealed class MapBuildingConfig
{
    public enum CostType : byte
    {
        /// <summary>Stars.</summary>
        Coin,

        /// <summary>A building material.</summary>
        Item,
    }

    /// <summary>The buildings by their ids.</summary>
    public SerializableDictionary<int, BuildingConfig> buildings = [];

    public sealed class BuildingConfig
    {
        public int id;
        [Names("key")] public string name = "";

        /// <summary>Plays when it gains a level.</summary>
        [Names("tpl")] public string upgradeEffect = "";

        /// <summary>How near the camera comes to it.</summary>
        public float zoom;

        /// <summary>The steps. Those of the sheet come behind the ones that stand here.</summary>
        public List<LevelConfig> levels = [];
    }

    public sealed class LevelConfig
    {
        /// <summary>Step by step.</summary>
        public List<LevelCost> costs = [];

        public List<MergeReward> rewards = [];
    }

    public sealed class LevelCost
    {
        public int exp;
        public List<CostItem> items = [];
    }

    public sealed class CostItem
    {
        public CostType type;

        /// <summary>0 for stars.</summary>
        public int itemId;

        public int count;
    }
}
