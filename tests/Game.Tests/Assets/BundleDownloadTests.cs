using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;
using static Pebblewick.Tests.BundleTester;

namespace Pebblewick.Tests;

public class BundleDownloadTests
{
    const string First = "https://first", Second = "https://second", Third = "https://third";

    /// <summary>The first server has an altered bundle, the second breaks off once.</summary>
    [Fact]
    public void A_bundle_comes_from_the_first_server_that_has_it_whole_and_then_from_the_cache() => Fresh.Game(static game =>
    {
        using ContentServer first = new(), second = new() { Broken = 1 };
        game.Platform.Http.Network = new NetworkHttp();
        byte[] shop = ShopWith("10"), altered = [.. shop];
        altered[^1] ^= 1;
        first.Files[PathOf(Shop)] = altered;
        second.Files[PathOf(Shop)] = shop;
        game.AddBundle(Shop, shop, packaged: false);
        game.OpenBundles(first.Address, second.Address);
        Assert.False(ExistInLocal(Shop));

        Assert.True(game.Load(Shop));
        Assert.Equal("10", GetAsset<TextAsset>("PRICE")!.Text);
        Assert.Equal((4, 2), (first.Asked.Count, second.Asked.Count));

        UnLoad(Shop);
        game.OpenBundles(first.Address);
        Assert.True(ExistInLocal(Shop) && game.Load(Shop));
        Assert.Equal((4, 2), (first.Asked.Count, second.Asked.Count));
    });

    [Fact]
    public void Every_server_is_tried_before_a_bundle_fails_for_good() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.OpenBundles(First, Second, Third);
        Assert.False(game.Load(Shop));
        Assert.Equal([(First, 4), (Second, 3), (Third, 3)], Asked(game));
    });

    [Fact]
    public void What_a_server_does_not_have_is_asked_for_once() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.Platform.Http.Answers[First + PathOf(Shop)] = static _ => new(404, [], []);
        game.OpenBundles(First, Second);
        Assert.False(game.Load(Shop));
        Assert.Equal([(First, 1)], Asked(game));
    });

    [Fact]
    public void A_damaged_bundle_of_the_package_is_replaced_from_the_server() => Fresh.Game(static game =>
    {
        byte[] shop = ShopWith("10");
        game.AddBundle(Shop, shop, packaged: true);
        game.Platform.Package.Write($"bundles/{Shop}", shop.AsSpan(0, shop.Length - 1));
        game.Platform.Http.Answers[First + PathOf(Shop)] = _ => new(200, [], shop);
        game.OpenBundles(First);
        Assert.True(game.Load(Shop));
        Assert.Contains(game.ErrorLines, static line => line.Contains($"local load error {Shop}"));
    });

    /// <summary>A player may empty the cache, and servers drop what is old.</summary>
    [Fact]
    public void A_downloaded_version_that_was_lost_gives_way_to_the_one_of_the_package() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        Preferences.Set("ServerBundleVersions", $$"""{"values":[{"bundle":"{{Shop}}","hash128":"{{HashOf(ShopWith("9"))}}","url":"{{First}}/old"}]}""");
        game.OpenBundles();
        Assert.True(game.Load(Shop));
        Assert.Equal("10", GetAsset<TextAsset>("price")!.Text);
        Assert.Equal([(First, 4)], Asked(game));
        UnLoad(Shop);
        Assert.True(game.Load(Shop));
        Assert.Equal([(First, 4)], Asked(game));
    });

    [Fact]
    public void An_update_of_the_game_drops_what_was_downloaded_for_the_old_one() => Fresh.Game(static game =>
    {
        byte[] old = ShopWith("9"), same = ShopWith("same");
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.AddBundle("ui/ui_same", same, packaged: false);
        Preferences.Set("ServerBundleVersions", $$"""
            {"values":[{"bundle":"{{Shop}}","hash128":"{{HashOf(old)}}","url":"{{First}}/old"},{"bundle":"ui/ui_same","hash128":"{{HashOf(same)}}","url":"{{First}}/same"}]}
            """);
        game.OpenBundles();
        Assert.True(ExistInLocal(Shop));

        typeof(GameApp).GetProperty(nameof(GameApp.installState))!.SetValue(null, GameApp.InstallState.Upgrade);
        game.OpenBundles();
        Assert.Equal((false, true), (ExistInLocal(Shop), ExistInLocal("ui/ui_same")));
        Assert.DoesNotContain(HashOf(old), Preferences.GetText("ServerBundleVersions"));
    });

    [Fact]
    public void Seven_bundles_are_fetched_five_at_a_time_and_only_kept() => Fresh.Game(static game =>
    {
        byte[] shop = ShopWith("10");
        string[] names = [.. Enumerable.Range(0, 7).Select(static i => $"map/{i}")];
        foreach (string name in names)
        {
            game.AddBundle(name, shop, packaged: false);
            game.Platform.Http.Answers[First + PathOf(name)] = _ => new(200, [], shop);
        }
        game.OpenBundles(First);
        int done = 0;
        foreach (string name in names)
            DownloadBundle(name).OnComplete(_ => done++).Start();
        Assert.Same(EmptyRequest, DownloadBundle(names[6]));
        GameBundleManager.Update();
        game.Frame(60);
        Assert.Equal(5, game.Platform.Http.Calls.Count);

        game.Serve(() => done == 7);
        Assert.All(names, static name => Assert.Equal((true, false), (ExistInLocal(name), HasLoaded(name))));
        Assert.Same(EmptyRequest, DownloadBundle(names[0]));
    });

    /// <summary>It ends whatever the server has.</summary>
    [Fact]
    public void Newer_content_that_is_required_is_fetched_before_the_game_begins() => Fresh.Game(static game =>
    {
        byte[] newer = ShopWith("12");
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        (HttpReply Answer, string Told, string Price, bool Remains)[] cases =
        [
            (new(0, [], [], "no network"), "error", "10", true),
            (new(404, [], []), "complete", "10", false),
            (new(200, [], newer), "complete", "12", false),
        ];
        foreach ((HttpReply answer, string expected, string price, bool remains) in cases)
        {
            Preferences.Set("ForceBundleVersions", $$"""{"values":[{"bundle":"{{Shop}}","hash128":"{{HashOf(newer)}}","url":"{{First}}/new"}]}""");
            game.Platform.Http.Answers[First + "/new"] = _ => answer;
            game.OpenBundles(First);
            Assert.True(DetectForceUpgrade());
            string told = "";
            StartForceUpgrade(() => told += "complete", _ => told += "error");
            game.Serve(() => told != "");
            Assert.Equal((expected, remains), (told, DetectForceUpgrade()));
            Assert.True(HasLoaded(Shop) || game.Load(Shop));
            Assert.Equal(price, GetAsset<TextAsset>("price")!.Text);
            UnLoad(Shop);
        }
    });

    static (string, int)[] Asked(TestGame game) =>
        [.. game.Platform.Http.Calls.CountBy(static call => new Uri(call.Address).GetLeftPart(UriPartial.Authority)).Select(static pair => (pair.Key, pair.Value))];
}
