namespace Pebblewick;

/// <summary>Tells the story at the first start of an install, and then goes on to the scene "Start".</summary>
public sealed class VideoLoader : Component
{
    const string Bundle = "ui/ui_opening", Pictures = "openingpictures", Film = "openingfilm", Story = "openingstory", Music = "opening_theme";
    const string WatchedKey = "WatchedStartVideo";

    /// <summary>Seconds until the skip button begins to show, and how long that takes. It works from the start.</summary>
    public float showSkipTime = 5, alphaDuration = 1;

    AssetBundle? m_bundle;

    protected override async void Start()
    {
        ScreenAdaption.Instance.Init(CanvasScaler.Design.X, CanvasScaler.Design.Y);
        ScreenAdaption.Instance.RefreshScreen();
        DB.Init();
        if (DB.GetInt(WatchedKey) != 0)
        {
            LoadStart();
            return;
        }
        // Who closes the window now has seen it, too.
        DB.SetInt(WatchedKey, 1);
        DB.Save();
        try
        {
            await Play();
        }
        catch (Exception error)
        {
            Log.Error("The opening can't be shown", error);
            LoadStart();
        }
    }

    async Task Play()
    {
        await LocalizationManager.Init(LocalizationManager.ConvertLanguage(Host.Current.Platform.Device.Language));
        m_bundle = await AssetBundle.Open(Bundle, Host.Current.Platform.Package, $"bundles/{Bundle}");
        await m_bundle.LoadAsync<SpriteAtlas>(Pictures);
        if (Destroyed)
        {
            m_bundle.Unload();
            return;
        }
        SceneObject video = m_bundle.Load<Template>(Film)!.Create(SceneObject.FindActive("UI")!.Transform);
        video.Find("VideoPlayer")!.Get<ClipPlayer>()!.Play(Story, LoadStart);
        Host.Current.Sounds.PlayMusic(Music);

        SceneObject skip = video.Find("SkipBtn")!;
        skip.Get<Button>()!.Clicked += LoadStart;
        Tween.Fade(skip.Get<CanvasGroup>()!, 1, alphaDuration).Delay(showSkipTime).Play();
    }

    void LoadStart()
    {
        if (!Destroyed)
            Host.Current.Scene.Load("Start");
    }

    protected override void OnDestroy()
    {
        Host.Current.Sounds.StopMusic();
        m_bundle?.Unload();
    }
}
