using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>The map in sight, on which the player builds: its zones, buildings and missions, and the view of them.</summary>
public sealed partial class GameMapLogic
{
    /// <summary>What the map itself begins. Whatever cuts it short, the next map must not find it.</summary>
    static readonly EventType[] s_ownEvents =
        [EventType.UnlockZone, EventType.UpgradeBuilding, EventType.BuildingProgress, EventType.SenMissionReward, EventType.ShowDialog, EventType.FocusMapItem];

    readonly MapZoneLogic m_zoneLogic;
    bool m_needTryUnlockNextZone;

    /// <summary>-1 until they are counted.</summary>
    int m_allFinishedBuildingCount = -1;

    public GameMapLogic(int mapId)
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：GameMapLogic");
        MapId = mapId;
        mapManager = new();
        m_zoneLogic = new(this);
        mapView = new(this);
        buildingManager = new();
        missionTask = new();
        missionCollect = new();
    }

    /// <summary>Null away from the map.</summary>
    public static GameMapLogic? Instance { get; private set; }

    public int MapId { get; }
    public MapManager mapManager { get; }
    public GameMapView mapView { get; }
    public BuildingManager buildingManager { get; }
    public MissionManager_Task missionTask { get; }
    public MissionManager_Collect missionCollect { get; }

    public void LoadData()
    {
        mapManager.LoadData(MapId);
        m_zoneLogic.Load();
        buildingManager.LoadData(MapId);
        missionTask.LoadData(MapId);
        missionCollect.LoadData(MapId);
    }

    public Task LoadView() => mapView.Load();

    /// <param name="showAll">Also what stands in closed zones.</param>
    public void RefreshView(bool showAll)
    {
        m_zoneLogic.RefreshView(showAll);
        m_zoneLogic.Refresh();
    }

    public void Update()
    {
        mapView.Update();
        if (!m_needTryUnlockNextZone || !IsInSight)
            return;
        m_needTryUnlockNextZone = false;
        if (!TryUnlockNextZone())
            TryFixedUnlockZone();
    }

    public void SaveUserData()
    {
        mapManager.SaveArchive();
        buildingManager.SaveArchive();
        missionTask.SaveArchive();
        missionCollect.SaveArchive();
        mapView.SaveMapCameraData();
    }

    public void Clear()
    {
        Instance = null;
        mapView.ClearGame();
        m_zoneLogic.Clear();
        foreach (EventType own in s_ownEvents)
        {
            while (HasEvent(own))
                EndEvent(own);
        }
    }

    /// <summary>Does something after a time, unless the map has gone by then.</summary>
    public void After(float seconds, Action action) => Timer.AddDelayFunc(seconds, () =>
    {
        if (Instance == this)
            action();
    });

    /// <summary>The player is on the map, and not on a board or a game that covers it.</summary>
    bool IsInSight => mapView.IsShown && MergeLogic.Instance is not { IsMoving: true };

    /// <summary>Something has happened that may open a zone. It opens as soon as the player can see it.</summary>
    public void NeedTryUnlockNextZone() => m_needTryUnlockNextZone = true;

    /// <summary>The last building of a map opens the next one.</summary>
    public void TryUnlockNewMap()
    {
        TryUnlockNewMap(mapManager, buildingManager);
        LocalUser.Current.AwaitsEndOfStory = LocalUser.Current.NewMapId != 0;
    }

    /// <summary>Leads a player who had restored all maps to the one that an update has brought. For the start, before any map.</summary>
    public static void TryUnlockAddedMap()
    {
        var maps = new MapManager();
        int last = maps.GetLastOpenMapId();
        maps.LoadData(last);
        TryUnlockNewMap(maps, BuildingManager.Of(last));
    }

    static void TryUnlockNewMap(MapManager maps, BuildingManager buildings)
    {
        if (buildings.MapBuildingPercent() < 1 || maps.GetNextMapId() is not (> 0 and var next))
            return;
        maps.SetMapOpen(next);
        LocalUser.Current.NewMapId = next;
    }

    public void OnBuildingFinish()
    {
        if (m_allFinishedBuildingCount < 0)
            RefreshAllFinishedBuildingCount();
        else
            m_allFinishedBuildingCount++;
    }

    /// <summary>The player has a new level.</summary>
    public void OnLevelUp() => mapView.CheckBorder();
}
