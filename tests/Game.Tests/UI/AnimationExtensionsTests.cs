/*
 * Checks the playing of clips: the chained calls that begin with CustomPlay, the posing of single
 * frames, clips kept in step, and bones that blend from one clip into another. The clips are short
 * texts written into a bundle by the test, so each expected position can be worked out from them.
 * Plays with callbacks or a delay move on only in AnimationExtensions.Update, which Run calls
 * after each frame. The tests of bones and of clips in step need just the game's own frames.
 */
using System.Numerics;
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class AnimationExtensionsTests
{
    /// <summary>A player for the clips "nod" and "turn" of the bundles, which move it 60 and 30 to the right in as many frames.</summary>
    static ClipPlayer Frog()
    {
        AssetBundle.Open("test", new("test", BundleArchive.Write([
            ("nod.clip", Encoding.UTF8.GetBytes(". x 0 0; 60 60 linear")),
            ("turn.clip", Encoding.UTF8.GetBytes(". x 0 0; 30 30 linear")),
        ])));
        return new SceneObject("Frog").Add<ClipPlayer>();
    }

    /// <summary>
    /// The frames of a clip are sixtieths of a second, but the expected numbers fit game frames of
    /// 1/64. So 64 rounds are one second, in which "nod" runs its whole length.
    /// </summary>
    static void Run(TestGame game, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            AnimationExtensions.Update();
        }
    }

    [Fact]
    public void The_end_is_told_a_frame_after_the_clip_has_run_its_length() => Fresh.Game(static game =>
    {
        ClipPlayer frog = Frog();
        int ended = 0, second = 0;
        frog.CustomPlay("nod").OnComplete(() => ended++).Start();
        Run(game, 64);
        // After one second the clip has arrived, but its end is told only in the next round.
        Assert.Equal((0, 60f), (ended, frog.Transform.LocalPosition.X));
        Run(game, 1);
        Assert.Equal(1, ended);

        // A new play takes the place of the old one, and one that is forgotten goes on without a word.
        frog.CustomPlay("nod").OnComplete(() => ended++).Start();
        frog.CustomPlay("turn").OnComplete(() => second++).Start();
        // 80 rounds are 1.25 seconds, enough for either clip, so a callback that is still missing
        // won't come.
        Run(game, 80);
        Assert.Equal((1, 1), (ended, second));
        frog.CustomPlay("nod").OnComplete(() => ended++).Start();
        frog.ClearPlayCallback();
        Run(game, 80);
        Assert.Equal((1, 60f), (ended, frog.Transform.LocalPosition.X));
    });

    /// <summary>
    /// The delay of .5 takes 32 rounds. After 31 the player is still off, and after 64 the clip has
    /// run for half a second and stands at 30.
    /// </summary>
    [Fact]
    public void A_delayed_play_keeps_its_player_still() => Fresh.Game(static game =>
    {
        ClipPlayer frog = Frog();
        frog.CustomPlay("nod").SetDelay(.5f).Start();
        Run(game, 31);
        Assert.Equal((false, 0f), (frog.Enabled, frog.Transform.LocalPosition.X));
        Run(game, 33);
        Assert.Equal((true, 30f), (frog.Enabled, MathF.Round(frog.Transform.LocalPosition.X)));
    });

    /// <summary>
    /// Whoever waits for the end must hear of it even if the clip doesn't exist or the player is
    /// destroyed during its delay. Two frames are enough, though the delay is 5 seconds.
    /// </summary>
    [Fact]
    public void What_is_missing_or_gone_ends_at_once() => Fresh.Game(static game =>
    {
        ClipPlayer frog = Frog(), gone = new SceneObject("Gone").Add<ClipPlayer>();
        List<string> ended = [];
        frog.CustomPlay("hop").OnComplete(() => ended.Add("hop")).Start();
        gone.CustomPlay("nod").SetDelay(5).OnComplete(() => ended.Add("gone")).Start();
        gone.Object.Destroy();
        Run(game, 2);
        Assert.Equal(["hop", "gone"], ended);
        Assert.EndsWith("not found hop", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void Clips_can_be_posed() => Fresh.Game(static game =>
    {
        ClipPlayer frog = Frog();
        frog.SetToFrame("nod", 30);
        Assert.Equal(30, frog.Transform.LocalPosition.X);
        // The clip ends at frame 60, and a later frame gives its last pose.
        frog.SetToFrame("nod", 90);
        Assert.Equal(60, frog.Transform.LocalPosition.X);
        frog.ResetAnimation("nod");
        frog.ResetAnimation("hop");
        frog.ResetAnimation("");
        Assert.Equal((0, false), (frog.Transform.LocalPosition.X, frog.IsPlaying()));
        Assert.Equal(2, game.ErrorLines.Count);
    });

    [Fact]
    public void A_play_tells_of_its_start_and_of_a_moment_and_may_start_others_then() => Fresh.Game(static game =>
    {
        ClipPlayer frog = Frog(), fly = new SceneObject("Fly").Add<ClipPlayer>();
        List<string> told = [];
        // "turn" lasts 30 / 60 = .5 seconds, so a moment at .6 would never come and is refused.
        Assert.Throws<ArgumentOutOfRangeException>(() => frog.CustomPlay("turn").OnTimeAction(.6f, static () => { }));
        AnimationExtensions.AnimationItem nod = frog.CustomPlay("nod").SetDelay(.25f);
        nod.OnStart(() => told.Add("start")).OnTimeAction(.4f, () =>
        {
            told.Add($"{frog.GetTime("nod"):0.0} {frog.GetTime("turn")}");
            // Starts another play from within a callback, while Update is still at work on the
            // plays.
            fly.CustomPlay("turn").OnComplete(() => told.Add("fly")).Start();
        }).OnComplete(() => told.Add("end")).Start();
        float start = nod.GetStartTime();
        // Still in its delay, the play isn't running, but its times are known already: the moment
        // .4 after the start, and the end one second after it.
        Assert.Equal((false, start + .4f, start + 1), (nod.IsPlaying(), nod.GetTimeActionTime(), nod.GetCompleteTime()));
        Run(game, 100);
        // The moment has passed and is now given as -1.
        Assert.Equal((true, -1f), (nod.IsPlaying(), nod.GetTimeActionTime()));
        // "fly" begins at .4 and takes .5, so it ends at .9, shortly before "nod" at 1.
        Assert.Equal(["start", "0.4 0", "fly", "end"], told);
        // A scale of 2 makes the clip last twice as long: one second brings it to 30, not 60.
        frog.SetTimeScale(2);
        frog.Play("nod");
        Run(game, 64);
        Assert.Equal(30, frog.Transform.LocalPosition.X, 1f);
        frog.SetToEnd("nod");
        Assert.Equal(60, frog.Transform.LocalPosition.X);
    });

    /// <summary>
    /// The second player begins .3 seconds later, and the first is switched off for a while, yet
    /// both have to stand at the same place of the loop.
    /// </summary>
    [Fact]
    public void Equal_clips_move_in_step_whenever_they_began() => Fresh.Game(static game =>
    {
        AssetBundle.Open("sea", new("sea", BundleArchive.Write([("wave.clip", ". x 0 0; 60 60 linear\nloop"u8.ToArray())])));
        ClipPlayer Wave(bool playerFirst)
        {
            // Off until the player has its clip, and the two components are added in either order,
            // as neither may depend on being first.
            var wave = new SceneObject("Wave", active: false);
            if (playerFirst)
                wave.Add<ClipPlayer>();
            wave.Add<AnimSyncPlayTime>();
            wave.GetOrAdd<ClipPlayer>().Default = Engine.Assets.Find<Clip>("wave");
            wave.SetActive(true);
            return wave.Get<ClipPlayer>()!;
        }
        ClipPlayer first = Wave(playerFirst: true);
        game.Seconds(.3f);
        ClipPlayer second = Wave(playerFirst: false);
        game.Seconds(.3f);
        Assert.Equal(first.Position, second.Position, .001f);
        first.Object.SetActive(false);
        game.Seconds(.3f);
        first.Object.SetActive(true);
        game.Seconds(.3f);
        Assert.Equal(first.Position, second.Position, .001f);
        // Two players that stand still would be equal too.
        Assert.NotEqual(0, first.Position);
    });

    /// <summary>
    /// Arm goes from 0 to 64 in a second, Hat stands at 32, and a change of clip is blended over
    /// half a second. The steps build on each other, so their order matters.
    /// </summary>
    [Fact]
    public void Bones_go_from_one_clip_into_another() => Fresh.Game(static game =>
    {
        AssetBundle.Open("bones", new("bones", BundleArchive.Write([
            ("waits.clip", "Arm x 0 0; 60 64 linear"u8.ToArray()),
            ("waves.clip", "Hat y 0 32\nlength 60"u8.ToArray()),
        ])));
        var person = new SceneObject("Person");
        Transform arm = new SceneObject("Arm", person.Transform).Transform, hat = new SceneObject("Hat", person.Transform).Transform;
        person.Add<ClipPlayer>();
        person.Add<SkeletonGraphic>().mixSeconds = .5f;
        TaskRoleAnim role = person.Add<TaskRoleAnim_SkeletonGraphic>();
        (string Clip, bool Loop, float Seconds, float Arm, float Hat)[] steps =
        [
            ("waits", true, .75f, 48, 0),
            ("waits", true, 1.25f, 16, 0),
            ("waits", false, 1.25f, 64, 0),
            ("waves", false, .25f, 32, 16),
            ("waves", false, .75f, 0, 32),
            ("dances", false, .25f, 0, 32),
        ];
        foreach (var (clip, loop, seconds, armAt, hatAt) in steps)
        {
            role.PlayAnim(clip, loop);
            game.Seconds(seconds);
            Assert.Equal((clip, armAt, hatAt), (clip, MathF.Round(arm.LocalPosition.X), MathF.Round(hat.LocalPosition.Y)));
        }
        Assert.Single(game.ErrorLines);
    });

    /// <summary>
    /// The figure grows after its bones are set up, which moves its upper edge 100 further from the
    /// middle. The clip moves Hat only in x, so its y has to stay 20 below that edge.
    /// </summary>
    [Fact]
    public void Bones_stay_at_their_anchors_when_the_figure_gets_another_size() => Fresh.Game(static game =>
    {
        AssetBundle.Open("bones", new("bones", BundleArchive.Write([("waits.clip", "Hat x 0 0; 60 10"u8.ToArray())])));
        var person = new SceneObject("Person", rect: true);
        person.Rect.Size = new(100);
        RectTransform hat = new SceneObject("Hat", person.Transform, rect: true).Rect;
        (hat.AnchorMin, hat.AnchorMax, hat.AnchoredPosition) = (new(.5f, 1), new(.5f, 1), new(0, -20));
        person.Add<ClipPlayer>();
        SkeletonGraphic bones = person.Add<SkeletonGraphic>();
        person.Rect.Size = new(300);
        bones.SetAnimation("waits", loop: false);
        game.Seconds(2);
        Assert.Equal(new Vector2(10, -20), hat.AnchoredPosition);
    });
}
