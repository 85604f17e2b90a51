/*
 * Follows the piggy bank from the first star to its sale or the end of its time, and checks when
 * its windows may come up. EnterVillage prepares a player at the opening level, Enter goes on to
 * the board and waits for the pig to stand there, and Serve finishes one order. Stars come either
 * straight from OnGetStar, which opens no window, or through an order, which can announce a full
 * pig. The global flow and FinishMergeTask decide whose turn it is, so several tests check that
 * neither is left held.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class PiggyBankTests
{
    const int Level = 6;

    /// <summary>A board with a pig beside its orders.</summary>
    static void Enter(TestGame game)
    {
        EnterVillage(game);
        game.OpenBoard();
        PiggyBankManager.Instance!.OnGetStar(1);   // it stands there from the first star on
        game.RunUntil(static () => SceneObject.FindActive(UIMergeTop.PiggyEntry) != null);
        game.RunUntil(static () => !MapPopManager.IsAnythingOpen());
    }

    /// <summary>A village with a pig.</summary>
    static void EnterVillage(TestGame game)
    {
        game.Login();
        // The opening level is set to the player's own, so the pig is just open whatever the table
        // says.
        LocalUser.Current.MergeLevel = PiggyBankSettingData.Instance.OpenLevel = Level;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_piggybank") && PiggyBankManager.Instance!.userData != null);
    }

    /// <summary>Serves an order that brings stars.</summary>
    static void Serve(TestGame game, int stars)
    {
        // The first order gets what it asks for, and its rewards are replaced by stars alone, so
        // no other reward disturbs the result. The board needs an empty cell for each item. The
        // call returns right after the tap; callers wait for the effects themselves.
        UIMergeTop.UITaskItem card = UIMergeTop.Current!.taskItems[0];
        MergeLogic board = MergeLogic.Instance!;
        foreach (MergeTask.CollectItem need in card.taskItem.collects)
            board.SetMergeItem(board.GetEmptyAreaPos(), MergeDataManager.GetMergeGroupId(need.mergeId), MergeDataManager.GetMergeLevel(need.mergeId));
        card.taskItem.rewards = [new() { type = MergeReward.RewardType.Star, count = stars }];
        UIMergeTop.Current.RefreshAllUsingTaskItem();
        game.Seconds(1);
        card.OnClickCollect();
    }

    [Fact]
    public void A_full_pig_tells_it_after_an_order_once_and_again_when_diamonds_lack() => Fresh.Game(static game =>
    {
        Enter(game);
        // Fills the pig without an order, so nothing is announced yet.
        PiggyBankManager.Instance!.OnGetStar(100000);
        game.Seconds(3);
        Assert.Null(Windows.CurrentPop);
        for (int i = 0; i < 2; i++)
        {
            Serve(game, 1);
            game.RunUntil(static () => Windows.CurrentPop is UIPiggyBankFull, 5);
            game.Seconds(1);
            game.Tap("UIPiggyBankFull/Mask");
            game.RunUntil(static () => Windows.CurrentPop is UIPiggyBank);
            game.Seconds(1);
            // The flow stays taken from the announcement until the pig's own window is closed.
            Assert.True(GameApp.Instance!.GlobalFlowManager.IsRunning());
            game.Tap("UIPiggyBank/CloseBtn");
            game.Seconds(1);
            Assert.False(GameApp.Instance.GlobalFlowManager.IsRunning());
            // The pig is still full, but it has told so already. Only ResetPopFull lets the next
            // round announce it again.
            Serve(game, 1);
            game.Seconds(3);
            Assert.Null(Windows.CurrentPop);
            PiggyBankManager.ResetPopFull();
        }
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>The full pig can't come into sight while something holds the row of orders.</summary>
    [Fact]
    public void An_order_that_hung_and_ends_late_takes_no_turn_of_another_one() => Fresh.Game(static game =>
    {
        Enter(game);
        UIMergeTop bar = UIMergeTop.Current!;
        PiggyBankManager.Instance!.OnGetStar(100000);
        // Copied, because finished orders leave taskItems while the cards are still needed for the
        // checks.
        UIMergeTop.UITaskItem[] cards = [.. bar.taskItems.Take(3)];
        // An id holds the group in front of its last two digits and the level in them: 1203 is
        // group 12, level 3.
        foreach (MergeTask.CollectItem need in cards.SelectMany(static card => card.taskItem.collects))
            MergeLogic.Instance!.SetMergeItem(MergeLogic.Instance.GetEmptyAreaPos(), need.mergeId / 100, need.mergeId % 100);
        game.Seconds(1);
        // Held by the test itself, so the first order can't get through and has to give up
        // waiting.
        EventStateManager.BeginEvent(EventStateManager.EventType.FinishMergeTask);
        foreach (UIMergeTop.UITaskItem card in cards)
            card.OnClickCollect();
        game.RunUntil(Windows.IsActive<UIPiggyBankFull>, 40);   // the second one has its turn, and the first one goes on
        game.Seconds(1);
        game.Back();
        game.Seconds(1);
        game.Back();
        game.Seconds(3);
        // Two orders are done while the third still waits, so the late end of the first one has
        // not let it pass early.
        Assert.Equal([false, false, true], cards.Select(bar.taskItems.Contains));
        EventStateManager.EndEvent(EventStateManager.EventType.FinishMergeTask);
        // Each round lets the game run and then answers what came up, until the third order is
        // through as well.
        for (int i = 0; i < 3; i++)
        {
            game.Seconds(2);
            game.AnswerAll();
        }
        Assert.DoesNotContain(cards[2], bar.taskItems);
        Assert.False(GameApp.Instance!.GlobalFlowManager.IsRunning());
    });

    [Fact]
    public void The_pig_counts_an_order_half_a_second_after_its_rewards_have_risen() => Fresh.Game(static game =>
    {
        Enter(game);
        string before = game.TextOf("PiggyEntry/Mark");
        Serve(game, 60);
        // The diamonds are counted at once; only the label lags behind. It is still old after .7
        // seconds and must be new after .7 + .8 = 1.5.
        Assert.True(PiggyBankManager.Instance!.CurDiamond > 0);
        game.Seconds(.7f);
        Assert.Equal(before, game.TextOf("PiggyEntry/Mark"));
        game.Seconds(.8f);
        // The share is cut, not rounded: .129 shows as 12%.
        Assert.Equal($"{(int)(PiggyBankManager.Instance.CurProgress * 100)}%", game.TextOf("PiggyEntry/Mark"));
        game.RunUntil(static () => UIMergeTop.Current!.buildBtnShowed);   // the stars are enough for a building
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_pig_whose_time_is_over_waits_while_the_store_gives_nothing_more() => Fresh.Game(static game =>
    {
        EnterVillage(game);
        PiggyBankManager pig = PiggyBankManager.Instance!;
        pig.OnGetStar(100000);
        // Runs out the time of the first level, which the table gives in hours.
        game.Platform.Clock.Advance(PiggyBankSettingData.Instance.levelConfig[0].CdHour * 3600);
        // Marks today's gift as taken, so the pig can't be sold before tomorrow and has to wait
        // with its diamonds.
        PerDayLogicManager.SetTodayExcute("GiftOfTheDay");
        game.Seconds(5);
        Assert.Equal((true, null), (pig.WaittingResetData, Windows.CurrentPop));
        int diamonds = pig.CurDiamond;
        game.Tap("PiggyEntry");
        game.Seconds(1);
        game.Tap("UIPiggyBank/CloseBtn");
        game.Seconds(1);
        Assert.Equal((null, diamonds), (Windows.CurrentPop, pig.CurDiamond));

        // On the next day the store sells again. The pig's window then comes by itself, and buying
        // moves the pig on to level 1.
        game.Platform.Clock.Advance(86400);
        game.RunUntil(static () => Windows.CurrentPop is UIPiggyBank);
        game.Seconds(1);
        game.Tap("UIPiggyBank/BuyButton");
        game.Agree();
        Assert.Equal(1, pig.CurrentLevel);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_pig_goes_also_while_one_looks_at_it() => Fresh.Game(static game =>
    {
        EnterVillage(game);
        Windows.Pop<UIPiggyBank>();
        game.Seconds(1);
        game.Platform.Clock.Advance(PiggyBankSettingData.Instance.levelConfig[0].CdHour * 3600);
        // The window must leave without a tap, soon after the time has run out under it.
        game.RunUntil(static () => Windows.CurrentPop is not UIPiggyBank, 3);
        Assert.Empty(game.ErrorLines);
    });
}
