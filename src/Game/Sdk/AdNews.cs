namespace Pebblewick;

/// <summary>Something has happened to an ad.</summary>
/// <param name="Network">Whose ad it is.</param>
/// <param name="Error">Why it could not be shown.</param>
public readonly record struct AdNews(AdType Type, AdNews.Kind What, string AdUnitId, string Network = "none", double Revenue = 0, string Error = "")
{
    public enum Kind { Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, RewardReceived, Hidden, RevenuePaid }
}
