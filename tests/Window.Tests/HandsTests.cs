/*
 * Sends real clicks and key presses to a test window and checks that the game's input reports them
 * completely and in order. The two tests only name the act and the events that one act should
 * yield; Expect repeats the act, gathers events through Look and compares.
 */
using Pebblewick.Engine;

namespace Pebblewick.Window.Tests;

public class HandsTests
{
    /// <summary>On a keyboard of this system.</summary>
    const uint Escape = 9;

    [WindowFact]
    public void Every_click_counts_however_short_it_is() => Expect(12, static hands => hands.Click(TestWindow.Width, TestWindow.Height),
        new(InputKind.FingerDown, Position: new(TestWindow.Width / 2, TestWindow.Height / 2)), new(InputKind.FingerUp, Position: new(TestWindow.Width / 2, TestWindow.Height / 2)));

    [WindowFact]
    public void Every_key_counts_however_short_it_is_pressed() => Expect(1, static hands => hands.Press(TestWindow.Width, TestWindow.Height, Escape),
        new(InputKind.KeyDown, Key: Key.Back), new(InputKind.KeyUp, Key: Key.Back));

    /// <param name="times">Some of them come before the game looks again.</param>
    static void Expect(int times, Action<RealHands> act, params InputEvent[] told) => TestWindow.Run(look =>
    {
        if (!OperatingSystem.IsLinux())
            return;
        List<InputEvent> events = [];
        using (var hands = new RealHands())
        {
            for (int i = 0; i < times; i++)
            {
                act(hands);
                // Skips the look after acts 0, 3, 6 and 9, so that two clicks fall into one look.
                // The single key press gets no look in this loop.
                if (i % 3 > 0)
                    Look();
            }
        }
        SpinWait.SpinUntil(() =>
        {
            Look();
            return events.Count(e => e.Kind == told[^1].Kind) >= times;
        }, TimeSpan.FromSeconds(5));
        // Kinds that weren't expected are dropped, but a surplus or swapped event of an expected
        // kind fails.
        Assert.Equal(Enumerable.Repeat(told, times).SelectMany(static events => events), events.Where(e => told.Any(one => one.Kind == e.Kind)));

        void Look()
        {
            look.Resize(TestWindow.Width, TestWindow.Height);   // which looks for events until it has that size
            look.Host.Platform.Input.Take(events);
        }
    });
}
