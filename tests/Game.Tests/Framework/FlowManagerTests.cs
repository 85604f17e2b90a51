/*
 * Drives FlowManager, which plays queued sequences of steps. A sequence is opened with Begin,
 * filled with Charge and queued with End; after that, repeated calls of Update start its steps,
 * and a step plays until GoToNextFlow, Complete or an interruption ends it. The tests call Update
 * by hand and note in a list what ran, so the order of that list is the result. They cover
 * priority, tagged groups, pausing, time-outs and errors.
 */
using Pebblewick.TestHost;
using static Pebblewick.FlowManager;

namespace Pebblewick.Tests;

public class FlowManagerTests
{
    [Fact]
    public void Sequences_play_one_after_another_and_an_important_one_goes_between() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
        flows.Begin("a", onComplete: () => ran.Add("a done"));
        flows.Charge("a1").Then(() => ran.Add("a1"));
        // A step whose condition is false is passed over without needing a word to end it.
        flows.Charge("left out").If(() => false).Then(() => ran.Add("never"));
        flows.Charge("a2").Then(() =>
        {
            ran.Add("a2");
            flows.GoToNextFlow();
        });
        flows.End();
        Add("b", ContextPriority.Normal);
        Tick(3);
        Assert.Equal(["a1"], ran);
        Assert.True(flows.IsRunning());
        // The count includes the playing step and the one whose condition will fail; an unknown
        // name gives 0.
        Assert.Equal((3, 1, 0), (flows.GetFlowCount("a"), flows.GetFlowCount("b"), flows.GetFlowCount("c")));

        Add("urgent", ContextPriority.High);   // ends a1, which plays
        // This word was meant for a1, which the urgent sequence has already ended. If it counted,
        // it would end "urgent" before its time.
        flows.GoToNextFlow();                  // a1 doesn't know that yet
        Tick(3);
        Assert.Equal(["a1", "urgent"], ran);
        flows.GoToNextFlow();
        flows.GoToNextFlow();                  // one word too many must not skip anything
        Tick(10);
        // After the urgent sequence the first one goes on with a2; a1 isn't played again, and b
        // waits until a is done.
        Assert.Equal(["a1", "urgent", "urgent done", "a2", "a done", "b"], ran);
        flows.GoToNextFlow();
        Tick(2);
        Assert.Equal("b done", ran[^1]);
        Assert.False(flows.IsRunning());

        void Add(string name, ContextPriority priority)
        {
            flows.Begin(name, priority, () => ran.Add($"{name} done"));
            flows.Charge(name).Then(() => ran.Add(name));
            flows.End();
        }

