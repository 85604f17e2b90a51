/*
 * Follows a single UIAgileObject as it plays a preset: the order of its steps, the end callback,
 * stopping, repeating, goals, resets and the plays it sets off in others. Player loads a preset
 * named "go" from the given steps and returns a frog at zero, and default steps carry it 64 to the
 * right in a second, so its position tells how many steps have counted. Callbacks are set before
 * Play and write into s_told.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class UIAgileObjectTests
{
    /// <summary>
    /// Shared by the static lambdas. A test expects it empty at its start and clears it between
    /// parts.
    /// </summary>
    static readonly List<string> s_told = [];

    static UIAgileObject Player(TestGame game, params AgileData[] steps)
    {
        Presets.Load(game, Presets.Of("go", steps));
        return new SceneObject("Frog").Add<UIAgileObject>();
    }

    static Action Tell(string what) => () => s_told.Add(what);

    [Fact]
    public void Steps_follow_each_other() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a"), Presets.Move("b", static move => move.dely = .5f), Presets.Move("c"));
        frog.OnSubItemComplete(step => s_told.Add($"step {step}")).OnAllComplete(Tell("end")).Play("go");
        game.Seconds(1.1f);
        Assert.Equal(["step 1"], s_told);
        // Step b waits .5 s before it moves, so at 1.1 s the frog still stands where a left it.
        Assert.Equal((64f, UIAgileObject.AnimState.Playing, 1), (frog.Transform.LocalPosition.X, frog.State, UIAgileObject.GetPlayingAgileCount()));
        game.Seconds(2.6f);
        // The steps end at 1, 2.5 and 3.5 s. The step handler has heard of the first one alone,
        // and the end follows.
        Assert.Equal(["step 1", "end"], s_told);
        Assert.Equal((192f, UIAgileObject.AnimState.Played, 0), (frog.Transform.LocalPosition.X, frog.State, UIAgileObject.GetPlayingAgileCount()));
    });

    [Fact]
    public void A_step_that_only_goes_round_and_round_gives_way_to_the_next() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a", static move => move.type = Style.Loop), Presets.Move("b"));
        frog.OnAllComplete(Tell("end")).Play("go");
        game.Seconds(.5f);
        Assert.Empty(s_told);
        game.Seconds(1);
        // Over after 1.5 s: the loop does not hold up the second step for its own second. It adds
        // nothing to the way either, so 64 is left.
        Assert.Equal(["end"], s_told);
        Assert.Equal(64, frog.Transform.LocalPosition.X);
    });

    [Fact]
    public void A_way_bends_as_seen_from_where_the_object_stood() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a", static move => (move.useCurve, move.from, move.to, move.curveMoves) = (true, new(-100, 0, 0), new(100, 0, 0), new(0, 80, 0))));
        frog.Play("go");
        game.Seconds(.5f);
        Assert.InRange(frog.Transform.LocalPosition.X, -8, 8);   // symmetrical
        // The bend point lies 80 up, and half way along the curve reaches half of that, 40.
        Assert.InRange(frog.Transform.LocalPosition.Y, 36, 44);
    });

    [Fact]
    public void What_is_missing_or_out_of_sight_is_over_in_the_next_frame() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a"), Presets.Move("b"));
        frog.OnAllComplete(Tell("missing")).Play("hop");
        // A missing preset is not told of inside Play but a frame later, so the caller can finish
        // its own work first.
        Assert.Empty(s_told);
        game.Frame(2);
        frog.OnAllComplete(Tell("still missing")).Play("hop");
        game.Frame(2);
        // Asked for twice, the missing name is warned of once.
        Assert.Single(game.Platform.Lines(LogLevel.Warning), static line => line.Contains("hop is null!"));

        frog.Object.SetActive(false);
        frog.OnAllComplete(Tell("hidden")).Play("go");
        game.Frame(2);
        Assert.Equal(["missing", "still missing", "hidden"], s_told);
        // A hidden object skips the motion and lands where both steps would have taken it: 2 * 64.
        Assert.Equal(128, frog.Transform.LocalPosition.X);
    });

    [Fact]
    public void Switching_the_object_off_completes_all_steps() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a"), Presets.Move("b"), Presets.Move("c"));
        // The handler calls Stop while the steps are being completed. That must not tell the end
        // twice or leave steps out.
        frog.OnSubItemComplete(_ => frog.Stop()).OnAllComplete(Tell("off")).Play("go");
        game.Seconds(.5f);
        frog.Object.SetActive(false);
        Assert.Equal(["off"], s_told);
        // All three steps count, 3 * 64 = 192, although half of the first had been played.
        Assert.Equal((192f, 0), (frog.Transform.LocalPosition.X, UIAgileObject.GetPlayingAgileCount()));

        // One that goes on for ever, by its own callback, does not keep the frame.
        void Again() => frog.OnAllComplete(Again).Play("go");
        frog.Object.SetActive(true);
        Again();
        game.Frame();
        // Switching off completes the play, and its callback starts the next one on the inactive
        // object. The call has to return all the same and not go round for ever.
        frog.Object.SetActive(false);
        frog.Object.Destroy();
        game.Frame(3);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Motion_without_end_is_not_waited_for_and_leaves_nothing_behind() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a", static move =>
            (move.type, move.curve) = (Style.Loop, new(new(0, 0), new(.5f, 1), new(1, 0)))));
        frog.OnAllComplete(Tell("at once")).Play("go");
        // The end is told inside Play, as there is nothing to wait for, and a looping object is
        // not counted among those playing.
        Assert.Equal(["at once"], s_told);
        Assert.Equal((UIAgileObject.AnimState.Looping, 0), (frog.State, UIAgileObject.GetPlayingAgileCount()));
        game.Seconds(3.5f);
        Assert.Equal(64, frog.Transform.LocalPosition.X, .5f);
        frog.Stop();
        // Stopping takes back the way of the loop, wherever in its round it was.
        Assert.Equal(0, frog.Transform.LocalPosition.X);
    });

    [Fact]
    public void A_busy_object_goes_on_or_completes_and_everybody_hears_of_it() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("a"));
        frog.OnAllComplete(Tell("first")).Play("go");
        game.Seconds(.5f);
        frog.OnAllComplete(Tell("refused")).Play("go");
        game.Seconds(.55f);
        // The second Play does not start the motion again; its callback joins the running one and
        // both are told at the end.
        Assert.Equal(["first", "refused"], s_told);
        Assert.Equal(64, frog.Transform.LocalPosition.X);

        s_told.Clear();
        // With repeat enabled a new Play completes the old one first. From 64 the old play is
        // taken to 128, and the new one ends at 192.
        frog.EnableRepeat().OnAllComplete(Tell("old")).Play("go");
        game.Seconds(.5f);
        frog.OnAllComplete(Tell("new")).Play("go");
        Assert.Equal(["old"], s_told);
        game.Seconds(1.05f);
        Assert.Equal(["old", "new"], s_told);
        Assert.Equal(192, frog.Transform.LocalPosition.X);

        // Stopped on its way it says nothing, and flies on from there.
        s_told.Clear();
        frog.OnAllComplete(Tell("dropped")).Play("go");
        game.Seconds(.5f);
        // Without completion it stays half way, 192 + 32 = 224, and the callback is dropped for
        // good, not kept for the next play.
        frog.Stop(execComplete: false);
        Assert.Equal(224, frog.Transform.LocalPosition.X, 1f);
        frog.OnAllComplete(Tell("aimed again")).Play("go");
        game.Seconds(1.05f);
        Assert.Equal(["aimed again"], s_told);
    });

    [Fact]
    public void It_flies_through_the_places_that_were_asked_for() => Fresh.Game(static game =>
    {
        UIAgileObject frog = Player(game, Presets.Move("burst", static move => move.duration = .25f), Presets.Move("fly", static move => move.posType = MoveType.MoveToTarget));
        frog.Transform.SetParent(new SceneObject("Pond") { Transform = { LocalPosition = new(1000, 0, 0) } }.Transform);
        // Places are given in the world and not relative to the pond at 1000. The start is taken
        // up at once, before Play.
        frog.MoveFromTo(new(10, 20, 0), new(300, 400, 0)).ThenMoveTo(new(500, 600, 0));
        Assert.Equal(new(10, 20, 0), frog.Transform.Position);
        frog.Play("go");
        game.Seconds(.3f);
        // The burst ends at 10 + 64 = 74 after .25 s, so at .3 s the flight to its goal has just
        // begun.
        Assert.InRange(frog.Transform.Position.X, 74, 110);
        game.Seconds(1.05f);
        Assert.Equal(new(500, 600, 0), frog.Transform.Position);

        frog.Play("go");
        game.Seconds(.5f);
        // The goals were used up by the first play. Without new ones the step reports an error and
        // the play still comes to its end.
        Assert.EndsWith("go:fly 没有设置 to 目标!", Assert.Single(game.ErrorLines));
        Assert.Equal(UIAgileObject.AnimState.Played, frog.State);
    });

    [Fact]
    public void It_is_put_back_where_it_was() => Fresh.Game(static game =>
    {
        var fade = new AgileData { name = "fade", useAlpha = true, alphaData = new() { duration = .5f, from = 1, to = 0 } };
        UIAgileObject frog = Player(game, fade, Presets.Move("a"));
        var eye = new SceneObject("Eye", frog.Transform).Add<SpriteRenderer>();
        eye.Color = new(1, 0, 0, .75f);
        frog.ResetOriginal().Play("go");
        game.Seconds(.55f);
        Assert.Equal(0, eye.Color.A);
        game.Seconds(1.05f);
        // ResetOriginal brings back the place and the colour, the alpha of .75 included, and
        // covers the renderer on the child. The plain play that follows leaves 64 and a faded eye.
        Assert.Equal((default, new Color(1, 0, 0, .75f)), (frog.Transform.LocalPosition, eye.Color));
        frog.Play("go");
        game.Seconds(1.6f);
        Assert.Equal((64f, 0f), (frog.Transform.LocalPosition.X, eye.Color.A));

        // A window begins each step as it was at first.
        frog.fixOriginal = true;
        frog.Transform.LocalPosition = default;
        frog.Play("go");
        game.Seconds(1.6f);
        frog.Play("go");
        game.Seconds(1.6f);
        // Two plays would add up to 128, but fixOriginal makes the second begin from the first
        // place again.
        Assert.Equal(64, frog.Transform.LocalPosition.X);
    });

    [Fact]
    public void A_flash_belongs_to_one_object() => Fresh.Game(static game =>
    {
        var flash = new AgileData { name = "flash", useColor = true, colorData = new() { duration = 1, hdr = true, to = Color.White.WithAlpha(0) } };
        UIAgileObject frog = Player(game, flash);
        SpriteRenderer skin = frog.Object.Add<SpriteRenderer>(), other = new SceneObject("Other").Add<SpriteRenderer>();
        // Both renderers share one material at first. The flash may change the skin's alone, so
        // the other must still be clear at the end.
        skin.Material = other.Material = new() { Kind = MaterialKind.Tint, Color = Color.Clear };
        frog.Play("go");
        game.Seconds(.5f);
        Assert.InRange(skin.Material.Color.A, .4f, .6f);
        game.Seconds(.6f);
        Assert.Equal((0f, Color.Clear, Color.White), (skin.Material.Color.A, other.Material.Color, skin.Color));
    });

    [Fact]
    public void It_sets_others_in_motion() => Fresh.Game(static game =>
    {
        Presets.Load(game, Presets.Of("go", Presets.Move("a")), Presets.Of("nod", Presets.Move("n", static move => move.duration = .25f)));
        UIAgileObject frog = new SceneObject("Frog").Add<UIAgileObject>();
        SceneObject fly = new("Fly"), hidden = new("Hidden", active: false);
        // SetTrigger adds to the trigger opened last: the fly is set off at the start, and both
        // the hidden object and the fly at the end.
        frog.OpenStartTrigger().SetTrigger(new("nod", fly, false));
        frog.OpenEndTrigger().SetTrigger(new("nod", hidden, false)).SetTrigger(new("nod", fly, false));
        frog.Play("go");
        // Triggers are closed once the play has begun.
        Assert.Throws<InvalidOperationException>(() => frog.SetTrigger(new("nod", fly, false)));
        game.Seconds(.2f);
        // The nod takes .25 s, so after .2 s the fly has gone about 51 of 64. When it is over the
        // fly is back at 0.
        Assert.InRange(fly.Transform.LocalPosition.X, 40, 63);
        game.Seconds(.7f);
        Assert.Equal(0, fly.Transform.LocalPosition.X);
        game.Seconds(.25f);
        // The frog ends at 1 s, so at 1.15 s the second nod is .15 s old. The hidden object, still
        // inactive, is not moved.
        Assert.InRange(fly.Transform.LocalPosition.X, 10, 63);
        Assert.Equal(0, hidden.Transform.LocalPosition.X);
    });
}
