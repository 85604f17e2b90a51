/*
 * Checks when the game asks its probe sites whether there is a connection, and what state it
 * derives. SetSites writes the addresses into the packaged resources and has to run before
 * PlainApp.Start, which does the first round of asking. The fake Http records the calls and gives
 * the prepared answers, and the device's Reachability decides between Wifi and Mobile once a site
 * has answered.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class NetProbeTests
{
    [Fact]
    public void Nobody_is_asked_unless_an_address_is_set() => Fresh.Game(static game =>
    {
        GameApp app = PlainApp.Start(game);
        Assert.Empty(game.Platform.Http.Calls);
        Assert.Equal(GameApp.NetState.Wifi, app.Net);
    });

    [Fact]
    public void Sites_are_asked_until_one_answers_without_an_error() => Fresh.Game(static game =>
    {
        SetSites(game, "https://a", "", "https://b", "https://c");
        game.Platform.Http.Answers["https://a"] = static _ => new(503, [], []);
        game.Platform.Http.Answers["https://b"] = static _ => new(204, [], []);
        game.Platform.Device.Reachability = Reachability.Carrier;
        GameApp app = PlainApp.Start(game);
        Assert.Equal(["https://a", "https://b"], game.Platform.Http.Calls.Select(static call => call.Address));
        Assert.Equal(GameApp.NetState.Mobile, app.Net);
    });

    [Fact]
    public void Without_a_connection_every_site_is_tried() => Fresh.Game(static game =>
    {
        // No answers are prepared here, and no reachability keeps the game from trying both.
        SetSites(game, "https://a", "https://b");
        game.Platform.Device.Reachability = Reachability.None;
        GameApp app = PlainApp.Start(game);
        Assert.Equal(2, game.Platform.Http.Calls.Count);
        Assert.Equal(GameApp.NetState.Dectect, app.Net);
    });

    /// <summary>Each row: whether there is a network, the seconds until the player comes back, and whether it is asked again then.</summary>
    [Theory]
    [InlineData(true, 290, false)]
    [InlineData(true, 310, true)]
    [InlineData(false, 20, false)]   // others are still waited for
    [InlineData(false, 40, true)]    // an answer without a connection doesn't hold
    public void Sites_are_asked_again_when_the_last_answer_is_old(bool network, float seconds, bool again) => Fresh.Game((network, seconds, again), static (game, it) =>
    {
        SetSites(game, "https://a");
        game.Platform.Http.Answers["https://a"] = static _ => new(204, [], []);
        game.Platform.Device.Reachability = it.network ? Reachability.LocalNetwork : Reachability.None;
        GameApp app = PlainApp.Start(game);
        game.Seconds(it.seconds);
        app.DetectNet();
        // The second call comes while the first is under way or just answered, and must not ask
        // again: the total is 2, with one call from the start.
        app.DetectNet();
        game.Frame(5);
        Assert.Equal(it.again ? 2 : 1, game.Platform.Http.Calls.Count(static call => call.Address == "https://a"));
    });

    static void SetSites(TestGame game, params string[] addresses)
    {
        string setting = EngineJson.Write(new NetProbeSetting { Sites = [.. addresses.Select(static address => new NetProbeSetting.Site { url = address })] });
        // An archive is written as a whole, so the other entries are read and copied unchanged,
        // and only the probe setting gets new bytes.
        var resources = new BundleArchive("resources", game.Platform.Package.Read("resources"));
        game.Platform.Package.Write("resources", BundleArchive.Write(resources.Paths.Select(path =>
            (path, path.Contains("netprobesetting") ? Encoding.UTF8.GetBytes(setting) : resources.Read(path)!.Value))));
    }
}
