/*
 * Checks how bundles are opened, loaded, searched and unloaded, and what is logged when one is
 * missing or damaged. AddBundle lists a bundle and may put it into the package, OpenBundles starts
 * the manager on that, and Load or LoadBundle with Start brings one in. Requests advance while the
 * game runs its frames, so the tests drive it until a result is there. GetAsset and GetSprite then
 * search what is loaded, and UnLoad takes it away again.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;
using static Pebblewick.Tests.BundleTester;

namespace Pebblewick.Tests;

public class GameBundleManagerTests
{
    [Fact]
    public void Bundles_of_the_package_load_with_their_sprites() => Fresh.Game(static game =>
    {
        game.OpenBundles();
        IBundleRequestState? loaded = null;
        LoadBundle("ui/ui_common", autoLoadAtlas: true).OnComplete(request => loaded = request).Start();
        // The request needs frames to get on; waiting without running the game would not end.
        game.Serve(() => loaded != null);

        Assert.True(HasLoaded("ui/ui_common"));
        Assert.Equal((1f, false), (loaded!.GetProgress(), loaded.IsDownloading()));
        // Names are found in any case: the same asset is asked for as "PANEL" and as "Panel".
        Assert.NotNull(GetAsset<Template>("PANEL"));
        Assert.NotNull(GetSprite("button-go"));
        Assert.Empty(game.Platform.Http.Calls);
        Assert.Empty(game.ErrorLines);

        // A bundle that is already loaded yields the shared EmptyRequest, so there is nothing new
        // to start or wait for.
        Assert.Same(EmptyRequest, LoadBundle("ui/ui_common", autoLoadAtlas: true));
        UnLoad("ui/ui_common");
        Assert.False(HasLoaded("ui/ui_common"));
        Assert.Null(GetAsset<Template>("Panel"));
    });

    [Fact]
    public void Weak_machines_get_the_small_pictures_where_there_are_some() => Fresh.Game(static game =>
    {
        // Fruit has a small atlas of 4 pixels beside its 8, tool has just the one. Low quality
        // must therefore give 4 and 8, high quality 8 and 8.
        game.AddBundle(Shop, BundleArchive.Write([.. Atlas("fruit", 8), .. Atlas("fruit_low", 4), .. Atlas("tool", 8)]), packaged: true, "fruit", "fruit_low", "tool");
        GameApp app = Core.PlainApp.Start(game);
        foreach ((bool high, float fruit) in new[] { (false, 4), (true, 8) })
        {
            // Set before the load, since the choice between the atlases is made while loading.
            app.OpenHighQuality = high;
            Assert.True(game.Load(Shop, atlases: true));
            Assert.Equal((fruit, 8), (GetSprite("fruit")!.Texture!.Width, GetSprite("tool")!.Texture!.Width));
            UnLoad(Shop);
            // Loaded again without atlases, so that each can be asked for by itself: fruit
            // arrives, tool stays away, and the unknown nuts ends its task with a fault.
            Assert.True(game.Load(Shop));
            Task load = LoadBundleSpriteAtlasAsync(Shop, "fruit"), none = LoadBundleSpriteAtlasAsync(Shop, "nuts");
            // Runs until both tasks are done, because RunUntil on the faulted one could throw
            // here.
            game.RunUntil(() => load.IsCompleted && none.IsCompleted);
            Assert.Equal((fruit, true, true), (GetSprite("fruit")!.Texture!.Width, GetSprite("tool") == null, none.IsFaulted));
            load = LoadBundleAllSpriteAtlasAsync(Shop);
            game.RunUntil(() => load.IsCompleted);
            Assert.NotNull(GetSprite("tool"));
            // Leaves nothing for the next turn, which would else find the pictures of the other
            // quality.
            UnLoad(Shop);
            Assert.Null(GetSprite("fruit"));
        }

        // One sprite, named like the atlas without its ending.
        static (string, ReadOnlyMemory<byte>)[] Atlas(string name, int size) =>
        [
            (name + ".atlas", System.Text.Encoding.UTF8.GetBytes(new AtlasFile([new(name + "_0.png", size, size)], [new(name.Split('_')[0], 0, 0, 0, new(0, 0, size, size), new(8, 8), default)]).Write())),
            (name + "_0.png", Texture.Png(size, size, new byte[size * size * 4])),
        ];
    });

    [Fact]
    public void Of_two_assets_with_one_name_the_first_stays() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        game.AddBundle("ui/ui_sale", BundleArchive.Write([("low/price.json", "5"u8.ToArray()), ("sale.txt", "%"u8.ToArray())]), packaged: true);
        game.OpenBundles();
        // The operator keeps the order: the shop is in before the sale, and so its price is the
        // one found by name alone.
        Assert.True(game.Load(Shop) && game.Load("ui/ui_sale"));
        Assert.Equal("10", GetAsset<TextAsset>("Price")!.Text);
        // Folder and ending do not belong to an asset's name, so low/price.json clashes with
        // price.txt. Naming the bundle as well still reaches the second one.
        Assert.Equal("5", GetAsset<TextAsset>("ui/ui_sale", "price")!.Text);
        Assert.Equal((Shop, "ui/ui_sale", null), (GetResBundle("Price"), GetResBundle("sale"), GetResBundle("none")));
        Assert.Single(game.Platform.Lines(LogLevel.Info), static line => line.Contains("low/price.json </color>名称不唯一,已存在 price.txt"));
        Assert.Null(GetAsset<TextAsset>("ui/ui_none", "price"));
        Assert.Contains("Bundle ui/ui_none not loaded! Asset:price", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_bundle_unloaded_on_its_way_stays_closed_and_can_be_asked_for_again() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        game.OpenBundles();
        int told = 0;
        LoadBundle(Shop, autoLoadAtlas: false).OnComplete(_ => told++).Start();
        // One step takes the request on its way without finishing it, so UnLoad meets a load that
        // is still running.
        GameBundleManager.Update();
        UnLoad(Shop);
        Assert.True(game.Load(Shop));
        UnLoad(Shop);
        // Gives a late result the time to appear. The first request's completion must not come,
        // not even through the second load, and the bundle must stay closed.
        game.Frame(5);
        Assert.Equal((0, false), (told, HasLoaded(Shop)));
        Assert.Null(GetAsset<TextAsset>("price"));
    });

    [Fact]
    public void One_that_fails_while_it_is_told_keeps_nothing_from_the_others() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        game.OpenBundles();
        OnBundleProgressChange += static (_, _) => throw new InvalidOperationException("progress");
        OnBundleComplete += static _ => throw new InvalidOperationException("complete");
        Assert.True(game.Load(Shop));
        // One line for each of the two handlers; the load itself succeeds all the same.
        Assert.Equal(2, game.ErrorLines.Count);
    });

    [Fact]
    public void A_request_whose_condition_does_not_hold_vanishes() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        game.OpenBundles();
        bool told = false;
        // OnStart and OnComplete share the flag, since neither may be called.
        LoadBundle(Shop, autoLoadAtlas: false).OnCondition(static () => false).OnStart(_ => told = true).OnComplete(_ => told = true).Start();
        // A dropped request gives no sign, so the test just lets 20 frames go by.
        game.Serve(static () => Time.Frame > 20);
        Assert.Equal((false, false), (told, HasLoaded(Shop)));
        // The dropped request does not stand in the way of a later one for the same bundle.
        Assert.True(game.Load(Shop));
    });

    /// <summary>Each is told by name, and the rest goes on.</summary>
    [Fact]
    public void Nothing_that_is_missing_or_damaged_is_waited_for() => Fresh.Game(static game =>
    {
        // The same contents are used four times, spoiled in four ways: the file deleted, the last
        // byte cut off, listed but not packaged, and listed with an atlas that it does not hold.
        byte[] shop = ShopWith("10");
        game.AddBundle("ui/missing", shop, packaged: true);
        game.Platform.Package.Delete("bundles/ui/missing");
        game.AddBundle("ui/cut", shop, packaged: true);
        game.Platform.Package.Write("bundles/ui/cut", shop.AsSpan(0, shop.Length - 1));
        game.AddBundle("ui/unpacked", shop, packaged: false);
        game.AddBundle("ui/no_sprites", shop, packaged: true, "sprites");
        game.OpenBundles();
        foreach (string name in new[] { "ui/missing", "ui/cut", "ui/unpacked", "ui/no_sprites" })
        {
            Assert.False(game.Load(name, atlases: true));
            Assert.Contains(game.ErrorLines, line => line.Contains($"Server not found bundle:{name}"));
            // This holds for ui/no_sprites as well: a missing atlas leaves the whole bundle
            // unloaded.
            Assert.False(HasLoaded(name));
        }
        // A name that is not on the list fails at once, with an error line and the shared
        // EmptyRequest instead of a request to wait for.
        Assert.Same(EmptyRequest, LoadBundle("ui/unknown", autoLoadAtlas: false));
        Assert.Contains("BundleVersionItem is null:ui/unknown", game.ErrorLines);
        Assert.Null(GetAsset<TextAsset>("price"));
        Assert.Empty(game.Platform.Http.Calls);
    });

    [Fact]
    public void The_package_serves_without_its_manifest() => Fresh.Game(static game =>
    {
        game.Platform.Package.Write("bundles/Android", "damaged"u8);
        game.OpenBundles();
        // The damaged manifest costs one error line, and bundles still load afterwards.
        Assert.Contains("LoadManifest error! bundles/Android", Assert.Single(game.ErrorLines));
        Assert.True(game.Load("ui/ui_common"));
    });

    [Fact]
    public void A_stored_list_of_bundles_wins_and_names_the_files() => Fresh.Game(static game =>
    {
        BundleStructure.UpgradedBundleStructure = """{"packagePrefix":"p","packageSuffix":".b","Bunldes":[{"name":"ui/ui_new"}]}""";
        Assert.Equal("ui/ui_new", Assert.Single(BundleStructure.Instance.Bunldes).name);
        // Prefix and suffix go around the last part of the path, so ui/ui_new becomes
        // ui/p_ui_new.b. A name that is not in the list, such as Android, stays as it is.
        Assert.Equal(("ui/p_ui_new.b", "Android"), (BundleStructure.GetBundlePackageName("ui/ui_new"), BundleStructure.GetBundlePackageName("Android")));
    });

    [Fact]
    public void A_list_with_names_that_lead_elsewhere_is_refused() => Fresh.Game(static game =>
    {
        BundleStructure.UpgradedBundleStructure = """{"Bunldes":[{"name":"../../save"}]}""";
        // The stored list is refused as a whole, and the lookup still finds a bundle that it does
        // not name.
        Assert.NotNull(BundleStructure.Find("ui/ui_common"));
        Assert.Contains("../../save", Assert.Single(game.ErrorLines));
    });

    /// <summary>
    /// The sound values are 1, "1.0", 1 and "test", and each row spoils one of them. A blank
    /// version counts as none, and "Release" shows that the environment is compared with regard to
    /// case.
    /// </summary>
    [Theory]
    [InlineData(2, "1.0", 1, "test", "Packaged build identity is missing or unsupported.")]
    [InlineData(1, " ", 1, "test", "Packaged build identity has no usable version.")]
    [InlineData(1, "1.0", 0, "test", "Packaged build identity has no usable version.")]
    [InlineData(1, "1.0", 1, "Release", "Packaged build identity environment must be test or release.")]
    public void An_identity_that_says_nothing_sound_is_refused(int schema, string version, int build, string environment, string error) =>
        Assert.Equal(error, Assert.Throws<InvalidOperationException>(() => BundleReleaseManifest.Validate(new()
        {
            schemaVersion = schema,
            businessVersion = version,
            cdnVersion = build,
            bundleEnvironment = environment,
        })).Message);
}
