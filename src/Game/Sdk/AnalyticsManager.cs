namespace Pebblewick;

/// <summary>Events for the services that count how the game is played. There are none, so events go nowhere.</summary>
public static class AnalyticsManager
{
    /// <typeparam name="T">The service.</typeparam>
    public static void LogEvent<T>(string eventName) { }

    public static void LogEvent<T>(string eventName, double value) { }

    /// <summary>Adds up until there is as much as is sent at a time.</summary>
    public static void LogSumEvent<T>(string eventName, double value, double submitValue) { }

    public static void Update() { }
}
