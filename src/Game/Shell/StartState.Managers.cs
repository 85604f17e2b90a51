namespace Pebblewick;

/// <summary>What lives as long as the game runs.</summary>
partial class StartState
{
    static void CreateManagers()
    {
        _ = new ProduceManager();
        _ = new GameRewardManager();
        _ = new SkinManager();
    }
}
