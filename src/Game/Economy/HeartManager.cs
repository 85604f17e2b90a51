using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick;

/// <summary>The player's energy. Up to a cap it comes back by itself, also while the game is closed.</summary>
public static partial class HeartManager
{
    const string TAG = "HeartManager", KEY_INFINITE_ENERGY = "KeyInfiniteEnergy";
    const string CountKey = "HeartCount", Auto = "Auto";
    const float SavePause = 3;

    static readonly Refill s_refill = new("HeartCountdown", "HeartFullCountdown");
    static float s_lastUseTime;

    public static int heartCount { get; private set; } = 5;

    /// <summary>Up to this, energy comes back. Rewards and refills may bring more.</summary>
    public static int MaxCount { get; private set; }

    /// <summary>The energy was read. Until then nothing comes back and nothing is saved.</summary>
    public static bool LoadedHeart { get; private set; }

    /// <summary>How often energy was spent.</summary>
    public static int PerDayUseHeart { get; private set; }

    static int Missing => MaxCount - heartCount;
    static int Interval => EnergyABTestConfig.Instance?.GetEnergyInterval() ?? HeartConfig.Instance.interval;

    /// <summary>Reads the energy, for every map, and gives what has come back while the game was closed.</summary>
    public static void LoadHeart()
    {
        RefreshMaxHeart();
        bool isFirst = !DB.HasKey(CountKey);
        int stored = heartCount = DB.GetInt(CountKey, MaxCount);
        PerDayUseHeart = DB.GetInt("PerDayUseHeart");
        if (isFirst)
        {
            DB.SetInt(CountKey, heartCount);
            TotalGetEnergy += heartCount;
            ShuShuSDK.Track_resource_change("Heart", "Default", "Add", heartCount, heartCount);
        }
        TellRemaining(stored);

        heartCount += s_refill.BackMeanwhile(Missing, Interval);
        if (IsFullHeart())
            s_refill.Stop();
        s_refill.OnBack(CatchUp);
        LoadedHeart = true;
        if (heartCount > stored)
            TellAdded(heartCount - stored, Auto);
    }

    /// <param name="refresh">Whether the bar shows it now, and not when something lands there.</param>
    public static void AddHeart(int count, string source, bool refresh)
    {
        if (count < 1)
        {
            GameDebug.LogError(TAG, "添加体力必须为正数，要减少体力请调用UseHeart");
            return;
        }
        Change(count, refresh);
        if (source.Contains("Diamond:", StringComparison.Ordinal))
            TotalBuyEnergy = TotalBuyEnergy.Plus(count);
        else if (source.Contains("Ads:", StringComparison.Ordinal))
            TotalGetAdsEnergy = TotalGetAdsEnergy.Plus(count);
        TellAdded(count, source);
    }

    /// <summary>Takes energy. Whether there is enough is for the caller to ask.</summary>
    /// <param name="refresh">Whether the bar shows it now.</param>
    public static void UseHeart(string source, int count, bool refresh)
    {
        if (count < 1)
        {
            GameDebug.LogError(TAG, "使用体力必须为正数，要增加体力请调用AddHeart");
            return;
        }
        if (HasInfiniteEnergy())
        {
            if (source != "")
                AnalyticsManager.LogEvent<AnalyticsGA>($"Heart:Cost:Infinite{source}", count);
            return;
        }
        Change(-count, refresh);
        PerDayUseHeart++;
        NotificationTool.SetHeartMaxMinutes(IsFullHeart() ? 60 : (int)Math.Ceiling(Interval * Missing / 60d));
        TotalSpendEnergy = TotalSpendEnergy.Plus(count);
        AnalyticsManager.LogSumEvent<AnalyticsGA>($"Heart:Cost:{source}", count, 20);
        ShuShuSDK.Track_resource_change("Heart", source, "Use", count, heartCount);
        Features.TellSpent(new(MergeReward.RewardType.Heart, count, source));
    }

    public static bool CanUseHeart(int count) => HasInfiniteEnergy() || heartCount >= count;
    public static bool IsFullHeart() => heartCount >= MaxCount;

    /// <summary>Tells the bars to show the energy.</summary>
    public static void RefreshHeart() => MessageCenter.SendMessage(MessageName.ON_HEART_CHANGE);

    /// <summary>Sets the cap. Those who have paid for the battle pass get a higher one.</summary>
    public static void RefreshMaxHeart() =>
        MaxCount = HeartConfig.Instance.maxCount + (BattlePassManager.IsActive() && BattlePassManager.Instance is { IsPaidUser: true } ? HeartConfig.Instance.battlePassBonus : 0);

    public static string GetHeartStr() => $"{heartCount}";

    /// <summary>The time until there is one more.</summary>
    public static string GetHeartTimeStr() => s_refill.TimeUntilNext;

    /// <summary>Seconds until there is as much as comes back by itself.</summary>
    public static int GetFullHeartTime() => IsFullHeart() ? 0 : s_refill.SecondsUntilFull;

    public static string GetInfiniteEnergyStr() => CountDownManager.Instance?.GetCountDownStandardStr(KEY_INFINITE_ENERGY, Local) ?? "";

    /// <summary>Whether energy costs nothing now.</summary>
    public static bool HasInfiniteEnergy() => CountDownManager.Instance?.HasCountDown(KEY_INFINITE_ENERGY, Local) == true;

    /// <summary>Begins a time in which energy costs nothing, or makes it longer.</summary>
    public static void StartInfiniteEnergy()
    {
        int left = HasInfiniteEnergy() ? (int)CountDownManager.Instance!.GetCountDownTimeSpan(KEY_INFINITE_ENERGY, Local).TotalSeconds : 0;
        CountDownManager.Instance?.StartCountDown(KEY_INFINITE_ENERGY, left + MergeAppSettingData.Instance.infiniteEnergyDuration, Local);
        LocalUser.Current.UsedInfiniteHeart = true;
    }

    /// <summary>For every frame.</summary>
    public static void Update()
    {
        if (!LoadedHeart)
            return;
        if (!IsFullHeart())
            s_refill.Update(Missing, Interval);
        if (s_lastUseTime > 0 && Time.Now - s_lastUseTime > SavePause)
            Save();
    }

    public static void Save()
    {
        if (!LoadedHeart)
            return;
        DB.SetInt(CountKey, heartCount);
        DB.SetInt("PerDayUseHeart", PerDayUseHeart);
        CountDownManager.Instance?.Save();   // the count means nothing without them
        s_lastUseTime = 0;
    }

    static void Change(int count, bool refresh)
    {
        heartCount = heartCount.Plus(count);
        s_refill.Change(Missing, Interval);
        s_lastUseTime = Time.Now;
        if (refresh)
            RefreshHeart();
    }

    /// <summary>Some energy has come back.</summary>
    static void CatchUp()
    {
        if (Missing > 0)
            AddHeart(s_refill.Back(Missing, Interval), Auto, refresh: true);
    }
}
