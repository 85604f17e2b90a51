/*
 * Checks in the running game which sounds go with opening, closing and coming back of windows.
 * Each step goes through Heard, which stops the five sounds it knows, performs the act, waits, and
 * names those that are playing. The steps build on each other, since each finds the windows and
 * the sound setting as the one before left them.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class WindowSoundTests
{
    [Fact]
    public void Windows_are_heard_as_they_come_but_not_in_a_row_and_not_as_they_come_back() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        WindowScene.OpenBundles(game);
        game.Seconds(2);
        Assert.Equal(["sound_window_show"], Heard(game, static () => Windows.Pop<UISetting>()));
        Assert.Equal(["sound_window_show"], Heard(game, static () => Windows.PopSub<UIChangeLanguage>()));
        Assert.Equal(["sound_close"], Heard(game, game.Back));
        Assert.True(Windows.IsActive<UISetting>());
        // The shorter wait lets the next Pop follow .7 s after this close, too soon for it to be
        // heard.
        Assert.Equal([], Heard(game, Windows.ClosePop, seconds: .7f));
        Assert.Equal([], Heard(game, static () => Windows.Pop<UISetting>()));
        Assert.Equal(["sound_show_help"], Heard(game, static () => Windows.PopSub<UIBattlePassInfo>()));
        GameAudioManager.CloseSound();
        Windows.ClosePop();
        game.Seconds(1);
        Assert.Equal(["sound_on"], Heard(game, () => game.Tap("UISetting/SoundBtn")));
        Assert.Equal(["sound_genfail"], Heard(game, static () => Windows.Tip("UI_NotEnoughDiamond")));
    });

    static string[] Heard(TestGame game, Action act, float seconds = 2)
    {
        string[] names = ["sound_window_show", "sound_close", "sound_show_help", "sound_on", "sound_genfail"];
        // Stopped first, so that a sound left from an earlier step is not taken for a new one.
        foreach (string name in names)
            Host.Current.Sounds.Stop(name);
        act();
        game.Seconds(seconds);
        return [.. names.Where(Host.Current.Sounds.IsPlaying)];
    }
}
