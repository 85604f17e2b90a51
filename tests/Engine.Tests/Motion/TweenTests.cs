/*
 * Checks tweens by playing them in a test game, letting exact spans of time pass and comparing
 * values, flags and the order of callbacks. A tween is built by a factory such as Move, Value or
 * Join, shaped by chained calls, and started with Play; time then moves it until it completes or
 * is killed. Most spans are quarters of a second and the easing is often linear, so that expected
 * values can be worked out by hand and compared exactly.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Motion;

public class TweenTests
{
    [Fact]
    public void Start_values_are_read_after_the_delay() => Fresh.Game(static game =>
    {
        Transform item = new SceneObject("Item").Transform;
        List<string> told = [];
        Tween tween = Tween.Move(item, new(10, 0, 0), 1).Ease(Ease.Linear).Delay(.5f)
            .OnStart(() => told.Add($"start {item.LocalPosition.X}")).OnComplete(() => told.Add("complete")).Play();
        item.LocalPosition = new(2, 0, 0);
        game.Seconds(.25f);
        // The delay still has .25 s to go, so this is the start value that counts. At 1 s the move
        // is half done: 6 + (10 - 6) * .5 = 8. The 2 set earlier plays no part.
        item.LocalPosition = new(6, 0, 0);
        game.Seconds(.75f);
        Assert.Equal((8, true), (item.LocalPosition.X, tween.IsPlaying));
        game.Seconds(.5f);
        Assert.Equal((10, true, false), (item.LocalPosition.X, tween.IsComplete, tween.IsPlaying));
        Assert.Equal(["start 6", "complete"], told);
    });

    [Fact]
    public void Runs_repeat_or_go_back() => Fresh.Game(static game =>
    {
        (int Times, bool Yoyo, float[] EachQuarter, bool Complete)[] cases =
        [
            (1, false, [.25f, .5f, .75f, 1, 1], true),
            (2, false, [.25f, .5f, .75f, 0, .25f, .5f, .75f, 1, 1], true),
            (2, true, [.25f, .5f, .75f, 1, .75f, .5f, .25f, 0, 0], true),
            (3, true, [.25f, .5f, .75f, 1, .75f, .5f, .25f, 0, .25f, .5f, .75f, 1], true),
            (-1, true, [.25f, .5f, .75f, 1, .75f, .5f, .25f, 0, .25f, .5f, .75f, 1, .75f], false),
        ];
        foreach (var (times, yoyo, expected, complete) in cases)
        {
            // The tween gives values from 0 to 1, so a -1 in the results would mean that the
            // setter was not called.
            float value = -1;
            // At the border between two runs the value belongs to the next one: without yoyo it is
            // 0 at 1 s, with yoyo it is 1, where the way back begins. After the last run it stays
            // at that run's end, which is 0 for two yoyo runs.
            Tween tween = Tween.Value(0, 1, 1, now => value = now).Ease(Ease.Linear).Loops(times, yoyo).Play();
            var values = new float[expected.Length];
            for (int i = 0; i < values.Length; i++)
            {
                game.Seconds(.25f);
                values[i] = value;
            }
            Assert.Equal(expected, values);
            Assert.Equal(complete, tween.IsComplete);
            // The endless case would otherwise go on writing to its variable during the rest of
            // the test.
            tween.Kill();
        }
    });

    [Fact]
    public void Killing_completes_inside_the_call_or_stops_silently() => Fresh.Game(static game =>
    {
        (string What, bool Play, float Wait, bool Complete, string Told)[] cases =
        [
            ("midway, completed", true, .5f, true, "start 10 complete"),
            ("midway, stopped", true, .5f, false, "start"),
            ("in its delay, completed", true, 0, true, "start 10 complete"),
            ("never played, completed", false, 0, true, "start 10 complete"),
            ("at its end", true, 2, true, "start 10 complete"),
        ];
        foreach (var (what, play, wait, complete, expected) in cases)
        {
            List<string> told = [];
            Tween tween = Tween.Value(0, 10, 1, value =>
            {
                // Only the end value is noted, since the number of steps before it doesn't matter.
                // One "10" in the expected text also means that the end value is set exactly once.
                if (value == 10)
                    told.Add("10");
            }).Delay(.25f).OnStart(() => told.Add("start")).OnComplete(() => told.Add("complete"));
            if (play)
                tween.Play();
            // The delay is .25 s, so a wait of .5 s ends a quarter into the run, 0 stays within
            // the delay, and 2 is past the end.
            game.Seconds(wait);
            tween.Kill(complete);
            // A second kill must change nothing, even when it asks for completion after a kill
            // that did not.
            tween.Kill(true);
            Assert.Equal((what, expected), (what, string.Join(' ', told)));
            Assert.Equal((complete, false), (tween.IsComplete, tween.IsPlaying));
            // Callbacks ran inside Kill, so further time must add nothing to the list.
            game.Seconds(1);
            Assert.Equal((what, expected), (what, string.Join(' ', told)));
        }
    });

    [Fact]
    public void Hooks_may_start_kill_and_fail_without_hurting_others() => Fresh.Game(static game =>
    {
        Transform item = new SceneObject("Item").Transform;
        // Not played here; the hook below starts it, and it then begins from wherever the item is
        // at that moment.
        Tween next = Tween.Move(item, new(-5, 0, 0), .25f);
        Tween other = Tween.Move(item, new(0, 9, 0), 5);
        bool laterRan = false, failedEnded = false, bothRan = false;
        Tween.Move(item, new(5, 0, 0), .25f).OnComplete(() =>
        {
            // Completing from within a hook puts the item at (0, 9, 0) before next starts, so next
            // ends at X = -5. The exception comes last and must stop neither the second OnComplete
            // nor the tweens that follow.
            other.Kill(true);
            next.Play();
            throw new InvalidOperationException("on purpose");
        }).OnComplete(() => bothRan = true).Play();
        other.Play();
        Tween.Value(0, 1, .25f, static _ => throw new InvalidOperationException("on purpose")).OnComplete(() => failedEnded = true).Play();
        // The lambda below needs the variable before the tween exists. It reads it when the first
        // update comes, and by then it is assigned.
        Tween stopped = null!;
        stopped = Tween.Scale(item, new(2), .25f).OnUpdate(() => stopped.Kill()).Play();
        // Added after the failing and the self-killing tween, to show that those listed later
        // still get their turn.
        Tween.Value(0, 1, .5f, static _ => { }).OnComplete(() => laterRan = true).Play();

        game.Seconds(1);
        Assert.Equal((-5, true, true, true), (item.LocalPosition.X, laterRan, failedEnded, other.IsComplete));
        Assert.Equal((false, true), (stopped.IsComplete, bothRan));
        // One line for the hook that throws and one for the setter that throws; the setter's tween
        // still reaches its OnComplete.
        Assert.Equal(2, game.ErrorLines.Count);
    });

    [Fact]
    public void Nothing_waits_for_a_destroyed_or_hidden_target() => Fresh.Game(static game =>
    {
        var gone = new SceneObject("Gone");
        var hidden = new SceneObject("Hidden");
        // Endless and still in its delay when the target goes: the hardest case for anyone waiting
        // for the end, and yet it must count as complete.
        Tween endless = Tween.Move(gone.Transform, new(10), 1).Loops(-1).Delay(3).Play();
        Tween joined = Tween.Join(Tween.Scale(gone.Transform, new(2), 60), Tween.Rotate(gone.Transform, new(90), 60)).Play();
        Tween shown = Tween.Move(hidden.Transform, new(10), .5f).Play();
        // This tween is not played, so its task has to stay open however much time passes.
        Task<bool> killed = Tween.Move(hidden.Transform, new(10), .5f).Ended;
        game.Frame();
        gone.Destroy();
        // Hiding differs from destroying: the tween runs on and brings the hidden object to its
        // goal.
        hidden.SetActive(false);
        game.Frame();
        Assert.Equal((true, true, false), (endless.IsComplete, joined.IsComplete, shown.IsComplete));
        game.Seconds(.5f);
        Assert.Equal((true, new Vector3(10)), (shown.IsComplete, hidden.Transform.LocalPosition));
        Assert.False(killed.IsCompleted);
    });

    [Fact]
    public void An_end_can_be_awaited() => Fresh.Game(static game =>
    {
        Tween first = Tween.Value(0, 1, .5f, static _ => { }).Play(), second = Tween.Value(0, 1, .5f, static _ => { }).Play();
        (Task<bool> completed, Task<bool> killed) = (first.Ended, second.Ended);
        // Kill without an argument does not complete the tween, so its task ends with false.
        second.Kill();
        game.Seconds(.25f);
        Assert.Equal((false, true), (completed.IsCompleted, killed.IsCompleted));
        game.Seconds(.5f);
        // Result would block if a task were still open; .75 s have passed by now, more than the .5
        // s needed. Asking for Ended after the end gives a finished task too.
        Assert.Equal((true, false, true), (completed.Result, killed.Result, first.Ended.Result));
    });

    [Fact]
    public void Joined_parts_keep_their_own_times_and_start_again_together() => Fresh.Game(static game =>
    {
        Transform item = new SceneObject("Item").Transform;
        List<string> told = [];
        Tween Part(string name, float delay, float seconds, Func<Transform, float> get, Action<Transform, float> set) =>
            Tween.To(item, get, set, 1, seconds).Delay(delay).Ease(Ease.Linear).OnComplete(() => told.Add(name));
        // X moves during the first half second and Y during the second, so a run lasts 1 s and the
        // loop 2 s.
        Tween.Join(
            Part("x", 0, .5f, static at => at.LocalPosition.X, static (at, x) => at.LocalPosition = at.LocalPosition with { X = x }),
            Part("y", .5f, .5f, static at => at.LocalPosition.Y, static (at, y) => at.LocalPosition = at.LocalPosition with { Y = y }))
            .Loops(2).OnComplete(() => told.Add("all")).Play();
        List<Vector2> places = [];
        for (int i = 0; i < 8; i++)
        {
            game.Seconds(.25f);
            places.Add(new(item.LocalPosition.X, item.LocalPosition.Y));
        }
        Vector2[] run = [new(.5f, 0), new(1, 0), new(1, .5f)];
        // At 1 s the second run has already begun and both parts are back at their start, hence
        // (0, 0) and not (1, 1). Only the very end shows both at 1.
        Assert.Equal([.. run, new(0, 0), .. run, new(1, 1)], places);
        // Y ends exactly where the first run gives way to the second, so its completion is told
        // only in the last run, while X tells its own in both.
        Assert.Equal(["x", "x", "y", "all"], told);
        // A join lasts as long as its parts, so one that has no end is refused.
        Assert.Throws<ArgumentException>(() => Tween.Join(Tween.Scale(item, default, 1).Loops(-1)));
    });

    [Fact]
    public void Turns_paths_and_counts_reach_what_they_say() => Fresh.Game(static game =>
    {
        Transform item = new SceneObject("Item").Transform;
        item.LocalAngles = new(0, 0, 350);
        // From 350 to 10 the short way is 20 degrees forward, through 360 at the half and up to
        // 370; the angle isn't folded back below 360.
        Tween.Rotate(item, new(0, 0, 10), 1).Ease(Ease.Linear).Play();
        Tween.Path(item, [new(0, 0, 0), new(100, 0, 0), new(100, 100, 0), new(0, 0, 0)], 1).Ease(Ease.Linear).Play();
        List<int> numbers = [];
        // Told only when the whole number changes; the 7 it starts from is left out.
        Tween.Count(7, 4, 1, numbers.Add).Play();
        float length = 0, longest = 0;
        for (int i = 0; i < 32; i++)
        {
            Vector3 before = item.LocalPosition;
            game.Frame();
            float step = Vector3.Distance(before, item.LocalPosition);
            (length, longest) = (length + step, Math.Max(longest, step));
        }
        Assert.Equal(360, item.LocalAngles.Z, .01f);
        // The legs are 100, 100 and about 141 long. Moving at one speed over the whole path makes
        // all steps nearly equal; giving each leg the same time would make the steps of the last
        // one too long.
        Assert.True(longest < length / 32 * 1.1f, $"{longest} against {length / 32}");
        game.Seconds(1);
        Assert.Equal((370, Vector3.Zero), (MathF.Round(item.LocalAngles.Z), item.LocalPosition));
        Assert.Equal([6, 5, 4], numbers);

        // A full turn goes to the value as written, from 370 down to 10, so halfway is 190. The
        // short way would find nothing to turn, as both are the same direction.
        Tween.Rotate(item, new(0, 0, 10), .5f, fullTurn: true).Ease(Ease.Linear).Play();
        game.Seconds(.25f);
        Assert.Equal(190, item.LocalAngles.Z, .01f);
    });

    [Fact]
    public void Shakes_and_punches_end_where_they_began() => Fresh.Game(static game =>
    {
        Transform item = new SceneObject("Item").Transform;
        item.LocalPosition = new(100, 50, 0);
        Tween.Shake(item, TweenChannel.Position, new(20, 20, 0), .5f).Play();
        Tween.Punch(item, TweenChannel.Scale, new(.5f), .5f, elasticity: .5f).Play();
        (float away, float large, float small) = (0, 1, 1);
        // Forty frames are .625 s, enough to see the whole .5 s and the return to the exact start.
        for (int i = 0; i < 40; i++)
        {
            game.Frame();
            away = Math.Max(away, Vector3.Distance(item.LocalPosition, new(100, 50, 0)));
            (large, small) = (Math.Max(large, item.LocalScale.X), Math.Min(small, item.LocalScale.X));
        }
        Assert.Equal((new Vector3(100, 50, 0), Vector3.One), (item.LocalPosition, item.LocalScale));
        // The distance must come close to the strength of 20 but not pass it, apart from rounding.
        Assert.InRange(away, 15, 20.1f);
        // The punch first goes out by its full .5, then swings back below the start to about .8.
        Assert.Equal((1.5f, .8f), (MathF.Round(large, 1), MathF.Round(small, 1)));
    });

    [Fact]
    public void Running_tweens_allocate_nothing() => Fresh.Game(static game =>
    {
        for (int i = 0; i < 50; i++)
        {
            Transform item = new SceneObject("Item").Transform;
            Tween.Move(item, new(10), 60).Play();
            Tween.Path(item, [new(1), new(2)], 60).Loops(-1, yoyo: true).Play();
            Tween.Join(Tween.Scale(item, new(2), 60), Tween.Shake(item, TweenChannel.Angles, new(2), 60)).Play();
        }
        // One frame first, so that reading the start values is not measured. The 60 s lengths keep
        // any tween from ending meanwhile.
        game.Frame();
        Assert.Equal(0, game.MemoryOfFrames());
    });
}
