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

        Add("urgent", ContextPriority.High);   // ends a1, which plays
        flows.GoToNextFlow();                  // a1 doesn't know that yet
        Tick(3);
        Assert.Equal(["a1", "urgent"], ran);
        flows.GoToNextFlow();
        flows.GoToNextFlow();                  // one word too many must not skip anything
        Tick(10);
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
        Assert.Equal(["second", "first"], done);
    });

    [Fact]
    public void A_step_times_out_once_and_misuse_is_told() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        Assert.Throws<InvalidOperationException>(() => flows.Charge("x"));
        flows.Begin("empty");
        Assert.Throws<InvalidOperationException>(flows.End);
        Assert.Throws<InvalidOperationException>(() => flows.Begin("other"));

        int timeOuts = 0;
        flows.Charge("slow").TimeOut(3, () => timeOuts++);
        flows.End();
        for (int i = 0; i < 4 * 64; i++)
        {
            flows.Update();
            Assert.Equal(i > 3 * 64 + 1 ? 1 : 0, timeOuts);
            game.Frame();
        }
        Assert.True(flows.IsRunning());
    });

    [Fact]
    public void What_fails_is_told_and_the_sequences_go_on() => Fresh.Game(static game =>
    {
        var flows = new FlowManager("test");
        var ran = new List<string>();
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

        flows.Begin("next");
        flows.Charge("next").Then(() => ran.Add("next"));
        flows.End();
        for (int i = 0; i < 3; i++)
            flows.Update();
        Assert.Equal("next", ran[^1]);
    });
}
