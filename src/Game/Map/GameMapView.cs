using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>The map as it is seen: its objects here, the camera, fingers and panels in a file for each.</summary>
public sealed partial class GameMapView
{
    /// <summary>So many things are made in a frame while the map loads.</summary>
    const int frameLoadSize = 20;

    static readonly (EMapLayer Layer, string Name)[] s_roots =
    [
        (EMapLayer.DecoTerrain, "DecoTerrainRoot"), (EMapLayer.DecoBottom, "DecoBottomRoot"), (EMapLayer.Ground, "GroundRoot"),
        (EMapLayer.GroundHighlight, "GroundHighlightRoot"), (EMapLayer.JungleCloud, "JungleCloudRoot"), (EMapLayer.Cloud, "CloudRoot"),
        (EMapLayer.Building, "BuildingRoot"), (EMapLayer.Element, "ElementRoot"), (EMapLayer.DecoCenter, "DecoCenterRoot"),
        (EMapLayer.JungleCloudSub2, "JungleCloudSub2Root"), (EMapLayer.DecoTop, "DecoTopRoot"), (EMapLayer.MapUI, "MapUIRoot"), (EMapLayer.FlyItem, "FlyItemRoot"),
    ];

    readonly GameMapLogic m_logic;
    readonly SceneObject m_mapRoot;
    readonly Dictionary<EMapLayer, Transform> m_roots = [];

    /// <summary>Everything that the table puts there, by its zone.</summary>
    readonly Dictionary<int, List<MapItemView>> m_itemViews = [];

    // By the ids of the buildings and missions, in the order of the table.
    readonly OrderedDictionary<int, MapItem_Building> m_buildingItems = [];
    readonly OrderedDictionary<int, MapItem_Mission_Collect> m_missionCollectItems = [];
    readonly OrderedDictionary<int, MapItem_Mission_Task> m_missionTaskItems = [];

    readonly List<MapLabel> m_labels = [];
    MapUI_BuildingInfo? m_buildingInfo;
    MapUI_MissionInfo_Task? m_missionInfo_Task;
    MapUI_MissionInfo_Collect? m_missionInfo_Collect;
    MapUI_DialogBubble? m_dialogBubble;

    public GameMapView(GameMapLogic logic)
    {
        m_logic = logic;
        m_mapRoot = SceneObjectPool.Current.CreateTemplate("MapRoot", null, SceneObjectPool.CacheLevel.NoCache, logError: true)
            ?? throw new InvalidOperationException("There is no template \"MapRoot\".");
        foreach ((EMapLayer layer, string name) in s_roots)
            m_roots.Add(layer, m_mapRoot.Find(name)?.Transform ?? throw new InvalidOperationException($"MapRoot has no \"{name}\"."));
        FindCamera();
        AddStateBeginListener(LockMapEvent);
        AddStateEndListener(UnlockMapEvent);
        if (HasState(EventState.LockMapEvent))
            LockMapEvent(EventState.LockMapEvent);
    }

    /// <summary>Null for a layer without a place of its own.</summary>
    public Transform? GetRoot(EMapLayer layer) => m_roots.GetValueOrDefault(layer);

    /// <summary>Builds the map over some frames, so that the loading screen goes on moving.</summary>
    public async Task Load()
    {
        m_buildingInfo = new();
        m_missionInfo_Task = new();
        m_missionInfo_Collect = new();
        m_dialogBubble = new();
        CheckBorder();
        KeepSides();
        int made = 0;
        foreach (MapDataConfig.DecoConfig config in m_logic.mapManager.GetConfig().decos)
        {
            ShowDeco(config);
            if (++made <= frameLoadSize)
                continue;
            made = 0;
            await Wait.Frame();
        }
        if (m_logic.mapManager.GetConfig().isUserWater)
            LoadWater();
        await Wait.Frame();
        RefreshCameraViewMainMap();
        TouchEventManager.OnTouchBegin += OnFingerDown;
        TouchEventManager.OnTouchMove += OnFingerUpdate;
        TouchEventManager.OnTouchTap += OnFingerTap;
        TouchEventManager.OnTouchEnd += OnFingerUp;
        UIWindowManager.Instance?.OnFreeBackKey += CloseFocusWindow;
        ScreenAdaption.Instance.AddListener(FitWindow);
    }

    /// <summary>What moves on the water: that of all maps, and what this one has besides.</summary>
    void LoadWater()
    {
        SceneObject water = m_mapRoot.Find("WaterSpriteRoot")!;
        Add("MapWater_Template", isNeeded: true);
        Add($"Effect_MapWater_Idle_Map{m_logic.MapId}", isNeeded: false);

        void Add(string template, bool isNeeded)
        {
            if (SceneObjectPool.Current.CreateTemplate(template, water.Transform, SceneObjectPool.CacheLevel.NoCache, isNeeded) is not { } part)
                return;
            part.SetLayerDeep(water.Layer);
            part.Transform.LocalScale = GameMapUtils.ITEM_SCALE;
        }
    }

