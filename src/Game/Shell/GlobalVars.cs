namespace Pebblewick;

/// <summary>What holds for the whole game.</summary>
public static class GlobalVars
{
    /// <summary>Sees the board.</summary>
    public static Camera? cameraGame;

    /// <summary>A developer is deleting the player's data, so the managers must not write theirs any more.</summary>
    public static bool IsClearingData;
}
