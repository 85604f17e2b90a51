/*
 * Drives the battle pass through its windows: the list of levels, the counting up, the tickets,
 * and the settlement when the pass is over. The tests wait until the bundle is loaded or the pass
 * is active before they touch BattlePassManager, because its data is changed directly from there
 * on. Points go in through OnGetExp, and the windows are opened afterwards to see what they make
 * of it. Most checks end with the error lines, which also catch what fails while frames run.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class UIBattlePassTests
{
    [Fact]
    public void It_opens_at_the_level_in_work_and_scrolls_from_anywhere() => Fresh.Game(static game =>
    {
        game.Login(hasEvents: true);
        RewardCalenderSettingData.Instance.openLevel = 999;   // its window would come, too
        // Marks the tip window as already shown, so that it doesn't open over the one under test.
        BattlePassManager.PopedTipWindow = true;
        LocalUser.Current.MergeLevel = BattlePassSettingData.Instance.OpenLevelB;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        BattlePassManager pass = BattlePassManager.Instance!;
        // Goes by single points to stop right at the wanted level; a large sum could run past it.
        while (pass.CurrentData!.level < BattlePassSettingData.Levels - 1)
            pass.OnGetExp(1);
        // Takes the free rewards from level 0 to Levels - 3. The one at Levels - 2 stays open, so
        // the window has to scroll almost to the end.
        for (int level = 0; level < BattlePassSettingData.Levels - 2; level++)
            pass.AcceptReward(level, free: true);
        // Without the level-up effect the list stands at its place when the two seconds are over.
        pass.waittingPlayLevelUpEffect = false;
        Windows.Pop<UIBattlePass>();
        game.Seconds(2);
        ScrollView list = game.Find("UIBattlePass/ScrollRect").Get<ScrollView>()!;
        // 0 is the end of the list, 1 its beginning.
        Assert.Equal(0, list.Position.Y, .01f);

        Vector2 way = game.ScreenPoint("UIBattlePass/ScrollRect");
        // Drags by 300 in the screen's Y. The position must leave the end without getting near the
        // beginning.
        game.Drag(way, way with { Y = way.Y - 300 });
        game.Seconds(1);
        Assert.InRange(list.Position.Y, .01f, .9f);

        game.Back();
        // With a screen this high the list has nothing to scroll; reopening the window must still
        // cause no error.
        game.Resize(270, 2400);   // higher than all levels
        Windows.Pop<UIBattlePass>();
        game.Seconds(2);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The flag goes through Fresh.Game as an argument, which lets the lambda stay static. With
    /// true the map is reloaded while the window is open, and the test ends there.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_counts_up_each_level_and_reminds_of_the_ticket_at_every_fifth(bool leavesTheMap) => Fresh.Game(leavesTheMap, static (game, leavesTheMap) =>
    {
        game.Login(hasEvents: true);
        RewardCalenderSettingData.Instance.openLevel = 999;
        BattlePassManager.PopedTipWindow = true;
        LocalUser.Current.MergeLevel = BattlePassSettingData.Instance.OpenLevelB;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        BattlePassManager pass = BattlePassManager.Instance!;
        // Points for four levels come in one go, and one more point follows before the window has
        // shown them.
        pass.OnGetExp(Enumerable.Range(1, 4).Sum(BattlePassData.GetNextLevelExp));
        pass.OnGetExp(1);   // the player hasn't seen the new levels yet
        Windows.Pop<UIBattlePass>();
        if (leavesTheMap)
        {
            // Waits until the window has taken up the effect, so that the reload falls into the
            // counting.
            game.RunUntil(() => !pass.waittingPlayLevelUpEffect);
            GameApp.Instance!.ReloadState(new MapState(1, MapState.LoadingType.ReloadMap));
            game.Seconds(5);
            Assert.Empty(game.ErrorLines);
            return;
        }
        // The label has to pass through the numbers in this order, up to 3 seconds for each. A
        // window that jumped straight to 6 would fail at "2".
        foreach (string level in (string[])["2", "3", "4", "5", "6"])
            game.RunUntil(() => game.Find("UIBattlePass/LvText").Get<Label>()!.Text == level, 3);
        game.RunUntil(static () => Windows.CurrentPop is UIBattlePassSuperTicket, 3);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_ticket_from_the_window_for_energy_leads_to_the_pass() => Fresh.Game(static game =>
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        UIGetMoreHeart.Open();
        game.Seconds(1);
        game.Tap("BattlePassGetMoreHeartItem/BuyBtn");
        game.Seconds(1);
        game.Tap("UIBattlePassSuperTicket/m_buttonBuyVip");
        game.Agree();
        game.Seconds(1);
        game.Tap("UINewItem/Board");
        game.Seconds(3);
        // The purchase must end in the pass itself, and a single Back must then leave no window,
        // so neither the ticket nor the energy window may remain beneath.
        Assert.IsType<UIBattlePass>(Windows.CurrentPop);
        game.Back();
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Days_until_a_ticket_comes_are_counted_while_its_window_is_open() => Fresh.Game(static game =>
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        GamePurchase.Buy(BattlePassSettingData.Instance.superBuyCode, "", static () => { });
        game.Agree();
        Windows.Pop<UIBattlePassSuperTicket>();
        game.Seconds(1);
        string before = game.TextOf("m_buttonBuySuper/Text");
        // One day passes while the window stays open, so the text has to change by itself within
        // the .2 seconds that follow.
        game.Platform.Clock.Advance(86400);
        game.Seconds(.2f);
        Assert.NotEqual(before, game.TextOf("m_buttonBuySuper/Text"));
    });

    [Fact]
    public void A_ticket_speaks_the_language_that_the_player_has_chosen_since() => Fresh.Game(static game =>
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        string before = Name();
        Windows.Pop<UIChangeLanguage>();
        game.Seconds(1);
        game.Tap("UIChangeLanguage/German");
        game.Seconds(1);
        Assert.NotEqual(before, Name());

        // Opens the ticket anew for each reading and closes it again, so the second text comes
        // from a window opened after the language was changed.
        string Name()
        {
            Windows.Pop<UIBattlePassTicket>();
            game.Seconds(1);
            string name = string.Join(' ', Aim.At("UIBattlePassTicket/TextName").Select(static item => item.Get<Label>()!.Text));
            Windows.ClosePop();
            game.Seconds(1);
            return name;
        }
    });

    [Fact]
    public void Bubbles_of_medals_go_with_the_last_level() => Fresh.Game(static game =>
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(BattlePassManager.IsActive);
        MergeLogic board = MergeLogic.Instance!;
        Position cell = board.GetEmptyAreaPos();
        // Puts the bubble straight into the board's data on an empty cell. No frame runs between
        // the points and the check, so OnGetExp itself has to clear the cell.
        board.userMergeData[cell] = new() { rewardFromId = 4904, rewardCd = long.MaxValue };
        BattlePassManager.Instance!.OnGetExp(10_000);
        Assert.Null(board.GetMergeItem(cell));
    });

    [Fact]
    public void What_a_pass_has_left_is_counted_also_when_the_player_opens_something_else_first() => Fresh.Game(static game =>
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        BattlePassManager pass = BattlePassManager.Instance!;
        pass.OnGetExp(10_000);
        // Tick 1 lies far in the past, so the pass counts as over, and the frames that follow
        // bring the settlement.
        pass.CurrentData!.finishTicks = 1;
        game.RunUntil(() => pass.HasSettlement);
        int before = LocalUser.Current.Diamond;
        Windows.Pop<UIBattlePassEnd>();
        game.Seconds(1);
        game.Tap("UIResPanel/ButtonLevel");
        game.Seconds(2);
        Assert.IsType<UIUserInfo>(Windows.CurrentPop);
        Assert.True(LocalUser.Current.Diamond > before);
        // Nothing may still wait to be handed out, and the panel must agree with the player's sum,
        // although the end window was left by way of another one.
        Assert.Equal((false, $"{LocalUser.Current.Diamond}"), (GameRewardManager.Instance!.HasReward, game.TextOf("UIResPanel/TextDiamondCount")));
        Assert.Empty(game.ErrorLines);
    });
}
