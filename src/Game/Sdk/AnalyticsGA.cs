namespace Pebblewick;

/// <summary>Takes names with colons, and one number with each. It sorts players by where they come from.</summary>
public sealed class AnalyticsGA : ReportAdapter
{
    /// <summary>What the name of a source contains, and what the source is called there.</summary>
    static readonly (string Part, string Dimension)[] s_sources =
    [
        ("engine", "Engine"), ("facebook", "Facebook"), ("adwords", "Adwords"), ("google", "Adwords"), ("ironsource", "IronSource"),
        ("applovin", "Applovin"), ("vungle", "Vungle"), ("mopub", "Mopub"), ("chartboost", "Chartboost"),
    ];

    bool m_active;

    public override bool IsInitialized => m_active;

    public override async Task Init()
    {
        await Wait.Until(static () => AnalyticsAF.installData != null);
        Send("Init", new Dictionary<string, object?>
        {
            ["dimension01"] = GetDimension(AnalyticsAF.GetInstallData("af_status"), AnalyticsAF.GetInstallData("media_source")),
        });
        m_active = true;
    }

    public static string GetDimension(string status, string source)
    {
        if (status == "organic")
            return "Organic";
        source = source.Trim().ToLowerInvariant();
        foreach ((string part, string dimension) in s_sources)
        {
            if (source.Contains(part, StringComparison.Ordinal))
                return dimension;
        }
        return "Other";
    }

    /// <summary>Sends only the number that has the name of the event.</summary>
    public override void LogEvent(AnalyticsManager.NormalEvent told) =>
        Send(told.eventName, told.eventPars?.GetValueOrDefault(told.eventName) is (int or double) and var value ? new Dictionary<string, object?> { ["value"] = value } : null);
}
