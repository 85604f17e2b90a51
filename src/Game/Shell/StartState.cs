namespace Pebblewick;

/// <summary>The first state. It brings what the whole game needs, behind the loading screen, and ends with the login.</summary>
public sealed class StartState : State, State.IEnterState
{
    /// <summary>The bundle of the game's tables.</summary>
    public const string GameDatas = "datas/gamedatas";

    const string LoginBundle = "ui/ui_login";

    /// <summary>The last build whose producers had tasks of their own.</summary>
    const int LastWithContainerTasks = 40_000;

    /// <summary>English is always there, so that players find back to it.</summary>
    static readonly string[] s_bundles =
    [
        "effect/effects", GameDatas, "ui/ui_common", "audio/game_sound",
        LocalizationManager.GetLanguageBundle(GameLanguage.English), "ui/ui_loading", "ui/ui_template", LoginBundle,
    ];

    public static string LanguageBundle => LocalizationManager.GetLanguageBundle(LocalizationManager.curLanguage);

    static UIMainLoading Loading => GameLoading.Get<UIMainLoading>();

    protected override void OnFirstLoadStart()
    {
        FindWorlds();
        foreach (string bundle in s_bundles)
            SubscribeBundle(bundle, autoLoadAtlas: true);
        SubscribeBundle(LanguageBundle, autoLoadAtlas: true);
        LoadSubscribeBundles();
    }

    /// <summary>The postcards that cover a map while it loads: one of them at a time.</summary>
    public override bool SeldomShows(string bundle) => bundle == "ui/ui_loading";

    static void FindWorlds()
    {
        GlobalVars.mergeRoot = SceneObject.FindActive("Merge")!;
        GlobalVars.matchRoot = SceneObject.FindActive("Match")!;
        GlobalVars.cameraGame = SceneObject.FindActive("MergeCamera")!.Get<Camera>();
        GlobalVars.cameraUI = SceneObject.FindActive("UICamera")!.Get<Camera>();
        GlobalVars.cameraMatch = SceneObject.FindActive("MatchCamera")!.Get<Camera>();
        GlobalVars.matchRoot.SetActive(false);
    }

    protected override async Task OnLoadComplete()
    {
        TellLoadTime();
        ABTestManager.Init();
        GameAudioManager.Init(new MergeAudioController(static () => LocalUser.MapMusic));
        Loading.SetOuterProgress(.8f, "");
        await Wait.Frame();
        LocalUser.Current.LoadUserDatas();
        Features.Make(Feature.Span.Run);
        GameApp.Instance!.RefreshAppLanuchInfo();
        if (GameApp.installState == GameApp.InstallState.Upgrade && GameApp.LastVersionNum <= LastWithContainerTasks)
            DB.DeleteKey("SpContainerTaskData");
        TellLogin();
        Loading.SetOuterProgress(1, "");
        await Wait.Until(static () => Loading.EndShow() && Loading.EndProgress());
        Windows.Show<UILogin>();
        if (DB.IsLost)
            Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_SaveLost")).SetCenterButton(null).ShowMessage();
    }

    /// <summary>Reports how long the start took. The first one of a build takes longer, so it counts by itself.</summary>
    void TellLoadTime()
    {
        string key = $"VersionFirstLoadStartState{GameApp.BuildVersionNum}";
        AnalyticsManager.LogEvent<AnalyticsGA>($"{(DB.HasKey(key) ? "LoadTime" : "FirstLoadTime")}:StartState:{TotalLoadTime}");
        DB.SetBool(key, true);
    }

    static void TellLogin()
    {
        if (GameApp.StartPerDayLogic("FirebaseLogin"))
            AnalyticsManager.LogEvent<AnalyticsFirebase>("login");
        if (GameApp.installState != GameApp.InstallState.Install)
            return;
        AnalyticsManager.LogEvent<AnalyticsTenjin>("FirstLogin");
        AnalyticsManager.LogEvent<AnalyticsFirebase>("FirstLogin");
        GameApp.StartPerDayLogic("PerDayAnalyticsStartState");   // on that day the energy at the login tells nothing
    }

    protected override async Task OnAfterComplete()
    {
        GameBundleManager.LoadBundle("audio/game_music", autoLoadAtlas: false).OnComplete(static _ => GameAudioManager.AutoPlayMusic()).Start();
        await GameLoading.TryDestory<UIMainLoading>();
    }

    protected internal override Task OnUnLoad()
    {
        UI.Destory<UILogin>();
        GameBundleManager.UnLoad(LoginBundle);
        return Task.CompletedTask;
    }
}
