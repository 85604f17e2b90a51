/*
 * Asks the network for ads and turns its news into answers for whoever asked to show one. Init
 * hands over two callbacks: OnInit starts the first loads, and OnNews then drives everything
 * through a Slot for each kind of ad. A show leaves its callbacks in the slot, news of the outcome
 * takes them out again, and the next ad is loaded after a display, a failure or a closed video.
 * Revenue is added up in DB, so small amounts carry over from one start to the next.
 */
using static Pebblewick.AdNews;

namespace Pebblewick;

/// <summary>Keeps an ad of each kind loaded, shows them, and reports what they bring.</summary>
public sealed class ApplovinAdapter : AdsAdapter
{
    const string TotalKey = "ApplovinRevenueTotal", EveryDayKey = "ApplovinRevenueEveryDay", UnreportedKey = "ApplovinRevenue";

    /// <summary>Less than this is not worth a report.</summary>
    const double ReportedRevenue = .1;

    /// <summary>The pause after a failed load doubles so often.</summary>
    const int MostDoublings = 6;

    /// <summary>
    /// OutsideServices.Current must be there before this is constructed.
    /// </summary>
    readonly IAdNetwork m_network = OutsideServices.Current!.Ads;
    readonly Slot m_insert = new("Insert"), m_video = new("Video");

    string m_country = "";
    /// <summary>
    /// Set by a reward and used up when the video is hidden, since the two are separate news.
    /// </summary>
    bool m_init, shouldSendReward;

    public ApplovinAdapter() => GameApp.Ads = this;

    /// <summary>One kind of ad: what was asked of it last, and how it went so far.</summary>
    sealed class Slot(string name)
    {
        /// <summary>
        /// Stays after the callbacks are gone, because news of a reward is compared with it.
        /// </summary>
        public string AdUnitId = "";
        public Action<double, string>? OnWatched;
        public Action<string, string>? OnFailed;
        public int FailedLoads;

        /// <summary>Whose ad was loaded last.</summary>
        public string LoadedMedia = "none";

        float m_loadTime, m_playTime;

        /// <summary>
        /// Replaces callbacks that are still waiting; those are not called any more.
        /// </summary>
        public void Ask(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed) =>
            (AdUnitId, OnWatched, OnFailed) = (adUnitId, onWatched, onFailed);

        /// <summary>The ad was watched. Whoever waits is told once, whatever the network says afterwards.</summary>
        public void EndWatched(AdNews news)
        {
            // Taken out before the call, so that a callback may ask for another ad at once without
            // its new callbacks being wiped, and a second piece of news finds nobody to tell.
            Action<double, string>? told = OnWatched;
            (OnWatched, OnFailed) = (null, null);
            told?.Invoke(news.Revenue, news.Network);
        }

        public void EndFailed(AdNews news)
        {
            Action<string, string>? told = OnFailed;
            (OnWatched, OnFailed) = (null, null);
            told?.Invoke(news.Error, news.Network);
        }

        /// <summary>
        /// Reports the time since the previous load and the time since the last display. Before
        /// there was one, both count from engine time zero.
        /// </summary>
        public void TellLoaded()
        {
            Tell("Loaded", Time.Now - m_loadTime);
            m_loadTime = Time.Now;
            Tell("FillSpeed", Time.Now - m_playTime);
        }

        public void TellDisplayed()
        {
            Tell("Displayed", Time.Now - m_playTime);
            m_playTime = Time.Now;
        }

        public void Tell(string what) => AnalyticsManager.LogEvent<AnalyticsGA>($"Applovin:{name}:{what}");
        void Tell(string what, double value) => AnalyticsManager.LogEvent<AnalyticsGA>($"Applovin:{name}:{what}", value);
    }

    public override bool IsInitialized => m_init;

    /// <summary>
    /// The names must be in AdsPlaySetting before the network starts, as LoadAds reads them there.
    /// The old counts are taken over before the revenue is told, so that they are part of it.
    /// </summary>
    public override Task Init()
    {
        (AdsPlaySetting.Instance.adInsertId, AdsPlaySetting.Instance.adVideoId) = (GamePluginSetting.GetInsertId(), GamePluginSetting.GetVideoId());
        TakeOverPreferences();
        TellRevenue("TotalAdsRevenue", DB.GetFloat(TotalKey));
        TellRevenue("EveryDayAdsRevenue", DB.GetFloat(EveryDayKey));
        m_network.Init(OnInit, OnNews);
        return Task.CompletedTask;
    }

    /// <summary>Earlier versions kept the counts in the preferences.</summary>
    static void TakeOverPreferences()
    {
        foreach (string key in (ReadOnlySpan<string>)[VideoCountKey, InsertCountKey])
        {
            // Added, not overwritten: 5 here and 3 in the preferences make 8. Deleting the old
            // entry keeps it from being added again at the next start.
            DB.SetInt(key, DB.GetInt(key) + Preferences.GetInt(key));
            Preferences.Delete(key);
        }
        foreach (string key in (ReadOnlySpan<string>)[TotalKey, EveryDayKey, UnreportedKey])
        {
            DB.SetFloat(key, DB.GetFloat(key) + Preferences.GetFloat(key));
            Preferences.Delete(key);
        }
    }

    /// <summary>Tells the revenue once a day.</summary>
    static void TellRevenue(string eventName, float revenue)
    {
        // The revenue is checked first, so without any the day's tag is not even asked for.
        if (revenue > 0 && GameApp.StartPerDayLogic($"{eventName}Tag"))
            AnalyticsManager.LogEvent<AnalyticsGA>(eventName, revenue);
    }

