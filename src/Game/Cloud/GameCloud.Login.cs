using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>The login, without anything that the player would have to do.</summary>
partial class GameCloud
{
    /// <summary>The account as the last login found it.</summary>
    const string HistoryKey = "CloudLoginHistoryUser";

    const int BadRequest = 400, Unauthorized = 401, Forbidden = 403, Conflict = 409;

    Func<Task<string>>? m_accountGetter;

    /// <summary>Logs in with the stored token; an install without one makes its account first. Once a run: what fails is made up for by an upload.</summary>
    /// <param name="accountGetter">Gives the name of this machine's account.</param>
    public async Task AutoLogin(Func<Task<string>> accountGetter)
    {
        if (AccountRuntimeState != AccountRuntimeLoginState.None)
            return;
        m_accountGetter = accountGetter;
        await LogIn();
    }

    async Task LogIn()
    {
        if (!CloudSetting.Instance!.HasBackend)
            ChangeAccountRuntimeState(AccountRuntimeLoginState.SignInFailed);
        else if (HasLoginHistory())
            await LoginWithToken();
        else
        {
            m_user = new CloudUser { Account = await m_accountGetter!() };
            if (await SignIn(null, null))
                return;
            // The player's data came from another machine, and only that one can make the password. The village came along.
            GameApp.RenameAccount();
            m_user = new CloudUser { Account = await m_accountGetter() };
            if (await SignIn(null, null) && IsLoggedIn)
                News = "UI_CloudAnew";
        }
    }

    /// <summary>Tries again what failed at the start: without a network there is no login, or no look at the save of the cloud. Each upload does so.</summary>
    async Task MakeUpForStart()
    {
        bool isLoggedOut = AccountRuntimeState is AccountRuntimeLoginState.SignInFailed or AccountRuntimeLoginState.LoginFailed
            && m_accountGetter != null && CloudSetting.Instance!.HasBackend;
        if (!isLoggedOut && !(IsLoggedIn && UserSavesSyncState == SyncState.Error && m_syncRule != null))
            return;
        try
        {
            await (isLoggedOut ? LogIn() : DownloadSave());
            await Wait.Until(() => UserSavesSyncState is not (SyncState.SaveDownloaded or SyncState.AutoSyncing));
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, error.Message);   // the next upload tries it again
        }
    }

    /// <summary>Logs in under another name, as soon as nothing runs any more for the account before.</summary>
    public async Task Login(string account, Action? onSuccess, Action? onFailed)
    {
        while (IsBusy)
            await Wait.Frame();
        // What was found belongs to the account before, and its record keeps it.
        WendlowSyncAdapter.ForgetKeptSave();
        CloudSetting.Instance!.ClearToken();
        m_user = new CloudUser { Account = account };
        (m_userSaved, m_furtherSave, m_syncRule, m_hasNewerSave) = (null, "", m_laterRule, false);
        await SignIn(onSuccess, onFailed);
    }

    /// <summary>Opens the account of that name, or makes it.</summary>
    /// <returns>False when there is one that doesn't open with the passwords of this machine. All other faults may pass.</returns>
    async Task<bool> SignIn(Action? onSuccess, Action? onFailed)
    {
        ChangeAccountRuntimeState(AccountRuntimeLoginState.TrySignIn);
        bool isKnown;
        using (CloudRequestState registered = await Try(Register, AccountRuntimeLoginState.SignInFailed))
        {
            isKnown = registered.ResponseCode == Conflict;   // a reinstall has its account already
            if (registered.Result != WebOutcome.Success && !isKnown)
            {
                Fail(AccountRuntimeLoginState.SignInFailed, registered, onFailed);
                return true;
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.SignInSuccess);
        ChangeAccountRuntimeState(AccountRuntimeLoginState.TryLogin);
        using (CloudRequestState login = await Try(() => Login(isKnown), AccountRuntimeLoginState.LoginFailed))
        {
            if (login.Result != WebOutcome.Success)
            {
                Fail(AccountRuntimeLoginState.LoginFailed, login, onFailed);
                return !isKnown || !IsRefused(login);
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.LoginSuccess);
        SaveHistory();
        onSuccess?.Invoke();
        await DownloadSave();
        return true;
    }

    static bool IsRefused(CloudRequestState login) => login.ResponseCode is BadRequest or Unauthorized or Forbidden;

    Task<CloudRequestState> Register()
    {
        m_user.Passward = CloudSetting.GetOwnPassword();
        return m_user.Register();
    }

    /// <param name="mayBeOld">The account may be of the time when a build had one password for all.</param>
    async Task<CloudRequestState> Login(bool mayBeOld)
    {
        CloudRequestState login = await m_user.Login();
        string oldPassword = CloudSetting.Instance!.SignUpPassword;
        if (!mayBeOld || oldPassword.Length == 0 || !IsRefused(login))
            return login;
        login.Dispose();
        m_user.Passward = oldPassword;
        return await m_user.Login();
    }

    async Task LoginWithToken()
    {
        LoadHistory();
        ChangeAccountRuntimeState(AccountRuntimeLoginState.TryLogin);
        using (CloudRequestState login = await Try(m_user.LoginWithToken, AccountRuntimeLoginState.LoginFailed))
        {
            if (login.Result != WebOutcome.Success)
            {
                if (login.ResponseCode is Unauthorized or Forbidden)
                    CloudSetting.Instance!.ClearToken();   // it has expired: the next upload logs in anew
                Fail(AccountRuntimeLoginState.LoginFailed, login, null);
                return;
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.LoginSuccess);
        SaveHistory();
        await DownloadSave();
    }

    /// <summary>Sends a request of the login. An answer that can't be read at all ends the login as well; the start would wait for it in vain.</summary>
    async Task<CloudRequestState> Try(Func<Task<CloudRequestState>> request, AccountRuntimeLoginState failed)
    {
        try
        {
            return await request();
        }
        catch
        {
            ChangeAccountRuntimeState(failed);
            throw;
        }
    }

    void Fail(AccountRuntimeLoginState state, CloudRequestState request, Action? onFailed)
    {
        ChangeAccountRuntimeState(state);
        onFailed?.Invoke();
        LogError(request);
    }

    void SaveHistory() => Preferences.Set(HistoryKey, m_user.ToJson());

    void LoadHistory()
    {
        if (!Preferences.Has(HistoryKey))
            return;
        string history = Preferences.GetText(HistoryKey);
        try
        {
            m_user.LoadFrom(JObject.Parse(history));
        }
        catch (JsonException error)
        {
            GameDebug.LogError(Tag, $"history data load fail! {history}  {error.Message}");
        }
    }
}
