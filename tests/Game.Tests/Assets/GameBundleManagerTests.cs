using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;

namespace Pebblewick.Tests;

public class GameBundleManagerTests
{
    const string Server = "https://first", Backup = "https://second", Shop = "ui/ui_shop";

    static readonly byte[] s_shop = BundleArchive.Write([("price.txt", "10"u8.ToArray())]);

    static string Address(string server) => $"{server}/test/android/1/{Shop}";

    [Fact]
    public void Bundles_of_the_package_load_with_their_sprites() => Fresh.Game(static game =>
    {
        Open(game);
        IBundleRequestState? loaded = null;
        LoadBundle("ui/ui_common", autoLoadAtlas: true).OnComplete(request => loaded = request).Start();
        Run(game, () => loaded != null);

        Assert.True(HasLoaded("ui/ui_common"));
        Assert.Equal((1f, false), (loaded!.GetProgress(), loaded.IsDownloading()));
        Assert.NotNull(GetAsset<Template>("Panel"));
        Assert.Empty(game.Platform.Http.Calls);
        Assert.Empty(game.ErrorLines);

        Assert.Same(EmptyRequest, LoadBundle("ui/ui_common", autoLoadAtlas: true));
        UnLoad("ui/ui_common");
        Assert.False(HasLoaded("ui/ui_common"));
        Assert.Null(GetAsset<Template>("Panel"));
    });

    [Fact]
    public void A_bundle_that_is_not_packaged_comes_from_the_server_once() => Fresh.Game(static game =>
    {
        AddToList(game, s_shop, packaged: false);
        game.Platform.Http.Answers[Address(Server)] = static _ => new(200, [], s_shop);
        Open(game);
        Assert.False(ExistInLocal(Shop));

        Assert.True(Load(game));
        Assert.Equal("10", GetAsset<TextAsset>("PRICE")!.Text);
        Assert.True(ExistInLocal(Shop));

        game.Platform.Http.Answers.Clear();
        UnLoad(Shop);
        Assert.True(Load(game));
        Assert.Single(game.Platform.Http.Calls);
    });

    [Fact]
    public void A_damaged_bundle_of_the_package_is_fetched_from_the_server() => Fresh.Game(static game =>
    {
        AddToList(game, s_shop, packaged: true);
        game.Platform.Package.Write($"bundles/{Shop}", s_shop.AsSpan(0, s_shop.Length - 1));
        game.Platform.Http.Answers[Address(Server)] = static _ => new(200, [], s_shop);
        Open(game);
        Assert.True(Load(game));
        Assert.Contains(game.ErrorLines, static line => line.Contains(Shop));
    });

    [Fact]
    public void Every_server_is_tried_before_a_bundle_fails_for_good() => Fresh.Game(static game =>
    {
        AddToList(game, s_shop, packaged: false);
        byte[] altered = [.. s_shop];
        altered[^1] ^= 1;
        game.Platform.Http.Answers[Address(Server)] = _ => new(200, [], altered);
        Open(game, Backup);
        var failed = new List<string>();
        OnErrorHappen += requests => failed.AddRange(requests.Select(static request => request.GetBundleName()));

        Assert.False(Load(game));
        Assert.Equal([Shop], failed);
        Assert.Equal([(Address(Server), 4), (Address(Backup), 3)], game.Platform.Http.Calls.CountBy(static call => call.Address).Select(static pair => (pair.Key, pair.Value)));
        Assert.False(HasLoaded(Shop));

        game.Platform.Http.Answers[Address(Backup)] = static _ => new(200, [], s_shop);
        Assert.True(Load(game));
    });

    [Fact]
    public void What_no_server_has_is_not_asked_for_twice() => Fresh.Game(static game =>
    {
        AddToList(game, s_shop, packaged: false);
        game.Platform.Http.Answers[Address(Server)] = static _ => new(404, [], []);
        Open(game, Backup);
        Assert.False(Load(game));
        Assert.Single(game.Platform.Http.Calls);
    });

    [Fact]
    public void An_update_of_the_game_drops_what_was_downloaded_for_the_old_one() => Fresh.Game(static game =>
    {
        AddToList(game, s_shop, packaged: false);
        string old = new('a', 32);
        Preferences.Set("ServerBundleVersions", $$"""{"values":[{"bundle":"{{Shop}}","hash128":"{{old}}","url":"https://first/x"}]}""");
        Open(game);
        Assert.True(ExistInLocal(Shop));

        typeof(GameApp).GetProperty(nameof(GameApp.installState))!.SetValue(null, GameApp.InstallState.Upgrade);
        Open(game);
        Assert.False(ExistInLocal(Shop));
        Assert.DoesNotContain(old, Preferences.GetText("ServerBundleVersions"));
    });

    [Fact]
    public void Seven_bundles_are_fetched_five_at_a_time() => Fresh.Game(static game =>
    {
        string[] names = [.. Enumerable.Range(0, 7).Select(static i => $"map/{i}")];
        foreach (string name in names)
            AddToList(game, s_shop, packaged: false, name);
        Open(game);
        int started = 0;
        foreach (string name in names)
            DownloadBundle(name).OnStart(_ => started++).Start();
        Assert.Equal(7, started);
        GameBundleManager.Update();
        game.Frame(60);
        Assert.Equal(5, game.Platform.Http.Calls.Count);
    });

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

    static void Open(TestGame game, params List<string> backups)
    {
        Task init = Init(RemoteServerType.Test, Server, backups);
        game.RunUntil(() => init.IsCompleted);
        init.GetAwaiter().GetResult();
    }

    /// <summary>False when it failed for good.</summary>
    static bool Load(TestGame game)
    {
        bool? success = null;
        OnBundleErrorHappen += _ => success = false;
        LoadBundle(Shop, autoLoadAtlas: false).OnComplete(_ => success = true).Start();
        Run(game, () => success != null);
        game.Frame();
        GameBundleManager.Update();
        return success!.Value;
    }

    static void Run(TestGame game, Func<bool> done) => game.RunUntil(() =>
    {
        GameBundleManager.Update();
        return done();
    });

    /// <summary>Adds a bundle to the list and the manifest of the package.</summary>
    static void AddToList(TestGame game, byte[] bytes, bool packaged, string name = Shop)
    {
        BundleStructure.Instance.Bunldes.Add(new() { name = name, fileSize = (ulong)bytes.Length, local = packaged });
        var archive = new BundleArchive("manifest", game.Platform.Package.Read("bundles/Android"));
        BundleManifest manifest = BundleManifest.Read(new("manifest", BundleManifest.Path, archive.Read(BundleManifest.Path)!.Value, _ => default));
        manifest.Bundles.Add(new() { Name = name, Hash = new BundleArchive(name, bytes).Hash });
        game.Platform.Package.Write("bundles/Android", BundleArchive.Write([(BundleManifest.Path, manifest.Write())]));
    }
}
