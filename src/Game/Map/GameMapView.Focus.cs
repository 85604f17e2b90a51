using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>The panels that open beside what was tapped. One is open at a time.</summary>
partial class GameMapView
{
    /// <summary>Design pixels that the bars take from the screen above and below a panel, and the room beside it.</summary>
    const float BarAbove = 230, BarBelow = 60, RoomBeside = 20;

    MapItem_Building? m_focusBuilding;
    MapItem_Mission_Task? m_focusMissionTask;
    MapItem_Mission_Collect? m_focusMissionCollect;

    /// <summary>A panel was asked for during the touch that goes on, which must not close it.</summary>
    bool m_isFocusBuilding, m_isFocusMission;

    /// <summary>A panel is open. What else looks at something on the map ends by itself.</summary>
    bool m_isFocused;

    /// <summary>The shape of the window in which the panel has its place.</summary>
    float m_focusAspect;

    /// <summary>The player is led to a building, and hasn't touched the map since.</summary>
    public bool IsFocusBuilding => m_isFocusBuilding;

    public void ShowBuildingInfo(MapItem_Building building)
    {
        m_isFocusBuilding = true;
        if (building == m_focusBuilding || m_buildingInfo == null)
            return;
        ForgetFocus();
        m_focusBuilding = building;
        Focus();
    }

    public void ShowMissionInfo_Task(MapItem_Mission_Task mission)
    {
        m_isFocusMission = true;
        if (mission == m_focusMissionTask || m_missionInfo_Task == null)
            return;
        ForgetFocus();
        m_focusMissionTask = mission;
        Focus();
    }

    public void ShowMissionInfo_Collect(MapItem_Mission_Collect mission)
    {
        m_isFocusMission = true;
        if (mission == m_focusMissionCollect || m_missionInfo_Collect == null)
            return;
        ForgetFocus();
        m_focusMissionCollect = mission;
        Focus();
    }

    /// <summary>The open panel tells what has become of its mission.</summary>
    public void RefreshMissionInfo()
    {
        if (m_focusMissionTask != null)
            m_missionInfo_Task?.Show(m_focusMissionTask);
        if (m_focusMissionCollect != null)
            m_missionInfo_Collect?.Show(m_focusMissionCollect);
    }

    /// <summary>Another panel takes the place of the open one.</summary>
    void ForgetFocus()
    {
        if (m_focusBuilding != null)
            m_buildingInfo?.Hide(withAnim: true);
        if (m_focusMissionTask != null)
            m_missionInfo_Task?.Hide(withAnim: true);
        if (m_focusMissionCollect != null)
            m_missionInfo_Collect?.Hide(withAnim: true);
        (m_focusBuilding, m_focusMissionTask, m_focusMissionCollect) = (null, null, null);
    }

    /// <summary>Opens the panel of what was asked for, and goes there.</summary>
    /// <inheritdoc cref="FocusToItem"/>
    void Focus(bool saves = true)
    {
        m_focusAspect = ScreenAdaption.Instance.Aspect;
        if (m_focusBuilding != null)
        {
            m_buildingInfo!.Show(m_focusBuilding);
            Focus(m_buildingInfo.GetFocusPosition(), m_focusBuilding.GetZoom(), saves);
        }
        else if (m_focusMissionTask != null)
        {
            m_missionInfo_Task!.Show(m_focusMissionTask);
            Focus(m_missionInfo_Task.GetFocusPosition(), m_focusMissionTask.GetZoom(), saves);
        }
        else if (m_focusMissionCollect != null)
        {
            m_missionInfo_Collect!.Show(m_focusMissionCollect);
            Focus(m_missionInfo_Collect.GetFocusPosition(), m_focusMissionCollect.GetZoom(), saves);
        }
    }

    /// <summary>
    /// Goes to the open panel once more when the window has another shape. The camera then ends elsewhere at the edge of the land, and a panel
    /// there could be out of sight.
    /// </summary>
    void KeepFocus()
    {
        if (m_isFocused && m_focusAspect != ScreenAdaption.Instance.Aspect && !HasEvent(EventType.UpgradeBuilding) && !HasEvent(EventType.BuildingProgress))
            Focus(saves: false);
    }

    void Focus(Vector2 place, float zoom, bool saves)
    {
        FocusToItem(place, zoom, saves);
        if (!m_isFocused)
            BeginEvent(EventType.FocusMapItem);
        m_isFocused = true;
    }

    /// <param name="force">Also when a tutorial runs, or when the panel has just been asked for.</param>
    public void HideFocusWindow(bool withAnim, bool force)
    {
        if (HasEvent(EventType.BuildingProgress))
            return;
        if (force)
            m_isFocusBuilding = m_isFocusMission = false;
        else if (IsTutorialRunning)
            return;
        if (!m_isFocusBuilding)
        {
            m_buildingInfo?.Hide(withAnim);
            m_focusBuilding = null;
        }
        if (!m_isFocusMission)
        {
            m_missionInfo_Task?.Hide(withAnim);
            m_missionInfo_Collect?.Hide(withAnim);
            (m_focusMissionTask, m_focusMissionCollect) = (null, null);
        }
        if (m_isFocusBuilding || m_isFocusMission)
            return;
        if (m_isFocusZoom)
        {
            m_isFocusZoom = false;
            ZoomLoad(RestDamping);
        }
        if (m_isFocused && HasEvent(EventType.FocusMapItem))
            EndEvent(EventType.FocusMapItem);
        m_isFocused = false;
    }

    /// <summary>Closes the panel for the player, also if he was led to it and hasn't touched the map since. A lesson goes on.</summary>
    public void CloseFocusWindow()
    {
        if (m_isFocused && !IsTutorialRunning && !m_lockEvent)
            HideFocusWindow(withAnim: true, force: true);
    }

    /// <summary>Where a panel stands so that all of it is in sight when the camera has come.</summary>
    /// <param name="place">Where it would like to stand.</param>
    /// <param name="area">What it covers around that place, on the map.</param>
    /// <param name="look">Where the camera goes.</param>
    public Vector2 KeepInSight(Vector2 place, Rect area, Vector2 look, float zoom)
    {
        float pixel = DesignPixel(zoom);
        Vector2 seen = Seen(zoom), camera = LookingAt(look, seen);
        Vector2 min = camera - seen + new Vector2(RoomBeside, BarBelow) * pixel, max = camera + seen - new Vector2(RoomBeside, BarAbove) * pixel;
        Vector2 low = min - area.Min, high = max - area.Max;
        return Vector2.Min(Vector2.Max(place, low), Vector2.Max(low, high));
    }

    /// <summary>How large a pixel of the design is on the map, where the design fits into the screen as windows do.</summary>
    public static float DesignPixel(float zoom) =>
        zoom / (ScreenAdaption.Instance.GameHeight / 2) * Math.Min(1, ScreenAdaption.Instance.Aspect / ScreenAdaption.Instance.DefaultAspect);

    /// <summary>Where something stands so that all of it is in sight now.</summary>
    public Vector2 KeepInSight(Vector2 place, Rect area)
    {
        Vector3 camera = GameCamera.Transform.Position;
        return KeepInSight(place, area, new(camera.X, camera.Y), GameCamera.OrthographicSize);
    }

    /// <summary>Where the rewards of a building begin to fly.</summary>
    public Transform? GetBuildingRewardTrans() => m_buildingInfo?.GetRewardTrans();

    public Transform? GetBuildingExpTrans() => m_buildingInfo?.GetExpTrans();
}
