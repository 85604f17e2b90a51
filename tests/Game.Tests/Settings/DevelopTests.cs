/*
 * Checks the developer panel and the commands behind it, from energy and levels to maps, rankings
 * and windows. PressTab opens the panel through the keyboard and works only while DevelopMode is
 * on. Do runs a command of DevelopTable directly, with no panel needed. Commands that rebuild a
 * map or open a window take effect over several frames, so the tests wait for the new state before
 * they check it.
 */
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
        // Pressed once before DevelopMode is set, to show that a player gets no panel.
        PressTab(game);
        Assert.False(Windows.IsActive<UIDevelop>());

        GameApp.DevelopMode = true;
        PressTab(game);
        Assert.True(Windows.IsActive<UIDevelop>());
        Do("Energy: add, or spend below 0", "-60");
        Assert.Equal(HeartManager.MaxCount - 60, HeartManager.heartCount);
        // A day is more than enough to refill the 60 energy just spent.
        Do("Time: skip days", "1");
        game.Seconds(2);
        Assert.Equal(HeartManager.MaxCount, HeartManager.heartCount);
        // The rows are named after their commands with the blanks taken out.
        game.Find("Stars:add,orspendbelow0/Input").Get<InputField>()!.SetText("7");
        // Runs another row than the one typed into, so the 7 must have no effect. Taking away no
        // diamonds also mustn't count as spending, and the panel closes after the command.
        game.Tap("Diamonds:none/Run");
        game.Seconds(1);
        Assert.Equal((0, 0, false), (LocalUser.Current.Diamond, DB.GetInt("TotalSpendDiamond"), Windows.IsActive<UIDevelop>()));
        PressTab(game);
        // The typed 7 is forgotten; a newly opened panel shows its default again.
        Assert.Equal("500", game.Find("Stars:add,orspendbelow0/Input").Get<InputField>()!.Text);
        PressTab(game);
        Do("Diamonds: add, or spend below 0", "70");
        Assert.Equal(70, LocalUser.Current.Diamond);
        Do("Level: rise to", "12");
        Assert.Equal(12, LocalUser.Current.MergeLevel);

        game.Seconds(2);
        // Kept to tell the rebuilt map from the present one, which would otherwise meet part of
        // the condition too early.
        GameMapLogic before = GameMapLogic.Instance!;
        Do("Map: finish all buildings but one", "");
        game.RunUntil(() => GameMapLogic.Instance is { } map && map != before && GameApp.Instance is { CurentState: MapState { IsComplete: true } });
        Assert.Single(GameMapLogic.Instance!.mapView.GetBuildingItems(), static building => !building.IsFinish());   // with it the story ends

        Do("Map: build another one in its place, only to look at it", "2");
        game.RunUntil(static () => GameMapLogic.Instance is { MapId: 2 } map && map.GetZones().Count > 0 && map.mapView.GetBuildingItems().Count > 0);
        game.Seconds(2);
        // Looking at map 2 doesn't move the player, whose own map is still 1.
        Assert.Equal(1, LocalUser.Current.LastViewMapId);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_panel_brings_features_into_their_states_and_a_forced_ranking_ends_with_the_game() => Fresh.Game(static game =>
    {
        game.Login(hasEvents: true);
        game.EnterVillage();
        GameApp.DevelopMode = true;
        LocalUser.Current.MergeLevel = 30;
        PiggyBankManager pig = PiggyBankManager.Instance!;
        pig.ResetData();
        pig.AddDiamonds(5);
        Do("Pig: a new one", "");
        Do("Copy the number of this machine", "");
        Assert.Equal((0, 0, GameApp.GetDeviceId()), (pig.CurrentLevel, pig.CurDiamond, game.Platform.Copied));
        // Only the first text has the right form. The three after it must be ignored, so 3 and 20
        // are still there at the end.
        foreach (string typed in (string[])["3-20", "abc", "5", "-1-2"])
            Do("Calendar: days signed until yesterday, as those in a row-all", typed);
        Assert.Equal((3, 20), (RewardCalenderManager.Instance!.CurrentData.m_sustainSignDays, RewardCalenderManager.Instance.CurrentData.m_totalSignDays));
        Windows.ClosePop();

        // One whose day it isn't.
        LocalRankingSettingData table = LocalRankingSettingData.Instance;
        // Takes a ranking that the calendar doesn't open today at level 30, the level set above.
        // Otherwise it might open by itself and prove nothing about the command.
        LocalRankingSettingData.RankingSkinConfig skin = table.rankingSkins.First(skin => LocalRankingManager.FindOpening(table, skin.activityType, 30, GameApp.CalendarTime)?.Skin != skin);
        LocalRankingManager ranking = AllLocalRankingManager.Instance!.GetLocalRankingManager(skin.activityType);
        Do("Ranking: only this one opens, whatever the day; nothing for the calendar", skin.id);
        game.RunUntil(() => ranking.IsActive && ranking.CurrentData.Identifier == skin.id);
        Host.Current.Quit();
        // The forcing is cleared on quitting, so that the next start follows the calendar again.
        Assert.Equal("", DebugSwitch.Instance.ForcedRanking);
        Assert.False(ranking.CurrentData.hasActive && ranking.CurrentData.Identifier == skin.id);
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
        // Waits for the tip to appear first, since the next wait would otherwise be met before it
        // had opened. The tip then goes by itself.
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

    /// <summary>
    /// Single throws if no command or more than one has this name, so a renamed command fails here
    /// at once.
    /// </summary>
    static void Do(string name, string typed) => DevelopTable.All.Single(command => command.Name == name).Run(typed);

    static void PressTab(TestGame game)
    {
        // Both halves of the key press are queued together, and the second that follows gives the
        // game time to handle them.
        game.Platform.Input.Add(new(InputKind.KeyDown, Key: Key.Tab));
        game.Platform.Input.Add(new(InputKind.KeyUp, Key: Key.Tab));
        game.Seconds(1);
    }
}
