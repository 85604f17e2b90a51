/*
 * Checks how WebBundleRequest fetches an archive, compares it with the expected hash and keeps it
 * in BundleCache. Run sends a request and runs the game until it is done; the answers come from a
 * table of addresses in the test platform. Tests empty or change that table between two runs to
 * learn whether the second was served from the cache or from the server.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class WebBundleRequestTests
{
    const string Address = "https://a/release/ui/ui_shop";

    /// <summary>
    /// Two versions of one bundle: the same path with other content, so their hashes differ.
    /// </summary>
    static readonly byte[] s_first = BundleArchive.Write([("a.txt", "first"u8.ToArray())]);
    static readonly byte[] s_second = BundleArchive.Write([("a.txt", "second"u8.ToArray())]);

    [Fact]
    public void A_bundle_is_fetched_once_whatever_server_had_it() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers[Address] = static _ => new(200, [], s_first);
        Assert.False(BundleCache.Has(Address, HashOf(s_first)));

        WebBundleRequest request = Run(game, HashOf(s_first));
        // An empty Error means success.
        Assert.Equal(("", 200, 1f, (long)s_first.Length), (request.Error, request.Status, request.Progress, request.Received));
        AssetBundle.Open("ui/ui_shop", request.Archive!);
        Assert.Equal("first", Assets.Find<TextAsset>("a")!.Text);

        // From here on no server answers, so what still arrives can only come from the cache.
        game.Platform.Http.Answers.Clear();
        // The cache goes by the end of the address, "ui/ui_shop", and the hash. Another server in
        // front of it makes no difference.
        Assert.True(BundleCache.Has("https://backup/ui/ui_shop", HashOf(s_first)));
        Assert.Equal((true, 1f), (Run(game, HashOf(s_first)).Archive != null, Run(game, HashOf(s_first)).Progress));
    });

    [Fact]
    public void What_is_damaged_or_another_version_is_neither_taken_nor_kept() => Fresh.Game(static game =>
    {
        // A whole archive of the wrong version, one that lacks its last byte, and an empty answer.
        foreach (byte[] body in new[] { s_second, s_first[..^1], [] })
        {
            game.Platform.Http.Answers[Address] = _ => new(200, [], body);
            WebBundleRequest request = Run(game, HashOf(s_first));
            Assert.Null(request.Archive);
            Assert.Contains("ui_shop", request.Error);
            // Checked after each body, as a bad file that was kept would be in the way of the next
            // start.
            Assert.Empty(game.Platform.Cache.List(""));
        }
        game.Platform.Http.Answers[Address] = static _ => new(404, [], []);
        Assert.Equal(404, Run(game, HashOf(s_first)).Status);
        Assert.NotEqual("", Run(game, "../../save").Error);
    });

    [Fact]
    public void A_cached_file_that_was_damaged_is_fetched_again() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers[Address] = static _ => new(200, [], s_first);
        Run(game, HashOf(s_first));
        string file = Assert.Single(game.Platform.Cache.List(""));
        // Leaves just the first 30 bytes, as if writing had been broken off.
        game.Platform.Cache.Write(file, s_first.AsSpan(0, 30));

        Assert.NotNull(Run(game, HashOf(s_first)).Archive);
        // The new download replaces the damaged file under the same name.
        Assert.Equal(s_first, game.Platform.Cache.Read(file));
    });

    [Fact]
    public void Two_transfers_of_one_version_do_not_disturb_each_other() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers[Address] = static _ => new(200, [], s_first);
        var requests = Enumerable.Range(0, 20).Select(static _ => new WebBundleRequest(Address, HashOf(s_first))).ToList();
        // All twenty are sent before a frame runs, so none can find the file of another in the
        // cache at the start. They end with one file between them.
        requests.ForEach(static request => request.Send());
        game.RunUntil(() => requests.TrueForAll(static request => request.Done));
        Assert.All(requests, static request => Assert.NotNull(request.Archive));
        Assert.Single(game.Platform.Cache.List(""));
    });

    [Fact]
    public void A_full_disk_only_costs_the_next_start() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers[Address] = static _ => new(200, [], s_first);
        // Writing to the cache now fails. The archive is handed over all the same, and the failure
        // is told as one warning.
        game.Platform.Cache.Fault = new IOException("The disk is full.");
        Assert.NotNull(Run(game, HashOf(s_first)).Archive);
        Assert.Empty(game.Platform.Cache.List(""));
        Assert.Single(game.Platform.Lines(LogLevel.Warning));
    });

    [Fact]
    public void Versions_are_dropped_by_name() => Fresh.Game(static game =>
    {
        // The third entry has the bytes, and so the hash, of the first version but another name.
        // It shows that clearing by name leaves equal content elsewhere alone.
        foreach ((string address, byte[] body) in new[] { (Address, s_first), (Address, s_second), ("https://a/map/5", s_first) })
        {
            game.Platform.Http.Answers[address] = _ => new(200, [], body);
            Run(game, HashOf(body), address);
        }
        // Keeps the version whose hash is given and drops the others of that name.
        BundleCache.ClearOthers("ui/ui_shop", HashOf(s_second));
        Assert.Equal((false, true, true), Held());
        // The last part of the name is enough here, without the folder.
        BundleCache.Clear("ui_shop");
        Assert.Equal((false, false, true), Held());
        BundleCache.ClearAll();
        Assert.Empty(game.Platform.Cache.List(""));

        static (bool, bool, bool) Held() => (
            BundleCache.Has(Address, HashOf(s_first)), BundleCache.Has(Address, HashOf(s_second)), BundleCache.Has("map/5", HashOf(s_first)));
    });

    /// <summary>
    /// The hash is taken from the opened archive, which is the value a request compares with.
    /// </summary>
    static string HashOf(byte[] archive) => new BundleArchive("", archive).Hash;

    /// <summary>
    /// Done also becomes true when a request fails, so callers have to look at Error or Archive.
    /// </summary>
    static WebBundleRequest Run(TestGame game, string hash, string address = Address)
    {
        var request = new WebBundleRequest(address, hash);
        request.Send();
        game.RunUntil(() => request.Done);
        return request;
    }
}
