namespace Pebblewick;

/// <summary>Events for the services that count how the game is played. There are none, so events go nowhere.</summary>
public static class AnalyticsManager
{
    public static void Update() { }
}
