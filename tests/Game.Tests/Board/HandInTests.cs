/*
 * Checks how MergeLogic hands in items for an order and pays out rewards. The tests lay items on
 * the board and in the bag, finish an order made by Order, and compare what is left, what was paid
 * and which collect animations the view recorded. Nothing may be taken or paid unless the whole
 * order can be met.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class HandInTests
{
    /// <summary>
    /// The collect animations that the view has recorded so far; they add up over a test, so a
    /// later count includes the earlier ones.
    /// </summary>
    static IEnumerable<string> Flights => TestBoard.View.CallsOf(nameof(MergeView.PlayCollect));

    static MergeTask.TaskItem Order(params (int MergeId, int Count)[] needs) => new()
    {
        type = MergeTask.TaskType.Cover,
        collects = [.. needs.Select(static need => new MergeTask.CollectItem { mergeId = need.MergeId, count = need.Count })],
        rewards = [new() { type = MergeReward.RewardType.Star, count = 7 }],
    };

    [Fact]
    public void Items_come_from_the_board_and_then_from_the_bag_and_no_more_than_needed() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.Star = 0;
        TestBoard.Put(2, 0, 400);
        TestBoard.Put(4, 0, 501);
        TestBoard.Put(5, 0, 501);
        // Webbed, so it must not be handed in, although it lies on the first cell.
        TestBoard.Put(0, 0, 400).lockLevel = 1;
        // Offers more 400s than the order needs. One comes from the board and one from the last
        // bag place, and the others stay.
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance!.GetGrids())
            grid.item = new() { groupId = 4 };
        // Selects a cell that the order is about to empty; the selection must be gone afterwards.
        board.SetSelectPos(new(2, 0), hideFrame: false);

        board.FinishTask(Order((400, 2), (501, 1)));
        Assert.Equal(["0 (2,0)", "1 (4,0)", "0 from the bag last"], Flights);
        Assert.Equal([400, 501], TestBoard.Items());
        // The 2 are the 400s left in the bag, as the webbed one does not count.
        Assert.Equal((2, 1, 7), (board.GetAreaItemCount(400), board.GetAreaItemCount(501), LocalUser.Current.Star));
        Assert.False(board.SelectPos.IsAvailable());

        board.FinishTaskNoAnim(Order((501, 1)));
        // Still the three flights of before, while the stars rise from 7 to 14: the same hand-in
        // and pay, but without animation.
        Assert.Equal((3, 14), (Flights.Count(), LocalUser.Current.Star));
    });

    [Fact]
    public void An_order_takes_nothing_while_items_are_missing() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.Star = 0;
        TestBoard.Put(2, 0, 400);
        TestBoard.Put(2, 1, 501);
        board.FinishTask(Order((400, 2), (501, 1)));
        // Two needs for the same id, and one 400 on the board. Each need alone could be met, but
        // together they ask for two, so the needs have to be added up before the check.
        board.FinishTaskNoAnim(Order((400, 1), (400, 1)));
        Assert.Equal([400, 501], TestBoard.Items());
        Assert.Equal(0, LocalUser.Current.Star);
    });

    [Fact]
    public void Rewards_of_several_levels_come_together_and_once() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.Diamond = 0;
        board.SaveLevelReward([new() { type = MergeReward.RewardType.Diamond, count = 2 }]);
        board.SaveLevelReward([new() { type = MergeReward.RewardType.Diamond, count = 3 }, new() { type = MergeReward.RewardType.MergeItem, mergeId = 401 }]);
        Assert.Equal(0, LocalUser.Current.Diamond);
        board.SendLevelReward();
        // The second call must pay nothing: 2 + 3 diamonds were already given by the first, and
        // the 401 waits once among the reward items.
        board.SendLevelReward();
        Assert.Equal((5, 1), (LocalUser.Current.Diamond, board.GetRewardItemCount()));
    });
}
