namespace Pebblewick;

/// <summary>What is counted over the player's life, and told.</summary>
partial class HeartManager
{
    public static int TotalGetEnergy { get => DB.GetInt("TotalGetEnergy"); private set => DB.SetInt("TotalGetEnergy", value); }
    public static int TotalSpendEnergy { get => DB.GetInt("TotalSpendEnergy"); private set => DB.SetInt("TotalSpendEnergy", value); }

    /// <summary>Energy that was bought for diamonds.</summary>
    public static int TotalBuyEnergy { get => DB.GetInt("TotalBuyEnergy"); private set => DB.SetInt("TotalBuyEnergy", value); }

    public static int TotalGetAdsEnergy { get => DB.GetInt("TotalGetAdsEnergy"); private set => DB.SetInt("TotalGetAdsEnergy", value); }

    /// <summary>The player's energy, also before a map is open: then as he left it.</summary>
    public static int LastCount => LoadedHeart ? heartCount : DB.GetInt(CountKey, HeartConfig.Instance.maxCount);

    static void TellAdded(int count, string source)
    {
        TotalGetEnergy = TotalGetEnergy.Plus(count);
        AnalyticsManager.LogSumEvent<AnalyticsGA>($"Heart:Get:{source}", count, 9);
        ShuShuSDK.Track_resource_change("Heart", source, "Add", count, heartCount);
        Features.TellEarned(new(MergeReward.RewardType.Heart, count, source));
    }

    /// <summary>How much was left at the first login of a day, in hundreds.</summary>
    static void TellRemaining(int count)
    {
        if (!GameApp.StartPerDayLogic("PerDayAnalyticsStartState"))
            return;
        int hundreds = Math.Clamp(count / 100, 0, 5);
        AnalyticsManager.LogEvent<AnalyticsGA>($"PerDayRemainHeart:{hundreds}");
        AnalyticsManager.LogEvent<AnalyticsFirebase>($"PerDayRemainHeart_{hundreds}");
    }
}