        void Tick(int count)
        {
            for (int i = 0; i < count; i++)
                flows.Update();
        }
    });

    [Fact]
    public void A_second_important_sequence_closes_only_itself() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var done = new List<string>();
        foreach (string name in new[] { "first", "second" })
        {
            flows.Begin(name, ContextPriority.High, () => done.Add(name));
            flows.Charge(name).Then(flows.GoToNextFlow);
            flows.End();
        }
        for (int i = 0; i < 12; i++)
            flows.Update();
        // The later of two High sequences goes first. Each callback runs once, so ending the
        // second must not close the first along with it.
        Assert.Equal(["second", "first"], done);
    });

    [Fact]
    public void A_step_times_out_once_and_misuse_is_told() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        Assert.Throws<InvalidOperationException>(() => flows.Charge("x"));
        flows.Begin("empty");
        // The refused End leaves the sequence open, which is why another Begin throws too and the
        // step below can still be added to "empty".
        Assert.Throws<InvalidOperationException>(flows.End);
        Assert.Throws<InvalidOperationException>(() => flows.Begin("other"));

        int timeOuts = 0;
        flows.Charge("slow").TimeOut(3, () => timeOuts++);
        flows.End();
        for (int i = 0; i < 4 * 64; i++)
        {
            flows.Update();
            // With 64 frames a second, three seconds are 192 frames; the call comes at i = 194 and
            // isn't repeated up to i = 255.
            Assert.Equal(i > 3 * 64 + 1 ? 1 : 0, timeOuts);
            game.Frame();
        }
        // A time-out only calls back, and the step goes on playing.
        Assert.True(flows.IsRunning());
    });

    [Fact]
    public void What_fails_is_told_and_the_sequences_go_on() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
        // Three errors, one line each: a failing condition skips its step, a failing action ends
        // its step, and a failing onComplete still lets the sequence finish.
        flows.Begin("broken", onComplete: static () => throw new InvalidOperationException("at the end"));
        flows.Charge("condition").If(static () => throw new InvalidOperationException("condition")).Then(() => ran.Add("never"));
        flows.Charge("action").Then(static () => throw new InvalidOperationException("action"));
        flows.Charge("sound").Then(() =>
        {
            ran.Add("sound");
            flows.GoToNextFlow();
        });
        flows.End();
        for (int i = 0; i < 10; i++)
            flows.Update();
        Assert.Equal(["sound"], ran);
        Assert.False(flows.IsRunning());
        Assert.Equal(3, game.ErrorLines.Count);

        // The manager must still accept and play a new sequence after the errors.
        flows.Begin("next");
        flows.Charge("next").Then(() => ran.Add("next"));
        flows.End();
        for (int i = 0; i < 3; i++)
            flows.Update();
        Assert.Equal("next", ran[^1]);
    });

    /// <summary>Each row: the steps, "+" for those whose condition holds, "?" for those whose condition nobody asks, since they have none of their own; then what has run once each word for it has been given.</summary>
    [Theory]
    [InlineData("parallel", "a+ b- c+", 1, "a c")]               // one word of two
    [InlineData("parallel", "a+ b- c+", 2, "a c a! c! after")]
    [InlineData("parallel", "a- b-", 0, "after")]
    [InlineData("parallel", "a- b? c+", 2, "b c b! c! after")]
    [InlineData("switch", "a- b+ c+", 0, "b")]
    [InlineData("switch", "a- b+ c+", 1, "b b! after")]
    [InlineData("switch", "a- b-", 0, "after")]
    public void Steps_of_one_tag_play_together_or_in_place_of_each_other(string kind, string steps, int words, string ran) => Fresh.Game((kind, steps, words, ran), static (game, it) =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
        flows.Begin("group");
        foreach (string step in it.steps.Split(' '))
        {
            // A step is written as a letter and a mark: "b?" is step b without a condition of its
            // own.
            string name = step[..1];
            Flow flow = flows.Charge(name).Then(() => ran.Add(name)).OnComplete(() => ran.Add(name + "!"));
            _ = it.kind == "switch" ? flow.SwitchWhen("tag", () => step[1] == '+') : flow.ParallelWhen("tag", () => step[1] == '+');
            // The condition given with the tag counts only for a step that also has an If. In "a-
            // b? c+" b therefore plays, although its tag condition is false.
            if (step[1] != '?')
                flow.If(static () => true);
            // Charged between a and b, "after" still has to wait for the whole group, b and c
            // included.
            if (name == "a")   // they need not stand side by side
                flows.Charge("after").Then(() => ran.Add("after"));
        }
        flows.End();
        Tick(flows, 2);
        // A parallel group needs a word for each playing step: with a and c playing, one word
        // completes neither, and two complete both. In a switch only the first fitting step plays,
        // so one word is enough.
        for (int i = 0; i < it.words; i++)
            flows.GoToNextFlow();
        Tick(flows, 3);
        Assert.Equal(it.ran.Split(' '), ran);
    });

    [Fact]
    public void A_step_can_end_itself_and_an_urgent_sequence_ends_a_whole_group() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
        flows.Begin("group");
        Flow first = flows.Charge("a").ParallelWhen("tag", static () => true).OnComplete(() => ran.Add("a!"));
        Flow second = flows.Charge("b").ParallelWhen("tag", static () => true).OnInterrupt(() => ran.Add("b?"));
        // A step already in a parallel group can't join a switch, and a blank tag is refused; both
        // attempts leave the step as it was.
        Assert.Throws<InvalidOperationException>(() => second.SwitchWhen("tag", static () => true));
        Assert.Throws<ArgumentException>(() => second.ParallelWhen(" ", static () => true));
        AddGroup("c", "d");
        flows.Charge("last").Then(() => ran.Add("last"));
        flows.End();
        Tick(flows, 2);
        // Complete and Interrupt each end just their own step, with their own callback. Only when
        // both a and b are over does the group of c and d start.
        first.Complete();
        Tick(flows, 2);
        second.Interrupt();
        Tick(flows, 2);
        Assert.Equal(["a!", "b?", "c", "d"], ran);

        // One word for two playing steps, so the group is still open when the urgent sequence
        // arrives. Neither step then counts as complete, and the sequence goes on with "last".
        flows.GoToNextFlow();   // d still plays
        flows.Begin("urgent", ContextPriority.High);
        flows.Charge("urgent").Then(flows.GoToNextFlow);
        flows.End();
        Tick(flows, 6);
        Assert.Equal(["a!", "b?", "c", "d", "last"], ran);

        void AddGroup(params string[] names)
        {
            foreach (string name in names)
                flows.Charge(name).ParallelWhen("other", static () => true).Then(() => ran.Add(name)).OnComplete(() => ran.Add("never"));
        }
    });

    [Fact]
    public void A_sequence_can_be_paused_and_interrupted() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
        bool enough = false;
        Assert.Throws<InvalidOperationException>(() => flows.InterruptWhen(() => enough));
        flows.Begin("long");
        flows.InterruptWhen(() => enough);
        foreach (string name in new[] { "a", "b", "c" })
            flows.Charge(name).Then(() => ran.Add(name)).OnInterrupt(() => ran.Add(name + "?"));
        flows.End();
        Tick(flows, 2);
        flows.Pause("another");
        flows.Pause("long");
        // A word given during the pause is kept: nothing moves until Resume, and then b starts
        // without another word.
        flows.GoToNextFlow();
        Tick(flows, 3);
        Assert.Equal(["a"], ran);
        // Resume returns true only for a sequence that is really paused, so an unknown name and a
        // second call give false.
        Assert.False(flows.Resume("another"));
        Assert.True(flows.Resume("long"));
        Assert.False(flows.Resume("long"));
        Tick(flows, 2);
        enough = true;
        Tick(flows, 5);
        // Only the playing b is told of the interruption. a had already ended, and c hasn't
        // started.
        Assert.Equal(["a", "b", "b?"], ran);
        Assert.False(flows.IsRunning());

        flows.Begin("urgent", ContextPriority.High);
        flows.Charge("urgent").Then(flows.GoToNextFlow);
        flows.End();
        Tick(flows, 6);
        // The interrupted sequence keeps its last step and takes it up after the urgent one,
        // although the condition still holds.
        Assert.Equal(["a", "b", "b?", "c"], ran);
    });

    /// <summary>
    /// Advances the manager alone, without any frame of the game.
    /// </summary>
    static void Tick(FlowManager flows, int count)
    {
        for (int i = 0; i < count; i++)
            flows.Update();
    }
}
