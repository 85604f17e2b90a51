namespace Pebblewick;

/// <summary>Something that stands on a tile of the map.</summary>
public sealed class TileItem : MapItem
{
    public TileItem(string path, Position tile) : base(path, EMapLayer.Element) => SetTilePos(tile);

    public Position TilePos { get; private set; }

    public void SetTilePos(Position tile)
    {
        TilePos = tile;
        SetMapPosition(tile);
    }
}
