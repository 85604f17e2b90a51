namespace Pebblewick;

/// <summary>Hands events on to the queue for one service, under the name of its class.</summary>
public abstract class ReportAdapter : AnalyticsManager.AnalyticsAdpater
{
    protected void Send(string eventName, IEnumerable<KeyValuePair<string, object?>>? values = null) =>
        OutsideServices.Reports?.Send(GetType().Name, eventName, values);
}
