namespace Pebblewick.Tests;

/// <summary>Has an ad everywhere, and plays it at once.</summary>
sealed class ReadyAds : AdsAdapter
{
    public List<string> Offered { get; } = [];

    public override bool IsActive(string logicPoint) => true;
    public override ShowResult GetResult(string logicPoint) => ShowResult.Success;
    public override void TrackLogicPoint(string logicPoint) => Offered.Add(logicPoint);

    public override bool ShowAds(string logicPoint, Action onComplete)
    {
        onComplete();
        return true;
    }
}
