namespace Pebblewick;

/// <summary>What the producers of a little game spend.</summary>
public abstract class LittleGameHeart
{
    public abstract int HeartCount { get; }
    public abstract bool IsFullHeart { get; }

    /// <summary>The time until there is one more heart.</summary>
    public abstract string GetHeartTimeStr();

    /// <summary>Takes the hearts up again, with what has come back meanwhile.</summary>
    public virtual void LoadHeart() { }

    /// <summary>For every frame.</summary>
    public virtual void Update() { }

    public virtual void PerDayLogic() { }

    /// <summary>The game is over.</summary>
    public virtual void Clear() { }

    public abstract bool CanUseHeart(int count);

    // Whether what shows them counts now, and not when something has landed there, is for the caller to say.

    public abstract void UseHeart(string source, int count, bool refresh);
    public abstract void AddHeart(int count, string source, bool refresh);

    /// <summary>What the next refill costs, in diamonds, and what it brings.</summary>
    public abstract int GetBuyPrice();

    public abstract int GetBuyGetCount();

    /// <summary>A refill was given.</summary>
    public abstract void OnBuyHeart();

    /// <summary>The place of the ad service, whether there is an ad now, and what it brings.</summary>
    public abstract string GetAdsLogicPoint();

    public abstract ShowResult GetAdsResult();
    public abstract int GetAdsHeartCount();
    public abstract void OnWatchAds();
}
