/*
 * Checks animation clips from their text to the objects they move. Read turns text into a Clip,
 * and Build puts two of them on a small tree whose ClipPlayer the tests play, stop, pose and wind
 * while the game's time passes. Times in the text count sixtieths of a second, so a key at 30 is
 * reached after half a second. The last test needs no game, since mistakes are already found on
 * reading.
 */
using System.Numerics;
using System.Text;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Motion;

public class ClipTests
{
    /// <summary>
    /// The folder and the name given here come back in the messages about mistakes, as
    /// "ui/test/bad.clip".
    /// </summary>
    static Clip Read(string name, string text) =>
        (Clip)AssetKinds.Read(new("ui/test", name + ".clip", Encoding.UTF8.GetBytes(text), static _ => default));

    /// <summary>An object at 100,50 with a child "Icon" and the clips "jump" (a second) and "spin" (half a second, again and again).</summary>
    static ClipPlayer Build()
    {
        var item = new SceneObject("Item", rect: true);
        item.Rect.AnchoredPosition = new(100, 50);
        new SceneObject("Icon", item.Transform, rect: true).Add<Image>().FillAmount = 0;
        var player = item.Add<ClipPlayer>();
        player.Clips.Add(Read("jump", """
            # Up and down again.
            . y 0 0; 30 40 linear; 60 0 linear
            . scale 0 1; 60 2 .5 linear
            Icon alpha 0 0; 60 1 linear
            Icon sprite 0 acorn; 30 oak
            Icon active 0 true; 45 false; 60 true
            """));
        player.Clips.Add(Read("spin", "length 30\nloop\nIcon angle 0 0; 30 360 linear"));
        return player;
    }