    public void Update()
    {
        m_dialogBubble?.Update();
        KeepSides();
        KeepFocus();
        MapSight sight = MapSight.Of(GameCamera);
        if (sight == Sight)
            return;
        Sight = sight;
        foreach (MapLabel label in m_labels)
            label.GiveWay();
    }

    /// <summary>What the player sees of the map between the counters and the buttons.</summary>
    public MapSight Sight { get; private set; }

    public void AddLabel(MapLabel label) => m_labels.Add(label);
    public void RemoveLabel(MapLabel label) => m_labels.Remove(label);

    /// <param name="showAll">Also what stands in closed zones.</param>
    public void RefreshDeco(bool showAll)
    {
        foreach (List<MapItemView> zone in m_itemViews.Values)
        {
            foreach (MapItemView view in zone)
                view.RefreshView(showAll);
        }
        foreach (MapItem_Building building in m_buildingItems.Values)
            building.RefreshView();
        foreach (MapItem_Mission_Collect mission in m_missionCollectItems.Values)
            mission.RefreshView();
        foreach (MapItem_Mission_Task mission in m_missionTaskItems.Values)
            mission.RefreshView();
    }

    /// <summary>Shows something that was added to the table after the map was built.</summary>
    public void ShowDeco(MapDataConfig.DecoConfig deco)
    {
        if (!m_itemViews.TryGetValue(deco.zoneId, out List<MapItemView>? zone))
            m_itemViews.Add(deco.zoneId, zone = []);
        zone.Add(new(this, deco));
    }

    /// <summary>The ground of the map, for those who look at what lies on it.</summary>
    public void SetTileActive(bool active) => m_roots[EMapLayer.Ground].Object.SetActive(active);

    public void ClearGame()
    {
        TouchEventManager.OnTouchBegin -= OnFingerDown;
        TouchEventManager.OnTouchMove -= OnFingerUpdate;
        TouchEventManager.OnTouchTap -= OnFingerTap;
        TouchEventManager.OnTouchEnd -= OnFingerUp;
        UIWindowManager.Instance?.OnFreeBackKey -= CloseFocusWindow;
        ScreenAdaption.Instance.RemoveListener(FitWindow);
        RemoveStateBeginListener(LockMapEvent);
        RemoveStateEndListener(UnlockMapEvent);
        foreach (MapItem_Building building in m_buildingItems.Values)
            building.Destroy();
        foreach (MapItem_Mission_Collect mission in m_missionCollectItems.Values)
            mission.Destroy();
        foreach (MapItem_Mission_Task mission in m_missionTaskItems.Values)
            mission.Destroy();
        m_buildingInfo?.Destroy();
        m_missionInfo_Task?.Destroy();
        m_missionInfo_Collect?.Destroy();
        m_dialogBubble?.Destroy();
        foreach (MapItemView view in GetAllItemView())
            view.GetView()?.Destroy();
        m_itemViews.Clear();
        m_buildingItems.Clear();
        m_missionCollectItems.Clear();
        m_missionTaskItems.Clear();
        m_mapRoot.Destroy();
        m_itemEventTrigger = null;
    }

    public bool IsShown { get; private set; } = true;

    public void ShowMapView()
    {
        IsShown = true;
        m_mapRoot.SetActive(true);
    }

    /// <param name="isCovered">Until it says so, the map is still seen behind what comes over it.</param>
    public void HideMapView(Func<bool>? isCovered = null)
    {
        HideFocusWindow(withAnim: false, force: true);
        IsShown = false;
        Timer.AddDelayFunc(() => IsShown || isCovered?.Invoke() != false, () =>
        {
            if (!IsShown && m_mapRoot.Alive())
                m_mapRoot.SetActive(false);
        });
    }

    /// <summary>The next map comes, and nobody will see this one again.</summary>
    public void Leave() => m_mapRoot.SetActive(false);

    public MapItem_Building? GetBuildingItem(int buildingId) => m_buildingItems.GetValueOrDefault(buildingId);
    public MapItem_Mission_Collect? GetMissionItem_Collect(int missionId) => m_missionCollectItems.GetValueOrDefault(missionId);
    public MapItem_Mission_Task? GetMissionItem_Task(int missionId) => m_missionTaskItems.GetValueOrDefault(missionId);

    /// <summary>The buildings of the open zones, in the order of the table.</summary>
    public IList<MapItem_Building> GetBuildingItems() => m_buildingItems.Values;

    /// <summary>All that the table puts on the map, zone by zone.</summary>
    public IEnumerable<MapItemView> GetAllItemView() => m_itemViews.Values.SelectMany(static zone => zone);

    /// <summary>Null for a zone in which nothing stands.</summary>
    public IReadOnlyList<MapItemView>? GetZoneAllItem(int zoneId) => m_itemViews.GetValueOrDefault(zoneId);

    public void ShowDialogBubble(string key, Transform speaker) => m_dialogBubble?.ShowDialog(key, speaker);
}
