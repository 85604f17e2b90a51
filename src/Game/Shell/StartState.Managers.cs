namespace Pebblewick;

/// <summary>What lives as long as the game runs. Each may use the ones before it.</summary>
partial class StartState
{
    static void CreateManagers()
    {
        _ = new ProduceManager();
        _ = new MergeDataManager();
        _ = new MergeLevelManager();
        _ = new ItemValueManager();
        _ = new ItemManualManager();
        _ = new ContainerStoreManager();
        _ = new GameRewardManager();
        _ = new SkinManager();
        _ = new HotAirBalloonManager();
        _ = new FingerManager();
    }
}
