/*
 * Starts the plain app with different probe addresses and looks at which were called and which
 * network state came out. SetSites has to run before PlainApp.Start, because the tests read the
 * calls as soon as the app has started. The answers and the device's reachability are set on the
 * test platform in the same way.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Framework;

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
        // The empty address is passed over, a 503 moves on to the next site, and the 204 from b
        // ends the search before c.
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
        SetSites(game, "https://a", "https://b");
        game.Platform.Device.Reachability = Reachability.None;
        GameApp app = PlainApp.Start(game);
        Assert.Equal(2, game.Platform.Http.Calls.Count);
        Assert.Equal(GameApp.NetState.Dectect, app.Net);
    });

    /// <summary>
    /// Writes the whole resources archive anew with only the probe setting replaced; the other
    /// entries are copied, since the app still needs them to start.
    /// </summary>
    static void SetSites(TestGame game, params string[] addresses)
    {
        string setting = EngineJson.Write(new NetProbeSetting { Sites = [.. addresses.Select(static address => new NetProbeSetting.Site { url = address })] });
        var resources = new BundleArchive("resources", game.Platform.Package.Read("resources"));
        game.Platform.Package.Write("resources", BundleArchive.Write(resources.Paths.Select(path =>
            (path, path.Contains("netprobesetting") ? Encoding.UTF8.GetBytes(setting) : resources.Read(path)!.Value))));
    }
}
