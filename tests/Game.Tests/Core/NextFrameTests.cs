/*
 * Checks the two ways GameApp puts work off: ExecNextFrame for single actions and StartRoutineWork
 * for enumerators that go on frame after frame. Both tests record what ran in s_done and compare
 * the complete list.
 */
using System.Collections;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class NextFrameTests
{
    /// <summary>
    /// Nothing here clears the list, so the tests rely on Fresh.Game starting with an empty one.
    /// </summary>
    static readonly List<string> s_done = [];

    static IEnumerator Steps(string name)
    {
        while (true)
        {
            s_done.Add(name);
            yield return null;
        }
    }

    [Fact]
    public void Deferred_work_runs_in_order_and_a_fault_stops_only_itself() => Fresh.Game(static game =>
    {
        GameApp.ExecNextFrame(() => s_done.Add("asked before the start"));
        PlainApp.Start(game);
        // The inner action joins the queue while it is being worked off. It runs in the same
        // frame, but behind "next", which was already waiting.
        GameApp.ExecNextFrame(() => GameApp.ExecNextFrame(() => s_done.Add("last")));
        GameApp.ExecNextFrame(() => throw new InvalidOperationException("broken"));
        GameApp.ExecNextFrame(() => s_done.Add("next"));
        game.Frame();
        Assert.Equal(["asked before the start", "next", "last"], s_done);
        // Errors of the start are left out, so the thrown one must be the single line.
        Assert.Contains("broken", Assert.Single(PlainApp.ErrorsSinceStart(game)));
    });

    [Fact]
    public void Routines_start_at_the_end_of_the_frame_and_can_be_stopped_before_and_after() => Fresh.Game(static game =>
    {
        PlainApp.Start(game);
        IEnumerator runs = Steps("runs"), never = Steps("never");
        GameApp.StartRoutineWork(runs);
        GameApp.StartRoutineWork(never);
        // True just while the routine waits to be started: after the frames below it is running,
        // and the answer is false.
        Assert.True(GameApp.IsRoutineWork(runs));
        GameApp.StopRoutineWork(never);
        game.Frame(2);
        Assert.False(GameApp.IsRoutineWork(runs));
        GameApp.StopRoutineWork(runs);
        game.Frame(2);
        // Two frames gave two steps. The two frames after the stop added none, and "never" was
        // stopped before its first step.
        Assert.Equal(["runs", "runs"], s_done);
    });
}
