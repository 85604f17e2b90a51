using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>Somebody on the map who asks for something. He looks another way when he has got it.</summary>
public abstract class MapItem_Mission
{
    readonly MapItem_Deco m_item;
    readonly SceneObject? m_state1, m_state2;
    readonly MapUI_MissionTip m_ui;

    protected MapItem_Mission(MapItem_Deco item)
    {
        m_item = item;
        m_state1 = item.Object!.Find("state1");
        m_state2 = item.Object.Find("state2");
        if (item.Object.Get<MapItemEventTrigger>() is { } trigger)
            trigger.OnFingerTap += _ => PopMissionWindow();
        m_ui = new(this);
    }

    protected static GameMapLogic Map => GameMapLogic.Instance!;

    public int Id => m_item.config.configId;

    /// <summary>The player can't take it yet.</summary>
    public abstract bool IsLocked { get; }

    public abstract bool IsFinish { get; }
    public abstract bool IsInProgress { get; }

    /// <summary>All that is asked for is there.</summary>
    public abstract bool IsCollectFinish { get; }

    /// <summary>Whether he only comes when the mission can be taken.</summary>
    protected abstract bool ComesLate { get; }

    protected abstract float Zoom { get; }

    protected abstract void ShowInfo();

    public void PopMissionWindow()
    {
        if (!IsLocked && !HasState(EventState.LockMapEvent))
            ShowInfo();
    }

    public void RefreshView()
    {
        bool isFinished = IsFinish, isThere = !(ComesLate && IsLocked);
        m_state1?.SetActive(isThere && !isFinished);
        m_state2?.SetActive(isThere && isFinished);
        m_ui.Refresh();
    }

    public Vector2 GetUIPosition() => MapItem_Building.PlaceOf(m_item, (IsFinish ? m_state2 : m_state1) ?? m_item.Object);
    public Vector2 GetFoot() => m_item.GetMapPosition();
    public float GetZoom() => Map.mapView.FitZoom(Zoom);
    public void Destroy() => m_ui.Destroy();
}
