namespace Pebblewick;

/// <summary>Tells the story at the first start after the installation, and then goes on to the scene "Start".</summary>
public sealed class CGVideoLoader : Component
{
    const string Bundle = "ui/ui_opening", Pictures = "openingpictures", Film = "openingfilm", Story = "openingstory", Music = "opening_theme";

    /// <summary>Seconds until the skip button and the time begin to show, and how long that takes. The button works from the start.</summary>
    public float showSkipTime = 5, alphaDuration = 1;

    AssetBundle? m_bundle;
    ClipPlayer? videoPlayer;
    Label? textTime;
    int m_secondsLeft = -1;

    protected override async void Start()
    {
        ScreenAdaption.Instance.Init(CanvasScaler.Design.X, CanvasScaler.Design.Y);
        ScreenAdaption.Instance.RefreshScreen();
        try
        {
            // The game itself notes this when it has started, so who closes the window before sees the story again.
            if (DB.GetBool("GameInstalled"))
                LoadStart();
            else
                await Play();
        }
        catch (Exception error)
        {
            Log.Error("CG动画播放失败：" + error.Message, error);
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
        textTime = video.Find("TextTime")!.Get<Label>();
        videoPlayer = video.Find("VideoPlayer")!.Get<ClipPlayer>()!;
        videoPlayer.Play(Story, LoadStart);
        Host.Current.Sounds.PlayMusic(Music);

        video.Find("SkipBtn")!.Get<Button>()!.Clicked += LoadStart;
        Tween.Fade(video.Find("Skip")!.Get<CanvasGroup>()!, 1, alphaDuration).Delay(showSkipTime).Play();
    }

    protected override void Update()
    {
        if (videoPlayer?.Find(Story) is not { } story)
            return;
        int left = (int)(story.Length - videoPlayer.Position);
        if (left == m_secondsLeft)
            return;
        m_secondsLeft = left;
        textTime!.Text = string.Format(LocalizationManager.GetLocalizationStr("UIOpening_Left"), left);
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
