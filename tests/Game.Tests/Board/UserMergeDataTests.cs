/*
 * Checks how the saved board is written, read and put right when it is loaded. TestBoard.Start
 * takes a change to the saved data as its first step, so the tests can hand the game a board with
 * gaps or strange items and then look at what loading made of it. One test works on a ContainerBag
 * alone, and the last one damages the stored text itself.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class UserMergeDataTests
{
    /// <summary>
    /// Splits the id as the game does: 409 becomes group 4, level 9.
    /// </summary>
    static MergeItem Item(int mergeId) => new() { groupId = mergeId / 100, mergeLevel = mergeId % 100 };

    [Fact]
    public void A_saved_board_comes_back_with_its_bubbles_and_empty_cells() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // Takes 4 of the 10 products, so that a stock filled up anew on loading would show: 6 must
        // come back.
        TestBoard.Put(0, 0, 303).products.RemoveRange(0, 4);
        board.GetMergeItem(0, 0)!.containerCdPart.Add(long.MaxValue);
        // A bubble has no group of its own, just the item it came from and its time.
        board.userMergeData[new(1, 2)] = new() { rewardFromId = 405, rewardCd = 77 };
        board.userMergeData.rewardItems.Add(new() { mergeId = 600, products = [400] });
        board.SaveUserData();

        // Read from the store into a second object; the board in play would prove nothing.
        UserMergeData again = UserMergeData.LoadUserData();
        Assert.Equal(6, again[new(0, 0)]!.products.Count);
        Assert.Equal((405, 77L), (again[new(1, 2)]!.rewardFromId, again[new(1, 2)]!.rewardCd));
        Assert.Null(again[new(0, 1)]);
        Assert.Equal(2, again.mergedInfos[303]);
        Assert.Equal([400], Assert.Single(again.rewardItems).products);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Items_that_left_the_catalogue_go_and_all_else_stays() => Fresh.Game(static game =>
    {
        TestBoard.Start(first: static data =>
        {
            data.mergeItems[0, 0] = Item(409);
            data.mergeItems[0, 1] = Item(9900);
            // Has no group itself, but goes because the item it came from is unknown.
            data.mergeItems[0, 2] = new() { rewardFromId = 9900, rewardCd = 1 };
            data.mergeItems[0, 3] = Item(408);
            data.mergeItems[0, 4] = new() { groupId = 4, lockLevel = 1 };
            data.mergeItems[0, 5] = new() { groupId = 5, lockLevel = 2 };
            data.rewardItems = [new() { mergeId = 9900 }, new() { mergeId = 409 }, new() { mergeId = 1603 }];
        });
        Assert.Equal([408, 400, 500], TestBoard.Items());
        UserMergeData data = TestBoard.Board.userMergeData;
        // 9900 and 409 go, while 1603 is not dropped but comes back as 403.
        Assert.Equal([403], data.rewardItems.Select(static reward => reward.mergeId));
        // The free item is noted with 2 and the one with lockLevel 1 with 1. The one with
        // lockLevel 2 is not noted yet, though it stays on the board.
        Assert.Equal([(408, 2), (400, 1)], data.mergedInfos.Select(static pair => (pair.Key, pair.Value)));
    });

    [Fact]
    public void An_empty_basket_stays_though_the_catalogue_does_not_list_baskets() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data => data.groupConfig.Remove(TestBoard.Basket), static data =>
        {
            // Basket and contents are two records that belong together by the number 3.
            data[new(2, 2)] = new() { groupId = TestBoard.Basket, containerBagGroupId = 3 };
            data.containerBag.Add(new() { bagGroupId = 3 });
        });
        Assert.Equal(3, TestBoard.Board.GetMergeItem(2, 2)?.containerBagGroupId);
    });

    [Fact]
    public void A_basket_without_a_cell_gets_one_even_on_a_full_board() => Fresh.Game(static game =>
    {
        TestBoard.Start(first: static data =>
        {
            // No cell is free, and no item on the board refers to the bag that is added below.
            foreach (Position cell in BoardGrid.Cells)
                data[cell] = cell == new Position(0, 0) ? Item(303) : Item(401);
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [Item(304)] });
        });
        // The basket takes the cell of a plain 401 and not that of 303, which has products of its
        // own. The 401 moves to the rewards.
        Assert.Equal(3, TestBoard.Board.GetMergeItem(0, 1)!.containerBagGroupId);
        Assert.Equal(401, TestBoard.Board.userMergeData.rewardItems[0].mergeId);
        Assert.Equal(2, TestBoard.Board.GetUserMergedInfo(304));
    });

    [Fact]
    public void Producers_in_a_basket_merge_and_keep_the_longer_stock() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        var bag = new UserMergeData.ContainerBag();
        bag.AddMergeItem(new() { groupId = 3, mergeLevel = 3, products = [400], refillProducts = [500] });
        bag.AddMergeItem(new() { groupId = 3, mergeLevel = 3, products = [400, 400, 400], containerCdPart = [5] });
        Assert.True(bag.AutoMerge());
        MergeItem merged = Assert.Single(bag.mergeItemList);
        // The longer stock of 3 and 10 new products make 13; adding up both stocks would give 14.
        // The refill of the first one is kept too.
        Assert.Equal((4, 13, 1), (merged.mergeLevel, merged.products.Count, merged.refillProducts.Count));
        Assert.False(bag.TryMerge());

        bag.AddMergeItem(new() { groupId = 3, mergeLevel = 4, products = [.. Enumerable.Repeat(400, 30)] });
        Assert.True(bag.TryMerge());
        // The 30 products don't carry over this time: the merged producer has 10. GetItem(7) must
        // find it although the bag is down to one item.
        Assert.Equal((5, 10), (bag.GetItem(7)!.mergeLevel, bag.GetItem()!.products.Count));
    });

    [Fact]
    public void A_board_that_cannot_be_read_is_kept_beside_the_first_one() => Fresh.Game(static game =>
    {
        TestBoard.Start(first: static data => data.mergeItems[2, 2] = Item(402));
        // A grid of 3 by 9 without any values can be parsed as text but not used as a board.
        DB.SetString(UserMergeData.TAG, """{"mergeItems":{"row":3,"col":9,"values":[]}}""");
        // The entry that held this item has just been overwritten, so it has to come from another
        // copy.
        Assert.Equal(402, UserMergeData.LoadUserData()[new(2, 2)]!.Id);
        Assert.Contains("\"row\":3", DB.GetString("UserMergeData_Damaged"));
        Assert.Contains("UserMergeData", Assert.Single(game.ErrorLines));
    });
}
