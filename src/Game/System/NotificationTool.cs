namespace Pebblewick;

/// <summary>Reminds the player while the game is closed. Nothing does that yet.</summary>
public static class NotificationTool
{
    /// <summary>When the energy will be full.</summary>
    public static void SetHeartMaxMinutes(int minutes) { }
}
