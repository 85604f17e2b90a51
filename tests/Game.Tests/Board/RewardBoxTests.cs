/*
 * Follows items between the board, the reward box, the bag and a sale, and checks that nothing is
 * lost or counted wrongly on the way. Tests call TestBoard.Start first, prepare the board with
 * TestBoard.Put and Fill, and then move items with the methods of MergeLogic. What a move did is
 * read from the cells, from the list of rewards and from the item counts, which have to agree.
 * What may be given up depends on the player's level in LocalUser.Current, so tests set it before
 * they ask.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class RewardBoxTests
{
    static MergeReward Items(int mergeId, int count = 1) => new() { type = MergeReward.RewardType.MergeItem, mergeId = mergeId, count = count };

    /// <summary>
    /// Takes only empty cells, so items placed before stay where they are. A test that needs room
    /// on the full board removes an item again.
    /// </summary>
    static void Fill(int mergeId)
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (TestBoard.Board.GetMergeItem(cell) == null)
                TestBoard.Put(cell.x, cell.y, mergeId);
        }
    }

    [Fact]
    public void The_newest_item_comes_out_first_with_what_it_holds() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        board.AddRewardItem(Items(401), refresh: true, "Shop");
        // A count of 2 makes two entries, in front of the older 401. Without refresh the view
        // isn't told, so just one call is recorded for both additions.
        board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 304, count = 2, products = [new() { mergeId = 500, value = 3 }] }, refresh: false, "");
        Assert.Equal([304, 304, 401], board.GetRewardItems().Select(static entry => entry.mergeId));
        Assert.Single(TestBoard.View.CallsOf("RefreshRewardItems"));

        // Runs once more than there are items, because an empty box has to answer true as well.
        // False is for an item that finds no room.
        for (int i = 0; i < 4; i++)
            Assert.True(board.AddRewardToArea());
        Assert.Equal([304, 304, 401], TestBoard.Items());
        // A product with the value 3 is unfolded into three single ones when the item is placed.
        Assert.Equal([500, 500, 500], board.GetMergeItem(0, 0)!.products);
        Assert.Equal((2, 1), (board.GetAreaItemCount(304), board.GetAreaItemCount(401)));

        // On a full board the item isn't dropped but stays in the box for a later try.
        board.AddRewardItem(Items(402), refresh: true, "");
        Fill(400);
        Assert.False(board.AddRewardToArea());
        Assert.True(board.HasRewardItem(402));
    });

    [Fact]
    public void Forced_items_take_the_place_of_what_can_best_be_spared_and_none_is_lost() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data => data.groupConfig.Add(59, new() { maxLevel = 1 }));
        _ = new MergeTaskManager();
        // The task needs 405, which makes items of group 4 the last to be given up. That is why
        // 502 goes first, then the higher 503, and a 400 only after them, although it has the
        // lowest level.
        MergeTaskManager.Instance!.AddCurrentTask(new() { collects = [new() { mergeId = 405, count = 1 }] });
        LocalUser.Current.MergeLevel = 4;
        TestBoard.Put(2, 2, 503);
        TestBoard.Put(4, 4, 502);
        Fill(400);

        board.AddRewardItem(Items(5300), refresh: true, "");
        Assert.Equal(5300, board.GetMergeItem(4, 4)!.Id);
        // The item that had to leave is put into the reward box, and the counts of both ids change
        // with it.
        Assert.Equal([502], board.GetRewardItems().Select(static entry => entry.mergeId));
        Assert.Equal((0, 1), (board.GetAreaItemCount(502), board.GetAreaItemCount(5300)));

        board.AddRewardItem(Items(5300, 2), refresh: true, "");
        Assert.Equal((5300, 5300), (board.GetMergeItem(2, 2)!.Id, board.GetMergeItem(0, 0)!.Id));
        Assert.Equal([400, 503, 502], board.GetRewardItems().Select(static entry => entry.mergeId));

        // Below level 4 nothing may be given up, so the new items wait at the front of the box
        // until a cell is free.
        LocalUser.Current.MergeLevel = 3;
        board.AddRewardItem(Items(5900, 2), refresh: true, "");
        Assert.Equal([5900, 5900, 400, 503, 502], board.GetRewardItems().Select(static entry => entry.mergeId));
        board.RemoveMergeItem(new(3, 3));
        Assert.True(board.AddRewardToArea());
        Assert.Equal(5900, board.GetMergeItem(3, 3)!.Id);
    });

    [Fact]
    public void Items_go_into_the_bag_and_out_again_as_they_are() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        ItemBagArchive.BagGrid place = ItemBagManager.Instance!.GetEmptyGrid()!;
        MergeItem item = TestBoard.Put(3, 3, 304);
        board.PushToBag(new(3, 3), place);
        Assert.Null(board.GetMergeItem(3, 3));
        // The count includes what is in the bag, so moving an item there or back doesn't change
        // it.
        Assert.Equal(1, board.GetAreaItemCount(304));
        Fill(400);
        board.PushToArea(place);
        // A failed move leaves the item in the bag. The test compares the object itself, because
        // its stock and timers have to come along.
        Assert.Same(item, place.item);
        board.RemoveMergeItem(new(5, 0));
        board.PushToArea(place);
        Assert.Same(item, board.GetMergeItem(5, 0));
        Assert.Null(place.item);
        Assert.Equal(1, board.GetAreaItemCount(304));
        Assert.Equal(["False", "True"], TestBoard.View.CallsOf("OnPushToBag"));
    });

    [Fact]
    public void Three_boxes_of_materials_are_enough_wherever_they_are() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        board.AddRewardItem(Items(7700), refresh: true, "");
        TestBoard.Put(0, 0, 7700);
        TestBoard.Put(0, 1, 7701);
        // One box waits as a reward and one lies on the board. The 7701 beside it doesn't count,
        // so this is still one short. The box in the bag has level 0, which makes it 7700 and the
        // third.
        Assert.False(board.IsMaterialBoxEnough());
        ItemBagManager.Instance!.GetEmptyGrid()!.item = new() { groupId = 77 };
        Assert.True(board.IsMaterialBoxEnough());
    });

    [Fact]
    public void Only_what_can_be_spared_is_sold() => Fresh.Game(static game =>
    {
        const int Chain = 3, OtherProducer = 13, SingleUse = 14;
        MergeLogic board = TestBoard.Start(static data =>
        {
            foreach (int group in (ReadOnlySpan<int>)[OtherProducer, SingleUse])
                data.groupConfig.Add(group, new() { maxLevel = 2 });
            // These two differ in what happens when they are used up. 1301 can't be sold even at
            // level 20, while 1400 destroys itself and is sold like a plain item from level 4.
            data.containerConfig.Add(OtherProducer * 100 + 1, new() { times = 1, products = [new() { mergeId = 400, value = 1 }] });
            data.containerConfig.Add(SingleUse * 100, new() { times = 1, overType = MergeData.ContainerItem.OverType.Destory, products = [new() { mergeId = 400, value = 1 }] });
        });
        _ = new MaterialItemManager();
        board.SetUserMergedInfo(Chain, 8, 2);
        // Another producer of the chain stays on the board, so that 304 is judged by the level and
        // not as the last of its kind.
        TestBoard.Put(0, 0, 303);
        // Sets the level, builds an item that isn't on the board, and lets change alter it before
        // the question is asked.
        bool CanSell(int mergeId, int level, Action<MergeItem>? change = null)
        {
            LocalUser.Current.MergeLevel = level;
            MergeItem item = new() { groupId = mergeId / 100, mergeLevel = mergeId % 100 };
            change?.Invoke(item);
            return board.CanRemove(item);
        }

        foreach ((int mergeId, int level, bool expected) in (ReadOnlySpan<(int, int, bool)>)
        [
            (400, 3, false), (400, 4, true), (404, 4, true),
            (304, 10, false), (304, 11, true), (308, 11, false),
            (OtherProducer * 100 + 1, 20, false), (SingleUse * 100, 4, true),
            (600, 20, false), (2400, 20, false), (8001, 20, false), (7700, 20, false), (5400, 20, false),
            (3100, 20, false), (5003, 20, false),
        ])
            Assert.True(expected == CanSell(mergeId, level), $"{mergeId} at level {level}");

        // Comes after the table, which expects 5003 to be refused. From here on 5003 can be sold,
        // but 5008 still can't.
        LocalUser.Current.UsedInfiniteHeart = true;
        Assert.Equal((true, false), (CanSell(5003, 4), CanSell(5008, 4)));
        // Both would be sold at level 11 as they are. A running refill or a lock alone is enough
        // to refuse.
        Assert.False(CanSell(304, 11, static item => item.containerCdPart.Add(1)));
        Assert.False(CanSell(400, 11, static item => item.lockLevel = 1));
    });

    [Fact]
    public void The_last_way_to_a_producer_is_not_for_sale() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.MergeLevel = 20;
        board.SetUserMergedInfo(3, 8, 2);
        MergeItem producer = TestBoard.Put(3, 3, 304), part = TestBoard.Put(3, 4, 302);
        // The part can go because the finished producer is there. The producer can't, because a
        // single 302 doesn't make another one.
        Assert.Equal((false, true), (board.CanRemove(producer), board.CanRemove(part)));

        // The parts of another one are as good, wherever they are. What is locked isn't the player's yet.
        TestBoard.Put(4, 4, 307).lockLevel = 1;
        // Two equal items make the next level, so 303 takes eight of 300. The 302 is worth four,
        // the 301 in the bag two and the 300 in the reward two levels of wrapping down one: seven,
        // which isn't enough. The gift put on the board next holds the eighth, and its 400 adds
        // nothing.
        ItemBagManager.Instance!.GetEmptyGrid()!.item = new() { groupId = 3, mergeLevel = 1 };
        board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 600, products = [new() { mergeId = 300, value = 1 }] }, refresh: false, "");
        Assert.False(board.CanRemove(producer));
        TestBoard.Put(5, 5, 600).products = [300, 400];
        Assert.True(board.CanRemove(producer));
        // With the producer gone, the 302 is needed for the way to a new one and is no longer for
        // sale.
        board.RemoveMergeItem(new(3, 3));
        Assert.False(board.CanRemove(part));
    });

    [Fact]
    public void What_makes_way_for_an_undone_sale_keeps_what_is_in_it() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        TestBoard.Put(3, 3, 400);
        board.SetSelectPos(new(3, 3), hideFrame: false);
        board.RemoveSelectItem();
        // Takes the cell of the sold item, so undoing the sale has to move it into the reward box.
        // Its products must go with it and not be drawn anew.
        TestBoard.Put(3, 3, 600).products = [301, 400];
        board.GetRemovedItemBack();
        board.AddRewardToArea();
        Assert.Equal([301, 400], board.GetMergeItem(0, 0)!.products);
    });

    [Fact]
    public void A_sale_can_be_undone_while_its_stars_are_there() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.Star = 0;
        MergeItem item = TestBoard.Put(3, 3, 403);
        board.SetSelectPos(new(3, 3), hideFrame: false);
        board.RemoveSelectItem();
        // The sale pays 3 stars at once and lowers the count.
        Assert.Equal((3, 0), (LocalUser.Current.Star, board.GetAreaItemCount(403)));
        Assert.Null(board.GetMergeItem(3, 3));

        TestBoard.Put(3, 3, 500);
        // One star fewer than the sale paid: the undo is refused, and both the stars and the cell
        // stay as they are.
        LocalUser.Current.Star = 2;
        board.GetRemovedItemBack();
        Assert.Equal((2, 500), (LocalUser.Current.Star, board.GetMergeItem(3, 3)!.Id));

        LocalUser.Current.Star = 5;
        board.GetRemovedItemBack();
        // The same object returns for 3 stars, and the 500 that stood in its place goes to the
        // reward box.
        Assert.Same(item, board.GetMergeItem(3, 3));
        Assert.Equal((2, 1, 0), (LocalUser.Current.Star, board.GetAreaItemCount(403), board.GetAreaItemCount(500)));
        Assert.True(board.HasRewardItem(500));
        Assert.False(board.SelectPos.IsAvailable());
        // A sale can be undone only once, so the second call takes no stars and moves nothing.
        board.GetRemovedItemBack();
        Assert.Equal((2, 1), (LocalUser.Current.Star, board.GetRewardItemCount()));
    });
}
