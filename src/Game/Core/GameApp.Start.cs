using static Pebblewick.GameBundleManager;

namespace Pebblewick;

/// <summary>The start, from the first frame to the first state.</summary>
partial class GameApp
{
    const string AccountKey = "UsingAccount";

    static AppLoader s_loader = new();

    List<string> m_coreBundels = [];
    bool m_coreLoaded;

    /// <summary>A machine on which pictures come small and effects are few.</summary>
    public bool isLowDevice { get; private set; }

    public bool IsCoreLoaded() => m_coreLoaded;

    /// <summary>Starts the application. The steps are in the order on which the game's own hooks rely.</summary>
    internal async Task Init(AppLoader loader)
    {
        (Instance, s_loader) = (this, loader);
        (DB.OnIOError, DB.OnSecurityError) = (OnDiskFault, OnRightsFault);
        Host.Current.MayClose = MayClose;
        DB.Init();
        if (DB.GetInt(DB.BuildKey) > BuildVersionNum)
        {
            DB.LockWrite();
            throw new NewerSaveException();
        }
        await Wait.Frame();

        GlobalFlowManager = new FlowManager("GlobalFlowManager");
        LoadDevelopSettings();
        isLowDevice = loader.DebugLowDevice || DeviceInfo.Instance.Performance is DeviceInfo.PerformanceLevel.Low or DeviceInfo.PerformanceLevel.VeryLow;
        TakeUpSave();
        _ = new CountDownManager();
        DetectNet();
        Project = await OnAppInit(loader);

        IpDetector.Address = Project.ipLookupUrl;
        IpDetector.GetIpData().Forget(nameof(IpDetector));
        GameProject.LogicServer server = GetOwnServer() ?? Project.GetServer() ?? throw new InvalidOperationException("Server is null!");
        Backend = server.url;
        ConnectCloud(server);
        GetServerTime().Forget(nameof(GetServerTime));
        await OnAppRun(loader);

        _ = GoOnWithout("GameSDKManager", LoadServices);
        if (OpenAppCount > 1)
            _ = GoOnWithout("FindNewVersion", async () => m_findNewVersion = await FindNewVersion());
        GameDebug.DebugTrace(GetType().Name, $"End Init: LT = {LT} OpenCount = {OpenAppCount} LowDevice = {isLowDevice}");
    }

    /// <summary>
    /// The backend that this install or this build was given beside the project: that of a developer, or the one with the password that only
    /// whoever makes a build for players knows.
    /// </summary>
    static GameProject.LogicServer? GetOwnServer()
    {
        const string file = "backend.json";
        IPlatform platform = Host.Current.Platform;
        return OptionalFile.Read<GameProject.LogicServer>(platform.Data, file) ?? OptionalFile.Read<GameProject.LogicServer>(platform.Package, file);
    }

