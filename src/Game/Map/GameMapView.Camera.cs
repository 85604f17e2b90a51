using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>The camera over the map. Its zoom is half of the height that it sees.</summary>
partial class GameMapView
{
    const string KEY_MAP_ZOOM = "KEY_MAP_ZOOM", KEY_MAP_POSITION = "KEY_MAP_POSITION", KEY_MAP_FIRST_ZOOM = "KEY_MAP_FIRST_ZOOM";

    const float FocusMoveSeconds = .45f, FocusZoomSeconds = .4f, RestDamping = 10;

    /// <summary>A wide window may come this much nearer, as long as its pixels don't enlarge the land by more than that.</summary>
    const float Nearer = .7f, LargestPixel = 1.4f;

    DragCamera m_glideMapDrag = null!;
    Engine.ZoomCamera m_glideMapPinch = null!;
    RectTransform m_glideEdge = null!;
    float m_defaultPinchDamping;

    /// <summary>The zoom before the camera went to something, and that at which it looks now.</summary>
    float m_saveZoom, m_focusZoom;

    bool m_zoomSaved, m_isFocusZoom, m_zoomByFocus;

    /// <summary>The <see cref="FirstZoom"/> of the window for which the zooms above hold.</summary>
    float m_firstZoom;

    /// <summary>What only wide windows see of the land.</summary>
    Sprite[] m_sides = null!;

    public Camera GameCamera { get; private set; } = null!;

    /// <summary>The player has zoomed since the camera went to something.</summary>
    bool HasOwnZoom => m_zoomByFocus && m_glideMapPinch.Target != m_focusZoom;

    static bool IsTutorialRunning => FtueManager.Instance is { IsRunning: true };

    MapDataConfig.CameraZoom Heights => m_logic.mapManager.GetConfig().cameraZoom;

    void FindCamera()
    {
        SceneObject camera = m_mapRoot.Find("MapCamera")!;
        GameCamera = camera.Get<Camera>()!;
        m_glideMapDrag = camera.Get<DragCamera>()!;
        m_glideMapPinch = camera.Get<Engine.ZoomCamera>()!;
        m_glideEdge = m_mapRoot.Find("Edge")!.Rect;
        m_defaultPinchDamping = m_glideMapPinch.Damping;
        m_sides = [Sprite.Named($"land_{m_logic.MapId}_left"), Sprite.Named($"land_{m_logic.MapId}_right")];
    }

    /// <summary>Brings the camera back to where the player left it.</summary>
    void RefreshCameraViewMainMap()
    {
        SetZoomClamp(Heights.idleMinHeight, Heights.idleMaxHeight);
        string position = KEY_MAP_POSITION + m_logic.MapId;
        m_firstZoom = FirstZoom;
        float zoom = DB.GetFloat(KEY_MAP_ZOOM + m_logic.MapId, m_firstZoom);
        // Without it they are from before wide windows could see more than at first.
        float firstZoom = DB.GetFloat(KEY_MAP_FIRST_ZOOM + m_logic.MapId, zoom > m_firstZoom ? Heights.defaultHeight : m_firstZoom);
        m_glideMapPinch.ZoomTo(zoom * (m_firstZoom / firstZoom));
        m_glideMapDrag.MoveTo(DB.HasKey(position) ? DB.GetVector3(position) : FirstPosition);
    }

    /// <summary>Where the camera begins. A wide window sees less of the height, so it looks at the houses there and not at the shore below them.</summary>
    Vector3 FirstPosition => m_logic.mapManager.GetConfig().defaultPosition + new Vector3(0, (Heights.defaultHeight - FirstZoom) / 2, 0);

    /// <summary>The zoom at which the camera begins in this window.</summary>
    float FirstZoom => Math.Min(Heights.defaultHeight, WidestWithoutSides);

    /// <summary>The zoom up to which a wide window doesn't see the sides. From farther away houses would be small.</summary>
    float WidestWithoutSides => Middle.Size.X / 2 / ScreenAdaption.Instance.Aspect;

