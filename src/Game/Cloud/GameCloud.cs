namespace Pebblewick;

/// <summary>The player's account at the backend. The game has none yet: nobody is logged in, and the save stays on this machine.</summary>
public sealed class GameCloud
{
    public enum AccountRuntimeLoginState { None, TrySignIn, SignInSuccess, SignInFailed, TryLogin, LoginSuccess, LoginFailed }

    public enum SyncState { None, DownloadingSave, SaveDownloaded, AutoSyncing, SyncSuccess, WaitUserChocie, NotNeedSync, Error }

    /// <summary>Decides whether the save of the cloud takes the place of the local one.</summary>
    public interface ICloudSyncAdapter;

    public GameCloud()
    {
        if (Instance != null)
            throw new InvalidOperationException("GameCloud is a singleton!");
        Instance = this;
    }

    public static GameCloud? Instance { get; private set; }

    public event Action<AccountRuntimeLoginState>? OnAccountRuntimeStateChange { add { } remove { } }

    public AccountRuntimeLoginState AccountRuntimeState => AccountRuntimeLoginState.None;
    public SyncState UserSavesSyncState => SyncState.NotNeedSync;

    /// <summary>Empty before the first login.</summary>
    public string GetUserId() => "";

    public void SetSyncRule(ICloudSyncAdapter syncRule) { }

    /// <param name="accountGetter">Gives the name of this machine's account when there is no login yet.</param>
    public Task AutoLogin(Func<Task<string>> accountGetter) => Task.CompletedTask;

    /// <summary>Whether the start may go on: the save of the cloud is here, or won't come.</summary>
    public bool WaitSyncResult(float timeOut) => true;

    public Task<bool> FindNewVersion() => Task.FromResult(false);
    public Task<bool> UploadSaves() => Task.FromResult(false);

    /// <summary>False when there is still an account afterwards.</summary>
    public Task<bool> DeleteUser() => Task.FromResult(true);

    public void Update() { }
}
