namespace Pebblewick;

public sealed class LittleGameArchive_MergeChain : LittleGameArchive
{
    /// <summary>The player has its rewards.</summary>
    public const int Rewarded = 2;

    /// <summary>What became of each item of the chain; those that never came are missing.</summary>
    public SerializableDictionary<int, int> collectStates = [];
}
