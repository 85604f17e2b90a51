namespace Pebblewick;

/// <summary>Counts what runs right now, and tells what is locked by it.</summary>
public static class EventStateManager
{
    const string Tag = "EventLocker";

    public enum EventType
    {
        MapEditorMode,
        Ftue,

        /// <summary>Lets one click of a tutorial, or its dialogs, through the locks.</summary>
        WaitingClick,

        Performance, ShowDialog, MergePlaying, UnlockZone, FocusMapItem, UpgradeBuilding, BuildingProgress, SenMissionReward, FinishMergeTask,
    }

    public enum EventState { LockMapEvent, LockUIEvent, HideAllMapUI }

    /// <summary>Holds while one event of the first set runs and none of the second.</summary>
    readonly record struct StateCondition(EventState State, EventType[] Contain, EventType[] Exclude);

    // Changes are told in this order.
    static readonly StateCondition[] s_stateConditions =
    [
        new(EventState.LockMapEvent,
            [EventType.Ftue, EventType.MergePlaying, EventType.UnlockZone, EventType.MapEditorMode, EventType.UpgradeBuilding], [EventType.WaitingClick]),
        new(EventState.LockUIEvent, [EventType.Ftue, EventType.UpgradeBuilding, EventType.SenMissionReward], [EventType.WaitingClick]),
        new(EventState.HideAllMapUI, [EventType.ShowDialog, EventType.MergePlaying, EventType.FocusMapItem, EventType.UpgradeBuilding], []),
    ];

    static readonly int[] s_events = new int[Enum.GetValues<EventType>().Length];
    static readonly bool[] s_lastStates = new bool[s_stateConditions.Length];
    static Action<EventState>? s_onStateBegin, s_onStateEnd;
    static bool s_needRefreshState;

    public static void BeginEvent(EventType type)
    {
        s_events[(int)type]++;
        s_needRefreshState = true;
    }

    public static void EndEvent(EventType type)
    {
        if (!HasEvent(type))
        {
            GameDebug.LogError(Tag, $"要结束的事件不存在，请检查EndEvent的调用，事件：{type}");
            return;
        }
        s_events[(int)type]--;
        s_needRefreshState = true;
    }

    /// <summary>Ends all that runs. The listeners hear of it as ever.</summary>
    public static void ClearAllEvents()
    {
        Array.Clear(s_events);
        s_needRefreshState = true;
    }

    /// <summary>What runs, how often, and what it locks; for those who look for a lock that nobody opens.</summary>
    public static string GetEventLog() =>
        $"Event:{string.Join('|', Enum.GetValues<EventType>().Where(HasEvent).Select(static type => $"{type} {s_events[(int)type]}"))} Lock:{string.Join('|', Enum.GetValues<EventState>().Where(HasState))}";

    public static bool HasEvent(EventType type) => s_events[(int)type] > 0;

    /// <summary>Whether a state holds now, also before listeners are told.</summary>
    public static bool HasState(EventState state)
    {
        StateCondition condition = s_stateConditions[(int)state];
        return HasAny(condition.Contain) && !HasAny(condition.Exclude);
    }

    /// <summary>Told once a frame, so what begins and ends within one is never told.</summary>
    public static void AddStateBeginListener(Action<EventState> listener) => s_onStateBegin += listener;

    public static void RemoveStateBeginListener(Action<EventState> listener) => s_onStateBegin -= listener;
    public static void AddStateEndListener(Action<EventState> listener) => s_onStateEnd += listener;
    public static void RemoveStateEndListener(Action<EventState> listener) => s_onStateEnd -= listener;

    public static void Update()
    {
        if (!s_needRefreshState)
            return;
        s_needRefreshState = false;
        foreach (StateCondition condition in s_stateConditions)
        {
            bool holds = HasState(condition.State);
            ref bool last = ref s_lastStates[(int)condition.State];
            if (holds == last)
                continue;
            last = holds;
            Listeners.Tell(holds ? s_onStateBegin : s_onStateEnd, condition.State, static (listener, state) => listener(state), Tag);
        }
    }

    static bool HasAny(EventType[] types)
    {
        foreach (EventType type in types)
        {
            if (HasEvent(type))
                return true;
        }
        return false;
    }
}
