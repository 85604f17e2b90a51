namespace Pebblewick;

/// <summary>The map is a grid of diamonds, seen from above and from the side.</summary>
partial class GameMapView
{
    const int TILE_COUNT = 100;
    const float TILE_HALF_WIDTH = 100, TILE_HALF_HEIGHT = 59, TILE_WIDTH = 200, TILE_HEIGHT = 118;

    public static Vector2 TransTileToMap(Position tile) => new((tile.x + tile.y) * TILE_HALF_WIDTH, (tile.y - tile.x) * TILE_HALF_HEIGHT);

    public static Position TransMapToTile(Vector2 place)
    {
        (float u, float v) = (place.X / TILE_WIDTH, place.Y / TILE_HEIGHT);
        return new((int)MathF.Round(u - v), (int)MathF.Round(u + v));
    }

    /// <summary>How far back something lies: what stands further up the screen is behind.</summary>
    public static float GetOrderZFloat(Vector2 place) => TILE_COUNT + place.Y / TILE_HALF_HEIGHT;

    public static int GetOrderZ(Position tile) => TILE_COUNT + tile.y - tile.x;

    /// <summary>The middle of a tile, as far back as it lies.</summary>
    public static Vector3 TransTileToMapWithZ(Position tile) => new(TransTileToMap(tile), GetOrderZ(tile));

    /// <summary>The tile at a point of the screen.</summary>
    public Position GetBlockByTouch(Vector2 screen) => TransMapToTile(TransScreenToMapPos(screen));

    public Vector2 TransScreenToMapPos(Vector2 screen)
    {
        Vector3 world = GameCamera.ScreenToWorld(new(screen, 0));
        return new(world.X, world.Y);
    }

    public Vector2 TransMapToScreenPos(Vector2 place)
    {
        Vector3 screen = GameCamera.WorldToScreen(new(place, 0));
        return new(screen.X, screen.Y);
    }
}
