using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>The login, without anything that the player would have to do.</summary>
partial class GameCloud
{
    /// <summary>The account as the last login found it.</summary>
    const string HistoryKey = "CloudLoginHistoryUser";

    const int Conflict = 409, Unauthorized = 401, Forbidden = 403;

    /// <summary>Logs in with the stored token; an install without one makes its account first. Once a run, and nothing is tried again.</summary>
    /// <param name="accountGetter">Gives the name of this machine's account.</param>
    public async Task AutoLogin(Func<Task<string>> accountGetter)
    {
        if (AccountRuntimeState != AccountRuntimeLoginState.None)
            return;
        if (string.IsNullOrWhiteSpace(CloudSetting.Instance!.Url))
            ChangeAccountRuntimeState(AccountRuntimeLoginState.SignInFailed);
        else if (HasLoginHistory())
            await LoginWithToken();
        else
        {
            m_user.Account = await accountGetter();
            await SignIn(null, null);
        }
    }

    /// <summary>Logs in under another name.</summary>
    public Task Login(string account, Action? onSuccess, Action? onFailed)
    {
        CloudSetting.Instance!.ClearToken();
        m_user = new CloudUser { Account = account };
        return SignIn(onSuccess, onFailed);
    }

    async Task SignIn(Action? onSuccess, Action? onFailed)
    {
        string password = CloudSetting.Instance!.SignUpPassword;
        if (password.Length == 0)
        {
            GameDebug.LogError(Tag, "This build has no password for new accounts, so the save stays on this machine.");
            ChangeAccountRuntimeState(AccountRuntimeLoginState.SignInFailed);
            onFailed?.Invoke();
            return;
        }
        m_user.Passward = password;
        ChangeAccountRuntimeState(AccountRuntimeLoginState.TrySignIn);
        using (CloudRequestState registered = await Try(m_user.Register, AccountRuntimeLoginState.SignInFailed))
        {
            if (registered.Result != WebOutcome.Success && registered.ResponseCode != Conflict)   // a reinstall has its account already
            {
                Fail(AccountRuntimeLoginState.SignInFailed, registered, onFailed);
                return;
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.SignInSuccess);
        ChangeAccountRuntimeState(AccountRuntimeLoginState.TryLogin);
        using (CloudRequestState login = await Try(m_user.Login, AccountRuntimeLoginState.LoginFailed))
        {
            if (login.Result != WebOutcome.Success)
            {
                Fail(AccountRuntimeLoginState.LoginFailed, login, onFailed);
                return;
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.LoginSuccess);
        SaveHistory();
        onSuccess?.Invoke();
        await DownloadSave();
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
                    CloudSetting.Instance!.ClearToken();   // it has expired: the next start logs in anew
                Fail(AccountRuntimeLoginState.LoginFailed, login, null);
                return;
            }
        }
        ChangeAccountRuntimeState(AccountRuntimeLoginState.LoginSuccess);
        SaveHistory();
        await DownloadSave();
    }

    /// <summary>An answer that can't be read at all ends the login as well; the start would wait for it in vain.</summary>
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
