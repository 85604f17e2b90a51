namespace Pebblewick;

/// <summary>What the buildings of a map cost.</summary>
public sealed class MapBuildingConfig
{
    public enum CostType { Coin, Item }

    public sealed class BuildingConfig
    {
        public List<LevelConfig> levels = [];
    }

    public sealed class LevelConfig
    {
        /// <summary>Step by step.</summary>
        public List<LevelCost> costs = [];
    }

    public sealed class LevelCost
    {
        public List<CostItem> items = [];
    }

    public sealed class CostItem
    {
        public CostType type;
        public int itemId, count;
    }
}
