namespace Pebblewick;

public sealed class LittleGameArchive_CollectItem : LittleGameArchive
{
    /// <summary>Stars of the level that is in work, and that level.</summary>
    public int exp, level;

    /// <summary>In the order in which they were first caught.</summary>
    public List<CollectState> collectStates = [];

    /// <summary>What was taken of the offer.</summary>
    public bool buyGift, freeGift;

    public sealed class CollectState
    {
        public int itemId, star;

        /// <summary>Catches for the next star.</summary>
        public int count;
    }
}
