using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>What a user asks of the backend, one thing at a time. Failures come back in the records.</summary>
partial class CloudUser
{
    string Users => $"{HeadPars.Url}/api/apps/{HeadPars.AppId}/users";

    /// <summary>Makes the account. Status 409: there is one of that name.</summary>
    public Task<CloudRequestState> Register()
    {
        WebRequest request = Post(Users, m_userData);
        HeadLoader.Instance.SetRegisterHead(request, HeadPars);
        return CloudRequestState.Send(request, isSecret: true);
    }

    /// <summary>Logs in by name and password, and reads the user. The token is kept for the next starts.</summary>
    public async Task<CloudRequestState> Login()
    {
        CloudRequestState login = await AskForToken(Account, Passward, HeadPars);
        login.Read(reply => (UserId, Token) = (NeededText(reply, "id"), NeededText(reply, "access_token")));
        login.Read(_ => CloudSetting.Instance!.StoreToken(Token));
        if (login.Result != WebOutcome.Success)
            return login;
        login.Dispose();
        HeadPars.Token = Token;
        ClearCustomerData();
        CloudRequestState refresh = await Refresh();
        refresh.Read(SetAutoSyncFields);
        return refresh;
    }

    /// <summary>Asks whether a name and password belong together. The answer holds a token, which changes nothing here by itself.</summary>
    public static Task<CloudRequestState> AskForToken(string? account, string? password, HeadParameters parameters)
    {
        if (password == null)
            throw new InvalidOperationException("A login needs a password.");
        WebRequest request = Post($"{parameters.Url}/api/oauth2/token", new() { ["username"] = account, ["password"] = password });
        HeadLoader.Instance.SetLoginHead(request, parameters);
        return CloudRequestState.Send(request, isSecret: true);
    }

    /// <summary>Logs in with the stored token.</summary>
    public async Task<CloudRequestState> LoginWithToken()
    {
        WebRequest request = RequestHelper.GET($"{Users}/me");
        HeadLoader.Instance.SetLoginTokenHead(request, HeadPars);
        CloudRequestState state = await CloudRequestState.Send(request);
        state.Read(TakeOver);
        state.Read(SetAutoSyncFields);
        return state;
    }

    /// <summary>Reads the user again, found by the first name that it has.</summary>
    public async Task<CloudRequestState> Refresh()
    {
        string user = UserId is { Length: > 0 } id ? RequestHelper.Segment(id)
            : NumberId >= 1 ? $"numid/{NumberId}"
            : $"account/{RequestHelper.Segment(Account ?? "")}";
        WebRequest request = RequestHelper.GET($"{Users}/{user}");
        HeadLoader.Instance.SetRefreshHead(request, HeadPars);
        CloudRequestState state = await CloudRequestState.Send(request);
        state.Read(TakeOver);
        return state;
    }

    /// <summary>Sends what has changed, if anything.</summary>
    public async Task<CloudRequestState> Save()
    {
        string url = OwnUrl();
        SyncAutoFields();
        JObject needUpdate = [];
        foreach ((string name, JToken? value) in m_userData)
        {
            if (name is not (IdField or "LoginTime") && !(m_serverData.TryGetValue(name, out JToken? known) && CloudTool.TextOf(known) == CloudTool.TextOf(value)))
                needUpdate[name] = value;
        }
        if (needUpdate.Count == 0)
            return CloudRequestStatePool.Instance!.Get();
        WebRequest request = Post(url, needUpdate);
        HeadLoader.Instance.SetUpdateUserHead(request, HeadPars);
        CloudRequestState state = await CloudRequestState.Send(request);
        if (state.Result != WebOutcome.Success)
            return state;
        foreach ((string name, JToken? value) in needUpdate)   // not what changed meanwhile
            m_serverData[name] = value;
        foreach ((string name, _) in needUpdate)
            OnFieldsChange?.Invoke(name);
        return state;
    }

    public Task<CloudRequestState> Delete()
    {
        WebRequest request = RequestHelper.DELETE(OwnUrl());
        HeadLoader.Instance.SetDeleteHead(request, HeadPars);
        return CloudRequestState.Send(request);
    }

    string OwnUrl() => UserId is { Length: > 0 } id ? $"{Users}/{RequestHelper.Segment(id)}" : throw new InvalidOperationException("User not login!");

    void TakeOver(JObject reply)
    {
        reply.Remove(PasswordField);
        foreach ((string name, JToken? value) in reply)
        {
            if (value is not (null or { Type: JTokenType.Null }))
                (m_serverData[name], m_userData[name]) = (value, value);
        }
    }

    static string NeededText(JObject reply, string name) =>
        (string?)reply[name] is { Length: > 0 } text ? text : throw new InvalidDataException($"The answer has no \"{name}\".");

    static WebRequest Post(string url, JObject body) => RequestHelper.POST(url, RequestHelper.GetRawData(body.ToString(Formatting.None), compress: false));
}
