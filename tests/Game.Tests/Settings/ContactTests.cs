/*
 * Checks the ways from the player to the team: secret codes, the support page, web links and the
 * question whether a reply has come. Which of them exist depends on small JSON files, so the tests
 * write these before the login and then look at the buttons or at DevelopMode. Links and requests
 * end in the test platform, which records them.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class ContactTests
{
    /// <summary>
    /// The code is the prefix, a 1 and the suffix in capitals. With both pieces empty that would
    /// leave just "1", so this is tried as well and must open nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"prefix":"opensea","suffix":"sesame7"}""", true)]
    [InlineData("""{"prefix":"","suffix":""}""", false)]
    [InlineData(null, false)]
    public void Only_a_build_with_its_own_code_opens_the_tools(string? pieces, bool opens) => Fresh.Game((pieces, opens), static (game, test) =>
    {
        if (test.pieces != null)
            game.Platform.Package.Write("developer.json", Encoding.UTF8.GetBytes(test.pieces));
        game.Login();
        foreach (string code in new[] { "1", "OPENSEA1SESAME7" })
            game.RunUntil(UIContactUs.OpenRewardCode(code));
        Assert.Equal(test.opens, GameApp.DevelopMode);
        // A typed code may not show up in the log at any level.
        foreach (LogLevel level in Enum.GetValues<LogLevel>())
            Assert.DoesNotContain(game.Platform.Lines(level), static line => line.Contains("SESAME", StringComparison.OrdinalIgnoreCase));
    });

    /// <summary>A page of the team, a backend that takes codes, and codes of the team itself.</summary>
    [Theory]
    [InlineData("", false, false)]
    [InlineData("support.json", true, false)]
    [InlineData("backend.json", true, true)]
    [InlineData("developer.json", true, true)]
    public void A_way_to_the_team_is_offered_where_there_is_one(string file, bool isOffered, bool takesCodes) => Fresh.Game((file, isOffered, takesCodes), static (game, test) =>
    {
        // Holds the keys of all three files at once, so only the name and the folder of the file
        // decide what is offered.
        byte[] setting = """{"webBaseUrl":"https://help.test","url":"https://cloud.test","prefix":"opensea","suffix":"sesame7"}"""u8.ToArray();
        if (test.file.Length > 0)
            (test.file == "developer.json" ? game.Platform.Package : game.Platform.Data).Write(test.file, setting);
        game.Login();
        game.EnterVillage();
        Windows.Pop<UISetting>();
        game.Seconds(1);
        Assert.Equal(test.isOffered, Aim.At("UISetting/SupportBtn").Count > 0);
        if (!test.isOffered)
            return;
        game.Tap("UISetting/SupportBtn");
        game.Seconds(1);
        // The mail button belongs to the support page alone, the code button to the other two
        // files.
        Assert.Equal((test.takesCodes, test.file == "support.json"), (Aim.At("UIContactUs/BtRewardCode").Count > 0, Aim.At("UIContactUs/BtEmail").Count > 0));
    });

    [Fact]
    public void Only_web_pages_reach_the_system() => Fresh.Game(static game =>
    {
        // Programs, paths, local files and other schemes are all refused, among them an address
        // without any scheme.
        foreach (string address in new[] { "", "calc.exe", "/etc/passwd", "file:///etc/passwd", "steam://run/1", "//host/share", "javascript:alert(1)" })
            Assert.False(Browser.Open(address));
        Assert.True(Browser.Open("https://example.org/?data=a%2Bb"));
        // The accepted address arrives unchanged, with its escapes left as they are.
        Assert.Equal(["https://example.org/?data=a%2Bb"], game.Platform.Opened);
    });

    [Fact]
    public void Only_a_reply_of_the_team_shows_the_dot() => Fresh.Game(static game =>
    {
        GameSupportConcierge support = new SceneObject("Host").Add<GameSupportConcierge>();
        support.apiBaseUrl = "https://help.test";
        (string Uid, int Status, string Text, bool Expected)[] cases =
            [("a b", 200, """{"hasReply":true}""", true), ("a b", 200, """{"hasReply":false}""", false), ("a b", 200, "<html>", false), ("a b", 500, "", false), ("", 200, """{"hasReply":true}""", false)];
        foreach (var (uid, status, text, expected) in cases)
        {
            // The blank in the uid has to be escaped as %20, or the request would miss this
            // answer.
            game.Platform.Http.Answers["https://help.test/api/player/check-reply?uid=a%20b"] = _ => new(status, [], Encoding.UTF8.GetBytes(text));
            // Null means not answered yet. The callback has to come with false on a bad page or
            // status 500 too, or the wait would never be met.
            bool? answer = null;
            support.CheckForReply(uid, hasReply => answer = hasReply);
            game.RunUntil(() => answer != null);
            Assert.Equal(expected, answer);
        }
        // Five cases but four requests: an empty uid is answered with false without asking the
        // server.
        Assert.Equal(4, game.Platform.Http.Calls.Count);
    });
}
