/*
 * Checks how assets are found in open bundles and in the packaged resources, and how long sprites
 * and their GPU textures live. Each test runs in Fresh.Game with a TestGame, whose platform takes
 * the files and counts the textures. Open packs files into an archive, writes it to the package
 * and runs the game until the bundle is open; Atlas makes the small atlas that places one sprite
 * on beach_0.png. Draw then puts that sprite into the scene, and AwaitPicture runs frames until
 * its page has a texture. Loading an atlas makes its sprites known, while textures follow in later
 * frames.
 */
using System.Numerics;
using System.Text;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class AssetBundleTests
{
    /// <summary>
    /// It has the 4 by 8 points that Atlas gives as the size of its page.
    /// </summary>
    static readonly byte[] s_page = Texture.Png(4, 8, new byte[4 * 8 * 4]);

    [Fact]
    public void Assets_are_found_by_short_names_in_the_bundle_opened_first() => Fresh.Game(static game =>
    {
        AssetBundle first = Open(game, "datas/one", ("tables/Items.json", "1"u8.ToArray()), ("only.txt", "here"u8.ToArray()));
        AssetBundle second = Open(game, "datas/two", ("items.json", "2"u8.ToArray()));

        // The short name is the file name without folder and ending, in any case. Both bundles
        // have an "items", and the one opened first wins.
        Assert.Equal("1", Assets.Find<TextAsset>("ITEMS")!.Text);
        Assert.Equal("1", first.Load<TextAsset>("Tables/Items.json")!.Text);
        // Short name and full path lead to one object, so a file isn't made into two assets.
        Assert.Same(first.Load<TextAsset>("items"), first.Load<TextAsset>("tables/items.json"));
        // The type counts as well: a text called "items" is no answer to a search for a template.
        Assert.Null(Assets.Find<Template>("items"));
        Assert.Null(Assets.Find<TextAsset>("other"));

        first.Unload();
        // With the first bundle gone, the file it hid in the second comes to light.
        Assert.Equal("2", Assets.Find<TextAsset>("items")!.Text);
        // A closed bundle answers with null instead of throwing.
        Assert.Null(first.Load<TextAsset>("items"));
    });

    [Fact]
    public void Sprites_come_and_go_with_their_atlas() => Fresh.Game(static game =>
    {
        // A sprite can be had by its name before any atlas brings it. Loading fills in this same
        // object, so those who hold it need not ask again.
        Sprite shell = Sprite.Named("shell");
        AssetBundle bundle = Open(game, "ui/beach", Atlas(), ("beach_0.png", s_page));
        Assert.False(shell.Loaded);

        Task<SpriteAtlas?> load = bundle.LoadAsync<SpriteAtlas>("beach");
        game.RunUntil(() => load.IsCompleted);
        Assert.Same(shell, Assert.Single(load.Result!.Sprites));
        // Atlas places 2 by 4 points at (1, 2) on a page of 4 by 8, hence 1/4, 2/8, 2/4 and 4/8.
        // Size is the 3 by 5 of the whole sprite, not the part on the page.
        Assert.Equal((new Vector2(3, 5), new Rect(.25f, .25f, .5f, .5f)), (shell.Size, shell.Uv));

        // Both atlases hold "shell". Closing the older one must not take away what the newer one
        // has brought; only when the newer goes too is the sprite unloaded.
        AssetBundle newer = Open(game, "ui/beach2", Atlas(), ("beach_0.png", s_page));
        newer.Load<SpriteAtlas>("beach");
        bundle.Unload();
        Assert.True(shell.Loaded);

        newer.Unload();
        Assert.False(shell.Loaded);
    });

    [Fact]
    public void Packaged_resources_are_open_with_their_sprites() => Fresh.Game(static game =>
    {
        game.Platform.Package.Write("resources", Archive(Atlas(), ("beach_0.png", s_page), ("note.txt", "resources"u8.ToArray())));
        // This bundle has a "note" too but is closed before the search, so the answer has to come
        // from the resources.
        Open(game, "ui/beach", ("note.txt", "bundle"u8.ToArray())).Unload();
        Assert.Equal("resources", Assets.Find<TextAsset>("note")!.Text);
        // Nobody has loaded the atlas by hand; the sprites of the resources are there once the
        // resources are open.
        Assert.True(Sprite.Named("shell").Loaded);
    });

    [Fact]
    public void Packaged_resources_that_are_damaged_are_told_once() => Fresh.Game(static game =>
    {
        // The atlas comes without its page, which is the damage.
        game.Platform.Package.Write("resources", Archive(Atlas()));
        Assert.Null(Assets.Find<TextAsset>("note"));
        // The second search must neither throw nor write the error again, as the single error line
        // below proves.
        Assert.Null(Assets.Find<TextAsset>("note"));
        Assert.Contains("beach_0.png", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void Pictures_reach_the_GPU_a_few_in_a_frame_and_before_they_are_drawn() => Fresh.Game(static game =>
    {
        // The default font and a few frames come first, so that textures they need are already in
        // the count taken next.
        Assert.NotNull(Font.Default);
        game.Frame(5);
        int before = game.Platform.Gpu.Textures;
        byte[] large = Texture.Png(1024, 1024, new byte[1024 * 1024 * 4]);
        AssetBundle[] bundles = [.. Enumerable.Range(0, 3).Select(i => Open(game, $"ui/beach{i}", Atlas(), ("beach_0.png", large)))];
        foreach (AssetBundle bundle in bundles)
            bundle.Load<SpriteAtlas>("beach");
        // Closed before a frame has run, so its picture must never reach the GPU. The other two
        // follow one in a frame: before + 1, then before + 2.
        bundles[0].Unload();
        game.Frame();
        Assert.Equal(before + 1, game.Platform.Gpu.Textures);
        game.Frame();
        Assert.Equal(before + 2, game.Platform.Gpu.Textures);
    });

    [Fact]
    public void Rare_pictures_take_memory_only_while_somebody_looks_at_them() => Fresh.Game(static game =>
    {
        game.Platform.Gpu.NeedsPixels = true;
        new SceneObject("Camera").Add<Camera>();
        // The picture is large on purpose: 1024 * 512 * 4 bytes are 2 MiB. A small one would be
        // there at once even in a rare bundle.
        AssetBundle bundle = Open(game, "ui/beach", Atlas(), ("beach_0.png", Texture.Png(1024, 512, new byte[1024 * 512 * 4])));
        bundle.IsRare = true;
        bundle.Load<SpriteAtlas>("beach");
        Texture page = Sprite.Named("shell").Texture!;
        game.Seconds(1);
        // The atlas is loaded and a second has passed, yet nothing draws the sprite, so its page
        // has no texture.
        Assert.Equal(0, page.Gpu);
        SceneObject shell = Draw("shell");
        // The second round shows that a picture can come back after it has left.
        for (int times = 0; times < 2; times++)
        {
            shell.SetActive(true);
            AwaitPicture(game, page);
            int texture = page.Gpu;
            game.Seconds(60);
            // As long as it is drawn, the picture keeps its texture: the same number after a
            // minute, not a new one.
            Assert.Equal(texture, page.Gpu);
            Assert.True(game.Platform.Gpu.Has(texture));
            shell.SetActive(false);
            game.Seconds(60);
            Assert.Equal(0, page.Gpu);
            // The number on the page being 0 isn't enough; the platform must have let go of the
            // texture as well, or its memory would leak.
            Assert.False(game.Platform.Gpu.Has(texture));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Small_pictures_are_seen_at_once_also_when_the_others_of_their_bundle_are_rare() => Fresh.Game(static game =>
    {
        game.Platform.Gpu.NeedsPixels = true;
        new SceneObject("Camera").Add<Camera>();
        AssetBundle bundle = Open(game, "ui/beach", Atlas(), ("beach_0.png", s_page));
        bundle.IsRare = true;
        bundle.Load<SpriteAtlas>("beach");
        Draw("shell");
        // One frame, with no waiting for another thread: a small picture has to be ready in the
        // first frame that draws it.
        game.Host.Frame(1);
        Assert.True(game.Platform.Gpu.Has(Sprite.Named("shell").Texture!.Gpu));
    });

    [Fact]
    public void Pictures_that_rest_come_back_to_those_who_draw_them() => Fresh.Game(static game =>
    {
        game.Platform.Gpu.NeedsPixels = true;
        new SceneObject("Camera").Add<Camera>();
        AssetBundle bundle = Open(game, "ui/beach", Atlas(), ("beach_0.png", s_page));
        bundle.Load<SpriteAtlas>("beach");
        Texture page = Sprite.Named("shell").Texture!;
        SceneObject shell = Draw("shell");
        game.Frame();
        int texture = page.Gpu;
        Assert.True(game.Platform.Gpu.Has(texture));
        shell.SetActive(false);
        // The bundle isn't rare, so its picture leaves because of this call, made while nobody
        // draws it. The bundle stays open and the sprite usable.
        bundle.Rest();
        game.Seconds(1);
        Assert.Equal((0, false), (page.Gpu, game.Platform.Gpu.Has(texture)));
        shell.SetActive(true);
        game.Frame();
        // The page is asked for its number again, since the new texture need not have the old one.
        Assert.True(game.Platform.Gpu.Has(page.Gpu));
    });

    [Fact]
    public void Of_many_rare_pictures_those_leave_early_that_nobody_has_looked_at_for_longest() => Fresh.Game(static game =>
    {
        game.Platform.Gpu.NeedsPixels = true;
        new SceneObject("Camera").Add<Camera>();
        // A page takes 4096 * 2048 * 4 bytes, which is 32 MiB, and the two together 64 MiB.
        const int width = 4096, height = 2048;
        byte[] large = Texture.Png(width, height, new byte[width * height * 4]);
        string[] names = ["shell", "crab"];
        foreach (string name in names)
        {
            AssetBundle bundle = Open(game, $"ui/{name}", Atlas(name), ("beach_0.png", large));
            bundle.IsRare = true;
            bundle.Load<SpriteAtlas>("beach");
            SceneObject item = Draw(name);
            AwaitPicture(game, Sprite.Named(name).Texture!);
            // Hidden before the next one is drawn, so "shell" has been out of sight for longer
            // than "crab".
            item.SetActive(false);
        }
        // Far less than the minute after which the other test expects a rare picture to be gone,
        // so it is the amount that drives "shell" out. "crab" has to stay.
        game.Seconds(5);
        Assert.Equal([false, true], names.Select(static name => Sprite.Named(name).Texture!.Gpu > 0));
    });

    [Fact]
    public void A_bundle_closed_while_it_loads_leaves_nothing_behind() => Fresh.Game(static game =>
    {
        AssetBundle bundle = Open(game, "ui/beach", Atlas(), ("beach_0.png", s_page));
        Task<SpriteAtlas?> load = bundle.LoadAsync<SpriteAtlas>("beach");
        // No frame runs between the two calls, so the load is still under way. It has to end with
        // null, not with an exception, and the sprite must stay unloaded.
        bundle.Unload();
        game.RunUntil(() => load.IsCompleted);
        Assert.Null(load.Result);
        Assert.False(Sprite.Named("shell").Loaded);
    });

    [Fact]
    public void A_damaged_file_in_a_bundle_is_named_and_loads_nothing() => Fresh.Game(static game =>
    {
        // The cases in order: the page is missing, is cut by 30 bytes, is no picture at all; the
        // atlas line ends too early; the line is complete but speaks of page 0 in an atlas that
        // lists no page.
        game.Platform.Gpu.NeedsPixels = true;
        (string Missing, (string, byte[])[] Files)[] cases =
        [
            ("beach_0.png", [Atlas()]),
            ("beach_0.png", [Atlas(), ("beach_0.png", s_page[..^30])]),
            ("beach_0.png", [Atlas(), ("beach_0.png", [1, 2, 3])]),
            ("beach.atlas", [("beach.atlas", "shell 0 1"u8.ToArray())]),
            ("beach.atlas", [("beach.atlas", "shell 0 1 2 0 0 2 4 3 5 0 0 0 0"u8.ToArray())]),
        ];
        foreach ((string missing, (string, byte[])[] files) in cases)
        {
            AssetBundle bundle = Open(game, "ui/beach", files);
            var error = Assert.Throws<InvalidDataException>(() => bundle.Load<SpriteAtlas>("beach"));
            // Bundle and file are both named, since many bundles may have files of the same name.
            Assert.Contains("ui/beach", error.Message);
            Assert.Contains(missing, error.Message);
            // An atlas that fails halfway must not leave its sprite marked as loaded.
            Assert.False(Sprite.Named("shell").Loaded);
        }
    });

    [Fact]
    public void A_picture_that_ends_early_is_told_and_the_game_goes_on_without() => Fresh.Game(static game =>
    {
        game.Platform.Gpu.NeedsPixels = true;
        byte[] pixels = new byte[64 * 64 * 4];
        // Noise can hardly be compressed, so the file stays near 16 kB and loses only its end by
        // the cut of 1000 bytes. A plain picture might shrink to less than that.
        new Random(1).NextBytes(pixels);
        Open(game, "ui/beach", Atlas(), ("beach_0.png", Texture.Png(64, 64, pixels)[..^1000])).Load<SpriteAtlas>("beach");
        // Load itself succeeds here, and the damage shows when the points are read later. No frame
        // runs while waiting, so the error line has to come from another thread.
        Assert.True(SpinWait.SpinUntil(() => game.ErrorLines.Count > 0, TimeSpan.FromSeconds(60)));
        Assert.Contains("ui/beach/beach_0.png", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void Materials_are_read_line_by_line() => Fresh.Game(static game =>
    {
        AssetBundle bundle = Open(game, "ui/beach", ("wet.mat", "kind Tint\ncolor 0000FF80  # the sea\n"u8.ToArray()), ("odd.mat", "color FFFFFF\nkind 3"u8.ToArray()));
        Material wet = bundle.Load<Material>("wet")!;
        Assert.Equal((MaterialKind.Tint, new Color(0, 0, 1, 128 / 255f)), (wet.Kind, wet.Color));
        Assert.Contains("ui/beach/odd.mat(2)", Assert.Throws<InvalidDataException>(() => bundle.Load<Material>("odd")).Message);
    });

    [Fact]
    public void A_damaged_archive_is_named_and_opens_nothing() => Fresh.Game(static game =>
    {
        // The last byte is cut off. Open isn't used here, as it would read Result and throw.
        game.Platform.Package.Write("bundles/ui/beach", BundleArchive.Write([("a.txt", new byte[9])]).AsSpan()[..^1]);
        Task<AssetBundle> open = AssetBundle.Open("ui/beach", game.Platform.Package, "bundles/ui/beach");
        game.RunUntil(() => open.IsCompleted);
        // A task wraps its error in an AggregateException, so the real one is the inner exception.
        Assert.Contains("ui/beach", Assert.IsType<InvalidDataException>(open.Exception!.InnerException).Message);
        Assert.Null(Assets.Find<TextAsset>("a"));
    });

    /// <summary>
    /// Puts the sprite into the scene at a scale of PixelsPerUnit. Callers switch the returned
    /// object on and off to decide whether somebody looks at the picture.
    /// </summary>
    static SceneObject Draw(string sprite)
    {
        SceneObject item = new(sprite);
        item.Transform.LocalScale = new(SpriteRenderer.PixelsPerUnit);
        item.Add<SpriteRenderer>().Sprite = Sprite.Named(sprite);
        return item;
    }

    /// <summary>Another thread reads it.</summary>
    static void AwaitPicture(TestGame game, Texture page) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // Textures are made in frames, so each try has to run one; waiting alone would end in the
        // timeout.
        game.Frame();
        return page.Gpu > 0;
    }, TimeSpan.FromSeconds(20)));

    /// <summary>
    /// The page is given as 4 by 8 points whatever picture a test puts beside it; the tests with
    /// large pictures use the same atlas.
    /// </summary>
    static (string, byte[]) Atlas(string sprite = "shell") => ("beach.atlas", Encoding.UTF8.GetBytes(new AtlasFile(
        [new("beach_0.png", 4, 8)], [new(sprite, 0, 1, 2, new(0, 1, 2, 4), new(3, 5), default)]).Write()));

    static byte[] Archive(params (string Path, byte[] Bytes)[] files) =>
        BundleArchive.Write(files.Select(static file => (file.Path, (ReadOnlyMemory<byte>)file.Bytes)));

    /// <summary>
    /// The name serves as the path in the package too. The game runs until the task is done, so
    /// Result doesn't block; if opening failed, Result throws an AggregateException.
    /// </summary>
    static AssetBundle Open(TestGame game, string name, params (string Path, byte[] Bytes)[] files)
    {
        game.Platform.Package.Write(name, Archive(files));
        Task<AssetBundle> open = AssetBundle.Open(name, game.Platform.Package, name);
        game.RunUntil(() => open.IsCompleted);
        return open.Result;
    }
}
