namespace Pebblewick;

/// <summary>Also tells which campaign brought the player. Others wait for that.</summary>
public sealed class AnalyticsAF : ReportAdapter
{
    /// <summary>Null until it is known.</summary>
    public static IReadOnlyDictionary<string, string>? installData { get; private set; }

    public override bool IsInitialized => installData is { Count: > 0 };

    public override async Task Init() => installData = await OutsideServices.Current!.FetchInstallData();

    public static string GetInstallData(string key) => installData?.GetValueOrDefault(key) is { Length: > 0 } value ? value : "Organic";

    /// <summary>Sends an event with texts only.</summary>
    public override void LogEvent(AnalyticsManager.NormalEvent told) =>
        Send(told.eventName, told.eventPars?.Select(static pair => KeyValuePair.Create(pair.Key, (object?)FormattableString.Invariant($"{pair.Value}"))));

    public override void LogAdsRevenueEvent(AnalyticsManager.AdsRevenueEvent told) => Send("AdsRevenue", new Dictionary<string, object?>
    {
        ["networkName"] = told.networkName, ["revenue"] = told.revenue, ["currency"] = told.currency,
    });
}
