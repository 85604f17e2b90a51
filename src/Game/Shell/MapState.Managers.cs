namespace Pebblewick;

/// <summary>What lives as long as a map.</summary>
partial class MapState
{
    static void CreateManagers()
    {
        _ = new ItemBagManager();
        if (ProduceManager.Instance == null)
            _ = new ProduceManager();
    }

    static void DropManagers()
    {
        ItemBagManager.Instance?.Unload();
        ProduceManager.Instance?.Unload();
    }
}
