using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>What fingers do on the map.</summary>
partial class GameMapView
{
    MapItemEventTrigger? m_itemEventTrigger;
    bool m_lockEvent;

    /// <summary>The touch that goes on has tapped.</summary>
    bool m_tapClick;

    /// <summary>The touch that goes on began on the open panel or on a window over the map, so it tells the map nothing.</summary>
    bool m_isForWindow;

    /// <summary>The first finger is down.</summary>
    public bool IsTouching { get; private set; }

    static bool IsFirst(Finger finger) => finger.Index == GameMapUtils.FIRST_FINGER_INDEX;

    void LockMapEvent(EventState state)
    {
        if (state == EventState.LockMapEvent)
            SetLock(true);
    }

    void UnlockMapEvent(EventState state)
    {
        if (state == EventState.LockMapEvent)
            SetLock(false);
    }

    void SetLock(bool locked)
    {
        m_lockEvent = locked;
        m_glideMapDrag.Enabled = m_glideMapPinch.Wheel = !locked || HasEvent(EventType.MapEditorMode);   // who only looks may look everywhere
    }

    void OnFingerDown(Finger finger)
    {
        m_isForWindow = IsOverWindow(finger);
        if (m_lockEvent)
            return;
        if (IsFirst(finger))
        {
            IsTouching = true;
            m_itemEventTrigger = finger.StartedOverUI || !IsShown ? null : Colliders.First(finger.ScreenPosition)?.Object.FindUp<MapItemEventTrigger>();
            m_itemEventTrigger?.FingerDown(finger);
        }
        SetZoomClamp(Heights.zoomMinHeight, Heights.zoomMaxHeight);
        m_glideMapPinch.Damping = m_defaultPinchDamping;
    }

    void OnFingerUpdate(Finger finger)
    {
        if (m_lockEvent)
            return;
        if (IsFirst(finger))
            m_itemEventTrigger?.FingerUpdate(finger);
    }

    void OnFingerTap(Finger finger)
    {
        m_tapClick = true;
        if (m_lockEvent)
            return;
        if (IsFirst(finger))
        {
            m_itemEventTrigger?.FingerTap(finger);
            m_itemEventTrigger = null;
        }
        if (!m_isForWindow)
            HideFocusWindow(withAnim: true, force: false);
    }

    void OnFingerUp(Finger finger)
    {
        if (!m_tapClick && finger.OverUI && !m_isForWindow)
            HideFocusWindow(withAnim: true, force: false);
        m_isFocusBuilding = m_isFocusMission = m_tapClick = false;
        if (m_lockEvent)
            return;
        if (IsFirst(finger))
        {
            IsTouching = false;
            m_itemEventTrigger?.FingerUp(finger);
            m_itemEventTrigger = null;
        }
        SetZoomClamp(Heights.idleMinHeight, Heights.idleMaxHeight);
        m_glideMapPinch.Damping = RestDamping;
    }

    /// <summary>Whether a finger is over a panel or a window. Asked before the touch does anything, since a tap may open or close what lies under it.</summary>
    bool IsOverWindow(Finger finger)
    {
        for (Transform? at = Host.Current.Pointers.Interface(finger.ScreenPosition)?.Transform; at != null; at = at.Parent)
        {
            if (at.Object == m_buildingInfo?.Object || at.Object == m_missionInfo_Task?.Object || at.Object == m_missionInfo_Collect?.Object || IsWindow(at))
                return true;
        }
        return false;
    }

    /// <summary>Whether an object is a window over the map. The counters, which always lie there, are none.</summary>
    static bool IsWindow(Transform at)
    {
        foreach (UIWindowManager.UIWindow window in UIWindowManager.Instance?.GetUIWindows() ?? [])
        {
            if (window.transform == at)
                return window is { IsHud: false } and not UIResPanel;
        }
        return false;
    }
}
