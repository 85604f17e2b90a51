using static Pebblewick.CountDownManager;

namespace Pebblewick;

/// <summary>
/// The ad service, reached as <c>GameApp.Ads</c>. A feature tells that it offers an ad, asks whether there is one, and gives the reward
/// when it was watched.
/// </summary>
public abstract class AdsAdapter : GameSDKManager.GameSDK
{
    const string Tag = nameof(AdsAdapter), RemovedKey = "RemoveAD", NoAds = "UIMergeItemBar_NoAds";
    internal const string RevenueKey = "TotalAdsRevenue", VideoCountKey = "ADS_V_COUNT", InsertCountKey = "ADS_I_COUNT";

    /// <summary>Seconds in which a second offer of the same place is most likely a mistake.</summary>
    const float SuspiciousPause = .2f;

    /// <summary>The places whose ads were offered, and not shown yet.</summary>
    readonly HashSet<string> m_trackTags = [];

    float m_frameCheck;
    string m_checkLogic = "";
    int m_level;

    /// <summary>An ad is about to be shown: its name at the network, which kind, where, and whose it is.</summary>
    public event Action<string, AdType, string, string>? OnBeforeShowAds;

    /// <summary>An ad was watched: which kind, where, what it brought, and whose it was.</summary>
    public event Action<AdType, string, double, string>? OnCompleteShowAds;

    /// <summary>An ad could not be shown: which kind, where, why, and whose it was.</summary>
    public event Action<AdType, string, string, string>? OnFailedShowAds;

    /// <summary>Ads that come by themselves have ended, or come again.</summary>
    public event Action? OnTagPurchase, OnUnTagPurchase;

    static AdsPlaySetting? Setting => AdsPlaySetting.Instance;

    /// <summary>While it is set, no ads come by themselves.</summary>
    public bool RemovedPopAds { get; private set; }

    /// <summary>
    /// Shows an ad for a reward. It calls one of its actions at most once, with what the ad brought or why it didn't show, and with whose
    /// it was.
    /// </summary>
    protected abstract void ShowVideo(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed);

    protected abstract void ShowInsert(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed);

    /// <summary>Begins to load an ad of each kind.</summary>
    public abstract void LoadAds();

    public abstract bool IsVedioLoaded(string adUnitId);
    public abstract bool IsInsertLoaded(string adUnitId);

    /// <summary>Whose ad is the next of its kind.</summary>
    public virtual string GetLoadedMedia(AdType type) => "none";

    protected abstract void OnAnalyticsAds(string eventName);

    /// <summary>The player lets ads be chosen for him. For networks that have to know it.</summary>
    public virtual void SendAcceptGdpr() { }

    /// <summary>Whether an ad can be shown at this place of the game now.</summary>
    public virtual bool IsActive(string logicPoint) => IsInitialized && GetResult(logicPoint) == ShowResult.Success;

    /// <summary>Whether one can be shown at one of these places.</summary>
    public bool IsActive(string[] logicPoints) => Array.Exists(logicPoints, IsActive);

    /// <summary>Runs the first action where an ad can be shown now, and else the second.</summary>
    public void ShowAdsLogic(string logicPoint, Action? onActive = null, Action? onInactive = null)
    {
        if (IsInitialized)
            (IsActive(logicPoint) ? onActive : onInactive)?.Invoke();
    }

    /// <summary>Why no ad can be shown at this place now, or that one can.</summary>
    public virtual ShowResult GetResult(string logicPoint) => Setting?.GetState(logicPoint) ?? ShowResult.AdsNotFill;

    /// <summary>Shows an ad.</summary>
    /// <param name="onComplete">Runs when it was watched to its end, and only then.</param>
    /// <returns>Whether one is being shown.</returns>
    public virtual bool ShowAds(string logicPoint, Action? onComplete = null)
    {
        if (!IsInitialized || Setting?.GetUnit(logicPoint) is not { } unit)
            return false;
        bool isInsert = unit.type == AdType.Insert;
        switch (Setting.GetState(logicPoint))
        {
            case ShowResult.Success:
                break;
            case ShowResult.AdsNotFill:
                OnAnalyticsAds($"{(isInsert ? "ADS_I_Show" : "ADS_V_Show")}:NoFill:{logicPoint}");
                LoadAds();
                return false;
            case ShowResult.SpaceErr:
                AdsPlaySetting.SpaceReduce(logicPoint);
                return false;
            default:
                return false;
        }
        if (isInsert && RemovedPopAds)
        {
            GameDebug.Log(Tag, $"{logicPoint}: no ads come by themselves any more");
            return false;
        }
        GameDebug.Log(GetType().Name, $"Try Show ADS:{logicPoint}");
        TrackLogicPointComplete(logicPoint);
        if (!isInsert)
            OnAnalyticsAds($"ADS_V:{logicPoint}");
        string adUnitId = unit.GetAdUnitId();
        Listeners.Tell(OnBeforeShowAds, 0, (listener, _) => listener(adUnitId, unit.type, logicPoint, GetLoadedMedia(unit.type)), Tag);
        if (isInsert)
            ShowInsert(adUnitId, OnWatched, OnFailed);
        else
            ShowVideo(adUnitId, OnWatched, OnFailed);
        return true;

        void OnWatched(double revenue, string network) => Complete(unit, logicPoint, onComplete, revenue, network);
        void OnFailed(string reason, string network) => Fail(unit.type, logicPoint, reason, network);
    }

