namespace Pebblewick;

/// <summary>More energy for diamonds and ads. Each day the prices begin anew.</summary>
partial class HeartManager
{
    /// <summary>Refills so far, with those that cost nothing.</summary>
    public static int BuyTimes { get => DB.GetInt("HeartBuyTimes"); private set => DB.SetInt("HeartBuyTimes", value); }

    /// <summary>How far the price has risen today.</summary>
    public static int AddHeartTime { get => DB.GetInt("AddHeartTime"); private set => DB.SetInt("AddHeartTime", value); }

    /// <summary>Ads watched for energy today.</summary>
    public static int WatchAdsTime { get => DB.GetInt("WatchAdsTime"); private set => DB.SetInt("WatchAdsTime", value); }

    static HeartConfig.HeartPrice[] Prices => HeartConfig.Instance.priceGroup;
    static HeartConfig.HeartPrice Price => Prices[Math.Min(AddHeartTime, Prices.Length - 1)];

    /// <summary>What a refill costs in diamonds; the first ones cost nothing.</summary>
    public static int GetBuyPrice() => BuyTimes < HeartConfig.Instance.freeTimes ? 0 : Price.price;

    public static int GetBuyGetCount() => Price.count;

    /// <summary>A refill was given.</summary>
    public static void OnBuyHeart()
    {
        BuyTimes++;
        if (AddHeartTime < Prices.Length - 1 && BuyTimes > HeartConfig.Instance.freeTimes)
            AddHeartTime++;
        AnalyticsManager.LogEvent<AnalyticsGA>($"BuyHeart{AddHeartTime}");
    }

    /// <summary>Every second ad of a day can bring more.</summary>
    public static bool IsDoubleTime() => WatchAdsTime % 2 == 1;

    public static string GetAdsLogicPoint() => IsDoubleTime() ? "AddHeartDouble" : "AddHeart";

    public static int GetAdsHeartCount(bool plus)
    {
        if (WatchAdsTime > 1)
            return HeartConfig.Instance.adsFurtherGetCount;
        return plus ? HeartConfig.Instance.adsPlusGetCount : HeartConfig.Instance.adsGetCount;
    }

    public static void OnWatchAds() => WatchAdsTime++;

    public static bool CanWatchAds() => GameApp.Ads?.IsActive(GetAdsLogicPoint()) == true;

    /// <summary>Whether there is an ad for energy now, or why not.</summary>
    public static ShowResult GetAdsResult() => GameApp.Ads?.GetResult(GetAdsLogicPoint()) ?? ShowResult.AdsNotFill;

    /// <summary>Begins the ads and the prices of a new day.</summary>
    public static void PerDayLogic() => (WatchAdsTime, AddHeartTime) = (0, 0);
}
