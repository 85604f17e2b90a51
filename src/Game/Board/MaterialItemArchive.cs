namespace Pebblewick;

/// <summary>Building materials as they are saved.</summary>
public sealed class MaterialItemArchive
{
    /// <summary>Groups whose turn has yet to come, and those that boxes give now.</summary>
    public List<int> allMaterials = [], usingMaterials = [];

    /// <summary>The pools of materials by group.</summary>
    public SerializableDictionary<int, MaterialPool> itemPool = [];

    /// <summary>The group whose last item shall come soon; 0 for none.</summary>
    public int priorityMaterial;

    /// <summary>Items that have come since then.</summary>
    public int priorityTimes;

    /// <summary>What the player has put by, by item.</summary>
    public SerializableDictionary<int, int> bagMaterials = [];

    /// <summary>The levels that are still to come.</summary>
    public sealed class MaterialPool
    {
        public List<int> items = [];
    }
}
