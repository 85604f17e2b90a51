using System.Globalization;

namespace Pebblewick;

/// <summary>Events for the services that count how the game is played. Each waits here until its service is ready.</summary>
public static class AnalyticsManager
{
    /// <summary>Seconds between two looks at what waits.</summary>
    const float Pause = .5f;

    /// <summary>When a service never gets ready, what comes after these is lost.</summary>
    const int MostWaiting = 10_000;

    static readonly Dictionary<Type, Backlog> m_events = [];
    static readonly List<AnalyticsAdpater> m_adpaters = [];
    static float m_updateTime;

    public sealed class NormalEvent
    {
        public string eventName = "";
        public Dictionary<string, object?>? eventPars;

        /// <summary>Of an event that adds up: what there is, and how much must be there before it is sent.</summary>
        public double sumValue, submitValue;

        /// <summary>For the log of developers.</summary>
        public string Dump() => $" eventName|{eventName}{string.Concat((eventPars ?? []).Select(static value => string.Create(CultureInfo.InvariantCulture, $" {value.Key}:{value.Value}")))}";
    }

    /// <summary>What an ad has brought.</summary>
    public sealed class AdsRevenueEvent
    {
        public string eventName = "", networkName = "", currency = "", adUnitId = "", country = "";
        public double revenue;

        public string Dump() => string.Create(CultureInfo.InvariantCulture,
            $" eventName|{eventName} networkName|{networkName} revenue|{revenue} currency|{currency} adUnitId|{adUnitId} country|{country}");
    }

    /// <summary>The game's side of one of these services.</summary>
    public abstract class AnalyticsAdpater : GameSDKManager.GameSDK
    {
        protected AnalyticsAdpater() => m_adpaters.Add(this);

        public abstract void LogEvent(NormalEvent told);
        public virtual void LogAdsRevenueEvent(AdsRevenueEvent told) { }
    }

    sealed class Backlog
    {
        public readonly List<NormalEvent> Events = [];
        public readonly Queue<AdsRevenueEvent> Revenues = [];
    }

    /// <typeparam name="T">The service.</typeparam>
    public static void LogEvent<T>(string eventName) where T : AnalyticsAdpater => LogEvent<T>(eventName, null);

    public static void LogEvent<T>(string eventName, double value) where T : AnalyticsAdpater
    {
        if (OutsideServices.Current != null)
            LogEvent<T>(eventName, new Dictionary<string, object?> { [eventName] = value });
    }

    public static void LogEvent<T>(string eventName, Dictionary<string, object?>? eventPars) where T : AnalyticsAdpater
    {
        if (Waiting<T>() is { Events.Count: < MostWaiting } waiting)
            waiting.Events.Add(new() { eventName = eventName, eventPars = eventPars });
    }

    /// <summary>Adds up until there is as much as is sent at a time.</summary>
    public static void LogSumEvent<T>(string eventName, double value, double submitValue) where T : AnalyticsAdpater
    {
        if (Waiting<T>() is not { } waiting)
            return;
        foreach (NormalEvent sum in waiting.Events)
        {
            if (sum.eventName != eventName)
                continue;
            sum.sumValue += value;
            sum.submitValue = submitValue;
            return;
        }
        if (waiting.Events.Count < MostWaiting)
            waiting.Events.Add(new() { eventName = eventName, sumValue = value, submitValue = submitValue });
    }

    public static void LogAdsRevenue<T>(AdsRevenueEvent told) where T : AnalyticsAdpater
    {
        if (Waiting<T>() is { Revenues.Count: < MostWaiting } waiting)
            waiting.Revenues.Enqueue(told);
    }

    /// <summary>Null in a game without services, where nobody would ever fetch them.</summary>
    static Backlog? Waiting<T>()
    {
        if (OutsideServices.Current == null)
            return null;
        if (!m_events.TryGetValue(typeof(T), out Backlog? waiting))
            m_events.Add(typeof(T), waiting = new());
        return waiting;
    }

    /// <summary>Hands what waits to the services that are ready.</summary>
    public static void Update()
    {
        if (m_adpaters.Count == 0 || Time.Now - m_updateTime < Pause)
            return;
        m_updateTime = Time.Now;
        foreach (AnalyticsAdpater adapter in m_adpaters)
        {
            if (adapter.IsInitialized && m_events.TryGetValue(adapter.GetType(), out Backlog? waiting))
                Send(waiting, adapter);
        }
    }

    static void Send(Backlog waiting, AnalyticsAdpater adapter)
    {
        for (int i = 0; i < waiting.Events.Count;)
        {
            NormalEvent told = waiting.Events[i];
            if (told.sumValue > 0 && told.sumValue < told.submitValue)
            {
                i++;
                continue;
            }
            if (told.sumValue > 0)
                told.eventPars = new() { [told.eventName] = told.sumValue };
            if (GameApp.DevelopMode)
                Dump(adapter, told.Dump());
            adapter.LogEvent(told);
            waiting.Events.RemoveAt(i);
        }
        while (waiting.Revenues.TryPeek(out AdsRevenueEvent? revenue))
        {
            if (GameApp.DevelopMode)
                Dump(adapter, revenue.Dump());
            adapter.LogAdsRevenueEvent(revenue);
            waiting.Revenues.Dequeue();
        }
    }

    static void Dump(AnalyticsAdpater adapter, string told) => GameDebug.Log($"EventDump_{adapter.GetType().Name}", told);
}
