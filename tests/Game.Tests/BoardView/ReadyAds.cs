namespace Pebblewick.Tests;

/// <summary>Has an ad everywhere, and plays it at once, unless it has just run out.</summary>
sealed class ReadyAds : AdsAdapter
{
    public List<string> Offered { get; } = [];
    public bool RunsOut { get; init; }

    public override bool IsActive(string logicPoint) => true;
    public override ShowResult GetResult(string logicPoint) => ShowResult.Success;
    public override void TrackLogicPoint(string logicPoint) => Offered.Add(logicPoint);

    public override bool ShowAds(string logicPoint, Action onComplete)
    {
        if (RunsOut)
            return false;
        onComplete();
        return true;
    }
}
