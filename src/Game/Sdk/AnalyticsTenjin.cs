namespace Pebblewick;

/// <summary>Takes only the names of events, but all about ads.</summary>
public sealed class AnalyticsTenjin : ReportAdapter
{
    bool m_init;

    public override bool IsInitialized => m_init;

    public override Task Init()
    {
        m_init = true;
        TenjinConnect();
        return Task.CompletedTask;
    }

    /// <summary>Tells that the player is here, at the start and each time that he comes back.</summary>
    public static void TenjinConnect() => OutsideServices.Reports?.Send(nameof(AnalyticsTenjin), "Connect");

    public override void LogEvent(AnalyticsManager.NormalEvent told) => Send(told.eventName);

    public override void LogAdsRevenueEvent(AnalyticsManager.AdsRevenueEvent told) => Send("Impression", new Dictionary<string, object?>
    {
        ["revenue"] = told.revenue, ["ad_revenue_currency"] = "USD", ["country"] = told.country, ["network_name"] = told.networkName, ["ad_unit_id"] = told.adUnitId,
    });
}
