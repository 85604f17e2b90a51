namespace Pebblewick;

/// <summary>The zones of a map. Which of them are open is saved with the map; what the others lack follows from the player's level.</summary>
public sealed class MapZoneLogic(GameMapLogic logic)
{
    const string TAG = nameof(MapZoneLogic);

    readonly SortedDictionary<int, MapZone> m_zones = [];

    MapManager Map => logic.mapManager;

    /// <summary>Takes the zones from the table. What the player has reached since the last time is open without a word.</summary>
    public void Load()
    {
        m_zones.Clear();
        SerializableDictionary<int, MapDataConfig.ZoneConfig> zones = Map.GetConfig().zones;
        foreach ((int id, MapDataConfig.ZoneConfig zone) in zones)
        {
            if (LocalUser.Current.MergeLevel >= zone.unLockLevel)
                Map.AddOpenZone(id);
        }
        foreach (int id in Map.GetOpenZones())
        {
            if (zones.TryGetValue(id, out MapDataConfig.ZoneConfig? zone) && !m_zones.TryAdd(id, new(this, zone, EMapZoneState.Open)))
                GameDebug.LogError(TAG, $"区域加载错误：{id}");
        }
        foreach ((int id, MapDataConfig.ZoneConfig zone) in zones)
            m_zones.TryAdd(id, new(this, zone, EMapZoneState.UnderCloud));
    }

    public void RefreshView(bool showAll)
    {
        foreach (MapZone zone in m_zones.Values)
            zone.LoadView();
        Refresh();
        logic.mapView.RefreshDeco(showAll);
        MessageCenter.AddListener(MessageName.ON_LEVEL_CHANGE, OnLevelUp);
    }

    public void Refresh()
    {
        foreach (MapZone zone in m_zones.Values)
        {
            zone.state = Map.GetOpenZones().Contains(zone.id) ? EMapZoneState.Open : logic.CanUnlockZone(zone) ? EMapZoneState.Locked : EMapZoneState.UnderCloud;
            zone.Refresh();
        }
        logic.mapView.RefreshDeco(showAll: false);
    }

    void OnLevelUp() => logic.OnLevelUp();

    public void Clear()
    {
        foreach (MapZone zone in m_zones.Values)
            zone.Clear();
        m_zones.Clear();
        MessageCenter.RemoveListener(MessageName.ON_LEVEL_CHANGE, OnLevelUp);
    }

    /// <summary>Takes them from the table anew. Nothing is seen of them until <see cref="RefreshView"/>.</summary>
    public void Reload()
    {
        Clear();
        Load();
    }

    public MapZone? GetZone(int id) => m_zones.GetValueOrDefault(id);
    public MapZone? GetNextZone(int zoneId) => GetZone(zoneId + 1);

    /// <summary>The zones by their ids.</summary>
    public List<MapZone> GetZones() => [.. m_zones.Values];

    /// <summary>The first zone for which the player's level is too low; the largest number when there is none.</summary>
    public int GetZoneMin_UnderCloud()
    {
        foreach (MapZone zone in m_zones.Values)
        {
            if (zone.state == EMapZoneState.UnderCloud)
                return zone.id;
        }
        return int.MaxValue;
    }

    public bool IsZoneOpen(int id)
    {
        if (GetZone(id) is { } zone)
            return zone.state == EMapZoneState.Open;
        GameDebug.LogError(TAG, $"该区域不存在：{id}");
        return false;
    }

    /// <summary>Lets the cloud of a zone go that has opened.</summary>
    public void UnlockZone(MapZone zone, Action onComplete) => zone.PlayAnimClearCloud(() =>
    {
        zone.Refresh();
        GetNextZone(zone.id)?.Refresh();
        onComplete();
    });
}
