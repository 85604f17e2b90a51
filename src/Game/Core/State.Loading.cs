using static Pebblewick.GameBundleManager;

namespace Pebblewick;

/// <summary>What a state waits for before it becomes the current one, and the steps that complete it.</summary>
partial class State
{
    /// <param name="LoadCondition">Asked at each load; false leaves the bundle out of it.</param>
    readonly record struct StateBundle(string Name, bool AutoLoadAtlas, Func<bool>? LoadCondition);

    /// <summary>Seconds after which a bundle that could not be fetched is asked for again.</summary>
    const float FetchPause = 5;

    readonly List<StateBundle> m_subscribeBundles = [];
    readonly List<Func<bool>> m_loadingFinishedCondition = [];
    bool m_bundlesAsked;
    int m_missingCount;

    /// <summary>How many bundles this state has asked for, and how many of them came; neither is ever reset.</summary>
    public int TargetCount { get; private set; }

    public int LoadedCount { get; private set; }

    /// <summary>The minimum load time, and when it is over.</summary>
    public float WaitDuration { get; private set; }

    public float TargetTime { get; private set; }

    public bool IsBlockLoadingComplete { get; private set; }

    /// <param name="autoLoadAtlas">Open its sprite atlases, too, before it counts as loaded.</param>
    public void SubscribeBundle(string bundle, bool autoLoadAtlas) => Subscribe(new(bundle, autoLoadAtlas, null));

    public void SubscribeBundleWitchCondition(string bundle, Func<bool> loadCondition, bool autoLoadAtlas) => Subscribe(new(bundle, autoLoadAtlas, loadCondition));

    void Subscribe(StateBundle bundle)
    {
        if (!IsSubscribed(bundle.Name))
            m_subscribeBundles.Add(bundle);
    }

    bool IsSubscribed(string name) => m_subscribeBundles.Exists(bundle => bundle.Name == name);

    public void UnSubscribeBundle(string bundle)
    {
        if (m_subscribeBundles.RemoveAll(subscribed => subscribed.Name == bundle) > 0)
            GameDebug.Log(GetType().Name, $"cut subscribe bundle:{bundle}");
    }

    public void UnLoadSubscribeBundle(string bundle, bool unSubscribe)
    {
        if (!IsSubscribed(bundle))
            return;
        if (unSubscribe)
            UnSubscribeBundle(bundle);
        UnLoad(bundle);
    }

    public void UnLoadAllSubscribeBundle(bool unSubscribe)
    {
        foreach (StateBundle bundle in m_subscribeBundles.ToArray())
            UnLoadSubscribeBundle(bundle.Name, unSubscribe);
    }

    public void SetMinLoadTime(float seconds) => (WaitDuration, TargetTime) = (seconds, Time.Now + seconds);

    /// <summary>Holds the load open until the condition has held once.</summary>
    public void SetLoadingFinishedCondition(Func<bool> condition) => m_loadingFinishedCondition.Add(condition);

    /// <summary>Begins to load what is subscribed and answers how many bundles are on their way.</summary>
    protected virtual int LoadSubscribeBundles()
    {
        m_bundlesAsked = true;
        if (m_subscribeBundles.Count == 0)
            GameDebug.Log(GetType().Name, "当前没有订阅任何Bundle.");
        int count = 0;
        foreach (StateBundle bundle in m_subscribeBundles)
        {
            if (bundle.LoadCondition?.Invoke() == false)
                GameDebug.Log(GetType().Name, $"bundle:<color=yellow>{bundle.Name}</color> not need to load!");
            else if (!HasLoaded(bundle.Name))
            {
                Load(bundle).OnStart(CountPreLoad).Start();
                count++;
            }
        }
        return count;
    }

    IBundleRequestAction Load(StateBundle bundle) => LoadBundle(bundle.Name, bundle.AutoLoadAtlas).SetGroup(GetType().Name).SetTag(this).OnComplete(CountLoaded);

    void CountPreLoad(IBundleRequestState request) => TargetCount++;

    void CountLoaded(IBundleRequestState request)
    {
        LoadedCount++;
        OnSubscribeBundleLoadComplete(request.GetBundleName(), TargetCount, LoadedCount);
    }

    /// <summary>
    /// Whether the state can't be played without a bundle. When a packaged one is damaged, the player is told that the game has to be installed again;
    /// for one that is fetched, the state waits.
    /// </summary>
    protected internal virtual bool NeedsBundle(string bundle) => false;

    /// <inheritdoc/>
    public virtual bool SeldomShows(string bundle) => false;

    /// <summary>One of its bundles can't be had, and waiting longer won't bring it.</summary>
    internal void GoOnWithoutBundle() => m_missingCount++;

    /// <summary>A bundle without which there is no going on could not be fetched. The network may come back while the loading screen stands.</summary>
    internal async void AskAgain(string name)
    {
        await Wait.Seconds(FetchPause);
        Load(m_subscribeBundles.Find(bundle => bundle.Name == name)).Start();
    }

    void LookForBundles(GameApp.MainUpdate tick)
    {
        if (GameApp.mainUpdate == tick)
            IsBlockLoadingComplete = HasBundles() && (WaitDuration <= 0 || Time.Now > TargetTime) && HoldConditions();
    }

    /// <summary>All that were asked for are there, or won't come. One that has still to ask, as a state may do once its loading screen stands, has not.</summary>
    bool HasBundles() => TargetCount == LoadedCount + m_missingCount && (TargetCount > 0 || m_bundlesAsked || m_subscribeBundles.Count == 0);

    bool HoldConditions()
    {
        while (m_loadingFinishedCondition is [var first, ..] && first())
            m_loadingFinishedCondition.RemoveAt(0);
        return m_loadingFinishedCondition.Count == 0;
    }

    /// <summary>Runs over several frames. When it fails on its way, it is not begun again.</summary>
    async void Complete()
    {
        try
        {
            m_asyncCompleting = true;
            await RunCompletion();
        }
        catch (Exception error)
        {
            GameApp.Instance!.TellFailure(this, error);
        }
    }

    async Task RunCompletion()
    {
        GameApp app = GameApp.Instance!;
        if (this is IEnterState)
            await app.WaitForCore();
        if (GetFlow == StateFlow.ReLoading)
            await OnReloadComplete();
        await app.UnLoadPreState();
        ChangeFlow(StateFlow.Completing);
        await OnLoadComplete();
        ChangeFlow(StateFlow.Complete);
        if (app.Net == GameApp.NetState.Wifi)
            StartPreDownload(GetType().Name);
        try
        {
            await OnAfterComplete();
        }
        finally
        {
            m_asyncCompleting = false;
        }
        m_endLoadTime = Time.Now;
        GameDebug.DebugTrace(GetType().Name, $"LoadComplete:{m_endLoadTime - m_startLoadTime}");
    }
}
