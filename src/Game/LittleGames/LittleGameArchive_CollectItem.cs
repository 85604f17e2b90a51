namespace Pebblewick;

public sealed class LittleGameArchive_CollectItem : LittleGameArchive_Levels
{
    /// <summary>What was caught, in the order of the first catches.</summary>
    public List<CollectState> collectStates = [];

    public sealed class CollectState
    {
        public int itemId, star;

        /// <summary>Catches towards the next star.</summary>
        public int count;
    }
}