    /// <summary>Does a step that the game can do without. It never fails.</summary>
    protected async Task GoOnWithout(string name, Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception error)
        {
            GameDebug.LogError(GetType().Name, $"{name} inner error:{error.Message}{error.StackTrace}");
        }
    }

    /// <summary>Opens the bundles for business and goes to the first state.</summary>
    /// <param name="state">A <see cref="State.IEnterState"/>.</param>
    /// <param name="coreBundles">What the game can't be without. The first state must subscribe them.</param>
    protected async Task EnterGame(State state, List<string> coreBundles)
    {
        if (coreBundles.Count == 0)
            throw new ArgumentException("coreBundles is empty!");
        GameDebug.Log("GameApp", "<color=green>try enter game</color>");
        m_coreBundels = coreBundles;
        GameProject.CDNResult cdn = Project!.GetBestCDN(IpDetector.GetCountryCode());
        await GameBundleManager.Init(BundleServerType, cdn.bestCdnUrl, cdn.backupCdnUrls, installState == InstallState.Upgrade);
        OnBundleComplete += OnCoreBundleLoadComplete;
        OnBundleErrorHappen += OnBundleMissing;
        OnErrorHappen += OnBundlesMissing;
        if (state is not State.IEnterState)
            throw new ArgumentException("state must be a State.IEnterState");
        if (DetectForceUpgrade())
            StartForceUpgrade(() => ChangeState(state), _ => ChangeState(state));
        else
            ChangeState(state);
    }

    /// <summary>Whether a request brings its bundle into memory. All others only fetch it for later, and the game goes on with what it has.</summary>
    static bool Opens(IBundleRequestState request) => request.GetState() is BundleRequest.State.CacheLoad or BundleRequest.State.Local or BundleRequest.State.RemoteLoad;

    void OnBundleMissing(IBundleRequestState request)
    {
        if (!Opens(request))
            return;
        string bundle = request.GetBundleName();
        bool isPackaged = BundleStructure.Find(bundle) is { local: true };
        var state = request.GetTag() as State;
        if (m_coreBundels.Contains(bundle) && GetReplacement(bundle) is { } other)
        {
            if (!HasLoaded(other))
                m_coreBundels.Add(other);
            CountCoreBundle(bundle);
        }
        else if (state?.NeedsBundle(bundle) == true)
        {
            if (isPackaged)
                s_loader.Fail(new InvalidDataException($"The bundle {bundle} can't be opened."));
            else
                state.AskAgain(bundle);
            return;
        }
        else if (CurentState == null)
            return;   // see OnBundlesMissing
        if (isPackaged)
            OnPartDamaged();
        state?.GoOnWithoutBundle();
    }

    /// <summary>The first state can't do without its bundles. Before it loads, only newer content was asked for.</summary>
    void OnBundlesMissing(List<BundleRequest> failed)
    {
        if (CurentState != null || Flow != AppFlow.StateChanging)
            return;
        string[] needed = [.. failed.Select(static request => request.GetBundleName()).Where(bundle => GetReplacement(bundle) == null)];
        if (needed.Length > 0)
            s_loader.Fail(new InvalidDataException($"These bundles can't be opened: {string.Join(", ", needed)}"));
    }

    /// <summary>Waits for the core bundles; for the first state, when it has its own. A core bundle that is not among them won't come any more.</summary>
    internal Task WaitForCore() => m_coreBundels.Count == 0
        ? Wait.Until(IsCoreLoaded)
        : throw new InvalidDataException($"Nobody brings these bundles: {string.Join(", ", m_coreBundels)}");

    void OnCoreBundleLoadComplete(IBundleRequestState request)
    {
        if (Opens(request))
            CountCoreBundle(request.GetBundleName());
    }

    async void CountCoreBundle(string bundle)
    {
        if (!m_coreBundels.Remove(bundle) || m_coreBundels.Count > 0)
            return;
        OnBundleComplete -= OnCoreBundleLoadComplete;
        try
        {
            _ = new UIWindowManager();
            await OnAppCoreBundleLoaded();
            await GoOnWithout("AgileManager", AgileManager.Init);
            _ = new EffectManager();
            PrepareTutorial();
            CountDownManager.Instance!.Load();
            m_coreLoaded = true;
        }
        catch (Exception error)
        {
            s_loader.Fail(error);
        }
    }

    /// <summary>The name of this machine's account. It stays for the life of the install.</summary>
    protected virtual Task<string> GetAccount()
    {
        if (string.IsNullOrWhiteSpace(Preferences.GetText(AccountKey)))
            NameAccount(GetDeviceId() is var id && id != Guid.Empty.ToString() ? id : Guid.NewGuid().ToString());
        return Task.FromResult(Preferences.GetText(AccountKey));
    }

    /// <summary>Gives this machine another account from now on, since it can't open the one that it has.</summary>
    public static void RenameAccount() => NameAccount(Guid.NewGuid().ToString());

    static void NameAccount(string name)
    {
        Preferences.Set(AccountKey, name);
        Preferences.Flush();   // under another name the player would be somebody else
    }

    public static string GetDeviceId() => Host.Current.Platform.Device.UniqueId;
}
