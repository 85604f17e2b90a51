namespace Pebblewick;

/// <summary>What lives as long as a map. Each may use the ones before it, also while they leave.</summary>
partial class MapState
{
    static void CreateManagers()
    {
        HeartManager.LoadHeart();
        _ = new MaterialItemManager();
        _ = new EnergyBoosterManager();
        _ = new ItemBagManager();
        if (ProduceManager.Instance == null)
            _ = new ProduceManager();
        var board = new MergeLogic();
        var chains = new ChainManager();
        _ = new MergeTaskManager();
        _ = new FlashSalesManager();
        chains.TryDisuse();
        board.InitGame();
    }

    static void DropManagers()
    {
        GameApp.Instance!.GlobalFlowManager.Clear();   // its steps wait for windows of the map
        GameRewardManager.Instance?.Finished();   // its window goes with the map
        ChainManager.Instance?.UnLoad();
        EnergyBoosterManager.Instance?.Unload();
        ItemBagManager.Instance?.Unload();
        FlashSalesManager.Instance?.Unload();
        MergeLogic.Instance?.UnloadGame();
        ProduceManager.Instance?.Unload();
        MergeTaskManager.Instance?.Unload();
        MaterialItemManager.Instance?.Unload();
    }
}