    /// <summary>
    /// Only this answer of the network makes the adapter ready, not the end of Init.
    /// </summary>
    void OnInit(string country)
    {
        m_country = country;
        LoadAds();
        m_init = true;
    }

    public override void LoadAds()
    {
        Load(AdType.Insert, AdsPlaySetting.Instance.adInsertId);
        Load(AdType.Video, AdsPlaySetting.Instance.adVideoId);
    }

    void Load(AdType type, string adUnitId)
    {
        // A kind of ad without a name is simply not loaded.
        if (!string.IsNullOrWhiteSpace(adUnitId))
            m_network.Load(type, adUnitId);
    }

    public override bool IsVedioLoaded(string adUnitId) => m_network.IsReady(AdType.Video, adUnitId);
    public override bool IsInsertLoaded(string adUnitId) => m_network.IsReady(AdType.Insert, adUnitId);

    public override string GetLoadedMedia(AdType type) => type switch
    {
        AdType.Insert => m_insert.LoadedMedia,
        AdType.Video => m_video.LoadedMedia,
        _ => base.GetLoadedMedia(type),
    };

    protected override void ShowVideo(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed)
    {
        shouldSendReward = false;   // that of an earlier ad must not pay for this one
        // The slot is filled before the network is called, so that news arriving during Show
        // already finds its callbacks.
        m_video.Ask(adUnitId, onWatched, onFailed);
        m_network.Show(AdType.Video, adUnitId);
    }

    protected override void ShowInsert(string adUnitId, Action<double, string> onWatched, Action<string, string> onFailed)
    {
        m_insert.Ask(adUnitId, onWatched, onFailed);
        m_network.Show(AdType.Insert, adUnitId);
    }

    protected override void OnAnalyticsAds(string eventName) => AnalyticsManager.LogEvent<AnalyticsGA>(eventName);

    void OnNews(AdNews news)
    {
        Slot slot = news.Type == AdType.Insert ? m_insert : m_video;
        switch (news.What)
        {
            case Kind.Loaded:
                (slot.FailedLoads, slot.LoadedMedia) = (0, news.Network);
                slot.TellLoaded();
                break;
            case Kind.LoadFailed:
                slot.FailedLoads++;
                // The count has just gone up, so the delays are 2, 4, 8 and so on, and stay at 64
                // from the sixth failure. A successful load sets the count back to 0.
                Timer.AddDelayFunc(1 << Math.Min(MostDoublings, slot.FailedLoads), () => Load(news.Type, news.AdUnitId));
                slot.Tell("LoadFailed");
                break;
            case Kind.DisplayFailed:
                // The waiting caller hears of the failure first, then a replacement is loaded.
                slot.EndFailed(news);
                Load(news.Type, news.AdUnitId);
                slot.Tell("FailedToDisplay");
                break;
            case Kind.RevenuePaid:
                AnalyticsRevenue(news);
                break;
            case Kind.Displayed when news.Type == AdType.Insert:
                // This empties the slot, so a later failure of the same ad reaches nobody.
                slot.EndWatched(news);   // it counts when it is seen
                AdsPlaySetting.LastShowAdTime = Time.Now;
                slot.TellDisplayed();
                Load(news.Type, news.AdUnitId);
                break;
            case Kind.Displayed:
                slot.TellDisplayed();
                break;
            case Kind.RewardReceived:
                // Only noted here, and paid when the video is hidden. A reward for another ad than
                // the one asked for last doesn't count, but doesn't undo one already noted either.
                shouldSendReward |= news.AdUnitId == slot.AdUnitId;
                slot.Tell("ReceivedReward");
                break;
            case Kind.Hidden when news.Type == AdType.Video:
                // Closed without a reward, the video calls neither callback; both are dropped.
                if (shouldSendReward)
                    slot.EndWatched(news);
                (shouldSendReward, slot.OnWatched, slot.OnFailed) = (false, null, null);
                Load(news.Type, news.AdUnitId);
                AdsPlaySetting.LastShowAdTime = Time.Now;
                slot.Tell("Dismissed");
                break;
            case Kind.Clicked:
                slot.Tell("Clicked");
                break;
        }
    }

    /// <summary>Two services hear of each ad, a third one only when it has become worth it.</summary>
    void AnalyticsRevenue(AdNews news)
    {
        var impression = new AnalyticsManager.AdsRevenueEvent
        {
            eventName = "purchase", networkName = news.Network, revenue = news.Revenue, country = m_country, adUnitId = news.AdUnitId, currency = "USD",
        };
        // Without revenue the sums stay as they are, but the two services below still hear of the
        // ad.
        if (news.Revenue > 0)
        {
            DB.SetFloat(TotalKey, DB.GetFloat(TotalKey) + (float)news.Revenue);
            DB.SetFloat(EveryDayKey, DB.GetFloat(EveryDayKey) + (float)news.Revenue);
            double unreported = DB.GetFloat(UnreportedKey) + news.Revenue;
            // Three ads of 0.04 each: after two, 0.08 waits in DB; the third makes 0.12, which is
            // sent as one sum, and counting starts again at 0.
            if (unreported >= ReportedRevenue)
            {
                AnalyticsManager.LogAdsRevenue<AnalyticsFirebase>(impression);
                AnalyticsManager.LogEvent<AnalyticsGA>("AdsRevenue", unreported);
                unreported = 0;
            }
            DB.SetFloat(UnreportedKey, (float)unreported);
        }
        AnalyticsManager.LogAdsRevenue<AnalyticsAF>(impression);
        AnalyticsManager.LogAdsRevenue<AnalyticsTenjin>(impression);
    }
}
