namespace Pebblewick;

/// <summary>What lies over the map. There is none yet.</summary>
public static class HudManager
{
    /// <summary>Whether it is still busy with something that the player shall see.</summary>
    public static bool IsPlaying() => false;
}
