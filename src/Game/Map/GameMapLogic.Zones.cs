using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>How zones open, and what is locked until then.</summary>
partial class GameMapLogic
{
    const float MoveSeconds = .5f, RestDamping = 10;

    /// <summary>A camera this near to a zone's label needs not go there.</summary>
    const float Near = 5;

    public bool CanUnlockZone(MapZone zone) => LocalUser.Current.MergeLevel >= zone.config.unLockLevel;

    public float GetZoneUnlockZoom(MapZone zone)
    {
        float highest = mapManager.GetConfig().cameraZoom.idleMaxHeight;
        return zone.config.unlockZoom > 0 && zone.config.unlockZoom < highest ? zone.config.unlockZoom : highest;
    }

    public static Vector2 GetZoneUnlockPos(MapZone zone) => zone.config.unlockPos == default ? zone.config.cloudUIPos : zone.config.unlockPos;

    public bool IsZoneOpen(int zoneId) => m_zoneLogic.IsZoneOpen(zoneId);
    public MapZone? GetZone(int id) => m_zoneLogic.GetZone(id);
    public List<MapZone> GetZones() => m_zoneLogic.GetZones();

    public void RefreshZone(MapZone zone)
    {
        zone.Refresh();
        mapView.RefreshDeco(showAll: false);
    }

    /// <summary>Shows zones that were added to the table, moved or removed since the map was built.</summary>
    public void ReloadZones()
    {
        m_zoneLogic.Reload();
        RefreshView(showAll: false);
    }

    void UnlockZone(MapZone zone, Action? onComplete)
    {
        zone.state = EMapZoneState.Open;
        mapManager.AddOpenZone(zone.id);
        MessageCenter.SendMessage(MessageName.ON_UNLOCK_ZONE);
        mapView.RefreshDeco(showAll: false);   // the clouds uncover what stands there, and then it tells its price
        List<MapItem_Building> uncovered = [.. mapView.GetBuildingItems().Where(building => building.GetZoneID() == zone.id)];
        uncovered.ForEach(static building => building.LockUI());
        m_zoneLogic.UnlockZone(zone, () =>
        {
            RefreshZone(zone);
            uncovered.ForEach(static building => building.UnlockUI());
            onComplete?.Invoke();
        });
        if (zone.config.unlockBuildingId == 0)
            ShuShuSDK.Track_unlock_building(LeadBuilding(zone));
    }

    /// <summary>Looks whether the player's level opens zones, and shows it. False when there is none.</summary>
    public bool TryUnlockNextZone()
    {
        List<MapZone> opened = [];
        foreach (MapZone zone in m_zoneLogic.GetZones())
        {
            if (zone.state != EMapZoneState.UnderCloud || !CanUnlockZone(zone))
                continue;
            zone.state = EMapZoneState.Locked;
            opened.Add(zone);
        }
        if (opened.Count == 0)
            return false;
        MapZone pick = opened.Find(zone => zone.config.unlockBuildingId == 0 || zone.config.unlockBuildingId > 0 && buildingManager.IsFinish(zone.config.unlockBuildingId)) ?? opened[0];
        BeginEvent(EventType.UnlockZone);
        PerformanceItem performance = AddPerformance(PerformanceType.MoveToZone);
        performance.SetCondition(() => !IsInSight || Windows.CurrentPop == null).SetAction(() =>
        {
            if (IsInSight)
            {
                ShowUnlock(opened, pick, performance);
                return;
            }
            opened.ForEach(static zone => zone.state = EMapZoneState.UnderCloud);   // the player has gone to the board meanwhile, and sees it when he is back
            EndEvent(EventType.UnlockZone);
            performance.Finish();
            NeedTryUnlockNextZone();
        });
        return true;
    }

    /// <summary>Goes where one sees the zone best, lets the clouds part, and ends at its label.</summary>
    void ShowUnlock(List<MapZone> opened, MapZone pick, PerformanceItem performance)
    {
        Vector2 place = GetZoneUnlockPos(pick), label = pick.config.cloudUIPos;
        mapView.HideFocusWindow(withAnim: true, force: true);   // the camera leaves what it tells of
        mapView.ZoomSave();
        mapView.ZoomCamera(GetZoneUnlockZoom(pick), MoveSeconds, null);
        mapView.MoveCamera(place, MoveSeconds, () =>
        {
            foreach (MapZone zone in opened)
            {
                RefreshZone(zone);
                UnlockZone(zone, zone == pick ? Return : null);
            }
        });

        void Return()
        {
            mapView.ZoomLoad(RestDamping);
            if (Vector2.Distance(place, label) < Near)
                End();
            else
                mapView.MoveCamera(label, MoveSeconds, End);
        }

        void End()
        {
            EndEvent(EventType.UnlockZone);
            performance.Finish();
        }
    }

    /// <summary>A finished building may let the next zone be built.</summary>
    public void TryUnlockNextBuilding(int buildingId)
    {
        if (m_zoneLogic.GetZones().Find(zone => zone.config.unlockBuildingId == buildingId) is not { } zone || mapView.GetBuildingItem(LeadBuilding(zone)) is not { } lead)
            return;
        ShuShuSDK.Track_unlock_building(lead.GetId());
        lead.LockUI();
        BeginEvent(EventType.UnlockZone);
        PerformanceItem performance = AddPerformance(PerformanceType.MoveToZone);
        performance.SetAction(() => mapView.MoveCamera(zone.config.cloudUIPos, MoveSeconds, () =>
        {
            lead.UnlockUI();
            EndEvent(EventType.UnlockZone);
            performance.Finish();
        }));
    }

    /// <summary>The building by which a zone is known.</summary>
    static int LeadBuilding(MapZone zone) => zone.config.buildingGroups is [{ buildings: [var lead, ..] }, ..] ? lead : 0;

    /// <summary>Whether a building waits for one of an earlier zone.</summary>
    public bool IsBuildingLocked(int buildingId) => GetBuildingBefore(buildingId) != 0;

    /// <summary>The building that has to be finished first, or 0.</summary>
    public int GetBuildingBefore(int buildingId)
    {
        foreach (MapDataConfig.ZoneConfig zone in mapManager.GetConfig().zones.Values)
        {
            foreach (MapDataConfig.BuildingGroup group in zone.buildingGroups)
            {
                if (group.buildings.Contains(buildingId))
                    return buildingManager.IsWaiting(zone, buildingId) ? zone.unlockBuildingId : 0;
            }
        }
        return 0;
    }

    /// <summary>Raises the level of a player who has built all that can be reached, until the next zone opens. He must not have to wait for it.</summary>
    public void TryFixedUnlockZone()
    {
        SerializableDictionary<int, MapDataConfig.ZoneConfig> zones = mapManager.GetConfig().zones;
        List<int> open = mapManager.GetOpenZones();
        if (buildingManager.IsFinishAllBuildings() || open.Count >= zones.Count)
            return;
        if (m_zoneLogic.GetZones().Exists(static zone => zone.state == EMapZoneState.Locked))
            return;   // the next one opens already
        foreach (int id in open)
        {
            if (zones.TryGetValue(id, out MapDataConfig.ZoneConfig? zone) && !zone.buildingGroups.TrueForAll(group => group.buildings.TrueForAll(buildingManager.IsFinish)))
                return;
        }
        int missing = MergeLevelManager.Instance!.GetLevelExp(LocalUser.Current.MergeLevel) - LocalUser.Current.MergeExp;
        new MergeReward { type = MergeReward.RewardType.Exp, count = missing }.Accept("FixedUnlockZone");
        GameRewardManager.Instance!.Finished();
    }
}