    [Fact]
    public void A_clip_moves_what_its_tracks_name() => Fresh.Game(static game =>
    {
        ClipPlayer player = Build();
        (SceneObject item, SceneObject icon) = (player.Object, player.Object.At("Icon")!);
        int ended = 0;
        // Names are matched without regard to case, for the clip is called "jump".
        Assert.True(player.Play("Jump", () => ended++));
        // The first pose is there before any time has passed, including a CanvasGroup for the
        // alpha track, which Build does not ask for.
        Assert.Equal((100, 50, 0f), (item.Rect.AnchoredPosition.X, item.Rect.AnchoredPosition.Y, icon.Get<CanvasGroup>()!.Alpha));
        game.Seconds(.25f);
        // Playing the clip that already runs neither starts it over nor drops the callback given
        // before: ended still becomes 1 at the end.
        Assert.True(player.Play("jump"));   // goes on
        // At a quarter of a second the clip is at 15 of 60: y is halfway to 40, which makes 50 +
        // 20, and alpha is a quarter of its way. The sprite has no values in between and stays
        // until its next key at 30.
        Assert.Equal((70, .25f, "acorn"), (item.Rect.AnchoredPosition.Y, icon.Get<CanvasGroup>()!.Alpha, icon.Get<Image>()!.Sprite!.Name));
        Assert.Equal((1.25f, .875f, .25f), (item.Transform.LocalScale.X, item.Transform.LocalScale.Y, player.Position));
        game.Seconds(.5f);
        Assert.Equal((false, "oak", 0), (icon.ActiveSelf, icon.Get<Image>()!.Sprite!.Name, ended));
        game.Seconds(.25f);
        // The clip leaves its last values in place, so the scale stays at 2 and does not go back
        // to 1.
        Assert.Equal((true, 50, 2, false, 1), (icon.ActiveSelf, item.Rect.AnchoredPosition.Y, item.Transform.LocalScale.X, player.IsPlaying(), ended));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Loops_speeds_and_poses() => Fresh.Game(static game =>
    {
        ClipPlayer player = Build();
        Transform icon = player.Object.At("Icon")!.Transform;
        player.Play("spin");
        game.Seconds(.625f);
        // A round takes half a second, so .625 is .125 into the second one, a quarter of the full
        // turn.
        Assert.Equal((90, "spin"), (icon.LocalAngles.Z, player.Playing));
        player.Speed = -.5f;
        game.Seconds(.5f);
        // Half a second at half speed backwards takes .25 from .125. The -.125 wraps round to
        // .375, three quarters of the turn.
        Assert.Equal((270, .375f), (icon.LocalAngles.Z, player.Position));
        // A position beyond the end wraps as well: 2.25 is four rounds and .25, which is half a
        // turn. The pose follows without waiting for a frame.
        player.Position = 2.25f;
        Assert.Equal(180, icon.LocalAngles.Z);
        // Pose ends what is playing and holds its own moment, so the second that passes afterwards
        // changes nothing.
        player.Pose("jump", .5f);
        game.Seconds(1);
        Assert.Equal((90, false), (player.Object.Rect.AnchoredPosition.Y, player.IsPlaying()));
    });

    [Fact]
    public void Motion_counts_from_where_others_put_the_object() => Fresh.Game(static game =>
    {
        ClipPlayer player = Build();
        RectTransform item = player.Object.Rect;
        player.Play("jump");
        game.Seconds(.25f);
        player.Stop();
        player.Play("jump");
        Assert.Equal(50, item.AnchoredPosition.Y);   // stopped on its way, it still knows where it stood
        // A position set from outside during play becomes the new base, and at the clip's middle
        // the track adds its 40 to the 500.
        item.AnchoredPosition = new(0, 500);
        game.Seconds(.5f);
        Assert.Equal(540, item.AnchoredPosition.Y);
        game.Seconds(.5f);
        item.LocalScale = default;
        player.Pose("jump", 0);
        // Position tracks add to the base, but scale tracks set their value, or a scale of zero
        // would have stayed zero. They write x and y alone, so z keeps the 0 it was given.
        Assert.Equal((new Vector2(0, 500), new Vector3(1, 1, 0)), (item.AnchoredPosition, item.LocalScale));
    });

    [Fact]
    public void Every_play_ends() => Fresh.Game(static game =>
    {
        (string What, string Clip, Action<ClipPlayer> Act)[] cases =
        [
            ("missing", "nothing", static _ => { }),
            ("stopped", "spin", static player => player.Stop()),
            ("another clip", "jump", static player => player.Play("spin")),
            ("posed", "jump", static player => player.Pose("spin", 0)),
            ("hidden", "spin", static player => player.Object.SetActive(false)),
            ("destroyed", "jump", static player => player.Object.Destroy()),
            ("hidden from the start", "jump", static player => player.Object.SetActive(false)),
        ];
        // However a play ends, its callback runs once, and in the next frame rather than within
        // the call that ended it. That also holds for a clip that is not found, although Play
        // returns false then, and for an object that was inactive before Play.
        foreach (var (what, clip, act) in cases)
        {
            ClipPlayer player = Build();
            if (what == "hidden from the start")
                act(player);
            int ended = 0;
            Assert.Equal((what, clip != "nothing"), (what, player.Play(clip, () => ended++)));
            act(player);
            Assert.Equal((what, 0), (what, ended));
            game.Frame();
            Assert.Equal((what, 1), (what, ended));
            // Longer than either clip, so a second callback at the natural end would be noticed.
            game.Seconds(1.5f);
            Assert.Equal((what, 1), (what, ended));
        }
        Build().Play("nothing");
        // Two players have asked for the missing clip by now, in the loop and just above, yet
        // there is one warning.
        Assert.Single(game.Platform.Lines(LogLevel.Warning), static line => line.Contains("nothing"));
    });

    [Fact]
    public void Ends_may_play_other_clips_again() => Fresh.Game(static game =>
    {
        (ClipPlayer first, ClipPlayer second) = (Build(), Build());
        first.Play("jump");
        second.Play("jump", () => first.Play("jump"));
        game.Seconds(1.5f);
        // Both clips end after a second, and the callback starts the first one again. It stands at
        // .5 half a second later, so the new play was not swept away with the end of the old one.
        Assert.Equal((.5f, false), (first.Position, second.IsPlaying()));
    });

    [Fact]
    public void The_default_plays_whenever_the_object_is_switched_on() => Fresh.Game(static game =>
    {
        ClipPlayer player = Build();
        player.Default = player.Find("spin");
        player.Object.SetActive(false);
        player.Object.SetActive(true);
        Assert.True(player.IsPlaying("spin"));
        // AutoPlay decides whether being switched on starts the default; being switched off had
        // already ended the play before.
        player.AutoPlay = false;
        player.Object.SetActive(false);
        player.Object.SetActive(true);
        Assert.False(player.IsPlaying());
    });

    [Theory]
    [InlineData(2, "not a number", "loop\nlength long")]
    [InlineData(1, "neither", "Icon scale")]
    [InlineData(1, "not one of Position", "Icon size 0 1")]
    [InlineData(3, "not a number", "loop\n\n. x 0 much")]
    [InlineData(1, "not one of Linear", ". x 0 1; 5 1 fast")]
    [InlineData(1, "Key 2 is not later", ". x 5 1; 5 2")]
    [InlineData(1, "not a colour", ". colour 0 green")]
    [InlineData(1, "true or false", ". active 0 1")]
    [InlineData(1, "A track needs a key", ". x ;")]
    public void A_mistake_is_told_with_file_and_line(int line, string what, string text)
    {
        string message = Assert.Throws<InvalidDataException>(() => Read("bad", text)).Message;
        Assert.StartsWith($"ui/test/bad.clip({line}): ", message);
        Assert.Contains(what, message);
    }
}
