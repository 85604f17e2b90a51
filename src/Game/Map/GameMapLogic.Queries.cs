namespace Pebblewick;

/// <summary>What others ask about the maps.</summary>
partial class GameMapLogic
{
    /// <summary>How many buildings the player can pay a step of now.</summary>
    public int GetCanUpgradeBuildingCount()
    {
        int count = 0;
        foreach (MapItem_Building building in mapView.GetBuildingItems())
            count += CanUpgrade(building) ? 1 : 0;
        return count;
    }

    /// <summary>What the player could build next: in the earliest zone, and there the dearest that he can pay.</summary>
    public MapItem_Building? GetCanUpgradeBuilding()
    {
        MapItem_Building? best = null;
        foreach (MapItem_Building building in mapView.GetBuildingItems())
        {
            if (CanUpgrade(building) && (best == null || (-building.GetZoneID(), building.GetCoin()).CompareTo((-best.GetZoneID(), best.GetCoin())) > 0))
                best = building;
        }
        return best;
    }

    static bool CanUpgrade(MapItem_Building building) => !building.IsLocked() && !building.IsFinish() && building.IsEnoughCost();

    public void ShowCanUpgradeBuilding()
    {
        if (GetCanUpgradeBuilding() is { } building)
            mapView.ShowBuildingInfo(building);
    }

    /// <summary>Leads from the board to a building that the player can pay.</summary>
    public static void GoToBuilding() => MergeLogic.Instance!.HideMergeArea(showHud: true, static () => Instance?.ShowCanUpgradeBuilding());

    /// <summary>The first building that is open and not complete.</summary>
    public MapItem_Building? GetNextBuilding()
    {
        foreach (MapItem_Building building in mapView.GetBuildingItems())
        {
            if (!building.IsLocked() && !building.IsFinish())
                return building;
        }
        return null;
    }

    public bool IsFinishAllMap()
    {
        int last = GameMapSettingData.Instance.activeMaps[^1];
        return mapManager.IsMapOpen(last) && BuildingsOf(last).IsFinishAllBuildings();
    }

    public bool IsMapOpen(int mapId) => mapManager.IsMapOpen(mapId);

    /// <summary>How much of a map is built, from 0 to 1.</summary>
    public float GetMapBuildingPercent(int mapId) => BuildingsOf(mapId).MapBuildingPercent();

    /// <summary>How many of the two kinds of missions the player has on other maps.</summary>
    public static int OtherMapMissions =>
        Instance is { } map ? (map.missionTask.HasOtherMapMission() ? 1 : 0) + (map.missionCollect.IsOtherMapMission() ? 1 : 0) : 0;

    public static int GetLastOpenMapId() => (Instance?.mapManager ?? new()).GetLastOpenMapId();

    /// <summary>The zones and buildings of the last open map, which may not be the map in sight.</summary>
    public (MapManager Zones, BuildingManager Buildings) GetLastOpenMap()
    {
        int last = GetLastOpenMapId();
        if (last == MapId)
            return (mapManager, buildingManager);
        var zones = new MapManager();
        zones.LoadData(last);
        return (zones, BuildingManager.Of(last));
    }

    /// <summary>The building on the last open map that was begun last.</summary>
    public static int GetLastBuildingId()
    {
        int map = GetLastOpenMapId();
        return (Instance?.BuildingsOf(map) ?? BuildingManager.Of(map)).GetLastBuildingId();
    }

    /// <summary>How many buildings are finished on all open maps.</summary>
    public int GetAllFinishedBuildingCount()
    {
        if (m_allFinishedBuildingCount < 0)
            RefreshAllFinishedBuildingCount();
        return m_allFinishedBuildingCount;
    }

    void RefreshAllFinishedBuildingCount() =>
        m_allFinishedBuildingCount = GameMapSettingData.Instance.activeMaps.Where(mapManager.IsMapOpen).Sum(map => BuildingsOf(map).GetFinishedBuildingCount());

    BuildingManager BuildingsOf(int mapId) => mapId == MapId ? buildingManager : BuildingManager.Of(mapId);
}
