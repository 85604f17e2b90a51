namespace Pebblewick;

/// <summary>The entry of this game, in the scene "Start".</summary>
public sealed class MergeLoader : AppLoader
{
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
