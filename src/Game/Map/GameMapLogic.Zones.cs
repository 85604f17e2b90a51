using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>How zones open, and what is locked until then.</summary>
partial class GameMapLogic
{
    const float MoveSeconds = .5f, RestDamping = 10;

    /// <summary>Seconds in which the player looks at what has come to light, and after which another of its houses tells its price.</summary>
    const float LookSeconds = .8f, TipPause = .15f;

    /// <summary>Half of what a house takes of the picture, with a little air.</summary>
    const float HouseRoom = 230;

    /// <summary>Seconds in which the camera goes from the lock to the houses, while the clouds part.</summary>
    const float PassSeconds = 1.8f;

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

    /// <param name="onOpen">For the zone at which the player looks: told when its clouds are gone. What tells the prices there waits for him.</param>
    void UnlockZone(MapZone zone, Action<List<MapItem_Building>>? onOpen)
    {
        zone.state = EMapZoneState.Open;
        mapManager.AddOpenZone(zone.id);
        MessageCenter.SendMessage(MessageName.ON_UNLOCK_ZONE);
        mapView.RefreshDeco(showAll: false);   // the clouds uncover what stands there
        List<MapItem_Building> uncovered = [.. mapView.GetBuildingItems().Where(building => building.GetZoneID() == zone.id)];
        uncovered.ForEach(static building => building.LockUI());
        m_zoneLogic.UnlockZone(zone, () =>
        {
            RefreshZone(zone);
            if (onOpen == null)
                uncovered.ForEach(static building => building.UnlockUI());
            else
                onOpen(uncovered);
        }, onOpen == null ? null : ViewOf(zone).Place.X);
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
        performance.SetCondition(() => !IsInSight || !MapPopManager.IsAnythingFlying && Windows.CurrentPop == null).SetAction(() =>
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

    /// <summary>Clears the screen for the clouds that part, and gives the player a moment to look at what was below them.</summary>
    void ShowUnlock(List<MapZone> opened, MapZone pick, PerformanceItem performance)
    {
        (Vector2 houses, float zoom) = ViewOf(pick);
        Vector2 place = GetZoneUnlockPos(pick);
        bool hasCounters = Windows.IsActive<UIResPanel>();
        mapView.HideFocusWindow(withAnim: true, force: true);
        BeginEvent(EventType.FocusMapItem);   // all labels make room
        HudManager.Instance?.Hide(null);
        if (hasCounters)
            Windows.Hide<UIResPanel>();
        mapView.ZoomSave();
        mapView.ZoomCamera(zoom, MoveSeconds, null);
        mapView.PassBorder(Math.Max(place.Y, houses.Y) + zoom);
        mapView.MoveCamera(place, MoveSeconds, () =>
        {
            foreach (MapZone zone in opened)
            {
                RefreshZone(zone);
                UnlockZone(zone, zone == pick ? uncovered => After(LookSeconds, () => ComeBack(uncovered)) : null);
            }
            mapView.MoveCamera(houses, PassSeconds, null);
            EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_ZoneLight")
                .SetTarget(mapView.GetRoot(EMapLayer.GroundHighlight)!, asChild: true).SetLocalPosition(new(houses, 0)).SetScale(GameMapUtils.ITEM_SCALE).Play();
        });

        void ComeBack(List<MapItem_Building> uncovered)
        {
            mapView.ZoomLoad(RestDamping);
            mapView.Return(houses, MoveSeconds, () => End(uncovered));
        }

        void End(List<MapItem_Building> uncovered)
        {
            EndEvent(EventType.FocusMapItem);
            HudManager.Instance?.Show(null);
            if (hasCounters)
                Windows.Show<UIResPanel>();
            for (int i = 0; i < uncovered.Count; i++)
                After(i * TipPause, uncovered[i].UnlockUI);
            EndEvent(EventType.UnlockZone);
            After(uncovered.Count * TipPause + LookSeconds, performance.Finish);   // before any window comes one sees what there is to do
        }
    }

    /// <summary>From where the camera sees the first house of a zone, and as much of the others as it can.</summary>
    (Vector2 Place, float Zoom) ViewOf(MapZone zone)
    {
        float widest = GetZoneUnlockZoom(zone), zoom = Math.Min(widest, buildingManager.GetConfig(LeadBuilding(zone))?.zoom ?? widest);
        List<Vector2> houses = [.. mapManager.GetConfig().decos.Where(deco => deco.type == MapDataConfig.DecoType.Building && deco.zoneId == zone.id).Select(static deco => deco.mapPos)];
        if (houses.Count == 0)
            return (GetZoneUnlockPos(zone), mapView.FitZoom(zoom));
        Vector2 low = houses.Aggregate(Vector2.Min), high = houses.Aggregate(Vector2.Max), way = (low + high) / 2 - houses[0];
        float aspect = ScreenAdaption.Instance.Aspect;
        zoom = mapView.FitZoom(Math.Clamp(((high.X - low.X) / 2 + HouseRoom) / aspect, zoom, widest));
        Vector2 room = Vector2.Max(new Vector2(zoom * aspect, zoom) - new Vector2(HouseRoom), default);
        return (houses[0] + Vector2.Clamp(way, -room, room), zoom);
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
