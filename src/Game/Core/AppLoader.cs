using static Pebblewick.GameBundleManager;

namespace Pebblewick;

/// <summary>The entry of the game: it sits in the scene "Start", makes the application and passes every frame on to it.</summary>
public class AppLoader : Component
{
    /// <summary>Treats this machine as a slow one.</summary>
    public bool DebugLowDevice;

    GameApp? m_app;

    /// <summary>Something is missing without which nothing can be played, and the player was told. The window can only be closed.</summary>
    internal bool HasFailed { get; private set; }

    /// <summary>The application; null after a failure, since whoever went on would play half a game.</summary>
    GameApp? Running => HasFailed ? null : m_app;

    public string Version { get; private set; } = "";
    public int BuildVersionNum { get; private set; } = 1;
    public bool DevelopPackage { get; private set; }
    public RemoteServerType BundleServerType { get; private set; } = RemoteServerType.Release;

    protected virtual GameApp? CreateApp() => null;

    /// <summary>The start has failed. Nothing will move any more, so the player must be told.</summary>
    protected virtual void OnStartFailed(Exception error) { }

    protected override async void Awake()
    {
        try
        {
            await Begin();
        }
        catch (Exception error)
        {
            Fail(error);
        }
    }

    async Task Begin()
    {
        BundleReleaseManifest build = await BundleReleaseManifest.LoadPackagedAsync();
        Version = build.businessVersion;
        BuildVersionNum = build.cdnVersion;
        DevelopPackage = build.developPackage;
        BundleServerType = build.bundleEnvironment == "test" ? RemoteServerType.Test : RemoteServerType.Release;
        m_app = CreateApp() ?? throw new InvalidOperationException("Please create app!");
        await m_app.Init(this);
    }

    /// <summary>The game can't start, or not get to its first state.</summary>
    internal void Fail(Exception error)
    {
        Log.Error("The start failed", error);
        HasFailed = true;
        OnStartFailed(error);
    }

    protected override void Update() => Running?.Update();
    protected override void FixedUpdate() => Running?.FixUpdate();
    protected override void LateUpdate() => Running?.LateUpdate();
    protected override void OnPause(bool paused) => m_app?.PauseAsync(paused).Forget(nameof(GameApp));
    protected override void OnQuit() => m_app?.Quit();
}
