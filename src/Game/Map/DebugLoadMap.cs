namespace Pebblewick;

/// <summary>For developers: builds a map where the one in sight stands, without all that comes with a map when the player goes there. It stands in the first scene.</summary>
public sealed class DebugLoadMap : Component
{
    public int mapId;

    /// <summary>Clouds over all zones, or over none.</summary>
    public bool IsShowCloud;

    public bool IsShowTile = true;

    public async Task LoadMap()
    {
        if (!await MapState.OpenBundle(MapState.BundleOf(mapId)))
            return;
        GameMapLogic.Instance?.Clear();
        var map = new GameMapLogic(mapId);
        map.LoadData();
        await map.LoadView();
        map.RefreshView(showAll: false);
        ShowCloud();
        ShowTile(IsShowTile);
    }

    /// <summary>Until a zone opens.</summary>
    public void ShowCloud() => GameMapLogic.Instance?.GetZones().ForEach(zone => zone.ShowCloud(IsShowCloud));

    public static void ShowTile(bool active) => GameMapLogic.Instance?.mapView.SetTileActive(active);
}