    public void SaveMapCameraData()
    {
        DB.SetFloat(KEY_MAP_ZOOM + m_logic.MapId, m_glideMapPinch.Target);
        DB.SetFloat(KEY_MAP_FIRST_ZOOM + m_logic.MapId, m_firstZoom);
        DB.SetVector3(KEY_MAP_POSITION + m_logic.MapId, GameCamera.Transform.LocalPosition);
    }

    /// <summary>What the camera may see at the player's level, without the sides.</summary>
    Rect Middle
    {
        get
        {
            List<MapDataConfig.BorderConfig> borders = m_logic.mapManager.GetConfig().borderConfigs;
            if (borders.Count == 0)
                return Rect.FromMinMax(m_glideEdge.AnchoredPosition - m_glideEdge.Size / 2, m_glideEdge.AnchoredPosition + m_glideEdge.Size / 2);
            MapDataConfig.BorderConfig border = borders.FindLast(static border => border.openLevel <= LocalUser.Current.MergeLevel) ?? borders[0];
            return Rect.FromMinMax(new(border.MinX, border.MinY), new(border.MaxX, border.MaxY));
        }
    }

    /// <summary>What the camera may see in this window: of the sides as much as its widest view needs.</summary>
    Rect Border
    {
        get
        {
            Rect middle = Middle;
            Vector2 side = new(Math.Clamp(Seen(Heights.idleMaxHeight).X - middle.Size.X / 2, 0, m_logic.mapManager.GetConfig().sides), 0);
            return Rect.FromMinMax(middle.Min - side, middle.Max + side);
        }
    }

    public void CheckBorder()
    {
        Rect border = Border;
        (m_glideEdge.SizeDelta, m_glideEdge.AnchoredPosition) = (border.Size, border.Center);
    }

    /// <summary>Has the sides in memory while the window is wide enough to see them, so that they are there before the camera comes to them.</summary>
    void KeepSides()
    {
        if (m_glideEdge.SizeDelta.X <= Middle.Size.X)
            return;
        foreach (Sprite side in m_sides)
            side.Prepare();
    }

    /// <summary>The window has another shape. The houses stay as near as they were.</summary>
    void FitWindow()
    {
        CheckBorder();
        SetZoomClamp(Heights.idleMinHeight, Heights.idleMaxHeight);
        float change = FirstZoom / m_firstZoom;
        if (change == 1)
            return;
        bool keepsOwn = HasOwnZoom;
        (m_firstZoom, m_saveZoom) = (FirstZoom, m_saveZoom * change);
        if (!m_glideMapPinch.Moving)
            m_glideMapPinch.ZoomTo(m_glideMapPinch.Target * change);
        if (!keepsOwn)
            m_focusZoom = m_glideMapPinch.Target;
    }

    /// <summary>Half of what the camera sees.</summary>
    static Vector2 Seen(float zoom) => new(zoom * ScreenAdaption.Instance.Aspect, zoom);

    /// <summary>Whether the camera sees a place now.</summary>
    public bool IsPosInCamera(Vector2 place)
    {
        Vector3 camera = GameCamera.Transform.Position;
        Vector2 way = Vector2.Abs(place - new Vector2(camera.X, camera.Y)), seen = Seen(GameCamera.OrthographicSize);
        return way.X < seen.X && way.Y < seen.Y;
    }

    /// <summary>Whether the camera may come to a place, or so near to it.</summary>
    public bool IsInEdge(Vector2 place, int offsetX, int offsetY)
    {
        Vector2 way = Vector2.Abs(place - m_glideEdge.AnchoredPosition), room = m_glideEdge.Size / 2 + new Vector2(offsetX, offsetY);
        return way.X < room.X && way.Y < room.Y;
    }

    void SetZoomClamp(float min, float max)
    {
        float nearer = ScreenAdaption.Instance.IsWide ? Math.Clamp(Host.Current.Platform.Device.ScreenHeight / LargestPixel / 2 / Heights.idleMinHeight, Nearer, 1) : 1;
        (m_glideMapPinch.Min, m_glideMapPinch.Max) = (min * nearer, max);
    }

    /// <summary>A zoom at which the camera can rest in this window, without the sides.</summary>
    public float FitZoom(float zoom) =>
        Math.Min(Math.Clamp(zoom, Heights.idleMinHeight, Heights.idleMaxHeight), Math.Min(WidestWithoutSides, m_glideMapPinch.Widest));

