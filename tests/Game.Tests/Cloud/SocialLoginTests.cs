/*
 * Checks the social login from the call or the tap up to the stored token, with StandIns.Mode
 * deciding how the platform answers. Start sets that mode, brings the game into the village and
 * returns a new SocialLoginManager. The outcome is then read from the callbacks, the manager,
 * SocialDatas and the protected storage. The last two tests need no login: they cover the move of
 * old data and the reading of friend lists.
 */
using System.Globalization;
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

public sealed class SocialLoginTests : BackendTests
{
    [Fact]
    public void A_login_is_bound_to_the_account_and_its_token_lies_in_protected_storage() => Fresh.Game(Server.Address, static (game, address) =>
    {
        SocialLoginManager manager = Start(game, address, StandIns.Answer.Plays);
        string ended = "";
        manager.Login(() => ended = "success", () => ended = "failed", (int)SocialPlatform.Facebook);
        game.RunUntil(() => ended.Length > 0);
        Assert.Equal(("success", SocialLoginState.Success, true), (ended, manager.CurrentLoginState, manager.HasLogined));
        Assert.Equal(("Robin", "1001"), (LocalUser.Current.NickName, GameCloud.Instance!.GetUserData<string>("SocialFacebook")));

        // With Me cleared, the name can only come from a new request. The player has renamed
        // himself meanwhile, and the refresh must bring back Robin as Me without touching Captain.
        SocialDatas.Me = null;
        LocalUser.Current.SetNickName("Captain");
        game.RunUntil(manager.RefreshMyInfo());
        game.RunUntil(FBLoginAdapter.RequestFriendsInsideGame(static _ => { }));
        game.RunUntil(FBLoginAdapter.RequestFriendsOutsideGame(static _ => { }));
        Assert.Equal(("Robin", "Captain", "Kim", "Lou"),
            (SocialDatas.Me!.Name, LocalUser.Current.NickName, SocialDatas.FriendsInsideGameList.Single().Name, SocialDatas.FriendsOutsideGameList.Single().Name));

        string token = game.Platform.Secrets.Get("FBToken")!;
        Assert.NotEmpty(token);
        // Both calls write what is still held in memory, so that the search through all stored
        // data below would find a token that had slipped in.
        GameApp.Instance!.ForceSave();
        Preferences.Flush();
        Assert.All(game.Platform.Data.List(""), name => Assert.DoesNotContain(token, Encoding.UTF8.GetString(game.Platform.Data.Read(name))));
        Assert.All(Enum.GetValues<LogLevel>(), level => Assert.DoesNotContain(game.Platform.Lines(level), line => line.Contains(token)));

        // Logging out has to remove the token and Me along with the state, and it takes null in
        // place of a callback.
        manager.LogOut(null);
        Assert.Equal((SocialLoginState.UnLogin, false, null, null), (manager.CurrentLoginState, manager.HasLogined, game.Platform.Secrets.Get("FBToken"), SocialDatas.Me));
    });

