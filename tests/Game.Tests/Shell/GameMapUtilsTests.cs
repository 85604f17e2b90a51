/*
 * Checks that local or user data is wiped only after the player agrees in the message box, and
 * that the game then quits a little later. The left button refuses, the right one agrees.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;

namespace Pebblewick.Tests.Shell;

public class GameMapUtilsTests
{
    [Fact]
    public void Data_goes_only_after_a_yes_and_then_the_game_ends() => Fresh.Game(static game =>
    {
        UIWindowManager windows = WindowScene.OpenWithContent(game);
        _ = new CloudSetting("app", "");
        _ = new GameCloud();
        DB.SetInt("Star", 5);
        DB.Save();
        // Save, preferences and cache each get an entry, so that the wipe can be seen in all
        // three.
        Preferences.Set("Sound", 1);
        game.Platform.Cache.Write("bundles/old/1", [1]);

        GameMapUtils.ClearLocalData();
        game.Seconds(windows, 1);
        game.Tap("ButtonLeft");
        game.Seconds(windows, 1);
        Assert.Equal(5, DB.GetInt("Star"));

        GameMapUtils.ClearUserData();
        game.Seconds(windows, 1);
        game.Tap("ButtonRight");
        game.Seconds(windows, 1);
        Assert.Equal("Delete Data Success!", game.TextOf("UIGameTips"));
        Assert.Equal((false, false), (DB.HasKey("Star"), Preferences.Has("Sound")));
        Assert.False(game.Platform.Data.Exists("save"));
        Assert.Empty(game.Platform.Cache.List(""));

        Assert.False(game.Platform.HasQuit);
        // The quit waits on a timer, which moves only when Timer.Update is called, so the loop
        // drives both by hand.
        for (int i = 0; i < 40; i++)
        {
            game.Frame();
            Timer.Update();
        }
        Assert.True(game.Platform.HasQuit);
        Assert.Empty(game.ErrorLines);
    });
}
