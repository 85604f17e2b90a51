/*
 * Checks routines, which are enumerators that a component runs step by step over the frames.
 * Worker offers some and notes each step in its Steps list, so the tests can compare what ran and
 * in which order. A routine may wait for a frame, for seconds, for an inner enumerator or for
 * another routine, and it ends early when its component does.
 */
using System.Collections;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests;

public class RoutineTests
{
    sealed class Worker : Component
    {
        public readonly List<string> Steps = [];

        public IEnumerator Plain()
        {
            // The finally block shows that the enumerator is closed, whether it ran to its end or
            // was cut off at a yield.
            try
            {
                Steps.Add("first");
                yield return null;
                Steps.Add("second");
                yield return new WaitSeconds(.5f);
                Steps.Add($"later {Time.Now}");
                // The outer steps go on in the same frame in which the inner enumerator ends.
                yield return Inner();
                Steps.Add($"end {Time.Frame}");
            }
            finally
            {
                Steps.Add("closed");
            }
        }

        IEnumerator Inner()
        {
            yield return null;
            Steps.Add($"inner {Time.Frame}");
        }

        public IEnumerator After(Routine other)
        {
            yield return other;
            Steps.Add("after");
        }

        public IEnumerator Broken()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void Steps_follow_each_other_frame_by_frame() => Fresh.Game(static game =>
    {
        Worker worker = new SceneObject("Worker").Add<Worker>();
        Routine routine = worker.StartRoutine(worker.Plain());
        worker.StartRoutine(worker.After(routine));
        // Starting runs a routine up to its first yield at once, without a frame.
        Assert.Equal(["first"], worker.Steps);
        game.Frame();
        Assert.Equal(["first", "second"], worker.Steps);
        game.Frame(34);
        // "second" comes in frame 1, and .5 s are 32 frames, so "later" comes in frame 33. Inner
        // waits one more, and all the rest, with the routine that waited for this one, follows in
        // frame 34.
        Assert.Equal([$"later {33 / 64f}", "inner 34", "end 34", "closed", "after"], worker.Steps[2..]);
        Assert.True(routine.Done);
    });

    [Fact]
    public void A_routine_ends_with_its_component_and_is_closed() => Fresh.Game(static game =>
    {
        Action<Worker>[] ends =
        [
            static worker => worker.Enabled = false,
            static worker => worker.Object.SetActive(false),
            static worker => worker.Object.Destroy(),
            static worker => worker.Remove(),
        ];
        foreach (Action<Worker> end in ends)
        {
            // The one who waits sits on another object, so that it outlives every way of ending
            // the worker.
            Worker worker = new SceneObject("Worker").Add<Worker>(), other = new SceneObject("Other").Add<Worker>();
            Routine routine = worker.StartRoutine(worker.Plain());
            other.StartRoutine(other.After(routine));
            end(worker);
            // Done holds right after the call; the waiting routine goes on with the next frame,
            // although the other was cut short.
            Assert.True(routine.Done);
            game.Frame();
            Assert.Equal(["first", "closed"], worker.Steps);
            Assert.Equal(["after"], other.Steps);
        }
    });

    [Fact]
    public void A_routine_of_an_inactive_component_is_refused_and_a_broken_one_is_logged() => Fresh.Game(static game =>
    {
        Worker worker = new SceneObject("Worker").Add<Worker>();
        Routine broken = worker.StartRoutine(worker.Broken());
        game.Frame();
        // The exception ends the routine and becomes an error line; it does not come out of Frame.
        Assert.True(broken.Done);
        Assert.Contains("broken", Assert.Single(game.ErrorLines));

        worker.Enabled = false;
        // The refusal names the component and its object, to make the mistake easy to find.
        Assert.Contains("Worker on \"Worker\"", Assert.Throws<InvalidOperationException>(() => worker.StartRoutine(worker.Plain())).Message);
    });
}
