namespace Pebblewick;

/// <summary>Which maps are open and follow each other, and the table and the progress of one of them.</summary>
public sealed class MapManager
{
    const string PATH_CONFIG = "MapDataConfig_", PATH_ARCHIVE = "MapDataArchive_", PATH_MAP_LIST = "MapOpenList";

    readonly SerializableList<int> m_openMaps = ArchiveLoader.Load<SerializableList<int>>(PATH_MAP_LIST);
    int m_mapId;
    MapDataConfig m_config = new();
    MapDataArchive m_archive = new();

    public MapManager()
    {
        if (m_openMaps.Count == 0)
            SetMapOpen(ActiveMaps[0]);
    }

    /// <summary>The maps, in the order in which they are played.</summary>
    static List<int> ActiveMaps => GameMapSettingData.Instance.activeMaps;

    public void SetMapOpen(int mapId)
    {
        m_openMaps.Add(mapId);
        ArchiveLoader.Save(PATH_MAP_LIST, m_openMaps);
    }

    public void LoadData(int mapId)
    {
        m_mapId = mapId;
        m_config = ConfigLoader.Load<MapDataConfig>(PATH_CONFIG + mapId) ?? new();
        m_archive = ArchiveLoader.Load<MapDataArchive>(PATH_ARCHIVE + mapId);
        foreach (MapDataConfig.ZoneConfig zone in m_config.zones.Values.Where(static zone => zone.unLockLevel <= 1))
            AddOpenZone(zone.id);   // also for those who only look something up on a map that nobody has entered yet
    }

    public void SaveArchive() => ArchiveLoader.Save(PATH_ARCHIVE + m_mapId, m_archive);

    public bool IsMapOpen(int mapId) => GameApp.DevelopMode && DebugSwitch.Instance.openAllMap || m_openMaps.Contains(mapId);

    public int GetLastOpenMapId()
    {
        int last = ActiveMaps.FindLastIndex(IsMapOpen);
        return ActiveMaps[Math.Max(0, last)];
    }

    /// <summary>-1 after the last.</summary>
    public int GetNextMapId()
    {
        int place = ActiveMaps.IndexOf(m_mapId);
        return place >= 0 && place + 1 < ActiveMaps.Count ? ActiveMaps[place + 1] : -1;
    }

    public MapDataConfig GetConfig() => m_config;
    public MapDataArchive GetArchive() => m_archive;

    /// <summary>The ids of the zones, in the order in which they opened.</summary>
    public List<int> GetOpenZones() => m_archive.openZones;

    public void AddOpenZone(int zoneId)
    {
        if (!m_archive.openZones.Contains(zoneId))
            m_archive.openZones.Add(zoneId);
    }

    // What changes the map itself, until it is loaded again.

    /// <summary>Puts something on the map, in the zone of the start.</summary>
    public MapDataConfig.DecoConfig AddDeco(Vector2 mapPos, string template)
    {
        var deco = new MapDataConfig.DecoConfig { template = template, mapPos = mapPos, mapLayer = EMapLayer.DecoBottom };
        m_config.decos.Add(deco);
        return deco;
    }

    public void RemoveDeco(MapDataConfig.DecoConfig deco) => m_config.decos.Remove(deco);
    public void AddZone(MapDataConfig.ZoneConfig zone) => m_config.zones.Add(zone.id, zone);
    public void RemoveZone(int zoneId) => m_config.zones.Remove(zoneId);

    public int GetLastOpenZoneId() => m_archive.openZones[^1];

    /// <summary>The buildings of the zone that opened last.</summary>
    public List<MapDataConfig.BuildingGroup>? GetLastZoneBuildingGroup() => GetZoneBuildingGroup(GetLastOpenZoneId());

    /// <summary>Null for a zone that the map doesn't have.</summary>
    public List<MapDataConfig.BuildingGroup>? GetZoneBuildingGroup(int zoneId) => m_config.zones.GetValueOrDefault(zoneId)?.buildingGroups;
}
