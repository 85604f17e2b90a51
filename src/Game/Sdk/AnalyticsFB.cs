namespace Pebblewick;

/// <summary>Adds up a value of each event; that of a sum is what it takes to be sent.</summary>
public sealed class AnalyticsFB : ReportAdapter
{
    bool m_init;

    public override bool IsInitialized => m_init;

    public override Task Init()
    {
        m_init = true;
        Send("ActivateApp");
        return Task.CompletedTask;
    }

    public override void LogEvent(AnalyticsManager.NormalEvent told) =>
        Send(told.eventName, new Dictionary<string, object?>(told.eventPars ?? []) { ["valueToSum"] = (float)told.submitValue });
}
