namespace Pebblewick;

/// <summary>The first state. It brings what the whole game needs, behind the loading screen.</summary>
public sealed class StartState : State, State.IEnterState
{
    /// <summary>The bundle of the game's tables.</summary>
    public const string GameDatas = "datas/gamedatas";

    /// <summary>English is always there, so that players find back to it.</summary>
    static readonly string[] s_bundles = [GameDatas, "ui/ui_common", "audio/game_sound", "audio/game_music", LocalizationManager.GetLanguageBundle(GameLanguage.English)];

    public static string LanguageBundle => LocalizationManager.GetLanguageBundle(LocalizationManager.curLanguage);

    static UIMainLoading Loading => GameLoading.Get<UIMainLoading>();

    protected override void OnFirstLoadStart()
    {
        foreach (string bundle in s_bundles)
            SubscribeBundle(bundle, autoLoadAtlas: true);
        SubscribeBundle(LanguageBundle, autoLoadAtlas: true);
        LoadSubscribeBundles();
        SetLoadingFinishedCondition(Loading.EndShow);
        SetMinLoadTime(.2f);
    }

    protected override Task OnLoadComplete()
    {
        ABTestManager.Init();
        GameAudioManager.Init(new MergeAudioController());
        GameApp.Instance!.RefreshAppLanuchInfo();
        Loading.SetOuterProgress(1, "");
        return Task.CompletedTask;
    }

    protected override Task OnAfterComplete()
    {
        GameAudioManager.AutoPlayMusic();
        return GameLoading.TryDestory<UIMainLoading>();
    }
}
