/*
 * Checks that the static switch FPSLogger.ShowFPS shows and hides the label given to a logger, and
 * that the measured rate appears while it is on.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Framework;

public class FPSLoggerTests
{
    [Fact]
    public void The_frame_rate_comes_and_goes_with_its_switch() => Fresh.Game(static game =>
    {
        var root = new SceneObject("Root", rect: true);
        Label text = new SceneObject("Text", root.Transform, rect: true).Add<Label>();
        root.Add<FPSLogger>().Text = text;
        game.Seconds(3);
        Assert.False(text.Object.ActiveSelf);

        FPSLogger.ShowFPS = true;
        game.Seconds(.2f);   // the time before doesn't count
        Assert.Equal((true, "64 / 60"), (text.Object.ActiveSelf, text.Text));
        FPSLogger.ShowFPS = false;
        // A single frame must be enough to hide the label again.
        game.Frame();
        Assert.False(text.Object.ActiveSelf);
    });
}
