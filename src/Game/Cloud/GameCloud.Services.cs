using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>What else the backend knows: newer versions, reward codes, flags, and for developers the saves of others.</summary>
partial class GameCloud
{
    static string AppUrl => $"{CloudSetting.Instance!.Url}/api/apps/{CloudSetting.Instance.AppID}";

    /// <summary>Whether there is a newer version than this. Nobody is asked before the first login.</summary>
    public async Task<bool> FindNewVersion()
    {
        if (!HasLoginHistory() || CloudSetting.Instance!.Url.Length == 0)
            return false;
        JObject body = new() { ["country"] = IpDetector.GetCountryCode(), ["clientVersion"] = GameApp.BuildVersionNum };
        using CloudRequestState reply = await Ask(RequestHelper.POST($"{AppUrl}/gp/version", RequestHelper.GetRawData(body.ToString(Formatting.None), compress: false)));
        return reply.Result == WebOutcome.Success && reply.serverObj?["canUpdate"] is { } answer && (bool)answer;
    }

    /// <summary>Redeems a code. The answer's member "Data" holds the reward as JSON.</summary>
    /// <param name="key">The same for each attempt: when the answer to the first got lost, it comes again.</param>
    public async Task<CloudRequestState> UseCode(string code, string key)
    {
        await MakeUpForStart();   // the backend asks who it is
        WebRequest request = RequestHelper.GET($"{AppUrl}/users/me/rewardcode/{RequestHelper.Segment(code)}");
        request.SetHeader("Idempotency-Key", key);
        return await Ask(request, isSecret: true);
    }

    /// <summary>The flags that the team has set.</summary>
    public Task<CloudRequestState> GetRemoteConfig() => Ask(RequestHelper.GET($"{AppUrl}/remoteconfig"));

    static Task<CloudRequestState> Ask(WebRequest request, bool isSecret = false)
    {
        HeadLoader.Instance.SetQueryHead(request, HeadParameters.Current());
        return CloudRequestState.Send(request, isSecret);
    }

    /// <summary>For developers: plays on with the save of another account, whose password they know, and ends the game.</summary>
    public async void UseOtherUserSavesByAccount(string account, string password)
    {
        try
        {
            // Only asked: this machine's own account, its token and its login stay as they are.
            using CloudRequestState login = await CloudUser.AskForToken(account, password, HeadParameters.Current());
            HeadParameters his = HeadParameters.Current();
            login.Read(reply => his.Token = (string?)reply["access_token"] ?? throw new InvalidDataException("There is no token."));
            if (login.Result != WebOutcome.Success)
            {
                LogError(login);
                return;
            }
            var other = new CloudUser { Account = account };
            using CloudRequestState found = await other.Refresh();
            if (found.Result != WebOutcome.Success)
                LogError(found);
            else if (found.serverObj?["_id"] is { } id)
                await UseOtherUserSaves(id.ToString(), his);
        }
        catch (Exception error)
        {
            TellTransferError(error);
        }
    }

    /// <summary>For developers: plays on with the save of another user, of whom they have a token as a login gives it, and ends the game.</summary>
    public async void UseOtherUserSaves(string otherUserId, string token)
    {
        try
        {
            HeadParameters his = HeadParameters.Current();
            his.Token = token;
            await UseOtherUserSaves(otherUserId, his);
        }
        catch (Exception error)
        {
            TellTransferError(error);
        }
    }

    static void TellTransferError(Exception error) => GameDebug.LogError(Tag, $"The save of another player can't be used: {error.Message}");

    /// <param name="his">With his token: nobody else may read his save.</param>
    async Task UseOtherUserSaves(string otherUserId, HeadParameters his)
    {
        if (!IsLoggedIn)
            return;
        using CloudRequestState reply = await QuerySaves(otherUserId, his);
        if (reply.Result != WebOutcome.Success)
            LogError(reply);
        else if (reply.list is not [var record, ..])
            GameDebug.Log(Tag, "<color=orange>no saves found in server</color>");
        else if (record.Get(SavedData, "") is var save && string.IsNullOrWhiteSpace(save))
            GameDebug.Log(Tag, $"<color=orange>server saves is empty can't use saves:{otherUserId}</color>");
        else if (TakeOver(Convert.FromBase64String(save)))
        {
            (m_userSaved, m_furtherSave) = (record, record.Get(FurtherData, ""));   // which stays his
            await UploadSaves();
            GameDebug.Log(Tag, $"<color=orange>Use user:{otherUserId} saves</color>");
            Host.Current.Quit();
        }
    }

    /// <summary>Puts another save in the place of this machine's. From here on nothing may write: what the game holds belongs to the save before.</summary>
    static bool TakeOver(byte[] save)
    {
        byte[] own = DB.LoadRawBytes();
        DB.AppendRaw(save);
        if (DB.Save())
        {
            DB.LockWrite();
            return true;
        }
        DB.AppendRaw(own);
        return false;
    }
}
