/*
 * Stands in for an ad network in board tests: queries report a ready ad unless HasNone is set, and
 * ShowAds settles the outcome itself without playing anything. RunsOut lets the queries succeed
 * and fails only the showing. Waits parks the callback in End, which the test invokes when the ad
 * should be over.
 */
namespace Pebblewick.Tests;

/// <summary>Has an ad everywhere, and plays it at once, unless it has just run out or the test ends it.</summary>
sealed class ReadyAds : AdsAdapter
{
    public List<string> Offered { get; } = [];
    public bool RunsOut { get; init; }
    public bool HasNone { get; init; }

    /// <summary>Ads last until <see cref="End"/>.</summary>
    public bool Waits { get; init; }

    /// <summary>
    /// Null until ShowAds has run with Waits set, so a test must trigger the ad first.
    /// </summary>
    public Action? End { get; private set; }

    public override bool IsInitialized => true;
    public override Task Init() => Task.CompletedTask;
    public override bool IsActive(string logicPoint) => !HasNone;
    public override ShowResult GetResult(string logicPoint) => HasNone ? ShowResult.AdsNotFill : ShowResult.Success;
    public override void LoadAds() { }
    public override bool IsVedioLoaded(string adUnitId) => true;
    public override bool IsInsertLoaded(string adUnitId) => true;
    protected override void ShowVideo(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed) { }
    protected override void ShowInsert(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed) { }
    protected override void OnAnalyticsAds(string eventName) { }

    public override bool TrackLogicPoint(params string[] logicPoints)
    {
        Offered.AddRange(logicPoints);
        return false;
    }

    /// <summary>
    /// Reads the list that TrackLogicPoint fills, so a point counts only after it has been offered.
    /// </summary>
    public override bool HasLogicalPointBits(string logicPoint) => Offered.Contains(logicPoint);

    public override bool ShowAds(string logicPoint, Action? onComplete = null)
    {
        // Comes before Waits: with both set, the callback is neither kept nor called.
        if (RunsOut)
            return false;
        if (Waits)
            End = onComplete;
        else
            onComplete?.Invoke();
        return true;
    }
}
