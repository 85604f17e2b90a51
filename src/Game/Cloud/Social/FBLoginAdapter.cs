/*
 * Logs the player in through the platform's social service and keeps his id, name, token and
 * picture address in SocialStore. SocialLoginManager calls Authorize, which runs LogIn and
 * AskForMe, hands their findings to Keep and reports the next state back; SaveAuthorizeState
 * follows on success, CancelAuthorize on failure or logout. The token also lies in a static field
 * that all instances share, so HasSocialToken is false until an adapter has been made. The friend
 * requests run apart from the login and fill the lists in SocialDatas.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>The login with an account of Facebook.</summary>
public sealed class FBLoginAdapter : SocialLoginAdapter
{
    const string Tag = "facebook", IdKey = "FBID", TimeOutKey = "FBTokenTimeOutDate", LocalLoginKey = "FBLocalLogined", NoName = "Anon FB Player";

    /// <summary>Days for which a token holds.</summary>
    const int TokenDays = 45;

    static string s_token = "";

    readonly ISocialNetwork? m_network = OutsideServices.Current?.Social;

    public FBLoginAdapter()
    {
        // Has to run before the token is read, as an older install may still hold it in the save.
        // A value already in SocialStore wins over that of the save, whose copy is deleted either
        // way.
        SocialStore.MoveFromSave(IdKey, "LastFBID", "FBUserID", "FBUserName", SocialStore.Token, TimeOutKey, SocialStore.PictureUrl, LocalLoginKey);
        s_token = SocialStore.Get(SocialStore.Token);
    }

    /// <summary>Where the platform is asked; with a slash at its end.</summary>
    static string APIUrl => GameApp.Instance?.Project?.socialApiUrl ?? "";

    public override string StoredAs => SocialStore.Facebook;

    /// <summary>
    /// ChangeSDKState goes on at the first real wait, so the result can only come back through
    /// another call of it. No caller could catch what escapes an async void; the catch around the
    /// platform calls leaves player null, which ends in Failed.
    /// </summary>
    public override async void Authorize(int loginType)
    {
        SocialLoginManager manager = SocialLoginManager.Instance!;
        // ChangeSDKState has raised the number just before calling this, so it stands for this
        // very attempt.
        int number = manager.LoginNumber;
        (SocialLogin Login, string Name)? player = null;
        try
        {
            if (m_network != null)
                player = await LogIn(m_network);
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, error.Message);
        }
        // Comes before the check of the state, since a newer attempt may be in LoginingToSDK as
        // well. It leaves without CancelAuthorize, which would wipe what the newer one has stored.
        if (manager.LoginNumber != number)
            return;   // he has begun again while the platform asked him
        // A logout during the wait, for example, sets UnLogin but leaves the number as it was. The
        // platform may have finished its login after that, so it is logged out once more.
        if (manager.CurrentLoginState != SocialLoginState.LoginingToSDK)
        {
            CancelAuthorize();   // he has given up
            return;
        }
        // Must precede the change of state: LoginingToCloud fails when MyInfo.Id is empty and
        // otherwise sends that id to the game's account, and Keep is what fills it in.
        if (player is var (login, name))
            Keep(login, name);
        manager.ChangeSDKState(player != null ? SocialLoginState.LoginingToCloud : SocialLoginState.Failed);
    }

    /// <returns>Null when it isn't known who the player is.</returns>
    static async Task<(SocialLogin, string)?> LogIn(ISocialNetwork network)
    {
        SocialLogin login = await network.LogIn("public_profile");
        if (login.IsCancelled)
        {
            SocialLoginManager.Report("SDKAuthorizedCancel");
            SocialLoginManager.Report("Net Check Start");
            return null;
        }
        if (login.Error.Length > 0)
        {
            SocialLoginManager.Report("SDKAuthorizedError");
            GameDebug.LogError(Tag, login.Error);
            return null;
        }
        if (string.IsNullOrWhiteSpace(login.Token) || string.IsNullOrWhiteSpace(login.UserId))
        {
            SocialLoginManager.Report("UserIdOrTokenNull");
            return null;
        }
        SocialLoginManager.Report("SDKAuthorized");
        // The id that is kept comes from the login itself; this adds the name, yet without an
        // answer the whole login fails.
        if (await AskForMe(network) is not { } me)
        {
            SocialLoginManager.Report("GetSDKUserDataError");
            return null;
        }
        SocialLoginManager.Report("Authorized");
        return (login, me.Name);
    }

    /// <summary>Null when the platform doesn't tell who the player is.</summary>
    static async Task<SocialMe?> AskForMe(ISocialNetwork network)
    {
        (string text, string error) = await network.Ask("me?fields=id,name");
        if (error.Length > 0)
        {
            GameDebug.LogError(Tag, error);
            return null;
        }
        // Text that is no JSON object throws here. Authorize catches that during a login;
        // RefreshHead passes it on to whoever awaits its task.
        JObject me = JObject.Parse(text);
        return SocialDatas.Me = new(Told("id"), Told("name") is { Length: > 0 } name ? name : NoName, Told("email"), Told("gender"), Told("locale"), GetFaceBookHeadUrl(Told("id")));

        string Told(string field) => (string?)me[field] ?? "";
    }

    /// <summary>Asks once more who the player is there. He keeps the name that he has in the game.</summary>
    public override Task RefreshHead() => IsAuthorizedValid() ? AskForMe(m_network!) : Task.CompletedTask;

    static void Keep(SocialLogin login, string name)
    {
        s_token = login.Token;
        // The address carries the token, so it is kept only under keys that SocialStore treats as
        // secret: PictureUrl here, and the one ending in _HeadUrl in FillUserData.
        string picture = $"{APIUrl}{login.UserId}/picture?access_token={login.Token}";
        foreach (string key in (string[])[IdKey, "LastFBID", "FBUserID"])
            SocialStore.Set(key, login.UserId);
        SocialStore.Set("FBUserName", name);
        SocialStore.Set(SocialStore.Token, login.Token);
        SocialStore.Set(SocialStore.PictureUrl, picture);
        SocialLoginManager.Instance!.FillUserData(name, login.UserId, picture);
    }

    public override void CancelAuthorize()
    {
        GameDebug.Log(Tag, "-------------------Cancel Login FB-----------------------");
        // Without IdKey IsAuthorizedValid is false, whatever the network says.
        SocialStore.Delete(IdKey, SocialStore.Token, SocialStore.PictureUrl, StoredAs + SocialStore.HeadUrlEnding, LocalLoginKey);
        s_token = "";
        (SocialDatas.Me, SocialDatas.FriendsInsideGameList, SocialDatas.FriendsOutsideGameList) = (null, [], []);
        // What is kept here is gone by now, so an exception from the platform can't undo the
        // logout on this side.
        try
        {
            m_network?.LogOut();
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, error.Message);
        }
    }

    /// <summary>
    /// RefreshHead relies on this check for a network when it uses m_network without one of its
    /// own.
    /// </summary>
    public override bool IsAuthorizedValid() => m_network is { IsLoggedIn: true } && GetSocialLoginID().Length > 0;
    public override string GetSocialLoginID() => SocialStore.Get(IdKey);

    public override void SaveAuthorizeState()
    {
        SocialStore.Set(SocialStore.Token, s_token);
        // Set on success only, so a login that fails on the way to the cloud doesn't move the end
        // date.
        SocialStore.Set(TimeOutKey, Time.LocalNow.AddDays(TokenDays).Ticks.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// With 45 days, a token counts as too old once more than 44 have passed. A missing or
    /// unreadable end date doesn't count as too old; then the token alone decides.
    /// </summary>
    public static bool HasSocialToken() => !IsTokenTimeOut() && s_token.Length > 0;

    /// <summary>Whether the token is too old, as it is already on its last day.</summary>
    public static bool IsTokenTimeOut() =>
        long.TryParse(SocialStore.Get(TimeOutKey), CultureInfo.InvariantCulture, out long end) && end - Time.LocalNow.Ticks < TimeSpan.TicksPerDay;

    public static string GetFaceBookHeadUrl(string id) => $"{APIUrl}{id}/picture?type=square";

    /// <summary>Asks which friends play, too.</summary>
    public static Task RequestFriendsInsideGame(Action<List<SocialUser>> callback) =>
        RequestFriends("me/friends", friends => callback(SocialDatas.FriendsInsideGameList = friends));

    /// <summary>Asks whom the player could invite.</summary>
    public static Task RequestFriendsOutsideGame(Action<List<SocialUser>> callback) =>
        RequestFriends("me/invitable_friends", friends => callback(SocialDatas.FriendsOutsideGameList = friends));

    /// <summary>
    /// Without a network or after an error the callback isn't called, and the list in SocialDatas
    /// stays as it was. An answer that can't be read does call it, with an empty list.
    /// </summary>
    static async Task RequestFriends(string path, Action<List<SocialUser>> callback)
    {
        if (OutsideServices.Current?.Social is not { } network)
            return;
        (string text, string error) = await network.Ask(path);
        if (error.Length > 0)
        {
            GameDebug.LogError(Tag, error);
            return;
        }
        callback(GetFriends(text));
    }

    /// <summary>Empty when the answer is something else.</summary>
    public static List<SocialUser> GetFriends(string text)
    {
        try
        {
            // The spread runs the query inside the try, so a field that can't become a string is
            // caught too, and that one friend empties the whole list. A missing field only becomes
            // empty text, and entries that are no objects are skipped.
            return [.. (JObject.Parse(text)["data"] as JArray ?? []).OfType<JObject>().Select(static friend =>
                new SocialUser((string?)friend["name"] ?? "", (string?)friend["id"] ?? "", (string?)friend.SelectToken("picture.data.url") ?? ""))];
        }
        catch (Exception error) when (error is JsonException or ArgumentException or InvalidCastException)
        {
            return [];
        }
    }
}
