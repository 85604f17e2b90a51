namespace Pebblewick;

/// <summary>What lies over the map. There is none yet, so it is never in sight.</summary>
public static class HudManager
{
    public static bool IsActive => false;

    /// <summary>Whether it is still busy with something that the player shall see.</summary>
    public static bool IsPlaying() => false;
}
