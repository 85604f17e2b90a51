namespace Pebblewick.GenData;

/// <summary>What an item is worth in a trade.</summary>
public sealed class TransactionConfig
{
    public int itemId;
    public float value;
}
