namespace Pebblewick;

/// <summary>The entry of this game, in the scene "Start".</summary>
public sealed class MergeLoader : AppLoader
{
    /// <summary>What of the start needs no window, for another thread than the one that opens it.</summary>
    public static void Prepare(IFiles package)
    {
        Task first = Task.Run(static () => EngineJson.Read<BundleReleaseManifest>("{}"));   // of all records the first takes long
        Ahead.Prepare(package, typeof(MergeLoader).Assembly, "Opening", "Start");
        first.Wait();
    }

    protected override GameApp CreateApp() => new MergeApp();

    protected override async void OnStartFailed()
    {
        try
        {
            await LocalizationManager.Init(LocalizationManager.ConvertLanguage(Host.Current.Platform.Device.Language));
        }
        finally
        {
            SceneObject.FindActive("UI")?.Find("StartFailed")?.SetActive(true);
        }
    }

    protected override void OnFocus(bool focused) =>
        MessageCenter.SendMessage(focused ? MessageName.ON_GAME_RESUME : MessageName.ON_GAME_PAUSE);
}
