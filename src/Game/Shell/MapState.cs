namespace Pebblewick;

/// <summary>The state in which the game is played: a map with its board. Another map loads the same state anew.</summary>
public sealed class MapState : State
{
    public enum LoadingType { LoadMap, SwitchMap, ReloadMap }

    const float LoadTime = .5f;

    static readonly string[] s_bundles =
    [
        "map/common", "ui/ui_mapui", "ui/ui_hud", "ui/ui_dialog", "ui/ui_ftue", "ui/ui_game", "ui/ui_gameelement", "ui/ui_userinfo", "ui/ui_npc",
        "ui/ui_containerstore", "ui/ui_giftboxes", "ui/ui_rateus",
    ];

    /// <summary>Without these there is a board or a map without pictures or buttons, or none. The land of the map itself is needed, too.</summary>
    static readonly string[] s_needed = ["ui/ui_game", "ui/ui_gameelement", "ui/ui_hud", "ui/ui_mapui", "map/common"];

    int m_curMapIndex, m_lastMapIndex;
    bool m_isReload;

    /// <summary>A state for a map, perhaps only to bring that to <see cref="GameApp.ReloadState"/>, which may refuse it.</summary>
    public MapState(int mapIndex, LoadingType loadingType) => (m_curMapIndex, Type) = (mapIndex, loadingType);

    public LoadingType Type { get; private set; }

    static UILoading Loading => GameLoading.Get<UILoading>();

    public static string BundleOf(int map) => $"map/{map}";

    protected internal override void OnLoadStateParameters(State newState)
    {
        var to = (MapState)newState;
        (m_lastMapIndex, m_curMapIndex, Type) = (m_curMapIndex, to.m_curMapIndex, to.Type);
        NoteMap();
    }

    /// <summary>The next start of the game leads here, too.</summary>
    void NoteMap()
    {
        LocalUser player = LocalUser.Current;
        player.LastViewMapId = m_curMapIndex;
        if (Type != LoadingType.LoadMap || !player.AwaitsEndOfStory)
            (player.NewMapId, player.AwaitsEndOfStory) = (0, false);   // else the end of the story leads there
    }

    protected override void OnFirstLoadStart()
    {
        NoteMap();
        BeginLoad();
    }

    protected override void OnSecondLoadStart() => BeginLoad();

    protected internal override bool NeedsBundle(string bundle) => s_needed.Contains(bundle) || bundle == BundleOf(m_curMapIndex);

    /// <summary>The bundles of the features, people who talk now and then, and the guest book.</summary>
    public override bool SeldomShows(string bundle) => bundle is "ui/ui_giftboxes" or "ui/ui_dialog" or "ui/ui_rateus" || !NeedsBundle(bundle) && !s_bundles.Contains(bundle);

    void BeginLoad()
    {
        Subscribe(BundleOf(m_curMapIndex));   // its land is the first that the player sees
        DialogManager.PrepareLoadRoom(this, m_curMapIndex);
        foreach (string bundle in s_bundles)
            Subscribe(bundle);
        foreach ((string name, Func<bool>? isNeeded) in Features.Bundles())
            Subscribe(name, isNeeded);
        bool isCovered = false;
        SetLoadingFinishedCondition(() => isCovered);   // the map of before stays as long as one sees it
        Loading
            .SetMinDuration(LoadTime)
            .InnerMaxProgress(.5f)
            .OnShowOver(() =>
            {
                MakeRoom();
                LoadSubscribeBundles();
                isCovered = true;
            })
            .AutoHideCondition(() => IsComplete)
            .OnHideOver(LetTitleRest)
            .ShowLoading();
    }

    /// <summary>The title is behind us.</summary>
    static void LetTitleRest()
    {
        Sprite.Named("village").Rest();
        SkinManager.LetNarrowLandRest();
    }

