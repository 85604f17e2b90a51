namespace Pebblewick;

/// <summary>Something of the interface that hangs at a point of the map.</summary>
public sealed class MapItem_UI : MapItem
{
    public MapItem_UI(string path, Vector2 place) : base(path, EMapLayer.MapUI) => SetMapPosition(place, order: true);
}
