/*
 * Checks items with special powers on the merge board: those that split, copy or refill another
 * item, the hat that turns spent energy into copies, and the removal of what a battle pass
 * brought. Each test sets up the board, uses the power through MergeLogic, and compares the items
 * left with the expected ones. Counts are checked too, because GetAreaItemCount has to agree with
 * what really lies there.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class ItemPowerTests
{
    static readonly Position s_item = new(0, 0), s_target = new(3, 4);

    [Fact]
    public void Special_items_work_only_on_what_they_are_for() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // Each row is the item used, its target and the ids left afterwards, where an empty text
        // means refused with both items untouched. So 3100 splits a 403 into two 402s but refuses
        // a 400, which has no lower level; 5100 copies a 404 but not a 405, and 5101 still copies
        // a 408.
        foreach ((int item, int target, string after) in (ReadOnlySpan<(int, int, string)>)
        [
            (3100, 403, "402 402"), (3100, 400, ""),
            (5100, 404, "404 404"), (5100, 405, ""), (5101, 408, "408 408"), (5100, 600, ""), (5100, 2400, ""), (5100, 3200, ""),
            (3200, 303, "303"), (3200, 400, ""),
            (5300, 400, ""),
        ])
        {
            // The rows share one board, so it is emptied first; a leftover would show up in the
            // next row's list.
            foreach (Position cell in BoardGrid.Cells)
                board.RemoveMergeItem(cell);
            TestBoard.Put(s_item.x, s_item.y, item);
            TestBoard.Put(s_target.x, s_target.y, target);
            bool isUsed = board.NoExchange(board.GetMergeItem(s_item)!, board.GetMergeItem(s_target)!, s_item, s_target, checkTask: false);
            string name = $"{item} on {target}";
            Assert.True(isUsed == after.Length > 0, name);
            Assert.Equal(isUsed ? after : $"{item} {target}", string.Join(' ', TestBoard.Items()));
            Assert.All(TestBoard.Items().CountBy(static id => id), pair => Assert.Equal(pair.Value, board.GetAreaItemCount(pair.Key)));
            // The target's cell is never left empty, whether the power worked or not.
            Assert.NotNull(board.GetMergeItem(s_target));
        }
    });

    [Fact]
    public void A_refill_adds_to_the_stock_by_its_level() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 3 }] });
            data.mergeItems[5, 5] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        TestBoard.Put(0, 0, 3200);
        MergeItem producer = TestBoard.Put(3, 4, 303);
        Assert.True(board.ProcessRefill(s_item, s_target, 0));
        // The refill goes into a stock of its own and leaves the 10 products alone. Level 0 adds
        // 5, and level 1 adds 10 below.
        Assert.Equal((10, 5), (producer.products.Count, producer.refillProducts.Count));

        TestBoard.Put(0, 0, 3201);
        // Aimed at a basket, the refill goes to the producer inside it.
        Assert.True(board.ProcessRefill(s_item, new(5, 5), 1));
        Assert.Equal(10, board.userMergeData.GetContainerBag(3)!.GetItem()!.refillProducts.Count);
    });

    [Fact]
    public void Each_sixth_point_of_energy_brings_something_out_of_a_hat() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem hat = TestBoard.Put(3, 4, 5300);
        // Every full 6 of progress plus cost gives a copy and the rest is kept: 4 + 2 gives one, 5
        // + 7 = 12 gives two, and 0 + 5 gives none and leaves 5. A cost of 0 changes nothing.
        foreach ((int before, int cost, int copies, int after) in (ReadOnlySpan<(int, int, int, int)>)[(4, 2, 1, 0), (5, 7, 2, 0), (0, 5, 0, 5), (5, 0, 0, 5)])
        {
            int items = TestBoard.Items().Count;
            // Set by hand, so no row depends on the one before. The copies do stay on the board,
            // which is why the items are counted before and after.
            hat.boosterProgress = before;
            board.ProcessMagicHat(cost, 4, 2);
            Assert.Equal((copies, after), (TestBoard.Items().Count - items, hat.boosterProgress));
        }
        // Group 4 and level 2 make the 402, which lands on the cell beside the hat.
        Assert.Equal(402, board.GetMergeItem(2, 4)!.Id);
    });

    [Fact]
    public void What_a_battle_pass_has_brought_goes_with_it() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data => data.groupConfig.Add(49, new() { maxLevel = 4 }));
        TestBoard.Put(0, 0, 4900);
        TestBoard.Put(0, 1, 400);
        ItemBagManager.Instance!.GetGrids()[1].item = new() { groupId = 49, mergeLevel = 1 };
        // The pass has left something in three places: the board, the bag and the waiting rewards.
        // In each list that also holds a 400, the 400 must survive.
        board.userMergeData.rewardItems = [new() { mergeId = 20900 }, new() { mergeId = 400 }];
        board.ClearBattlePassItem();
        Assert.Equal([400], TestBoard.Items());
        Assert.Equal([400], board.GetRewardItems().Select(static reward => reward.mergeId));
        Assert.Null(ItemBagManager.Instance.GetGrids()[1].item);
        Assert.Equal((0, 0), (board.GetAreaItemCount(4900), board.GetAreaItemCount(4901)));
    });
}
