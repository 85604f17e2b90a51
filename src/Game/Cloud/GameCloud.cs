namespace Pebblewick;

/// <summary>The player's account at the backend, and the copy of the save that it keeps. The game plays on whatever becomes of both.</summary>
public sealed partial class GameCloud
{
    const string Tag = "GameCloud";

    public enum AccountRuntimeLoginState { None, TrySignIn, SignInSuccess, SignInFailed, TryLogin, LoginSuccess, LoginFailed }

    public enum SyncState { None, DownloadingSave, SaveDownloaded, AutoSyncing, SyncSuccess, WaitUserChocie, NotNeedSync, Error }

    /// <summary>The player's choice between two saves.</summary>
    public enum SyncCase { None, UseServer, UseLocal }

    /// <summary>Decides whether the save of the cloud takes the place of the local one.</summary>
    public interface ICloudSyncAdapter
    {
        /// <summary>There is a save of the cloud, and it can be judged.</summary>
        bool ExecCondition();

        /// <summary>The save of the cloud may take the place without a question.</summary>
        bool AutoSyncCondition();

        /// <exception cref="FormatException">The text is none of a save.</exception>
        void ReceiveCloudSave(string dbContent);

        /// <summary>Whether the one of the cloud is the better one.</summary>
        bool CompareSaveRule();

        Task UseSave();

        /// <summary>Asks the player, when a better save may not take the place by itself.</summary>
        Task<SyncCase> HandleUserChocie();
    }

    /// <summary>Oldest first; the listener hears of one a frame.</summary>
    readonly Queue<AccountRuntimeLoginState> m_safeRuntimeAccountStateQueues = [];

    /// <summary>Null while nothing is to be decided.</summary>
    ICloudSyncAdapter? m_syncRule;

    /// <summary>The rule for whatever comes later in the run.</summary>
    ICloudSyncAdapter? m_laterRule;

    /// <summary>The cloud has a save that a newer build has written.</summary>
    bool m_hasNewerSave;

    CloudUser m_user = new();
    Func<bool>? m_safeStateCondition;

    public GameCloud()
    {
        if (Instance != null)
            throw new InvalidOperationException("GameCloud is a singleton!");
        Instance = this;
    }

    public static GameCloud? Instance { get; private set; }

    /// <summary>Told every step of the login, in order, once the player may be interrupted.</summary>
    public event Action<AccountRuntimeLoginState>? OnAccountRuntimeStateChange;

    /// <summary>Told of the user's fields when they were sent, and without a user when the account was deleted.</summary>
    public event Action<CloudUser?, CloudRequestState>? OnUserSaveData;

    /// <summary>The text that tells the player why his village isn't where he expects it; null when there is nothing to tell.</summary>
    public string? News { get; set; }

    public AccountRuntimeLoginState AccountRuntimeState { get; private set; }
    public SyncState UserSavesSyncState { get; private set; }

    bool IsLoggedIn => AccountRuntimeState == AccountRuntimeLoginState.LoginSuccess;

    /// <summary>Whether a login, a download, a decision or an upload is under way.</summary>
    bool IsBusy => m_editingSaves || m_editingingUser
        || AccountRuntimeState is AccountRuntimeLoginState.TrySignIn or AccountRuntimeLoginState.SignInSuccess or AccountRuntimeLoginState.TryLogin
        || UserSavesSyncState is SyncState.DownloadingSave or SyncState.SaveDownloaded or SyncState.AutoSyncing;

    public void SetSyncRule(ICloudSyncAdapter syncRule) => m_syncRule = m_laterRule = syncRule;

    /// <summary>When the listener may hear of the login.</summary>
    public void SafeStateCondition(Func<bool> condition) => m_safeStateCondition = condition;

    /// <summary>Whether this install has an account.</summary>
    public bool HasLoginHistory() => !string.IsNullOrWhiteSpace(CloudSetting.Instance!.Token);

    /// <summary>Null before the first login.</summary>
    public string? GetUserId() => m_user.UserId;

    public string? GetAccount() => m_user.Account;

    /// <summary>0 before the first login.</summary>
    public long GetNumId() => m_user.NumberId;

    /// <summary>A field of the account, or the default without a login.</summary>
    public T? GetUserData<T>(string key) => IsLoggedIn ? m_user.Get<T>(key) : default;

    /// <summary>Sets a field of the user, which travels with the next upload.</summary>
    public void SetUserData(string key, Newtonsoft.Json.Linq.JToken value)
    {
        if (IsLoggedIn)
            m_user[key] = value;
    }

    public void Update()
    {
        if (UserSavesSyncState == SyncState.SaveDownloaded)
            TrySync().Forget(nameof(TrySync));
        if (m_safeRuntimeAccountStateQueues.Count == 0 || OnAccountRuntimeStateChange == null || m_safeStateCondition?.Invoke() != true)
            return;
        AccountRuntimeLoginState state = m_safeRuntimeAccountStateQueues.Dequeue();
        OnAccountRuntimeStateChange(state);
        if (state == AccountRuntimeLoginState.LoginSuccess && m_syncRule == null)
            UploadUser().Forget(nameof(UploadUser));
    }

    void ChangeAccountRuntimeState(AccountRuntimeLoginState state)
    {
        AccountRuntimeState = state;
        m_safeRuntimeAccountStateQueues.Enqueue(state);
    }

    /// <summary>Logs a request that has failed.</summary>
    public static void LogError(CloudRequestState state) =>
        GameDebug.LogError(Tag, $"url = {state.Url} result = {state.Result} method = {state.Method} code = {state.ResponseCode} message = {state.Message}");
}
