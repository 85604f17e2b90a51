/*
 * Checks which map bundles are downloaded ahead of use as the player's level rises. The game knows
 * five maps, one of them packaged, and a settings table gives the conditions. Fetched announces a
 * level change, lets the game serve the downloads and returns all addresses asked for so far, so
 * the results add up from call to call.
 */
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;
using static Pebblewick.Tests.BundleTester;

namespace Pebblewick.Tests;

public class PreLoadBundleManagerTests
{
    [Fact]
    public void Maps_are_fetched_when_the_player_comes_near_them() => Fresh.Game(static game =>
    {
        byte[] map = ShopWith("10");
        foreach (string name in new[] { "map/1", "map/2", "map/3", "map/4", "map/5" })
        {
            game.AddBundle(name, map, packaged: name == "map/1");
            game.Platform.Http.Answers["https://server" + PathOf(name)] = _ => new(200, [], map);
        }
        game.OpenBundles("https://server");
        // Called before there are any settings, which must do no harm.
        PreLoadBundleManager.CheckPreLoadBundles();

        // Map 1 is in the package, the blank name is passed over, map 3 waits for level 12, and
        // condition 9 is unknown and logged. That leaves map 2 at level 11.
        MapBundleSettingData.Instance = Engine.EngineJson.Read<MapBundleSettingData>("""
            {"preLoadBundles":[
              {"bundleName":"map/1"}, {"bundleName":"map/2"}, {"bundleName":" "}, {"bundleName":"map/3","condition":1,"level":12},
              {"bundleName":"map/4","condition":2}, {"bundleName":"map/5","condition":9}
            ]}
            """);
        LocalUser.Current.MergeLevel = 11;
        Assert.Equal("map/2", Fetched(game));
        Assert.Contains("Unknow condition: 9", game.ErrorLines[^1]);
        // The same announcement again must not fetch map 2 twice.
        Assert.Equal("map/2", Fetched(game));
        LocalUser.Current.MergeLevel = 12;
        Assert.Equal("map/2 map/3", Fetched(game));
        // The download just stores the bundle; it is not loaded by it.
        Assert.False(HasLoaded("map/3"));
    });

    /// <summary>All that was asked of the server up to the end of the downloads that a new level sets off.</summary>
    static string Fetched(TestGame game)
    {
        MessageCenter.SendMessage(MessageName.ON_LEVEL_CHANGE);
        int frames = 20;
        game.Serve(() => frames-- == 0);
        // The last five characters of an address are the bundle's name, as in "map/2".
        return string.Join(' ', game.Platform.Http.Calls.Select(static call => call.Address[^5..]));
    }
}
