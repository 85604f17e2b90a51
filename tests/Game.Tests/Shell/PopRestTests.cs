/*
 * Plays the village for 40 seconds at a given merge level, closes whatever window pops up and
 * notes its name with the second at which it was seen. The notes leave the test as the message of
 * the exception at its end, followed by the error lines of the game.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class PopRestTests
{
    [Theory]
    [InlineData(8)]
    [InlineData(12)]
    [InlineData(20)]
    [InlineData(30)]
    public void Explore(int level) => Fresh.Game(level, static (game, level) =>
    {
        game.Login(hasEvents: true, hasOffers: true);
        LocalUser.Current.MergeLevel = level;
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        var seen = new List<string>();
        double start = Time.Real;
        while (Time.Real - start < 40)
        {
            game.Frame(32);
            if (Windows.CurrentPop is not { } window)
                continue;
            seen.Add($"{Time.Real - start:0} {window.Name}");
            // Dialogs and new items are left through their own controls, other windows by the back
            // key.
            if (Aim.At("UIDialog/m_buttonSkip").Count > 0)
                game.Tap("UIDialog/m_buttonSkip");
            else if (Aim.At("UINewItem/Board").Count > 0)
                game.Tap("UINewItem/Board");
            else
                window.TriggerBackKey();
            game.Seconds(1);
        }
        throw new InvalidOperationException(string.Join(", ", seen) + string.Join('\n', game.ErrorLines));
    });
}
