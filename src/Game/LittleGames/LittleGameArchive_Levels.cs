namespace Pebblewick;

public abstract class LittleGameArchive_Levels : LittleGameArchive
{
    /// <summary>What counts towards the next level.</summary>
    public int exp;

    /// <summary>Levels that are complete.</summary>
    public int level;

    /// <summary>What was taken of the gift.</summary>
    public bool buyGift, freeGift;
}
