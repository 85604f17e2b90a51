using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Settings;

public class DevelopTests
{
    [Fact]
    public void The_panel_leads_to_any_level_and_day_but_not_for_players() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        PressTab(game);
        Assert.False(Windows.IsActive<UIDevelop>());

        GameApp.DevelopMode = true;
        PressTab(game);
        Assert.True(Windows.IsActive<UIDevelop>());
        Do("Energy: add, or spend below 0", "-60");
        Assert.Equal(HeartManager.MaxCount - 60, HeartManager.heartCount);
        Do("Time: skip days", "1");
        game.Seconds(2);
        Assert.Equal(HeartManager.MaxCount, HeartManager.heartCount);
        Do("Diamonds: none", "");
        Do("Diamonds: add, or spend below 0", "70");
        Assert.Equal(70, LocalUser.Current.Diamond);
        Do("Level: rise to", "12");
        Assert.Equal(12, LocalUser.Current.MergeLevel);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Some belong to features that a new player doesn't have, and some are no pops.</summary>
    [Fact]
    public void The_panel_opens_all_kinds_of_windows() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        GameApp.DevelopMode = true;
        PressTab(game);
        Do("Open UICardPackageTip", "");
        game.RunUntil(static () => Windows.IsActive<UICardPackageTip>());
        game.RunUntil(static () => !Windows.IsActive<UICardPackageTip>());
        Do("Open UIMockADS", "");
        game.Seconds(6);
        game.Tap("UIMockADS/CancelBtn");
        game.RunUntil(static () => !Windows.IsActive<UIMockADS>());
        Do("Open UICardHelp", "");
        game.Seconds(2);
        game.Tap("UICardHelp/m_buttonClose");
        game.Seconds(2);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    static void Do(string name, string typed) => DevelopTable.All.Single(command => command.Name == name).Run(typed);

    static void PressTab(TestGame game)
    {
        game.Platform.Input.Add(new(InputKind.KeyDown, Key: Key.Tab));
        game.Platform.Input.Add(new(InputKind.KeyUp, Key: Key.Tab));
        game.Seconds(1);
    }
}
