namespace Pebblewick;

/// <summary>Plays what the map has to show one after another, the most important first. The player waits meanwhile.</summary>
public static class PerformanceManager
{
    /// <summary>A larger value plays first.</summary>
    public enum PerformanceType
    {
        BuildingUpgradeEnd, MoveToZone, UILevelUp, UIDialog, BuildingUpgrade, BuildingProgress, SendMissionReward, UnlockZone,
        UILittleGameReward, UILittleGameDialog,
    }

    public sealed class PerformanceItem(PerformanceType priority)
    {
        Func<bool>? m_condition;
        Action? m_action;

        public bool IsFinished { get; private set; }

        public PerformanceType Priority => priority;

        /// <summary>Whether it can begin. One that can't tell does: the map would wait for it for ever.</summary>
        internal bool IsDue => m_condition == null || Neighbours.Ask(nameof(PerformanceManager), m_condition, otherwise: true);

        /// <summary>As long as it says no, others may go first.</summary>
        public PerformanceItem SetCondition(Func<bool> condition)
        {
            m_condition = condition;
            return this;
        }

        /// <summary>What starts it. It must see to it that <see cref="Finish"/> is called.</summary>
        public PerformanceItem SetAction(Action action)
        {
            m_action = action;
            return this;
        }

        public void Finish() => IsFinished = true;

        /// <summary>Ends it in place of whoever should have, and with it the event by which he locks the game.</summary>
        internal void GiveUp()
        {
            if (Lock is { } own && EventStateManager.HasEvent(own))
                EventStateManager.EndEvent(own);
            Finish();
        }

        EventStateManager.EventType? Lock => priority switch
        {
            PerformanceType.BuildingUpgrade => EventStateManager.EventType.UpgradeBuilding,
            PerformanceType.BuildingProgress => EventStateManager.EventType.BuildingProgress,
            PerformanceType.SendMissionReward => EventStateManager.EventType.SenMissionReward,
            PerformanceType.MoveToZone => EventStateManager.EventType.UnlockZone,
            PerformanceType.UIDialog or PerformanceType.UILittleGameDialog => EventStateManager.EventType.ShowDialog,
            _ => null,
        };

        /// <summary>Starts it. One that can't begin counts as finished, so that the others have their turn.</summary>
        internal void Begin()
        {
            try
            {
                if (m_action == null)
                    throw new InvalidOperationException($"{priority}:弹出项没有具体的弹出逻辑，调用SetAction设置具体的弹出逻辑");
                m_action();
            }
            catch (Exception error)
            {
                GameDebug.LogError(nameof(PerformanceManager), error.ToString());
                GiveUp();
            }
        }
    }

    static readonly List<PerformanceItem> s_allPerformanceItems = [];
    static readonly HangWatch s_watch = new();
    static PerformanceItem? s_current;

    public static PerformanceItem AddPerformance(PerformanceType type)
    {
        if (!EventStateManager.HasEvent(EventStateManager.EventType.Performance))
            EventStateManager.BeginEvent(EventStateManager.EventType.Performance);
        var item = new PerformanceItem(type);
        s_allPerformanceItems.Add(item);
        return item;
    }

    public static bool HasPerformance() => s_current != null || s_allPerformanceItems.Count > 0;

    /// <summary>Whether one of that type waits; the one that plays doesn't count.</summary>
    public static bool HasPerformance(PerformanceType type) => s_allPerformanceItems.Exists(item => item.Priority == type);

    public static void Update()
    {
        if (s_current == null)
        {
            if (s_allPerformanceItems.Count > 0)
                BeginNext();
            return;
        }
        if (!s_current.IsFinished && s_watch.IsOver(s_current.Priority))
            s_current.GiveUp();
        if (!s_current.IsFinished)
            return;
        s_current = null;
        if (s_allPerformanceItems.Count > 0 || !EventStateManager.HasEvent(EventStateManager.EventType.Performance))
            return;
        EventStateManager.EndEvent(EventStateManager.EventType.Performance);
        MessageCenter.SendMessage(MessageName.ON_PERFORMANCE_DONE);
    }

    /// <summary>Forgets all that waits or plays, as another map comes.</summary>
    public static void Clear()
    {
        s_allPerformanceItems.Clear();
        s_current = null;
    }

    static void BeginNext()
    {
        s_current = s_allPerformanceItems.FindAll(static item => item.IsDue).MaxBy(static item => item.Priority);
        if (s_current == null)
            return;
        s_allPerformanceItems.Remove(s_current);
        s_watch.Restart();
        s_current.Begin();
    }
}
