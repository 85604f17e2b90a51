namespace Pebblewick;

/// <summary>A stack of which one sees only the first tile.</summary>
public sealed class BlindBlockGroup
{
    public TilePosition viewPos;
    public int count;

    /// <summary>The colours of the tiles, beginning with the one that can be taken first.</summary>
    public SerializableList<int> blocks = [];

    public TileDirection dir;

    public BlindBlockGroup Copy() => new() { viewPos = viewPos, count = count, blocks = [.. blocks], dir = dir };

    /// <summary>-1 for an empty one.</summary>
    public int GetCurrentColor() => blocks.Count > 0 ? blocks[0] : -1;
}
