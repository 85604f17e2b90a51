namespace Pebblewick;

/// <summary>How far a little game is. What its mode needs stands in those that derive from it.</summary>
public abstract class LittleGameArchive
{
    /// <summary>When the game ends, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
    public long endTicks;

    /// <summary>The game has shown itself today.</summary>
    public bool popupToday;

    /// <summary>What was taken of its offer of hearts.</summary>
    public bool buyEnergyGift, claimFreeEnergyGift;
}