    /// <summary>Tells that an ad could not be shown. Only a player who has asked for one hears it.</summary>
    void Fail(AdType type, string logicPoint, string reason, string network)
    {
        GameDebug.Log(Tag, $"{logicPoint} was not shown: {reason}");
        Listeners.Tell(OnFailedShowAds, 0, (listener, _) => listener(type, logicPoint, reason, network), Tag);
        if (type != AdType.Insert)
            Windows.Tip(NoAds);
    }

    /// <summary>Shows an ad at the first of these places that has one.</summary>
    public bool ShowAds(Action? onComplete, params ReadOnlySpan<string> logicPoints)
    {
        foreach (string logicPoint in logicPoints)
        {
            if (ShowAds(logicPoint, onComplete))
                return true;
        }
        return false;
    }

    /// <summary>Shows an ad after a tap. The player is told when there is none after all.</summary>
    public static void Watch(string logicPoint, Action onComplete)
    {
        if (GameApp.Ads is { } ads && !ads.HasLogicalPointBits(logicPoint))
            ads.TrackLogicPoint(logicPoint);   // as when the last one was broken off, and its button offers another
        if (GameApp.Ads?.ShowAds(logicPoint, onComplete) != true)
            Windows.Tip(NoAds);
    }

    /// <summary>
    /// Counts an ad that was watched, and gives what it brings. Each step is guarded: whatever is wrong with the counts, the player gets the
    /// reward.
    /// </summary>
    void Complete(AdLogicUnit unit, string logicPoint, Action? onComplete, double revenue, string network)
    {
        bool isInsert = unit.type == AdType.Insert;
        string countKey = isInsert ? InsertCountKey : VideoCountKey;
        Neighbours.Run(Tag, () =>
        {
            if (isInsert)
                OnAnalyticsAds($"ADS_I:{logicPoint}");
            else if (DB.GetInt(countKey) == 10)
                OnAnalyticsAds("ADS_V_COUNT_10");
            if (unit.Condition.watchCD > 0)
                CountDownManager.Instance?.StartCountDown(unit.logicPoint, unit.Condition.watchCD, CountDownType.Local);
        });
        Neighbours.Run(Tag, () => Setting!.Record(logicPoint));
        if (onComplete != null)
            Neighbours.Run(logicPoint, onComplete);
        DB.SetInt(countKey, DB.GetInt(countKey) + 1);
        DB.SetDouble(RevenueKey, DB.GetDouble(RevenueKey) + revenue);
        Listeners.Tell(OnCompleteShowAds, 0, (listener, _) => listener(unit.type, logicPoint, revenue, network), Tag);
        GameDebug.Log(Tag, $"End Show ADS:{logicPoint}");
    }

    /// <summary>The player is offered ads at these places.</summary>
    /// <returns>Whether one of them was offered before, and not shown since.</returns>
    public virtual bool TrackLogicPoint(params string[] logicPoints)
    {
        bool isRepeated = false;
        foreach (string logicPoint in logicPoints)
        {
            if (GameApp.DevelopMode && m_checkLogic == logicPoint && Time.Now - m_frameCheck < SuspiciousPause)
                GameDebug.LogError(Tag, "疑似打点异常,会造成统计结果不精确! TrackLogicPoint 两次调用间隔小于0.2秒!检查上下文逻辑是否合理!");
            GameDebug.Log(Tag, $"LogicPoint打点:{logicPoint}");
            (m_frameCheck, m_checkLogic) = (Time.Now, logicPoint);
            if (GetResult(logicPoint) != ShowResult.Success)
                continue;
            isRepeated |= !m_trackTags.Add(logicPoint);
            OnAnalyticsAds($"{(Setting!.GetUnit(logicPoint)!.type == AdType.Insert ? "ADS_I_Show" : "ADS_V_Show")}:{logicPoint}");
        }
        return isRepeated;
    }

    /// <summary>Whether a place has offered an ad that was not shown since.</summary>
    public virtual bool HasLogicalPointBits(string logicPoint) => m_trackTags.Contains(logicPoint);

    void TrackLogicPointComplete(string logicPoint)
    {
        if (!m_trackTags.Remove(logicPoint))
            GameDebug.LogError(Tag, $"广告逻辑单元 {logicPoint}在播放前缺少打点跟踪!请在合理的位置调用 <color=green>TrackLogicPoint</color>");
    }

    /// <summary>No more ads come by themselves.</summary>
    public void TagPurchase()
    {
        RemovedPopAds = true;
        if (DB.GetBool(RemovedKey))
            return;
        DB.SetBool(RemovedKey, true);
        OnTagPurchase?.Invoke();
    }

    public void UnTagPurchase()
    {
        RemovedPopAds = false;
        DB.SetBool(RemovedKey, false);
        OnUnTagPurchase?.Invoke();
    }

    // Of all runs of this save.

    public static double GetTotalAdsRevenue() => DB.GetDouble(RevenueKey);
    public static int GetTotalInsertWatchCount() => DB.GetInt(InsertCountKey);
    public static int GetTotalVideoWatchCount() => DB.GetInt(VideoCountKey);

    /// <summary>Lets the next ad that comes by itself wait longer.</summary>
    public void ExtendInsertAdPlayTime() => AdsPlaySetting.ExtendInsertAdPlayTime();

    /// <summary>The level of the ad service. Some places show ads only at certain ones.</summary>
    public int GetLevel() => m_level;

    public void SetLevel(int level)
    {
        if (level != m_level)
            AdsPlaySetting.RefreshPerStage();
        m_level = level;
    }
}
