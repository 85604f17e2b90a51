namespace Pebblewick.GenData;

/// <summary>An item that an order may ask for, and how many of it.</summary>
public sealed class CoverTaskConfig
{
    public int itemId, count;
}
