namespace Pebblewick;

/// <summary>The application object of this game.</summary>
public sealed partial class MergeApp() : ConnectedApp(MainUpdate.Update)
{
    /// <summary>
    /// What runs in each frame before the state. Windows, audio, presets and effects also tick after it, with <see cref="GameApp"/>: what they
    /// do must go by a clock, and never by how often they are called.
    /// </summary>
    static readonly (string Name, Action Run)[] s_steps =
    [
        ("Windows", static () => UIWindowManager.Instance?.Update()),
        ("Audio", GameAudioManager.Update),
        ("Timers", Timer.Update),
        ("Numbers", NumberEffect.OnUpdate),
        ("Presets", AgileManager.Update),
        ("Effects", static () => EffectManager.Instance?.Update()),
        ("Event locks", EventStateManager.Update),
        ("Energy", HeartManager.Update),
        ("Save of the cloud", TellOfCloud),
        ("Login elsewhere", static () => SocialLoginManager.Instance?.Update()),
    ];

    /// <summary>The way to the pages of the team; null before the start.</summary>
    public static GameSupportConcierge? SupportConcierge { get; private set; }

    /// <summary>The bundle of a language that is damaged.</summary>
    string? m_replacedLanguage;

    bool StateIsReady => Flow == AppFlow.Normal && CurentState is { IsComplete: true };

    public override bool CanSaveGame() =>
        StateIsReady && MergeLogic.Instance is not { IsDragging: true } && GameCloud.Instance?.UserSavesSyncState != GameCloud.SyncState.AutoSyncing && FtueManager.Instance is not { IsRunning: true };

    public override bool CanControl() => CanSaveGame() && !GlobalFlowManager.IsRunning() && !PerformanceManager.HasPerformance();

    protected override async Task<GameProject> OnAppInit(AppLoader loader)
    {
        SupportConcierge = GameSupportConcierge.Instance;
        Time.TargetFrameRate = 60;
        GameLoading.Get<UIMainLoading>()
            .SetMinDuration(.5f)
            .InnerMaxProgress(.6f)
            .AutoHideCondition(() => CurentState is State.IEnterState and State { IsComplete: true })
            .ShowLoading();
        ScreenAdaption.Instance.Init(CanvasScaler.Design.X, CanvasScaler.Design.Y);
        ScreenAdaption.Instance.RefreshScreen();
        await DataSetting.RuntimeLoad<MergeProjectSetting>();
        return MergeProjectSetting.GetCurrent()!;
    }

    protected override GameCloud.ICloudSyncAdapter GetCloudSyncAdpater() => new WendlowSyncAdapter();

    protected override async Task OnAppRun(AppLoader loader)
    {
        GameDebug.CloseLog = !DevelopMode;
        await ChooseSave();
        KeepLifetime();
        PrepareServices();
        await LocalizationManager.Init(LocalizationManager.ConvertLanguage(Host.Current.Platform.Device.Language));
        await EnterGame(new StartState(), [StartState.GameDatas, StartState.LanguageBundle]);
    }

    /// <summary>For the team: how long somebody plays travels with his save, if he began with one of the first builds.</summary>
    static void KeepLifetime()
    {
        const string key = "SetCilentLT";
        const int lastOfThem = 29_999;
        if (LastVersionNum <= lastOfThem)
            DB.SetBool(key, true);
        if (DB.HasKey(key))
            DB.SetFloat("LT", LT);
    }

    /// <summary>Lets English stand in for a language whose bundle is damaged. It is always there, and better than nothing.</summary>
    protected override string? GetReplacement(string coreBundle)
    {
        string english = LocalizationManager.GetLanguageBundle(GameLanguage.English);
        if (coreBundle == english || coreBundle != StartState.LanguageBundle && coreBundle != m_replacedLanguage)
            return null;
        m_replacedLanguage = coreBundle;
        LocalizationManager.curLanguage = GameLanguage.English;   // for this run: the player's choice stays
        return english;
    }

    protected override async Task OnAppCoreBundleLoaded()
    {
        await Task.WhenAll(
            GameSettingLoader.LoadSettingData(),
            LocalizationManager.Load());
        ConnectWindows(UIWindowManager.Instance!);
        GlobalVars.RefreshCheckPlayTime();
        GameDebug.Log(GlobalVars.PlayTimeTag, "Set play time success! On App Start");
    }

    protected override void OnUpdate()
    {
        if (MergeAppSettingData.Instance == null)
            return;
        foreach ((string name, Action run) in s_steps)
            Neighbours.Run(name, run);
    }

    protected override void OnSaveIOError(IOException error) => TellUnsaved("UI_NotSaved")?.SetCenterButton(null).ShowMessage();
    protected override void OnSaveSecurityError(UnauthorizedAccessException error) => TellUnsaved("UI_NoRights")?.SetCenterButton(null).ShowMessage();
}
