using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick;

/// <summary>Hearts that belong to one little game. Up to a cap they come back by themselves, also while the game is closed.</summary>
public sealed class LittleGameHeart_Local(LittleGameConfig game) : LittleGameHeart
{
    const string TAG = "LittleGameHeart_Local", CountKey = "LittleGameHeartCount", Auto = "Auto";

    readonly LittleGameHeartConfig m_config = game.heartConfig;
    readonly string m_resource = "LittleGameHeart" + game.name, m_next = "LittleGameHeartCountdown" + game.name, m_full = "LittleGameHeartFullCountdown" + game.name;
    int m_count = game.heartConfig.maxCount;
    bool m_isLoaded;

    public override int HeartCount => m_count;
    public override bool IsFullHeart => m_count >= m_config.maxCount;

    /// <summary>Refills in the whole game.</summary>
    int BuyTimes { get => DB.GetInt("LittleGameHeartBuyTimes" + game.name); set => DB.SetInt("LittleGameHeartBuyTimes" + game.name, value); }

    /// <summary>How far the price has risen today.</summary>
    int AddHeartTime { get => DB.GetInt("LittleGameHeartAddTimes" + game.name); set => DB.SetInt("LittleGameHeartAddTimes" + game.name, value); }

    /// <summary>Ads watched today.</summary>
    int WatchAdsTime { get => DB.GetInt("LittleGameHeartAdsTimes" + game.name); set => DB.SetInt("LittleGameHeartAdsTimes" + game.name, value); }

    LittleGameHeartConfig.HeartPrice Price => m_config.priceGroup[Math.Min(AddHeartTime, m_config.priceGroup.Length - 1)];

    int Missing => m_config.maxCount - m_count;

    public override void LoadHeart()
    {
        bool isFirst = !DB.HasKey(CountKey + game.name);
        int stored = m_count = DB.GetInt(CountKey + game.name, m_config.maxCount);
        if (isFirst)
        {
            ShuShuSDK.Track_resource_change(m_resource, "Default", "Add", m_count, m_count);
            AnalyticsManager.LogEvent<AnalyticsGA>($"LittleGameHeart:{m_resource}_Default", m_count);
        }
        SetCount(m_count + BackMeanwhile());
        if (IsFullHeart)
            StopCountdowns();
        CountDownManager.Instance!.OnComplete(m_next, Local, CatchUp);
        m_isLoaded = true;
        if (m_count > stored)
            ShuShuSDK.Track_resource_change(m_resource, Auto, "Add", m_count - stored, m_count);
    }

    public override void Update()
    {
        if (!m_isLoaded || IsFullHeart)
            return;
        if (!IsRunning(m_next))
            Start(m_next, m_config.interval);
        // It is gone when hearts rose above the cap and fell below it in one frame. Without it the next load would fill everything up.
        if (!IsRunning(m_full))
            Start(m_full, m_config.interval * Missing);
    }

    public override string GetHeartTimeStr() => CountDownManager.Instance!.GetCountDownStandardStr(m_next, Local);
    public override bool CanUseHeart(int count) => m_count >= count;

    public override void UseHeart(string source, int count, bool refresh)
    {
        if (count < 1)
        {
            GameDebug.LogError(TAG, "使用体力必须为正数，要增加体力请调用AddHeart");
            return;
        }
        Change(-count, refresh);
        ShuShuSDK.Track_resource_change(m_resource, source, "Use", count, m_count);
        AnalyticsManager.LogSumEvent<AnalyticsGA>($"LittleGameHeart:{m_resource}:Use", count, 5);
    }

    public override void AddHeart(int count, string source, bool refresh)
    {
        if (count < 1)
        {
            GameDebug.LogError(TAG, "添加体力必须为正数，要减少体力请调用UseHeart");
            return;
        }
        Change(count, refresh);
        ShuShuSDK.Track_resource_change(m_resource, source, "Add", count, m_count);
        AnalyticsManager.LogSumEvent<AnalyticsGA>($"LittleGameHeart:{m_resource}:Add", count, 10);
    }

