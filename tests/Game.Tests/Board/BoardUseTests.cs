/*
 * Plays the board's rules through a simulated finger and checks items, energy and balances rather
 * than pictures. A test starts a board with TestBoard.Start, which can alter the config, lays
 * items with TestBoard.Put and taps or holds cells through BoardHand. Results are read from
 * TestBoard.Items, from the MergeLogic that Start returns and from static state such as
 * HeartManager and LocalUser. Item ids are group times 100 plus level, so 405 is group 4, level 5.
 * The tests leave that static state changed, so their bodies belong inside Fresh.Game.
 */
using Pebblewick.TestHost;
using Pebblewick.Tests.Core;

namespace Pebblewick.Tests;

public class BoardUseTests
{
    [Fact]
    public void The_first_tap_selects_a_producer_and_each_further_one_produces() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        TestBoard.Put(3, 3, 303);
        int energy = HeartManager.heartCount;
        // Selecting is free and adds no item. The two later taps add one product for one energy
        // each, which gives 1 + 2 items and energy - 2.
        hand.Tap(3, 3);
        Assert.Equal([303], TestBoard.Items());
        hand.Tap(3, 3);
        game.Seconds(2);
        hand.Tap(3, 3);
        Assert.Equal((3, energy - 2), (TestBoard.Items().Count, HeartManager.heartCount));
        Assert.Equal(new Position(3, 3), board.SelectPos);
    });

    /// <summary>
    /// The number in a row is the rise expected in the sum of all balances that Balance reads; 0
    /// marks types that leave this sum alone.
    /// </summary>
    [Theory]
    [InlineData(MergeData.CollectType.Diamond, 5)]
    [InlineData(MergeData.CollectType.Star, 5)]
    [InlineData(MergeData.CollectType.Exp, 5)]
    [InlineData(MergeData.CollectType.Energy, 5)]
    [InlineData(MergeData.CollectType.Gold, 5)]
    [InlineData(MergeData.CollectType.Silver, 5)]
    [InlineData(MergeData.CollectType.Copper, 5)]
    [InlineData(MergeData.CollectType.MissionScore, 0)]
    [InlineData(MergeData.CollectType.BP, 0)]
    [InlineData(MergeData.CollectType.Coin, 0)]
    public void A_double_tap_collects(MergeData.CollectType type, int grant) => Fresh.Game(((int)type, grant), static (game, expected) =>
    {
        // A static lambda cannot capture the arguments of the theory, so they arrive as a tuple.
        var type = (MergeData.CollectType)expected.Item1;
        MergeLogic board = TestBoard.Start(data => data.collectConfig[2400] = new() { type = type, count = 5 });
        var hand = new BoardHand(game);
        TestBoard.Put(2, 2, 2400);
        hand.Tap(2, 2);
        // After 1.1 seconds the next tap is too late to pair with the first, so it collects
        // nothing. It opens a new pair instead, which the tap right after it completes.
        game.Seconds(1.1f);
        int before = Balance();
        hand.Tap(2, 2);
        Assert.Equal([2400], TestBoard.Items());
        hand.Tap(2, 2);
        Assert.Empty(TestBoard.Items());
        Assert.Equal((expected.Item2, 0), (Balance() - before, board.GetAreaItemCount(2400)));
        // Of these types only BP leaves a cell selected, and only Coin writes an error line.
        Assert.Equal(type == MergeData.CollectType.BP, board.SelectPos.IsAvailable());
        Assert.Single(TestBoard.View.CallsOf("CollectItem"));
        Assert.Equal(type == MergeData.CollectType.Coin ? 1 : 0, game.ErrorLines.Count);

        static int Balance()
        {
            LocalUser user = LocalUser.Current;
            return user.Diamond + user.Star + user.MergeExp + HeartManager.heartCount + user.Gold + user.Silver + user.Copper;
        }
    });

    [Fact]
    public void A_held_producer_goes_on_until_the_finger_moves_or_energy_is_out() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data => data.containerConfig[303].times = 200);
        var hand = new BoardHand(game);
        TestBoard.Put(3, 3, 303);
        // On a producer that is not selected yet, .65 seconds bring no product. The 1.2 seconds on
        // the selected one bring three, so 1 + 3 = 4.
        hand.Hold(3, 3, .65f);
        Assert.Single(TestBoard.Items());
        hand.Hold(3, 3, 1.2f);
        Assert.Equal(4, TestBoard.Items().Count);

        game.Press(BoardHand.Over(3, 3));
        game.Seconds(.8f);
        Assert.Equal(5, TestBoard.Items().Count);
        // A shift of 20 ends the run although the finger stays down, and the release does not
        // count as a tap that would produce once more.
        game.MoveTo(BoardHand.Over(3, 3, right: 20));
        game.Seconds(2);
        game.Release(BoardHand.Over(3, 3));
        Assert.Equal(5, TestBoard.Items().Count);

        // Leaves exactly two energy, so the long hold stops at 5 + 2 = 7 items.
        HeartManager.UseHeart("", HeartManager.heartCount - 2, refresh: false);
        hand.Hold(3, 3, 3);
        Assert.Equal((7, 0), (TestBoard.Items().Count, HeartManager.heartCount));

        var countdowns = new CountDownManager();
        countdowns.Load();
        countdowns.StartWork();
        // Endless energy lets the hold go on at zero and takes nothing: 7 + 3 = 10 items.
        HeartManager.StartInfiniteEnergy();
        hand.Hold(3, 3, 1.2f);
        Assert.Equal((10, 0), (TestBoard.Items().Count, HeartManager.heartCount));

        // With containerPressLevel at 99 holding no longer produces. The added energy rules out
        // that a lack of it keeps the count at 10.
        MergeAppSettingData.Instance.containerPressLevel = 99;
        HeartManager.AddHeart(10, "", refresh: false);
        game.Press(BoardHand.Over(3, 3));
        game.Seconds(3);
        Assert.Equal(10, TestBoard.Items().Count);
    });

    [Fact]
    public void A_held_basket_goes_on_like_the_producer_that_it_shows() => Fresh.Game(static game =>
    {
        TestBoard.Start(first: static data =>
        {
            // The stock of five outlasts the hold, which takes three products: the basket and 3
            // make 4.
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 3, products = [400, 400, 400, 400, 400] }] });
            data.mergeItems[3, 3] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        new BoardHand(game).Hold(3, 3, 1.2f);
        Assert.Equal(4, TestBoard.Items().Count);
    });

    [Fact]
    public void Orders_are_asked_for_an_item_or_a_higher_one() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        _ = new MergeTaskManager();
        MergeTaskManager.Instance!.AddCurrentTask(new() { level = 50, collects = [new() { mergeId = 405, count = 1 }] });
        Assert.Equal((true, false), (board.IsTaskItem(4, 5), board.IsTaskItem(4, 3)));
        // IsTaskGroupItem means a lower level on the way to the wanted 405, not 405 itself.
        // IsTaskNeedItem accepts such a lower level only with its flag set, and refuses level 6
        // even then.
        Assert.Equal((true, false), (board.IsTaskGroupItem(4, 4), board.IsTaskGroupItem(4, 5)));
        Assert.Equal((true, false, false), (board.IsTaskNeedItem(4, 3, true), board.IsTaskNeedItem(4, 3, false), board.IsTaskNeedItem(4, 6, true)));
        Assert.False(board.CheckItemIsTaskNeed(new() { groupId = 4, mergeLevel = 5 }));
        // CheckItemIsTaskNeed also heeds the level of the order: at 50 it refuses the very item
        // that is asked for, at 0 it accepts it. The queries above say yes at 50 already.
        MergeTaskManager.Instance.currentTasks[0].level = 0;
        Assert.True(board.CheckItemIsTaskNeed(new() { groupId = 4, mergeLevel = 5 }));
    });

    [Fact]
    public void For_developers_the_board_merges_by_itself_all_that_no_order_needs() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        PlainApp.Start(game);   // runs the moves
        _ = new BoardHand(game);
        _ = new MergeTaskManager();
        MergeTaskManager.Instance!.AddCurrentTask(new() { collects = [new() { mergeId = 500, count = 1 }] });
        foreach ((int x, int mergeId) in (ReadOnlySpan<(int, int)>)[(0, 400), (2, 400), (3, 401), (4, 500), (5, 500), (6, 408)])
            TestBoard.Put(x, 0, mergeId);
        TestBoard.Put(6, 8, 408);
        // A lock level of 1 still lets an equal item merge here: 400 and 400 give 401, which with
        // the other 401 gives 402. The two 500 stay apart because the order wants one.
        board.GetMergeItem(0, 0)!.lockLevel = 1;
        DebugSwitch.Instance.AutoMergeOpen = true;
        game.Seconds(2);
        Assert.Equal(56, board.GetEmptyAreaCount());
        // AutoMergeOpen alone has moved nothing in two seconds, so all seven items still lay on
        // the 63 cells. The moves need DevelopMode too.
        GameApp.DevelopMode = true;
        game.Seconds(3);
        Assert.Equal([402, 500, 500, 408, 408], TestBoard.Items());
        Assert.Empty(PlainApp.ErrorsSinceStart(game));
    });
}
