/*
 * Keeps only the values this service takes, adds the player's day to each event and sends it at
 * once; waiting is left to AnalyticsManager, which asks IsInitialized first.
 */
namespace Pebblewick;

/// <summary>Takes whole numbers, fractions and texts, and knows the day of the player's life with the game.</summary>
public sealed class AnalyticsFirebase : ReportAdapter
{
    bool m_init;

    public override bool IsInitialized => m_init;

    public override Task Init()
    {
        m_init = true;
        return Task.CompletedTask;
    }

    public override void LogEvent(AnalyticsManager.NormalEvent told)
    {
        Dictionary<string, object?> values = [];
        foreach ((string key, object? value) in told.eventPars ?? [])
        {
            // Anything else, a float, a long or null for instance, is left out without a word.
            if (value is int or double or string)
                values[key] = value;
        }
        // Set last, so it replaces a value of the same name from the event.
        values["LT"] = GameApp.LT;
        Send(told.eventName, values);
    }

    public override void LogAdsRevenueEvent(AnalyticsManager.AdsRevenueEvent told)
    {
        if (told.revenue > 0)
            Send(told.eventName, new Dictionary<string, object?> { ["currency"] = told.currency, ["value"] = told.revenue, ["coupon"] = "AdsRevenue" });
    }
}
