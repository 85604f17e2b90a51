/*
 * Checks that a video player shows numbered pictures at its rate and tells its listeners how the
 * film went. Build puts four sprites into a bundle, makes a player for them and collects its
 * events in a list; the tests then prepare, play or hide the player and compare that list after
 * some frames.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Motion;

public class VideoTests
{
    /// <summary>A film of four pictures and half a second.</summary>
    static (VideoPlayer Player, List<string> Told) Build(TestGame game)
    {
        // All four entries show the same single pixel; only their names, film1 to film4, tell them
        // apart.
        string atlas = new AtlasFile([new("film_0.png", 1, 1)],
            [.. Enumerable.Range(1, 4).Select(static i => new AtlasFile.Entry("film" + i, 0, 0, 0, new(0, 0, 1, 1), new(1, 1), default))]).Write();
        AssetBundle.Open("ui/film", new BundleArchive("ui/film", BundleArchive.Write(
            [("film.atlas", System.Text.Encoding.UTF8.GetBytes(atlas)), ("film_0.png", Texture.Png(1, 1, new byte[4]))]))).Load<SpriteAtlas>("film");
        var player = new SceneObject("VideoPlayer", rect: true).Add<VideoPlayer>();
        (player.Pictures, player.Rate) = ("film", 8);
        List<string> told = [];
        player.Prepared += () => told.Add("prepared");
        player.Ended += () => told.Add("ended");
        return (player, told);
    }

    [Fact]
    public void A_film_is_prepared_played_and_ended() => Fresh.Game(static game =>
    {
        (VideoPlayer player, List<string> told) = Build(game);
        player.Prepare();
        // The length, 4 pictures / 8 a second, is known at once, but the event waits for a later
        // frame.
        Assert.Equal((.5f, 0), (player.Length, told.Count));
        game.Frame();
        player.Play();
        game.Seconds(.3f);
        // .3 s * 8 = 2.4, so two pictures are over and the third shows.
        Assert.Equal(("film3", "prepared"), (player.Object.Get<Image>()!.Sprite!.Name, Assert.Single(told)));
        game.Seconds(.5f);
        Assert.Equal((false, "film4"), (player.IsPlaying, player.Object.Get<Image>()!.Sprite!.Name));
        Assert.Equal(["prepared", "ended"], told);
    });

    [Fact]
    public void A_film_that_can_not_go_on_ends_or_fails() => Fresh.Game(static game =>
    {
        (VideoPlayer player, List<string> told) = Build(game);
        player.Play();
        game.Frame();
        // Hiding ends a running film, and playing while hidden ends at once, so whoever waits for
        // the end is not left waiting.
        player.Object.SetActive(false);
        game.Frame();
        player.Play();
        game.Frame();
        Assert.Equal(["ended", "ended"], told);

        player.Object.SetActive(true);
        player.Pictures = "nothing";
        player.Prepare();
        game.Frame();
        // Without a listener to Failed, missing pictures were told as an end; with one, the
        // message comes instead.
        player.Failed += told.Add;
        player.Prepare();
        game.Frame(2);
        Assert.Equal(["ended", "ended", "ended", "There are no pictures \"nothing1\" and so on."], told);
    });
}
