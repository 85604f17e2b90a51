namespace Pebblewick;

/// <summary>Starts the services of others that the game reports to. It comes with none.</summary>
public static class GameSDKManager
{
    public static Task Load() => Task.CompletedTask;
    public static void Update() { }
}