    /// <summary>Lets the map of before go, which the loading screen covers. Two maps with all their pictures would take much memory.</summary>
    void MakeRoom()
    {
        if (m_lastMapIndex == 0 || m_lastMapIndex == m_curMapIndex)
            return;
        GameMapLogic.Instance?.mapView.Leave();
        GameBundleManager.Rest(BundleOf(m_lastMapIndex));
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    /// <summary>Asks for a bundle. A feature that this build doesn't have brings none.</summary>
    void Subscribe(string bundle, Func<bool>? isNeeded = null)
    {
        if (BundleStructure.Find(bundle) == null)
            return;
        if (isNeeded == null)
            SubscribeBundle(bundle, autoLoadAtlas: true);
        else
            SubscribeBundleWitchCondition(bundle, isNeeded, autoLoadAtlas: true);
    }

    /// <summary>Fetches the windows of features that have come near, for each new level.</summary>
    public static void TryLoadBundle()
    {
        if (GameApp.Instance?.CurentState is not MapState { IsComplete: true })
            return;   // the map brings them
        foreach ((string name, Func<bool>? isNeeded) in Features.Bundles())
        {
            if (isNeeded?.Invoke() != false && BundleStructure.Find(name) != null)
                CheckBundle(name);
        }
    }

    /// <summary>Opens a bundle of this machine, or downloads it first.</summary>
    /// <param name="onComplete">Not called for one that is open already, or on its way into memory.</param>
    public static void CheckBundle(string bundle, Action? onComplete = null)
    {
        if (!GameBundleManager.HasLoaded(bundle) && !GameBundleManager.IsLoading(bundle))
            Open().Forget(nameof(CheckBundle));

        async Task Open()
        {
            if (await OpenBundle(bundle))
                onComplete?.Invoke();
        }
    }

    /// <summary>Opens a bundle, however long it takes, also with a download.</summary>
    /// <returns>False when it can't be had now.</returns>
    public static async Task<bool> OpenBundle(string bundle)
    {
        const string tag = nameof(CheckBundle);
        GameDebug.Log(tag, $"Start check {bundle}");
        if (!GameBundleManager.ExistInLocal(bundle) && !IsComing())
        {
            GameDebug.Log(tag, $"Try download {bundle}");
            GameBundleManager.DownloadBundle(bundle).Start();   // unless somebody fetches it already
            await Wait.Until(() => !GameBundleManager.IsDownloadingBundle(bundle));
            if (!GameBundleManager.ExistInLocal(bundle))
                return false;
            GameDebug.Log(tag, $"Download complete{bundle}");
        }
        if (!IsComing())
        {
            GameDebug.Log(tag, $"load {bundle}");
            GameBundleManager.LoadBundle(bundle, autoLoadAtlas: true).Start();
        }
        await Wait.Until(() => GameBundleManager.HasLoaded(bundle) || !GameBundleManager.IsLoading(bundle));
        return GameBundleManager.HasLoaded(bundle);

        bool IsComing() => GameBundleManager.HasLoaded(bundle) || GameBundleManager.IsLoading(bundle);
    }

    protected override Task OnReloadComplete()
    {
        m_isReload = true;
        return Task.CompletedTask;
    }

    protected override async Task OnLoadComplete()
    {
        if (m_isReload)
            await OnUnLoad();
        Features.Make(Feature.Span.Map);
        Loading.SetOuterProgress(.8f, "");
        await Wait.Frame();
        var map = new GameMapLogic(m_curMapIndex);
        map.LoadData();
        await map.LoadView();
        map.RefreshView(showAll: false);
        DialogManager.Instance!.LoadData(m_curMapIndex);
        SceneObject.FindActive("Scenery")?.SetActive(false);   // the village of the start
        TellNewDay();
        DB.UnlockWrite();
        if (isFirstLoad)
        {
            PreLoadBundleManager.CheckPreLoadBundles();
            CountDownManager.Instance!.StartWork();
        }
        ShuShuSDK.Track_first_enter_map();
        Loading.SetOuterProgress(1, "");
        await Wait.Until(static () => Loading.EndShow());
    }

    /// <summary>Tells of a new day, once for each map.</summary>
    internal void TellNewDay()
    {
        string flag = $"DailyLogin{m_curMapIndex}";
        if (PerDayLogicManager.IsTodayExcuted(flag))
            return;
        MessageCenter.SendMessage(MessageName.ON_LOGIN_NEW_DAY);
        PerDayLogicManager.SetTodayExcute(flag);
    }

    protected override Task OnAfterComplete()
    {
        LocalUser.MapMusic = GameMapSettingData.Instance.GetMusic(m_curMapIndex);
        GameAudioManager.AutoPlayMusic();
        Windows.Get<UIResPanel>().ShowPanel(GlobalVars.uiPopUpRenderNode!.Transform);
        HudManager.Instance!.Show(null);
        if (isFirstLoad)
            FtueShell.Connect();
        GameMapLogic.Instance!.TryFixedUnlockZone();
        DialogManager.Instance!.TriggerMissed();
        return Task.CompletedTask;
    }

    protected override void OnUpdate()
    {
        Features.Update();
        if (GameApp.Instance!.CanControl() && MapPopManager.NeedPopWindow())
            MapPopManager.PopWindow();
    }

    protected internal override Task OnUnLoad()
    {
        UI.Release();
        Windows.Find<UIResPanel>()?.HidePanel();
        GameApp.Instance!.GlobalFlowManager.Clear();   // its steps wait for windows of the map
        GameRewardManager.Instance?.Finished();   // its window goes with the map
        GameApp.Instance.ForceSave();   // what windows have given as they went
        Features.Drop();
        UI.Dispose();
        Pool.Dispose();
        if (m_lastMapIndex == 0 || m_lastMapIndex == m_curMapIndex)
            return Task.CompletedTask;
        UnLoadSubscribeBundle(BundleOf(m_lastMapIndex), unSubscribe: true);
        DialogManager.PrepareUnLoadRoom(this, m_lastMapIndex);
        return Task.CompletedTask;
    }
}
