namespace Pebblewick;

/// <summary>What the game itself adds to the application.</summary>
partial class GameApp
{
    /// <summary>The first thing, when the save is open: sets the game up and says which project this is.</summary>
    protected abstract Task<GameProject> OnAppInit(AppLoader loader);

    /// <summary>Decides between the save here and the one in the cloud.</summary>
    protected abstract GameCloud.ICloudSyncAdapter GetCloudSyncAdpater();

    /// <summary>Gets the game's services ready and calls <see cref="EnterGame"/>.</summary>
    protected abstract Task OnAppRun(AppLoader loader);

    /// <summary>The window manager is there; the presets, effects and tutorials come right after.</summary>
    protected abstract Task OnAppCoreBundleLoaded();

    /// <summary>Whether the player may be interrupted now.</summary>
    public abstract bool CanControl();

    /// <summary>Whether what a save would write now fits together.</summary>
    public abstract bool CanSaveGame();

    /// <summary>Writes what the game's managers hold into the save store. It also comes before they have loaded anything.</summary>
    protected abstract void OnSaveGame();

    protected abstract void OnSaveIOError(IOException error);
    protected abstract void OnSaveSecurityError(UnauthorizedAccessException error);
    protected abstract void OnAccountRuntimeStateChange(GameCloud.AccountRuntimeLoginState state);
    protected abstract void OnPause(int pauseCount);
    protected abstract void OnResume(int resumeCount);

    protected virtual void OnFindNewVersion() => GameDebug.Log("GameApp", "<color=green>find new version in store!</color>");

    protected virtual void OnConnectNet(NetState net, bool isFirst) { }
    protected virtual void OnPing(NetState net, string pingTag, float pingDuration) { }
    protected virtual void OnLoginDayChange(int sapceDays) { }
    protected virtual void OnTodayLogin() { }

    /// <param name="interrupt">The row of days was broken.</param>
    protected virtual void OnContinuousLogin(bool interrupt) { }

    protected virtual void OnUpdate() { }
    protected virtual void OnFixUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnQuit() { }
}