    public void MoveCamera(Vector2 place, float seconds, Action? onComplete) =>
        m_glideMapDrag.MoveTo(new(place, GameCamera.Transform.Position.Z), seconds, onComplete);

    /// <summary>Moves the camera to a place. A longer way takes more time.</summary>
    /// <param name="speed">Thousands of the map's lengths in a second; below 0 it jumps.</param>
    public void MoveToScreenCenter(Vector2 place, float speed, Action? onComplete)
    {
        Vector3 camera = GameCamera.Transform.Position;
        MoveCamera(place, speed <= 0 ? 0 : Vector2.Distance(place, new(camera.X, camera.Y)) / (speed * 1000), onComplete);
    }

    public void ZoomCamera(float zoom, float seconds, Action? onComplete) => m_glideMapPinch.ZoomTo(zoom, seconds, onComplete);

    void Zoom(float value, float damping)
    {
        m_glideMapPinch.Damping = damping;
        m_glideMapPinch.Target = value;
        m_glideMapPinch.Reached = () => m_glideMapPinch.Damping = m_defaultPinchDamping;
    }

    public void ZoomSave()
    {
        if (!IsTutorialRunning)
            (m_saveZoom, m_zoomSaved, m_zoomByFocus) = (m_glideMapPinch.Target, true, false);
    }

    /// <summary>Brings back the zoom of before, unless the player has chosen another one since.</summary>
    public void ZoomLoad(float damping)
    {
        if (IsTutorialRunning || HasEvent(EventType.UpgradeBuilding))
            return;
        Timer.AddDelayFunc(static () => !PerformanceManager.HasPerformance(), ShowSides);
        if (!m_zoomSaved)
            return;
        bool keepsOwn = HasOwnZoom;
        m_zoomSaved = m_zoomByFocus = false;
        if (!keepsOwn)
            Zoom(m_saveZoom, damping);
    }

    /// <summary>Shows the buttons at the sides, unless people have begun to speak since, or another panel has opened: after that they come back anyway.</summary>
    static void ShowSides()
    {
        if (!HasEvent(EventType.ShowDialog) && !HasEvent(EventType.FocusMapItem))
            HudManager.Instance?.ShowSide();
    }

    /// <summary>Goes near to something whose panel opens.</summary>
    /// <param name="saves">Comes back to the zoom of now, and not to that of an earlier time.</param>
    void FocusToItem(Vector2 place, float zoom, bool saves)
    {
        HudManager.Instance?.HideSide();
        if (saves)
            ZoomSave();
        MoveCamera(place, FocusMoveSeconds, null);
        ZoomCamera(zoom, FocusZoomSeconds, null);
        (m_focusZoom, m_isFocusZoom, m_zoomByFocus) = (m_glideMapPinch.Target, true, true);
    }

    /// <summary>Shows as much of the village as the window can, around the middle of its houses.</summary>
    public void ShowWhole()
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (MapItem_Building building in GetBuildingItems())
            (min, max) = (Vector2.Min(min, building.GetFoot()), Vector2.Max(max, building.GetFoot()));
        float zoom = Math.Min(Heights.idleMaxHeight, m_glideMapPinch.Widest);
        ZoomCamera(zoom, FocusZoomSeconds, null);
        if (max.X >= min.X)
            MoveCamera(LookingAt((min + max) / 2, Seen(zoom)), FocusMoveSeconds, null);
    }

    /// <summary>Goes to a place as far as the land allows, and stays as near as it is.</summary>
    public void LookAt(Vector2 place, float seconds) => MoveCamera(LookingAt(place, Seen(GameCamera.OrthographicSize)), seconds, null);

    /// <summary>Where the camera will look when it goes to a place, since the land has an end.</summary>
    Vector2 LookingAt(Vector2 place, Vector2 seen)
    {
        Rect border = Border;
        Vector2 room = Vector2.Max(border.Size / 2 - seen, default), middle = border.Center;
        return Vector2.Clamp(place, middle - room, middle + room);
    }
}
