/*
 * Clicks twelve times with RealMouse on the test window and checks that a finger goes down and up
 * for each click, in order and at the middle of the window. Look gathers the events, both between
 * the clicks and afterwards while SpinUntil waits.
 */
using Pebblewick.Engine;

namespace Pebblewick.Window.Tests;

public class MouseTests
{
    [WindowFact]
    public void Every_click_counts_however_short_it_is() => TestWindow.Run(static look =>
    {
        if (!OperatingSystem.IsLinux())
            return;
        const int clicks = 12;
        List<InputEvent> events = [];
        using (var mouse = new RealMouse())
        {
            for (int i = 0; i < clicks; i++)
            {
                mouse.Click(TestWindow.Width, TestWindow.Height);
                if (i % 3 > 0)
                    Look();   // else the next one comes before the game looks again
            }
        }
        // Late events get up to five seconds. When the time runs out nothing is thrown here, and
        // the comparison below fails on the missing ones.
        SpinWait.SpinUntil(() =>
        {
            Look();
            return events.Count(static e => e.Kind == InputKind.FingerUp) >= clicks;
        }, TimeSpan.FromSeconds(5));

        IEnumerable<(InputKind, float, float)> fingers = events.Where(static e => e.Kind is InputKind.FingerDown or InputKind.FingerUp).Select(static e => (e.Kind, e.Position.X, e.Position.Y));
        const float x = TestWindow.Width / 2, y = TestWindow.Height / 2;
        Assert.Equal(Enumerable.Repeat((InputKind[])[InputKind.FingerDown, InputKind.FingerUp], clicks).SelectMany(static click => click).Select(static kind => (kind, x, y)), fingers);

        void Look()
        {
            look.Resize(TestWindow.Width, TestWindow.Height);   // which looks for events until it has that size
            look.Host.Platform.Input.Take(events);
        }
    });
}