    /// <summary>The platform still asks him when he gives up, and answers all the same.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_gives_up_a_login_is_not_logged_in_by_it(bool beginsAgain) => Fresh.Game((Server.Address, beginsAgain), static (game, values) =>
    {
        (string address, bool beginsAgain) = values;
        SocialLoginManager manager = Start(game, address, StandIns.Answer.Plays);
        List<string> ends = [];
        manager.Login(() => ends.Add("first"), () => ends.Add("first failed"), (int)SocialPlatform.Facebook);
        // Half a second is too short for the answer, so LogOut comes while the platform is still
        // asking.
        game.Seconds(.5f);
        manager.LogOut(null);
        if (beginsAgain)
        {
            manager.Login(() => ends.Add("second"), () => ends.Add("second failed"), (int)SocialPlatform.Facebook);
            // By now 1.2 seconds have passed since the first login and .7 since the second, so
            // only the first answer can have come. It must not be taken for the second.
            game.Seconds(.7f);
            Assert.Null(game.Platform.Secrets.Get("FBToken"));   // the answer to the first
        }
        game.Seconds(3);
        // The given-up login calls neither its success nor its failure callback. Only a second
        // login leaves a token and Me.
        Assert.Equal((beginsAgain ? "second" : "", beginsAgain, beginsAgain, beginsAgain),
            (string.Join(' ', ends), manager.HasLogined, game.Platform.Secrets.Get("FBToken") != null, SocialDatas.Me != null));
    });

    [Fact]
    public void The_window_tells_how_a_login_ended() => Fresh.Game(Server.Address, static (game, address) =>
    {
        SocialLoginManager manager = Start(game, address, StandIns.Answer.Fails);
        Assert.Equal("PanelFailed", LogIn());   // there is no platform yet
        // Once this login has been tried there is a platform, so the cases below depend on its
        // answer and no longer on its absence.
        manager.Login(null, null, (int)SocialPlatform.Facebook);
        game.Seconds(2);
        (StandIns.Answer Answer, string Panel)[] cases =
            [(StandIns.Answer.Silent, "PanelLoading"), (StandIns.Answer.Fails, "PanelFailed"), (StandIns.Answer.Empty, "PanelFailed"), (StandIns.Answer.Plays, "PanelSuccess")];
        // Silence keeps the window loading, and an empty answer counts as failed just like an
        // outright failure.
        foreach ((StandIns.Answer answer, string panel) in cases)
        {
            StandIns.Mode = answer;
            Assert.Equal((answer, panel), (answer, LogIn()));
        }

        string LogIn()
        {
            // The window is opened and closed on every call, and the check for PanelLogin makes
            // sure that no case begins with the panel of the one before.
            Windows.Pop<UISaveProgress>();
            game.Seconds(1);
            Assert.Equal("PanelLogin", Shown());
            game.Tap("UISaveProgress/ButtonGoogle");
            game.Seconds(2);
            string shown = Shown();
            game.Tap("UISaveProgress/ButtonClose");
            game.Seconds(1);
            return shown;
        }

        // Single also fails if two panels can be seen at once, or none.
        static string Shown() => Assert.Single((string[])["PanelLogin", "PanelLoading", "PanelSuccess", "PanelFailed"], static name => Aim.At($"UISaveProgress/{name}").Count > 0);
    });

    [Fact]
    public void What_older_installs_kept_in_the_save_moves_to_its_place() => Fresh.Game(static game =>
    {
        // The constructor does the move. FBID is in both places with different values, and the 8
        // already in Preferences wins over the 7 from the save. The token goes to protected
        // storage and not to Preferences, and all three old keys disappear.
        DB.SetInt("SocialLoginType", 0);
        DB.SetString("FBToken", "an old one");
        DB.SetString("FBID", "7");
        Preferences.Set("FBID", "8");
        var manager = new SocialLoginManager();
        Assert.Equal((true, "8", "an old one", ""), (manager.HasCreatedSocialLoginAdapter, manager.GetSocialLoginID(), game.Platform.Secrets.Get("FBToken"), Preferences.GetText("FBToken")));
        Assert.False(DB.HasKey("SocialLoginType") || DB.HasKey("FBToken") || DB.HasKey("FBID"));
        // A token counts as timed out some time before its date: with 30 hours left it still
        // holds, with 20 it no longer does.
        foreach ((int hours, bool isOver) in ((int, bool)[])[(30, false), (20, true)])
        {
            Preferences.Set("FBTokenTimeOutDate", Time.LocalNow.AddHours(hours).Ticks.ToString(CultureInfo.InvariantCulture));
            Assert.Equal(isOver, FBLoginAdapter.IsTokenTimeOut());
        }
    });

    /// <summary>
    /// The 7 in the list is skipped without losing Lou after it, and his missing picture gives an
    /// empty address, hence the space at the end. Data that is no array, another kind of root and
    /// empty text all give no friends.
    /// </summary>
    [Theory]
    [InlineData("""{ "data": [{ "id": "1", "name": "Kim", "picture": { "data": { "url": "x" } } }, 7, { "id": "2", "name": "Lou" }] }""", "Kim x, Lou ")]
    [InlineData("""{ "data": {} }""", "")]
    [InlineData("""[1]""", "")]
    [InlineData("", "")]
    public void Friends_are_read_from_whatever_comes(string text, string expected) =>
        Assert.Equal(expected, string.Join(", ", FBLoginAdapter.GetFriends(text).Select(static friend => $"{friend.Name} {friend.ImgUrl}")));

    /// <summary>
    /// The mode is set before the game starts, so no request can meet the answer left by an earlier
    /// test.
    /// </summary>
    static SocialLoginManager Start(TestGame game, string address, StandIns.Answer answer)
    {
        StandIns.Mode = answer;
        game.Connect(address);
        game.Login();
        game.EnterVillage();
        return new();
    }
}
