namespace Pebblewick;

/// <summary>What the game itself adds to the application.</summary>
partial class GameApp
{
    /// <summary>The first thing, when the save is open: sets the game up and says which project this is.</summary>
    protected abstract Task<GameProject> OnAppInit(AppLoader loader);

    /// <summary>Logs in at the backend, without waiting for it.</summary>
    protected abstract void ConnectCloud(GameProject.LogicServer server);

    /// <summary>Gets the game's services ready and calls <see cref="EnterGame"/>.</summary>
    protected abstract Task OnAppRun(AppLoader loader);

    /// <summary>Starts the services of others, once the game is on its way.</summary>
    protected abstract Task LoadServices();

    /// <summary>Whether the store has a newer version.</summary>
    protected abstract Task<bool> FindNewVersion();

    /// <summary>Whether somebody may open the tools of the team in a build for players.</summary>
    protected abstract bool HasDeveloperCode { get; }

    /// <summary>The bundle that stands in for a core bundle that can't be opened; null when none does.</summary>
    protected virtual string? GetReplacement(string coreBundle) => null;

    /// <summary>A bundle of this machine can't be opened, and the game goes on without it.</summary>
    protected virtual void OnPartDamaged() { }

    /// <summary>The window manager is there; the presets, effects and tutorials come right after.</summary>
    protected abstract Task OnAppCoreBundleLoaded();

    /// <summary>Windows, presets and effects are there, which lessons need.</summary>
    protected abstract void PrepareTutorial();

    /// <summary>Whether the player may be interrupted now.</summary>
    public abstract bool CanControl();

    /// <summary>Whether what a save would write now fits together.</summary>
    public abstract bool CanSaveGame();

    /// <summary>Writes what the game's managers hold into the save store. It also comes before they have loaded anything.</summary>
    /// <returns>False when something is missing without which the rest is worth nothing. Then the last save stays.</returns>
    protected abstract bool OnSaveGame();

    /// <summary>Brings the save that was written to the cloud.</summary>
    protected abstract Task UploadSaves();

    protected abstract void OnSaveIOError(IOException error);
    protected abstract void OnSaveSecurityError(UnauthorizedAccessException error);

    /// <summary>The window stays open, since the last save failed. Somebody who doesn't tell the player closes it.</summary>
    protected virtual void OnCloseUnsaved(Action close) => close();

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
