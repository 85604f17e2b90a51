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

    protected override async void OnStartFailed(Exception error)
    {
        // Installing again mends neither of them, and a save that can't be opened doesn't tell the player's language.
        bool isBusy = error is UnauthorizedAccessException or (IOException and not FileNotFoundException);
        GameLanguage language = LocalizationManager.ConvertLanguage(Host.Current.Platform.Device.Language);
        try
        {
            if (isBusy)
            {
                LocalizationManager.curLanguage = language;
                await LocalizationManager.LoadLocal();
            }
            else
                await LocalizationManager.Init(language);
        }
        finally
        {
            SceneObject.FindActive("UIMainLoading")?.SetActive(false);   // its bar would promise more
            if (SceneObject.FindActive("UI")?.Find("StartFailed") is { } note)
            {
                note.Find<UILocalization>()!.key = isBusy ? "UI_SaveBusy" : error is NewerSaveException ? "UI_SaveNewer" : "UI_StartFailed";
                note.SetActive(true);
            }
        }
    }

    protected override void OnFocus(bool focused) =>
        MessageCenter.SendMessage(focused ? MessageName.ON_GAME_RESUME : MessageName.ON_GAME_PAUSE);
}