    public string GetHeartStr() => $"{m_count}";

    /// <summary>Seconds until all hearts are back.</summary>
    public int GetFullHeartTime() => IsFullHeart ? 0 : (int)TimeLeft(m_full).TotalSeconds;

    /// <summary>How far the price has risen today.</summary>
    public int GetBuyCount() => AddHeartTime;

    public bool CanWatchAds() => GameApp.Ads?.IsActive(GetAdsLogicPoint()) == true;

    public override int GetBuyPrice() => BuyTimes < m_config.freeTimes ? 0 : Price.price;
    public override int GetBuyGetCount() => Price.count;

    public override void OnBuyHeart()
    {
        BuyTimes++;
        if (AddHeartTime < m_config.priceGroup.Length - 1 && BuyTimes > m_config.freeTimes)
            AddHeartTime++;
    }

    public override string GetAdsLogicPoint() => "LittleGameAddHeart";

    public override ShowResult GetAdsResult() =>
        WatchAdsTime >= m_config.adsTimes ? ShowResult.CountErr : GameApp.Ads?.GetResult(GetAdsLogicPoint()) ?? ShowResult.AdsNotFill;

    public override int GetAdsHeartCount() => m_config.adsCount;
    public override void OnWatchAds() => WatchAdsTime++;
    public override void PerDayLogic() => (WatchAdsTime, AddHeartTime) = (0, 0);

    /// <summary>The next game of this name begins with full hearts.</summary>
    public override void Clear()
    {
        StopCountdowns();
        (m_count, m_isLoaded) = (0, false);
        (BuyTimes, AddHeartTime, WatchAdsTime) = (0, 0, 0);
        DB.DeleteKey(CountKey + game.name);
    }

    void SetCount(int count)
    {
        m_count = count;
        DB.SetInt(CountKey + game.name, count);
    }

    void Change(int count, bool refresh)
    {
        SetCount(m_count + count);
        if (IsFullHeart)
            StopCountdowns();
        else
            Start(m_full, m_config.interval * Missing);
        if (refresh)
            MessageCenter.SendMessage(MessageName.ON_LITTLE_GAME_HEART_CHANGE);
    }

    /// <summary>
    /// Hearts that came back while the game was closed. The countdown to all of them tells how many are still missing; when it is over, none are.
    /// </summary>
    int BackMeanwhile()
    {
        if (IsFullHeart)
            return 0;   // or more than full
        int missing = IsRunning(m_full) ? (int)TimeLeft(m_full).TotalSeconds / m_config.interval + 1 : 0;
        return missing < 0 || missing > Missing ? Missing : Missing - missing;
    }

    /// <summary>A heart has come back, or many while the machine slept.</summary>
    void CatchUp()
    {
        if (!m_isLoaded || Missing <= 0)
            return;
        int back = 1;
        if (IsRunning(m_full))
        {
            TimeSpan left = TimeLeft(m_full);
            back = left < TimeSpan.Zero ? Missing : Missing - (int)left.TotalSeconds / m_config.interval - 1;
        }
        AddHeart(Math.Max(1, back), Auto, refresh: true);
    }

    static bool IsRunning(string countdown) => CountDownManager.Instance!.HasCountDown(countdown, Local);
    static TimeSpan TimeLeft(string countdown) => CountDownManager.Instance!.GetCountDownTimeSpan(countdown, Local);
    static void Start(string countdown, int seconds) => CountDownManager.Instance!.StartCountDown(countdown, seconds, Local);

    void StopCountdowns()
    {
        foreach (string countdown in (ReadOnlySpan<string>)[m_next, m_full])
        {
            if (IsRunning(countdown))
                CountDownManager.Instance!.RemoveCountDown(countdown, Local);
        }
    }
}
