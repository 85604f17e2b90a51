/*
 * Tests the grid and the data behind it: coordinates, what new items contain, counts, baskets and
 * locks. Apart from two tests of plain coordinates they run in a fresh game, where TestBoard.Start
 * makes the board and TestBoard.Put places an item by column, row and id. The board has 7 columns
 * and 9 rows, 63 cells, with (0, 0) at the upper left. A lockLevel of 0 means a free item, 1 an
 * item in a web and 2 one in a box.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class BoardCellsTests
{
    [Fact]
    public void Cells_lie_135_apart_around_the_middle()
    {
        // The middle cell (3, 4) lies at zero: x is (column - 3) × 135 and y is (4 - row) × 135,
        // as rows count downwards but y upwards. Cell (1, 1) gives -270 and 405.
        Assert.Equal(new Vector3(-405, 540, 0), BoardGrid.GetPos(new(0, 0)));
        Assert.Equal(new Vector3(405, -540, 0), BoardGrid.GetPos(new(6, 8)));
        Assert.Equal(new Vector3(-270, 405, 0), BoardGrid.GetPos(new(1, 1)));
    }

    [Fact]
    public void Positions_have_numbers_and_neighbours()
    {
        // The number is row × 100 + column, so 345 is column 45 in row 3. The conversion doesn't
        // keep to the limits of the board.
        Assert.Equal(new Position(45, 3), new Position(345));
        Assert.All(BoardGrid.Cells, static cell => Assert.Equal(cell, Position.FromInt(cell.ToInt())));
        // Steps may lead off the board; IsAvailable tells whether they did.
        Assert.Equal(new Position(-1, -1), new Position(1, 1).GoTo(TDirection.EDir_LeftUp, 2));
        Assert.False(new Position(-1, -1).IsAvailable());
        Assert.Equal(new Position(2, 5), new Position(2, 5).GoTo(TDirection.EDir_Down, 0));
        // Relies on the directions having consecutive values from Up to LeftUp. Two steps from (3,
        // 4) stay within columns 1 to 5 and rows 2 to 6.
        for (TDirection way = TDirection.EDir_Up; way <= TDirection.EDir_LeftUp; way++)
            Assert.Equal(way, GameUtils.GetDirFromPos(new(3, 4), new Position(3, 4).GoTo(way, 2)));
    }

    [Fact]
    public void New_items_begin_as_the_catalogue_says() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data => data.containerConfig[304].emptyInit = true);
        // Taken before the items are made, so the moment that passes until then only adds to the
        // differences below, and the integer division drops it.
        long now = GameApp.ProtectUTCTime.Ticks;

        MergeItem full = TestBoard.Put(0, 0, 303), empty = TestBoard.Put(0, 1, 304);
        // A producer begins with 10 products ready, while 304 begins with none because of
        // emptyInit and has to wait 1800 seconds.
        Assert.Equal(10, full.products.Count);
        Assert.Equal(8, full.products.Count(static id => id == 400));
        Assert.Empty(empty.products);
        Assert.All(empty.containerCdPart, end => Assert.Equal(1800, (end - now) / TimeSpan.TicksPerSecond));

        MergeItem gift = TestBoard.Put(0, 2, 600), locked = TestBoard.Put(0, 3, 700);
        Assert.Equal([400, 400, 500], gift.products.Order());
        Assert.False(gift.giftLock);
        // A locked gift has its contents from the start too; only the lock sets it apart.
        Assert.Equal((true, 3), (locked.giftLock, locked.products.Count));

        Assert.Equal(5, TestBoard.Put(0, 4, 800).products.Count);
        Assert.Equal(1, TestBoard.Put(0, 5, 900).translateTimes);
        Assert.Equal(60, (TestBoard.Put(0, 6, 5300).boosterItemTime - now) / TimeSpan.TicksPerSecond);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_board_can_be_filled_emptied_and_begun_anew() => Fresh.Game(static game =>
    {
        // The layout has a 303 in a cell and another in a basket. Loading it again further down
        // has to bring it back.
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            data[new(0, 0)] = new() { groupId = 3, mergeLevel = 3 };
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 3, refillProducts = [500] }] });
        });
        MergeItem producer = board.GetMergeItem(0, 0)!, inBasket = board.userMergeData.containerBag[0].mergeItemList[0];
        // Leaves 3 of 10 products and a wait without end, so the refill has to add products and
        // also drop the wait.
        producer.products.RemoveRange(0, 7);
        producer.containerCdPart.Add(long.MaxValue);
        board.userMergeData.RefeshAllContainer();
        // The producer in the basket is filled as well and keeps its one entry in refillProducts.
        Assert.Equal((10, 0, 10, 1), (producer.products.Count, producer.containerCdPart.Count, inBasket.products.Count, inBasket.refillProducts.Count));

        // Clearing forgets the merge records and the rewards too, not just the items in the 63
        // cells.
        board.ClearAreaData();
        Assert.Equal((63, 0, 0), (board.GetEmptyAreaCount(), board.GetUserMergedInfo(303), board.GetRewardItemCount()));
        // Loading replaces what is there: the 402 leaves neither an item nor a record.
        TestBoard.Put(0, 0, 402);
        board.LoadAreaData();
        Assert.Equal((303, 2, 0), (board.GetMergeItem(0, 0)!.Id, board.GetUserMergedInfo(303), board.GetUserMergedInfo(402)));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Counts_follow_the_cells_and_tell_what_orders_lack() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        _ = new MergeTaskManager();
        // The same item stands in two entries, and both have to be covered: a single 400 can be
        // collected but doesn't complete the order.
        MergeTaskManager.Instance!.AddCurrentTask(new() { collects = [new() { mergeId = 400, count = 1 }, new() { mergeId = 400, count = 1 }, new() { mergeId = 501, count = 1 }] });
        // This order is for level 2, so its 600 can't be collected yet.
        MergeTaskManager.Instance.AddCurrentTask(new() { level = 2, collects = [new() { mergeId = 600, count = 1 }] });

        TestBoard.Put(3, 3, 400);
        TestBoard.Put(3, 4, 501);
        TestBoard.Put(3, 5, 600);
        Assert.Equal((true, false), (board.CanCollect(400), board.CanFinishTask(400)));
        Assert.False(board.CanCollect(600));
        // With the second 400 the order is complete, whichever of its items is asked about.
        TestBoard.Put(6, 8, 400);
        Assert.Equal((2, true, true), (board.GetAreaItemCount(400), board.CanFinishTask(400), board.CanFinishTask(501)));

        board.RemoveMergeItem(new(3, 4));
        Assert.Equal((false, false), (board.HasMergeItem(501), board.CanFinishTask(400)));
        // Lets the view hear of the earlier changes first, so the calls after Clear come from the
        // removal of 600 alone.
        board.Update();
        TestBoard.View.Calls.Clear();
        board.RemoveMergeItem(new(3, 5));
        board.Update();
        Assert.Single(TestBoard.View.CallsOf("RefreshBg"));
        Assert.Empty(TestBoard.View.CallsOf("OnItemCountChange"));   // no order lacks it

        // An item in a web isn't counted, so 2 becomes 1, but the free 400 can unlock it.
        board.GetMergeItem(6, 8)!.lockLevel = 1;
        Assert.Equal((1, true), (board.GetAreaItemCount(400), board.CanUnlockGrid(400)));
        // The record of 501 outlasts the item, which was removed above.
        Assert.Equal(2, board.GetUserMergedInfo(501));
    });

    [Fact]
    public void A_basket_gives_up_a_producer_only_when_there_is_room() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            // The basket lies in (5, 5) and holds 304 and 303, with the second one selected.
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 4 }, new() { groupId = 3, mergeLevel = 3 }], curSelectIndex = 1 });
            data.mergeItems[5, 5] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        // Taking out index 0 shortens the list to one, so the selection moves from 1 to 0. The 304
        // lands beside the basket.
        board.PopOutBasketItem(3, 0);
        Assert.Equal(304, board.GetMergeItem(4, 5)!.Id);
        Assert.Equal(0, board.userMergeData.GetContainerBag(3)!.curSelectIndex);
        Assert.Equal(1, board.GetAreaItemCount(304));

        // With the other cells filled there is nowhere to go, and the producer has to stay in the
        // basket instead of getting lost.
        foreach (Position cell in BoardGrid.Cells.Where(cell => board.GetMergeItem(cell) == null))
            TestBoard.Put(cell.x, cell.y, 400);
        board.PopOutBasketItem(3, 0);
        Assert.Single(board.userMergeData.GetContainerBag(3)!.mergeItemList);
    });

    [Fact]
    public void A_new_basket_is_for_the_producers_that_take_most_room() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data =>
        {
            // Makes group 30 a second kind of producer, whose highest level shares the settings of
            // 304.
            data.groupConfig[30] = new() { maxLevel = 3 };
            data.containerConfig[3003] = data.containerConfig[304];
        });
        TestBoard.Publish(new ChainSettingData { chainTree = [new() { containerGroupId = 3 }, new() { containerGroupId = 30 }, new() { containerGroupId = 4 }] });
        TestBoard.Put(0, 0, 300);
        TestBoard.Put(0, 1, 3000);
        TestBoard.Put(0, 2, 3000);
        board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 5400, count = 2 }, refresh: false, "");
        // Two 3000 take more room than one 300, so the first basket goes to group 30 and the
        // second to group 3. Group 4 has nothing on the board and gets none.
        Assert.True(board.AddRewardToArea());
        Assert.True(board.AddRewardToArea());
        Assert.Equal([30, 3], board.userMergeData.containerBag.Select(static bag => bag.bagGroupId));

        Position basket = BoardGrid.Cells.First(cell => board.GetMergeItem(cell)?.containerBagGroupId == 30);
        // The items are fetched by position from here on, because the reload replaces the board.
        board = TestBoard.Reload();
        // Both producers go into the basket and merge there: two 3000 become one 3001.
        Assert.True(board.NoExchange(board.GetMergeItem(0, 1)!, board.GetMergeItem(basket)!, new(0, 1), basket, checkTask: false));
        Assert.True(board.NoExchange(board.GetMergeItem(0, 2)!, board.GetMergeItem(basket)!, new(0, 2), basket, checkTask: false));
        Assert.Equal([3001], board.userMergeData.GetContainerBag(30)!.mergeItemList.Select(static item => item.Id));
        Assert.Equal([300, 5400, 5400], TestBoard.Items());
    });

    [Fact]
    public void The_board_tells_what_lies_in_its_cells() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        foreach ((int x, int mergeId) in (ReadOnlySpan<(int, int)>)[(0, 402), (1, 402), (2, 402), (3, 402), (4, 408), (5, 408)])
            TestBoard.Put(x, 0, mergeId);
        (board.GetMergeItem(2, 0)!.lockLevel, board.GetMergeItem(3, 0)!.lockLevel) = (1, 2);
        (int X, int[] Same)[] cases = [(0, [1]), (2, [0, 1]), (3, []), (4, []), (6, [])];   // free, in a web, in a box, the highest, none
        // Only free items count as partners: the one in the web finds columns 0 and 1, but column
        // 0 doesn't find it.
        foreach ((int x, int[] same) in cases)
            Assert.Equal(same, board.GetSameMergeItemPos(new(x, 0)).Select(static cell => cell.x));

        Assert.Equal((0, false), (board.GetBubbleCount(), board.HasEnergyBubble()));
        // A reward time makes a bubble of the item; rewardFromId decides whether it is one with
        // energy.
        board.userMergeData[new(0, 5)] = new() { rewardCd = 1, rewardFromId = 402 };
        Assert.Equal((1, false), (board.GetBubbleCount(), board.HasEnergyBubble()));
        board.userMergeData[new(1, 5)] = new() { rewardCd = 1, rewardFromId = Items.BubbleEnergy };
        Assert.Equal((2, true), (board.GetBubbleCount(), board.HasEnergyBubble()));

        Position web = new(2, 0), empty = new(6, 6);
        // An open level turns the web into a box, lockLevel 1 into 2, and taking the level back to
        // 0 leaves the box. On an empty cell the call has no effect.
        board.SetGridOpenLevel(web, 7);
        board.SetGridOpenLevel(empty, 7);
        Assert.Equal((7, 2, 0), (board.GetGridOpenLevel(web), board.GetMergeItem(web)!.lockLevel, board.GetGridOpenLevel(empty)));
        board.SetGridOpenLevel(web, 0);
        Assert.Equal((0, 2), (board.GetGridOpenLevel(web), board.GetGridLockLevel(web)));

        // Group 3 gives the 4 recorded here, group 4 the 8 of the 408 put down above, and without
        // a group the answer is 0.
        board.SetUserMergedInfo(3, 4, 1);
        Assert.Equal((4, 8, 0), (board.GetMinContainerLevel(3), board.GetMinContainerLevel(4), board.GetMinContainerLevel()));
    });

    [Fact]
    public void Once_a_day_a_basket_shows_a_producer_that_can_work() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // Only the producer at index 1 has products, so the selection moves there from 2. The
        // other basket stays at 0.
        UserMergeData.ContainerBag basket = new() { bagGroupId = 3, curSelectIndex = 2, mergeItemList = [new(), new() { products = [400] }, new()] };
        UserMergeData.ContainerBag first = new() { bagGroupId = 6, mergeItemList = [new(), new() { products = [400] }] };
        board.userMergeData.containerBag = [basket, first];
        board.ResetContainerBasket();
        Assert.Equal((1, 0), (basket.curSelectIndex, first.curSelectIndex));
        // The first call has set the flag for the day, so a second one leaves the selection alone
        // until the flag is cleared.
        basket.curSelectIndex = 2;
        board.ResetContainerBasket();
        Assert.Equal(2, basket.curSelectIndex);
        GlobalVars.ResetContainerBagPerDay = false;
        board.ResetContainerBasket();
        Assert.Equal(1, basket.curSelectIndex);
    });
}
