namespace Pebblewick;

/// <summary>Whether an ad can be shown, or why not.</summary>
public enum ShowResult { Success, LevelErr, CDErr, CountErr, SpaceErr, AdsNotFill, LogicPointNotFound }

/// <summary>The ad service, reached as <see cref="GameApp.Ads"/>.</summary>
public abstract class AdsAdapter
{
    /// <summary>Whether an ad can be shown at this place of the game now.</summary>
    public abstract bool IsActive(string logicPoint);

    public abstract ShowResult GetResult(string logicPoint);

    /// <summary>The player has been offered an ad at this place.</summary>
    public abstract void TrackLogicPoint(string logicPoint);

    /// <param name="onComplete">Runs when the ad was watched to its end.</param>
    /// <returns>Whether one is being shown.</returns>
    public abstract bool ShowAds(string logicPoint, Action onComplete);

    /// <summary>The same for a tap, which is told when there is no ad after all.</summary>
    public static void Watch(string logicPoint, Action onComplete)
    {
        if (GameApp.Ads?.ShowAds(logicPoint, onComplete) != true)
            Windows.Tip("UIMergeItemBar_NoAds");
    }
}
