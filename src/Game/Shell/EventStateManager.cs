namespace Pebblewick;

/// <summary>Tells what runs right now, and what is locked by it. Nothing that locks is there yet, so all is open.</summary>
public static class EventStateManager
{
    public enum EventType
    {
        MapEditorMode, Ftue, WaitingClick, Performance, ShowDialog, MergePlaying, UnlockZone, FocusMapItem, UpgradeBuilding,
        BuildingProgress, SenMissionReward, FinishMergeTask,
    }

    public enum EventState { LockMapEvent, LockUIEvent, HideAllMapUI }

    public static void BeginEvent(EventType type) { }
    public static void EndEvent(EventType type) { }
    public static bool HasEvent(EventType type) => false;
    public static bool HasState(EventState state) => false;
    public static void Update() { }
}
