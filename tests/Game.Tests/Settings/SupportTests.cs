/*
 * These tests cover the support page, the red dot for an answer from the team, links back into the
 * game, the consent to tracking and the notice of a newer version. Nothing leaves the test: opened
 * addresses are collected in Platform.Opened, and HTTP is answered by prepared replies or a small
 * network class. Settings that the start reads, such as support.json and the backend, have to be
 * written before the login. Most checks therefore come in the order prepare, enter, tap, and then
 * look at windows, addresses and log.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

/// <summary>The ways out of the game to the team and the store, and back.</summary>
public class SupportTests
{
    static void Enter(TestGame game)
    {
        game.Platform.Data.Write("support.json", """{"webBaseUrl":"https://help.test","apiBaseUrl":"https://api.test"}"""u8.ToArray());
        game.Login();
        game.EnterVillage();
    }

    [Fact]
    public void The_page_of_the_team_opens_and_knows_the_player() => Fresh.Game(static game =>
    {
        Enter(game);
        LocalUser.Current.MergeLevel = 7;
        // The spaces and the capital are there on purpose: the return address below has to contain
        // plain harbour.
        MergeApp.SupportConcierge!.customIdentifier = " Harbour ";
        Windows.Pop<UISetting>();
        game.Seconds(1);
        // Opened over the settings, which matters further down: back returns to them, while close
        // leaves no window at all.
        Windows.Pop<UISupport>(popSub: true);
        game.Seconds(1);
        game.Tap("UISupport/ButtonGeneral");
        game.Seconds(1);
        const string page = "https://help.test/?data=";
        string address = Assert.Single(game.Platform.Opened);
        Assert.StartsWith(page, address);
        string data = address[page.Length..];
        // These letters of Base64 have a meaning of their own in an address, so they must arrive
        // percent-encoded. Unescaping then gives the prefix mock_ followed by Base64 of a JSON
        // object.
        Assert.DoesNotContain(data, static letter => letter is '+' or '/' or '=');
        data = Uri.UnescapeDataString(data);
        Assert.StartsWith("mock_", data);
        JObject player = JObject.Parse(Encoding.UTF8.GetString(Convert.FromBase64String(data["mock_".Length..])));
        Assert.Equal((7, "qvgamesupport-harbour://", 8), ((int)player["level"]!, (string?)player["return_url"], ((string?)player["nonce"])!.Length));
        // The time is in whole seconds and some have passed since the tap, so a difference of up
        // to 10 is accepted.
        Assert.Equal(new DateTimeOffset(game.Platform.Clock.UtcNow).ToUnixTimeSeconds(), (long)player["ts"]!, 10d);
        // Opening the page also marks the answers as read. The uid is empty because no cloud user
        // is signed in here.
        Assert.Contains(game.Platform.Http.Calls, static call => call is { Method: "POST", Address: "https://api.test/api/player/mark-read?uid=" });

        game.Tap("UISupport/ButtonBack");
        game.Seconds(1);
        Assert.Equal((false, true), (Windows.IsActive<UISupport>(), Windows.IsActive<UISetting>()));
        Windows.Pop<UISupport>(popSub: true);
        game.Seconds(1);
        game.Tap("UISupport/ButtonClose");
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_answer_that_comes_during_play_shows_on_the_map() => Fresh.Game(static game =>
    {
        // Address, token and last user together make the start know the player as robin, whose id
        // then appears in the request for replies.
        game.Platform.Data.Write("backend.json", """{"url":"https://cloud.test","appid":"pebblewick"}"""u8.ToArray());
        game.Platform.Secrets.Set("CloudToken", "a token");
        Preferences.Set("CloudLoginHistoryUser", """{"_id":"robin"}""");
        Enter(game);
        Assert.Empty(Aim.At("m_buttonSetting/RedDot"));
        // Set only after the village was entered without a dot, so the reply counts as one that
        // came during play.
        game.Platform.Http.Answers["https://api.test/api/player/check-reply?uid=robin"] = static _ => new(200, [], """{"hasReply":true}"""u8.ToArray());
        // Going to the board and back makes the game ask again; the dot is then on the settings
        // button.
        game.OpenBoard();
        game.Tap("UIMergeBottom/m_buttonBack");
        game.Seconds(2);
        Assert.Single(Aim.At("m_buttonSetting/RedDot"));
    });

    [Fact]
    public void A_link_leads_back_and_the_log_keeps_no_secret_of_it() => Fresh.Game(static game =>
    {
        Enter(game);
        // A failing listener must cost one error line and no more: the link is still logged, and
        // the exception doesn't reach the caller.
        MergeApp.SupportConcierge!.onDeepLinkReceived += static _ => throw new InvalidOperationException("a listener fails");
        game.Host.OpenLink("qvgamesupport-default://back?token=4711");
        Assert.Single(game.ErrorLines);
        // The link is logged up to the question mark. What follows may hold a token, so 4711 must
        // not appear at any level, the error of the listener included.
        Assert.Contains("[GameSupport] 收到 Deep Link 跳转: qvgamesupport-default://back", game.Platform.Lines(LogLevel.Info));
        foreach (LogLevel level in Enum.GetValues<LogLevel>())
            Assert.DoesNotContain(game.Platform.Lines(level), static line => line.Contains("4711", StringComparison.Ordinal));
    });

    [Theory]
    [InlineData(StandIns.Answer.Plays, true)]
    [InlineData(StandIns.Answer.Fails, false)]
    [InlineData(StandIns.Answer.Off, false)]
    [InlineData(StandIns.Answer.Silent, false)]
    public void Only_a_yes_lets_ads_follow_the_player(StandIns.Answer answer, bool mayFollow) => Fresh.Game(((int)answer, mayFollow), static (game, test) =>
    {
        Enter(game);
        StandIns.Mode = (StandIns.Answer)test.Item1;
        Windows.Pop<UIIOSGoToTracking>();
        game.Seconds(1);
        game.Tap("UIIOSGoToTracking/ButtonClose");
        game.Seconds(1);
        // Closing the window is no decision: TrackLAT stays 0 and the same question can be opened
        // again.
        Assert.Equal((0, false, false), (DB.GetInt("TrackLAT"), MergeATT.isInitialized, Windows.IsActive<UIIOSGoToTracking>()));
        Windows.Pop<UIIOSGoToTracking>();
        game.Seconds(1);
        game.Tap("UIIOSGoToTracking/ButtonOK");
        game.Seconds(1);
        // After OK the question counts as put, whatever the answer was, so TrackLAT is 1 in all
        // four rows. Only Plays starts the ads' tracking; a refusal, a missing service and silence
        // leave it off.
        Assert.Equal((1, test.mayFollow, false), (DB.GetInt("TrackLAT"), MergeATT.isInitialized, Windows.IsActive<UIIOSGoToTracking>()));
    });

    [Theory]
    [InlineData("https://store.test/pebblewick", true)]
    [InlineData("", false)]
    public void A_newer_game_is_told_if_there_is_a_way_to_it(string page, bool isTold) => Fresh.Game((page, isTold), static (game, test) =>
    {
        DB.SetInt("OpenAppCount", 1);
        DB.Save();
        // The page is the only difference between the rows. The server reports a newer build in
        // both, so an empty page alone has to keep the window away.
        RemoteTexts.Set("CurrentProject", $$"""{"code":1,"LogicServers":[{"platform":"Android","url":"","appid":"pebblewick"}],"rateUs_Url":"{{test.page}}"}""");
        game.Platform.Data.Write("backend.json", """{"url":"https://cloud.test","appid":"pebblewick"}"""u8.ToArray());
        game.Platform.Secrets.Set("CloudToken", "a token");
        // Put in place before the login, so that the question for the version made after the start
        // already meets it.
        game.Platform.Http.Network = new NewerBuild();
        game.Login();
        game.EnterVillage();
        game.Seconds(3);
        Assert.Equal(test.isTold, Windows.IsActive<UINewVersion>());
        if (!test.isTold)
            return;
        game.Tap("UINewVersion/m_buttonUpdate");
        game.Seconds(2);
        Assert.Equal([test.page], game.Platform.Opened);
        Assert.False(Windows.IsActive<UINewVersion>());
    });

    sealed class NewerBuild : IHttp
    {
        /// <summary>
        /// Only the version request gets an answer. The rest fails with status 0, as without a
        /// network, and the notice has to appear all the same.
        /// </summary>
        public Task<HttpReply> Send(HttpCall call, CancellationToken cancel) => Task.FromResult(call.Address.EndsWith("/gp/version", StringComparison.Ordinal)
            ? new HttpReply(200, [new("Content-Type", GameHead.JsonType)], """{"canUpdate":true}"""u8.ToArray())
            : new HttpReply(0, [], [], "no network"));
    }
}
