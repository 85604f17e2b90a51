/*
 * Checks the waits that let async code run along with the frames of the game: when they resume, on
 * which thread, and how they end on cancellation or failure. Each test starts its tasks first and
 * then steps frames by hand, because a pending wait goes on only as the game runs.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class WaitTests
{
    [Fact]
    public void Work_goes_on_in_the_main_loop_at_its_time() => Fresh.Game(static game =>
    {
        int main = Environment.CurrentManagedThreadId;
        bool ready = false;
        List<string> steps = [];
        async Task Flow()
        {
            // A condition that already holds doesn't give up control, so this step is noted before
            // Flow returns its task.
            await Wait.Until(() => true);
            steps.Add("at once");
            await Wait.Frame();
            steps.Add($"frame {Time.Frame}");
            await Wait.Until(() => ready);
            steps.Add($"ready {Time.Frame}");
            await Wait.Seconds(1);
            steps.Add($"second {Time.Now}");
            Assert.NotEqual(main, await Wait.Worker(static () => Environment.CurrentManagedThreadId));
            Assert.Equal(main, Environment.CurrentManagedThreadId);
            steps.Add("worker");
        }

        Task flow = Flow();
        Assert.Equal(["at once"], steps);
        game.Frame(3);
        Assert.Equal(["at once", "frame 1"], steps);
        ready = true;
        game.Frame();
        Time.Scale = 2;
        game.RunUntil(() => flow.IsCompleted);
        // Frames last 1/64 second, so the wait begins at 4/64 in frame 4. It counts scaled time:
        // at scale 2 it takes 32 frames, and Now ends at 4/64 + 1.
        Assert.Equal(["frame 1", "ready 4", $"second {4 / 64f + 1}", "worker"], steps[1..]);
        // A failed task counts as completed too; this throws what went wrong in it.
        flow.GetAwaiter().GetResult();
    });

    [Fact]
    public void A_wait_ends_when_its_owner_is_gone() => Fresh.Game(static game =>
    {
        var owner = new SceneObject("Owner");
        var other = new SceneObject("Other");
        Task frame = Wait.Frame(owner), until = Wait.Until(static () => false, owner), seconds = Wait.Seconds(9, owner), stays = Wait.Seconds(9, other);
        until.Forget("flow");
        owner.Destroy();
        game.Frame();
        // Waits begun after the owner is gone are canceled as well, even one whose condition is
        // already true.
        Assert.All([frame, until, seconds, Wait.Frame(owner), Wait.Until(static () => true, owner)], static task => Assert.True(task.IsCanceled));
        Assert.False(stays.IsCompleted);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_failure_reaches_the_one_who_awaits_or_the_log() => Fresh.Game(static game =>
    {
        int asked = 0;
        // The first question comes within the call and gets false, the second comes in the next
        // frame and throws. After that it isn't asked again, so two frames leave the count at 2.
        Task broken = Wait.Until(() => ++asked > 1 ? throw new InvalidOperationException("no luck") : false);
        async void Lost()
        {
            await Wait.Frame();
            throw new InvalidOperationException("lost");
        }

        Lost();
        broken.Forget("Shop");
        game.Frame(2);
        Assert.Equal(2, asked);
        Assert.Contains(game.ErrorLines, static line => line.StartsWith("Shop: ", StringComparison.Ordinal) && line.Contains("no luck"));
        Assert.Contains(game.ErrorLines, static line => line.Contains("lost"));
    });
}
