/*
 * Checks the delayed actions, repeated steps, stopwatch and tickers of Timer against the game's
 * clock. Timer keeps its tasks and its time in static state, so each test runs in a fresh game.
 * Time moves only through Run, which steps a frame and then calls Timer.Update; 32 frames make
 * half a second.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class TimerTests
{
    [Fact]
    public void Actions_run_in_order_once_they_are_due_and_a_failing_one_holds_up_nobody() => Fresh.Game(static game =>
    {
        var ran = new List<string>();
        // A delay of zero runs within the call itself, before any update.
        Timer.AddDelayFunc(0, () => ran.Add("at once"));
        Timer.AddDelayFunc(.5f, () => ran.Add("half"));
        Timer.AddDelayFunc(.25f, () => throw new InvalidOperationException("oops"));
        Timer.AddDelayFunc(.25f, () =>
        {
            ran.Add("quarter");
            // Added during an update with a condition that already holds, it still runs in that
            // same update.
            Timer.AddDelayFunc(() => true, () => ran.Add("same tick"));
        });
        Assert.Equal(["at once"], ran);

        Run(game, frames: 32);
        Assert.Equal(.5f, Timer.s_currentTime);
        Assert.Equal(["at once", "quarter", "same tick"], ran);   // due is strictly past the time
        Run(game, frames: 2);
        Assert.Equal(["at once", "quarter", "same tick", "half"], ran);
        Assert.Contains("oops", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_step_is_called_every_frame_until_it_is_done_and_all_can_be_dropped() => Fresh.Game(static game =>
    {
        int calls = 0;
        // Returning false asks for another call. The third returns true and ends it, so five
        // frames make three calls.
        Timer.AddIntervalFunc(() => ++calls == 3);
        Run(game, frames: 5);
        Assert.Equal(3, calls);

        // Clears the list from within a running action, which must not disturb the update. The
        // step added below is dropped before its first call, so calls stays at 3.
        Timer.AddDelayFunc(static () => true, static () =>
        {
            Timer.ClearDelayTask();
            Timer.AddDelayFunc(.01f, Timer.ClearDelayTask);
        });
        Timer.AddIntervalFunc(() => ++calls < 0);
        Run(game, frames: 5);
        Assert.Equal(3, calls);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_stopwatch_counts_the_time_of_the_game() => Fresh.Game(static game =>
    {
        var watch = new Timer();
        Run(game, frames: 32);
        // True means that the watch stands still; the 32 frames before Play don't count.
        Assert.Equal((true, 0), (watch.GetState(), watch.GetTime()));
        watch.Play();
        Run(game, frames: 32);
        watch.Adjust(250);
        // Half a second of frames is 500 milliseconds, and Adjust adds 250.
        Assert.Equal((false, 750), (watch.GetState(), watch.GetTime()));
        watch.Stop();
        Assert.Equal((true, 0), (watch.GetState(), watch.GetTime()));
    });

    [Fact]
    public void A_tick_tells_how_long_something_took() => Fresh.Game(static game =>
    {
        const int coarse = 16;   // milliseconds between two ticks of some machines
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Timer.StartTicker(99);
        Thread.Sleep(50);
        Timer.LogTick(99, "Reading");
        Timer.LogTick(99, "Nothing");
        long passed = watch.ElapsedMilliseconds;
        string[] lines = [.. game.Platform.Lines(LogLevel.Info).Where(static line => line.Contains("LogTick: "))];
        Assert.Equal((2, true), (lines.Length, lines[0].Contains("LogTick: Reading takes ")));
        // Each LogTick starts the count again, so the two lines add up to the time since
        // StartTicker, about 50 and 0. The bounds leave room for a coarse clock at either end.
        Assert.InRange(lines.Sum(static line => int.Parse(line.Split("takes ")[1], System.Globalization.CultureInfo.InvariantCulture)), 50 - coarse, passed + coarse);
    });

    /// <summary>
    /// The frame comes first because it moves the time that the update then compares with.
    /// </summary>
    static void Run(TestGame game, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            Timer.Update();
        }
    }
}
