/*
 * Keeps a count of hearts per little game in DB, under keys that end in the game's name, and lets
 * a Refill time their return. LoadHeart has to come first: it reads the count, adds what came back
 * meanwhile and sets m_isLoaded, without which Update and CatchUp do nothing. Later changes go
 * through Change, which stores the count before it tells the refill how many are missing. Refills
 * and ads have counters of their own, which the daily reset and Clear set back.
 */
namespace Pebblewick;

/// <summary>Hearts that belong to one little game. Up to a cap they come back by themselves, also while the game is closed.</summary>
public sealed class LittleGameHeart_Local(LittleGameConfig game) : LittleGameHeart
{
    const string TAG = "LittleGameHeart_Local", CountKey = "LittleGameHeartCount", Auto = "Auto";

    readonly LittleGameHeartConfig m_config = game.heartConfig;
    readonly Refill m_refill = new("LittleGameHeartCountdown" + game.name, "LittleGameHeartFullCountdown" + game.name);
    readonly string m_resource = "LittleGameHeart" + game.name;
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

    /// <summary>
    /// The index stops at the last entry: with three prices and AddHeartTime at 5, entry 2 is used.
    /// </summary>
    LittleGameHeartConfig.HeartPrice Price => m_config.priceGroup[Math.Min(AddHeartTime, m_config.priceGroup.Length - 1)];

    /// <summary>
    /// Zero or less once the hearts are full, since AddHeart does not stop at maxCount.
    /// </summary>
    int Missing => m_config.maxCount - m_count;

    public override void LoadHeart()
    {
        // Asked before SetCount writes the key below; afterwards a first start could no longer be
        // told from a later one.
        bool isFirst = !DB.HasKey(CountKey + game.name);
        int stored = m_count = DB.GetInt(CountKey + game.name, m_config.maxCount);
        if (isFirst)
        {
            ShuShuSDK.Track_resource_change(m_resource, "Default", "Add", m_count, m_count);
            AnalyticsManager.LogEvent<AnalyticsGA>($"LittleGameHeart:{m_resource}_Default", m_count);
        }
        // Missing still goes by the stored count here. With a cap of 100 and 40 stored it is 60;
        // if 5 came back, the count becomes 45 and 5 are reported as Auto.
        SetCount(m_count + m_refill.BackMeanwhile(Missing, m_config.interval));
        if (IsFullHeart)
            m_refill.Stop();
        m_refill.OnBack(CatchUp);
        m_isLoaded = true;
        if (m_count > stored)
            ShuShuSDK.Track_resource_change(m_resource, Auto, "Add", m_count - stored, m_count);
    }

    public override void Update()
    {
        if (m_isLoaded && !IsFullHeart)
            m_refill.Update(Missing, m_config.interval);
    }

    public override string GetHeartTimeStr() => m_refill.TimeUntilNext;
    public override bool CanUseHeart(int count) => m_count >= count;

    public override void UseHeart(string source, int count, bool refresh)
    {
        // Only the sign is checked here. Whether there are enough hearts is what CanUseHeart
        // answers, before the call.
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
    public int GetFullHeartTime() => IsFullHeart ? 0 : m_refill.SecondsUntilFull;

    /// <summary>How far the price has risen today.</summary>
    public int GetBuyCount() => AddHeartTime;

    public bool CanWatchAds() => GameApp.Ads?.IsActive(GetAdsLogicPoint()) == true;

    /// <summary>
    /// Free refills go by BuyTimes, which lasts the whole game; what a refill brings comes from
    /// Price even when it costs nothing.
    /// </summary>
    public override int GetBuyPrice() => BuyTimes < m_config.freeTimes ? 0 : Price.price;
    public override int GetBuyGetCount() => Price.count;

    public override void OnBuyHeart()
    {
        BuyTimes++;
        // BuyTimes is already raised here, so free refills leave the price alone. With two free
        // ones and three prices, the third refill costs the first price and lifts AddHeartTime to
        // 1, the fourth lifts it to 2, and there it stays.
        if (AddHeartTime < m_config.priceGroup.Length - 1 && BuyTimes > m_config.freeTimes)
            AddHeartTime++;
    }

    public override string GetAdsLogicPoint() => "LittleGameAddHeart";

    /// <summary>
    /// The day's limit is tested first, so the ad service is not asked once it is reached. Without
    /// a service the answer is AdsNotFill.
    /// </summary>
    public override ShowResult GetAdsResult() =>
        WatchAdsTime >= m_config.adsTimes ? ShowResult.CountErr : GameApp.Ads?.GetResult(GetAdsLogicPoint()) ?? ShowResult.AdsNotFill;

    public override int GetAdsHeartCount() => m_config.adsCount;
    public override void OnWatchAds() => WatchAdsTime++;
    /// <summary>
    /// BuyTimes is left out on purpose of the rule that free refills count for the whole game: a
    /// new day lowers the price but brings no new free ones.
    /// </summary>
    public override void PerDayLogic() => (WatchAdsTime, AddHeartTime) = (0, 0);

    /// <summary>The next game of this name begins with full hearts.</summary>
    public override void Clear()
    {
        m_refill.Stop();
        (m_count, m_isLoaded) = (0, false);
        (BuyTimes, AddHeartTime, WatchAdsTime) = (0, 0, 0);
        // The key is deleted rather than set to 0, because LoadHeart falls back to maxCount only
        // when there is none. Until then m_isLoaded keeps the refill from running on the empty
        // count.
        DB.DeleteKey(CountKey + game.name);
    }

    void SetCount(int count)
    {
        m_count = count;
        DB.SetInt(CountKey + game.name, count);
    }

    void Change(int count, bool refresh)
    {
        SetCount(m_count.Plus(count));
        // Has to follow SetCount, as Missing is worked out from the new count.
        m_refill.Change(Missing, m_config.interval);
        if (refresh)
            MessageCenter.SendMessage(MessageName.ON_LITTLE_GAME_HEART_CHANGE);
    }

    /// <summary>Some hearts have come back.</summary>
    void CatchUp()
    {
        // Going through AddHeart stores the hearts, reports them as Auto and sends the change
        // message.
        if (m_isLoaded && Missing > 0)
            AddHeart(m_refill.Back(Missing, m_config.interval), Auto, refresh: true);
    }
}
