namespace Pebblewick;

/// <summary>For a first scene with a film: plays it once on this machine, and then goes on to the scene "Start".</summary>
public sealed class VideoLoader : Component
{
    const string Watched = "WatchedStartVideo";

    /// <summary>Seconds until the skip button begins to show, and how long that takes. The button works from the start.</summary>
    public float showSkipTime = 5, alphaDuration = 1;

    protected override void Start()
    {
        if (DB.GetBool(Watched))
        {
            LoadStart();
            return;
        }
        DB.SetBool(Watched, true);
        DB.Save();   // who closes the window now has seen it too

        SceneObject button = SceneObject.FindActive("VideoTemplate")!.Find("SkipBtn")!;
        button.Get<Button>()!.Clicked += LoadStart;
        var skipImg = button.Get<Image>()!;
        skipImg.SetAlpha(0);

        var videoPlayer = SceneObject.FindActive("VideoPlayer")!.Get<VideoPlayer>()!;
        videoPlayer.Ended = LoadStart;
        videoPlayer.Prepared = () =>
        {
            videoPlayer.Play();
            Tween.Fade(skipImg, 1, alphaDuration).Delay(showSkipTime).Play();
        };
        videoPlayer.Prepare();
    }

    void LoadStart()
    {
        if (!Destroyed)
            Host.Current.Scene.Load("Start");
    }
}
