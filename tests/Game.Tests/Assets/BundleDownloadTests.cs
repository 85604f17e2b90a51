/*
 * Tests how GameBundleManager finds, downloads, checks, keeps and upgrades bundles. A test first
 * describes the content with AddBundle and sets what the servers answer, then starts the service
 * with OpenBundles, which reads that state, and finally loads or fetches. Downloads advance only
 * while GameBundleManager.Update is called, which Serve and Load do in every step. Preferences
 * carry versions from one start to the next, so calling OpenBundles again plays a restart of the
 * game.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.GameBundleManager;
using static Pebblewick.Tests.BundleTester;

namespace Pebblewick.Tests;

public class BundleDownloadTests
{
    /// <summary>
    /// Nothing listens at these addresses: Http.Answers holds the replies by full address, and one
    /// without an answer counts as a connection error.
    /// </summary>
    const string First = "https://first", Second = "https://second", Third = "https://third";

    /// <summary>The first server has an altered bundle, the second breaks off once.</summary>
    [Fact]
    public void A_bundle_comes_from_the_first_server_that_has_it_whole_and_then_from_the_cache() => Fresh.Game(static game =>
    {
        using ContentServer first = new(), second = new() { Broken = 1 };
        // Sends requests over real connections, which the two ContentServers need; the other tests
        // use prepared answers.
        game.Platform.Http.Network = new NetworkHttp();
        byte[] shop = ShopWith("10"), altered = [.. shop];
        // One flipped bit keeps the length, so only a check of the content can tell the copies
        // apart.
        altered[^1] ^= 1;
        first.Files[PathOf(Shop)] = altered;
        second.Files[PathOf(Shop)] = shop;
        game.AddBundle(Shop, shop, packaged: false);
        game.OpenBundles(first.Address, second.Address);
        Assert.False(ExistInLocal(Shop));

        Assert.True(game.Load(Shop));
        // The archive holds "price.txt": neither the case nor the extension matters for the name.
        Assert.Equal("10", GetAsset<TextAsset>("PRICE")!.Text);
        // The first server is tried four times, as each copy fails the check. The second breaks
        // off once and delivers the next time, which makes two.
        Assert.Equal((4, 2), (first.Asked.Count, second.Asked.Count));
        Assert.Equal(second.Address + PathOf(Shop), GetBundleUrl(Shop));

        UnLoad(Shop);
        // Only the server with the altered copy is left, so a load that succeeds without a new
        // request must come from the cache.
        game.OpenBundles(first.Address);
        Assert.True(ExistInLocal(Shop) && game.Load(Shop));
        Assert.Equal((4, 2), (first.Asked.Count, second.Asked.Count));

        ClearCache();
        Assert.Equal((false, null), (ExistInLocal(Shop), GetBundleUrl(Shop)));
    });

    /// <summary>A row for a bundle that must be downloaded first, one that is already fetched for later, and a packaged one of which a newer version is on its way.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void Whoever_needs_a_bundle_gets_it_as_soon_as_it_can_be_opened(bool packaged, bool isFetched) => Fresh.Game((packaged, isFetched), static (game, it) =>
    {
        (bool packaged, bool isFetched) = it;
        byte[] shop = ShopWith("10");
        game.AddBundle(Shop, shop, packaged);
        game.Platform.Http.Answers[First + PathOf(Shop)] = _ => new(200, [], shop);
        game.OpenBundles(First);
        // This delay never ends, so a download can't complete and the packaged copy has to open
        // without waiting for it.
        if (packaged)
            game.Platform.Http.Delay = static _ => new TaskCompletionSource().Task;
        // Begins a fetch that only keeps the bundle; OpenBundle must then still get it loaded.
        if (isFetched)
            DownloadBundle(Shop).Start();
        Task<bool> open = MapState.OpenBundle(Shop);
        game.Serve(() => open.IsCompleted);
        Assert.True(open.Result);
        Assert.Equal("10", GetAsset<TextAsset>("price")!.Text);
    });

    [Fact]
    public void Every_server_is_tried_before_a_bundle_fails_for_good() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.OpenBundles(First, Second, Third);
        Assert.False(game.Load(Shop));
        // The first server gets four tries and each backup three, ten requests in all.
        Assert.Equal([(First, 4), (Second, 3), (Third, 3)], Asked(game));
    });

    [Fact]
    public void What_a_server_does_not_have_is_asked_for_once() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.Platform.Http.Answers[First + PathOf(Shop)] = static _ => new(404, [], []);
        game.OpenBundles(First, Second);
        Assert.False(game.Load(Shop));
        // A 404 is final: it is neither repeated nor followed by a question to the second server.
        Assert.Equal([(First, 1)], Asked(game));
    });

    [Fact]
    public void A_damaged_bundle_of_the_package_is_replaced_from_the_server() => Fresh.Game(static game =>
    {
        byte[] shop = ShopWith("10");
        game.AddBundle(Shop, shop, packaged: true);
        // Must come after AddBundle, which writes the whole archive. The manifest keeps the hash
        // of that one, so the copy that is a byte short doesn't match.
        game.Platform.Package.Write($"bundles/{Shop}", shop.AsSpan(0, shop.Length - 1));
        game.Platform.Http.Answers[First + PathOf(Shop)] = _ => new(200, [], shop);
        game.OpenBundles(First);
        Assert.True(game.Load(Shop));
        Assert.Contains(game.ErrorLines, static line => line.Contains($"local load error {Shop}"));
    });

    /// <summary>Each row: who listens, and whether the bundle comes before somebody says yes.</summary>
    [Theory]
    [InlineData("nobody", true)]
    [InlineData("one who asks the player", false)]
    [InlineData("one who fails", true)]
    public void What_the_package_lacks_waits_for_a_yes_before_it_is_downloaded(string who, bool atOnce) => Fresh.Game((who, atOnce), static (game, it) =>
    {
        const string Missing = "ui/missing";
        byte[] shop = ShopWith("10");
        game.AddBundle(Missing, shop, packaged: true);
        // The list still says that the bundle is packaged, but its file is gone.
        game.Platform.Package.Delete($"bundles/{Missing}");
        game.Platform.Http.Answers[First + PathOf(Missing)] = _ => new(200, [], shop);
        game.OpenBundles(First);
        Action? goOn = null;
        // When the listener throws, the assignment doesn't happen and goOn stays null, just as
        // with nobody listening.
        if (it.who != "nobody")
            OnBeforeDownload += (request, yes) => goOn = it.who == "one who fails" ? throw new InvalidOperationException(request.GetBundleName()) : yes;
        LoadBundle(Missing, autoLoadAtlas: false).Start();
        int frames = 100;
        // Frames are counted only once a listener holds the yes. The bundle then gets 100 steps in
        // which to arrive wrongly; in the other rows the loop ends when it has loaded.
        game.Serve(() => HasLoaded(Missing) || goOn != null && --frames == 0);
        Assert.Equal((it.atOnce, it.atOnce ? 1 : 0), (HasLoaded(Missing), game.Platform.Http.Calls.Count));
        // Only the listener who asks the player has kept a yes; in the other rows this does
        // nothing and the bundle is already there.
        goOn?.Invoke();
        game.Serve(() => HasLoaded(Missing));
        Assert.Contains($"local load error {Missing}", DumpInfo("Now"));
    });

    [Fact]
    public void Every_content_server_is_asked_whether_it_is_there() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers[Second + "/ping"] = static _ => new(200, [], []);
        game.Platform.Http.Answers[Third + "/ping"] = static _ => new(500, [], []);
        game.OpenBundles(First, Second, Third);
        List<(int, WebOutcome)> told = [];
        game.RunUntil(Ping((server, outcome, _) => told.Add((server, outcome))));
        // The number is the place in the list given to OpenBundles, with the main server as 0 and
        // the backups after it.
        Assert.Equal([(0, WebOutcome.ConnectionError), (1, WebOutcome.Success), (2, WebOutcome.ProtocolError)], told);
    });

    /// <summary>A player may empty the cache, and servers drop what is old.</summary>
    [Fact]
    public void A_downloaded_version_that_was_lost_gives_way_to_the_one_of_the_package() => Fresh.Game(static game =>
    {
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        // Records a downloaded version whose file isn't in the cache and whose address has no
        // answer.
        Preferences.Set("ServerBundleVersions", $$"""{"values":[{"bundle":"{{Shop}}","hash128":"{{HashOf(ShopWith("9"))}}","url":"{{First}}/old"}]}""");
        game.OpenBundles();
        Assert.True(game.Load(Shop));
        Assert.Equal("10", GetAsset<TextAsset>("price")!.Text);
        Assert.Equal([(First, 4)], Asked(game));
        UnLoad(Shop);
        Assert.True(game.Load(Shop));
        // The count is still 4: the lost version was given up after the first load and isn't
        // looked for again.
        Assert.Equal([(First, 4)], Asked(game));
    });

    [Fact]
    public void An_update_of_the_game_drops_what_was_downloaded_for_the_old_one() => Fresh.Game(static game =>
    {
        byte[] old = ShopWith("9"), same = ShopWith("same");
        game.AddBundle(Shop, ShopWith("10"), packaged: false);
        game.AddBundle("ui/ui_same", same, packaged: false);
        // Both records name a downloaded version, but only the hash of ui_same equals the one in
        // the manifest of this build.
        Preferences.Set("ServerBundleVersions", $$"""
            {"values":[{"bundle":"{{Shop}}","hash128":"{{HashOf(old)}}","url":"{{First}}/old"},{"bundle":"ui/ui_same","hash128":"{{HashOf(same)}}","url":"{{First}}/same"}]}
            """);
        game.OpenBundles();
        Assert.True(ExistInLocal(Shop));

        // A stored build number that differs from the running one makes the next start look like
        // the first after an update.
        Preferences.Set("LocalBundleBuild", GameApp.BuildVersionNum - 1);
        game.OpenBundles();
        // The record of the shop goes because its hash isn't that of the new build. The other
        // matches and stays, which spares a second download.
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
        List<string> announced = [];
        // A null goOn means that the listener is only told; these fetches don't wait for a yes.
        OnBeforeDownload += (request, goOn) => announced.Add(goOn == null ? request.GetBundleName() : "waits");
        foreach (string name in names)
            DownloadBundle(name).OnComplete(_ => done++).Start();
        // A bundle that is already queued gives the shared empty request, so it isn't fetched
        // twice.
        Assert.Same(EmptyRequest, DownloadBundle(names[6]));
        // A single Update starts five downloads. The 60 frames let them run, but without another
        // Update the last two stay queued, though they already count as downloading.
        GameBundleManager.Update();
        game.Frame(60);
        Assert.Equal(5, game.Platform.Http.Calls.Count);
        Assert.Equal(names[..5], announced);
        Assert.True(IsDownloadingBundle(names[6]));

        game.Serve(() => done == 7);
        Assert.All(names, static name => Assert.Equal((true, false), (ExistInLocal(name), HasLoaded(name))));
        // What is in the cache already gives the empty request too.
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
        // The cases share one game, so what one of them stores carries over to the next. Only the
        // failed connection leaves the upgrade pending; a 404 settles it and the packaged "10"
        // stays in use.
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
            // The upgrade may have loaded the bundle itself, so it is loaded here only if needed.
            Assert.True(HasLoaded(Shop) || game.Load(Shop));
            Assert.Equal(price, GetAsset<TextAsset>("price")!.Text);
            // Without this the next case would read the text of the bundle that is still open.
            UnLoad(Shop);
        }
    });

    /// <summary>Each row: the builds that can take the content, what the server has of it, and what comes of that.</summary>
    [Theory]
    [InlineData(0, 9999, "shop", "HotUpgrade start complete", "12")]
    [InlineData(0, 9999, "", "HotUpgrade start complete", "10")]          // listed, but not there
    [InlineData(0, 9999, "broken", "HotUpgrade start VersionNoMatch start complete", "12")]   // goes on the next time
    [InlineData(9998, 9999, "shop", "VersionNoMatch", "10")]
    [InlineData(0, 9999, "no manifest", "NetError", "10")]
    public void Newer_content_comes_while_the_game_runs(int from, int to, string has, string told, string price) => Fresh.Game((from, to, has, told, price), static (game, it) =>
    {
        const string Folder = First + "/upgradetest/android/";
        byte[] newer = ShopWith("12");
        game.AddBundle(Shop, ShopWith("10"), packaged: true);
        // The running build must lie between minVersion and maxVersion: 0 to 9999 takes it in,
        // 9998 to 9999 doesn't.
        game.Platform.Http.Answers[Folder + "upgrade_config.json"] = _ => Text($$"""{"upgradeVersion":3,"minVersion":{{it.from}},"maxVersion":{{it.to}},"upgradeBundles":["{{Shop}}"]}""");
        if (it.has != "no manifest")
        {
            // The manifest tells the hash that the new bundle must have, so the copy cut by one
            // byte in the "broken" row is refused.
            var manifest = new BundleManifest { Name = "", Bundles = [new() { Name = Shop, Hash = HashOf(newer) }] };
            game.Platform.Http.Answers[Folder + "Android"] = _ => new(200, [], BundleArchive.Write([(BundleManifest.Path, manifest.Write())]));
        }
        game.Platform.Http.Answers[Folder + Shop] = _ => it.has switch { "shop" => new(200, [], newer), "broken" => new(200, [], newer[..^1]), _ => new(404, [], []) };
        game.OpenBundles(First);
        List<string> told = [];
        OnGetUpgradeResult += result => told.Add($"{result}");
        OnHotUpgradeStart += () => told.Add("start");
        OnHotUpgradeComplete += () => told.Add("complete");
        Upgrade();
        // True only in the "broken" row, where the upgrade has begun but a bundle is outstanding.
        // The server is mended and the game restarted; the check then says VersionNoMatch, yet the
        // rest is fetched and completes.
        if (DetectHotUpgradeBundle())
        {
            game.Platform.Http.Answers[Folder + Shop] = _ => new(200, [], newer);
            game.OpenBundles(First);
            Upgrade();
        }
        Assert.Equal(it.told, string.Join(' ', told));
        // Version 3 is taken over once an upgrade was accepted, even if the server lacked the
        // bundle.
        Assert.Equal(it.told.StartsWith("Hot") ? 3 : 0, LocalBundleVersionNum);

        game.OpenBundles(First);
        Assert.True(game.Load(Shop));
        Assert.Equal(it.price, GetAsset<TextAsset>("price")!.Text);

        void Upgrade()
        {
            game.RunUntil(DetectVersion());
            int frames = 200;
            // Some rows never report completion, so this runs a fixed 200 steps instead of waiting
            // for an event.
            game.Serve(() => --frames == 0);
        }
    });

    [Fact]
    public void A_newer_list_of_bundles_holds_from_the_next_start_on() => Fresh.Game(static game =>
    {
        // The answer below reads this variable when it is asked, so a later assignment changes
        // what the server sends.
        string list = """{"Bunldes":[{"name":"ui/new"}]}""";
        game.Platform.Http.Answers[First + "/upgradetest/android/upgrade_config.json"] = _ => Text("""{"upgradeVersion":3,"maxVersion":9999,"upgradeBundleStructureVersion":2}""");
        game.Platform.Http.Answers[First + "/upgradetest/android/BundleStructure.json"] = _ => Text(list);
        game.OpenBundles(First);
        game.RunUntil(DetectVersion());
        // The list is stored and the local versions are marked for clearing, but upgradeVersion 3
        // isn't taken over yet.
        Assert.Equal((list, true, 0), (BundleStructure.UpgradedBundleStructure, BundleStructure.NeedClearLocalBundleVersion, LocalBundleVersionNum));

        // Forgets the list and its version, so that version 2 counts as new again and the second
        // list is really examined.
        BundleStructure.UpgradedBundleStructure = "";
        Preferences.Delete("LocalBundleStructureVersionNum");
        list = """{"Bunldes":[{"name":"../../new"}]}""";
        game.RunUntil(DetectVersion());
        // A name that leads out of the folder makes the list unacceptable, and nothing of it is
        // stored.
        Assert.Equal("", BundleStructure.UpgradedBundleStructure);
    });

    static HttpReply Text(string text) => new(200, [], System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Counts requests by scheme and host alone, so different paths on one server add up.
    /// </summary>
    static (string, int)[] Asked(TestGame game) =>
        [.. game.Platform.Http.Calls.CountBy(static call => new Uri(call.Address).GetLeftPart(UriPartial.Authority)).Select(static pair => (pair.Key, pair.Value))];
}
