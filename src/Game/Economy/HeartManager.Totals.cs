namespace Pebblewick;

/// <summary>What is counted over the player's life, and told.</summary>
partial class HeartManager
{
    public static int TotalGetEnergy { get => DB.GetInt(nameof(TotalGetEnergy)); private set => DB.SetInt(nameof(TotalGetEnergy), value); }
    public static int TotalSpendEnergy { get => DB.GetInt(nameof(TotalSpendEnergy)); private set => DB.SetInt(nameof(TotalSpendEnergy), value); }

    /// <summary>For diamonds.</summary>
    public static int TotalBuyEnergy { get => DB.GetInt(nameof(TotalBuyEnergy)); private set => DB.SetInt(nameof(TotalBuyEnergy), value); }

    public static int TotalGetAdsEnergy { get => DB.GetInt(nameof(TotalGetAdsEnergy)); private set => DB.SetInt(nameof(TotalGetAdsEnergy), value); }

    static void TellAdded(int count, string source)
    {
        TotalGetEnergy += count;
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
