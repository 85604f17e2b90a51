using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class TimerTests
{
    [Fact]
    public void Actions_run_in_order_once_they_are_due_and_a_failing_one_holds_up_nobody() => Fresh.Game(static game =>
    {
        var ran = new List<string>();
        Timer.AddDelayFunc(0, () => ran.Add("at once"));
        Timer.AddDelayFunc(.5f, () => ran.Add("half"));
        Timer.AddDelayFunc(.25f, () => throw new InvalidOperationException("oops"));
        Timer.AddDelayFunc(.25f, () =>
        {
            ran.Add("quarter");
            Timer.AddDelayFunc(() => true, () => ran.Add("same tick"));
        });
        Assert.Equal(["at once"], ran);

        Run(frames: 32);
        Assert.Equal(.5f, Timer.s_currentTime);
        Assert.Equal(["at once", "quarter", "same tick"], ran);   // due is strictly past the time
        Run(frames: 2);
        Assert.Equal(["at once", "quarter", "same tick", "half"], ran);
        Assert.Contains("oops", Assert.Single(game.ErrorLines));

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                game.Frame();
                Timer.Update();
            }
        }
    });
}
