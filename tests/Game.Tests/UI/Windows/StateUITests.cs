/*
 * Checks that disposing a StateUI unloads UIBattlePassInfo, which it made itself, and spares
 * UIPinataHelp, which the manager already had.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class StateUITests
{
    [Fact]
    public void The_windows_that_a_state_made_go_with_it() => Fresh.Game(static game =>
    {
        UIWindowManager windows = WindowScene.OpenWithContent(game);
        // Has to come before ui.Get, which would otherwise make the window on the state's account.
        windows.Create<UIPinataHelp>();
        var ui = new State.StateUI();
        ui.Get<UIPinataHelp>();
        ui.ShowWithoutAnim<UIBattlePassInfo>();
        Assert.Equal((true, true), (ui.HasActiveUI(), windows.IsActive<UIBattlePassInfo>()));
        ui.HideWithoutAnim<UIBattlePassInfo>();
        Assert.False(ui.HasActiveUI());
        ui.Dispose();
        Assert.Equal((true, false), (windows.HasLoad<UIPinataHelp>(), windows.HasLoad<UIBattlePassInfo>()));
    });
}
