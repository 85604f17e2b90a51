/*
 * Checks what happens when one item is dropped on another: plain merges, locked neighbours, gifts,
 * producers, baskets, questions about orders, and the bubbles and coins that a merge leaves
 * behind. Most tests open a board, lay two items with PutBoth and call Drop, which goes straight
 * to the merge logic; the first drags with a simulated hand instead. The item in the target cell
 * is the one that lives on, so tests keep a reference to it and look at its new id and contents.
 * Calls to the view are recorded and stand for what the player sees.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class MergeTests
{
    /// <summary>
    /// The cells don't touch, so the cell an item comes from is never one of the neighbours that a
    /// merge opens.
    /// </summary>
    static readonly Position s_from = new(1, 1), s_to = new(3, 3);

    /// <summary>Drops the item of one cell on that of the other; whether this was more than changing places.</summary>
    static bool Drop(bool checkTask = false)
    {
        // Both cells must hold an item. True also covers drops that were refused with both items
        // left in place, so callers check the board as well.
        MergeLogic board = TestBoard.Board;
        return board.NoExchange(board.GetMergeItem(s_from)!, board.GetMergeItem(s_to)!, s_from, s_to, checkTask);
    }

    /// <summary>
    /// A negative other means the same id in both cells. What lay there before is replaced, so
    /// tests can call this repeatedly on one board.
    /// </summary>
    static (MergeItem From, MergeItem To) PutBoth(int mergeId, int other = -1) =>
        (TestBoard.Put(s_from.x, s_from.y, mergeId), TestBoard.Put(s_to.x, s_to.y, other < 0 ? mergeId : other));

    [Fact]
    public void Two_equal_items_become_the_next_one() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        (_, MergeItem kept) = PutBoth(400);
        Assert.True(board.CanMergeItem(board.GetMergeItem(s_from)!, s_to));
        new BoardHand(game).Drag(s_from.x, s_from.y, s_to.x, s_to.y);
        Assert.Equal((401, 1), (kept.Id, TestBoard.Items().Count));
        Assert.Same(kept, board.GetMergeItem(s_to));
        Assert.Equal((0, 1), (board.GetAreaItemCount(400), board.GetAreaItemCount(401)));
        Assert.Equal((s_to, 2), (board.SelectPos, board.GetUserMergedInfo(401)));

        // 408 is the top level of its group. The drop counts as handled, yet both items stay, the
        // selection goes back to the first cell and a tip is shown.
        PutBoth(408);
        TestBoard.View.Calls.Clear();
        Assert.True(Drop());
        Assert.Equal([408, 408], TestBoard.Items());
        Assert.Equal(s_from, board.SelectPos);
        Assert.Contains("ShowBlockTips tip_maxlevel (3,3) ContainerNotGenerate sound_mergefail", TestBoard.View.Calls);

        // Items of one group but of different levels just change places.
        PutBoth(400, 401);
        Assert.False(Drop());
    });

    [Fact]
    public void A_merge_frees_what_lies_in_a_web_and_opens_the_boxes_beside_it() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        PutBoth(400).To.lockLevel = 1;
        // The merge at (3,3) brings the boxes at (3,2) and (4,3) down to lock level 1, whether
        // they began at 2 or 3. The one at (2,3) stays shut because of its openLevel of 9, (3,4)
        // already is at 1, and (4,4) touches the merge at a corner, which doesn't count.
        foreach ((int x, int y, int lockLevel, int openLevel) in (ReadOnlySpan<(int, int, int, int)>)[(3, 2, 2, 0), (4, 3, 3, 0), (2, 3, 2, 9), (3, 4, 1, 0), (4, 4, 2, 0)])
            (TestBoard.Put(x, y, 500).lockLevel, board.GetMergeItem(x, y)!.openLevel) = (lockLevel, openLevel);
        // This one takes no part, so the count of 400 has to end at 1 and not at 0.
        TestBoard.Put(6, 6, 400);
        TestBoard.View.Calls.Clear();
        Assert.True(Drop());
        Assert.Equal((0, 1, 1), (board.GetGridLockLevel(s_to), board.GetAreaItemCount(400), board.GetAreaItemCount(401)));
        Assert.Equal([1, 1, 2, 1, 2], new[] { board.GetMergeItem(3, 2), board.GetMergeItem(4, 3), board.GetMergeItem(2, 3), board.GetMergeItem(3, 4), board.GetMergeItem(4, 4) }.Select(static item => item!.lockLevel));
        Assert.Equal(["(3,3)", "(3,2)", "(4,3)"], TestBoard.View.CallsOf("PlayUnlockGrid"));
    });

    [Fact]
    public void Closed_gifts_merge_only_with_each_other_and_are_then_locked_again() => Fresh.Game(static game =>
    {
        // The merge of two 700 needs a gift of the next level, so 701 shares the config of 700.
        MergeLogic board = TestBoard.Start(static data => data.giftConfig.Add(701, data.giftConfig[700]));
        (_, MergeItem gift) = PutBoth(700);
        (gift.giftLock, gift.giftCd) = (false, 0);
        // The target has neither a lock nor a running time, so it counts as open. Drop still
        // returns true, but both gifts stay.
        Assert.False(board.CanMergeItem(board.GetMergeItem(s_from)!, s_to));
        Assert.True(Drop());
        Assert.Equal([700, 700], TestBoard.Items());

        // A time that is still running makes the gift count as closed, and the merge goes through.
        // Afterwards the time is back at 0 and the lock is set.
        gift.giftCd = GameApp.ProtectUTCTime.AddMinutes(1).Ticks;
        Assert.True(Drop());
        Assert.Equal((701, 0L, true, 6), (gift.Id, gift.giftCd, gift.giftLock, gift.products.Count));   // what was in both
    });

    [Fact]
    public void What_becomes_a_gift_or_a_producer_by_a_merge_gives_something() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data =>
        {
            // Levels of ordinary groups are turned into gifts, a factory and a producer here, so
            // that each merge below crosses into another kind of item.
            data.groupConfig.Add(23, new() { maxLevel = 3 });
            for (int level = 0; level < 3; level++)
                data.giftConfig.Add(2300 + level, new() { type = MergeData.ProductType.ByCount, products = [new() { mergeId = 400, value = 2 }] });
            data.giftConfig.Add(503, new() { times = 2, lockTime = 60, products = [new() { mergeId = 400, value = 1 }] });
            data.factoryConfig.Add(504, new() { delay = 60, count = 3, products = [new() { mergeId = 400, value = 1 }] });
            data.containerConfig[305].emptyInit = true;
        });
        (MergeItem gone, MergeItem merged) = PutBoth(2300);
        gone.products = [400, 303];
        merged.products = [304, 400];
        Drop();
        Assert.Equal([303, 304, 400, 400], merged.products.Order());

        // 502 gets no gift config but 503 has one, so the merge itself has to lock the item and
        // fill it.
        merged = PutBoth(502).To;
        Drop();
        Assert.Equal((503, true, 2), (merged.Id, merged.giftLock, merged.products.Count));

        (gone, merged) = PutBoth(503);
        // Both lists are emptied first, so the three products of 504 must come from its factory
        // config and not from what the gifts held.
        gone.products = merged.products = [];
        Drop();
        Assert.Equal((504, 3, true), (merged.Id, merged.products.Count, merged.factoryDelay > 0));

        merged = PutBoth(302).To;
        Drop();
        Assert.Equal((303, 10), (merged.Id, merged.products.Count));

        (gone, merged) = PutBoth(303);
        (gone.refillProducts, merged.refillProducts) = ([400, 401], [402]);
        Drop();
        // Refills that were waiting in both producers are joined; none are lost with the item that
        // goes.
        Assert.Equal([400, 401, 402], merged.refillProducts.Order());

        merged = PutBoth(304).To;
        Drop();
        // 305 has emptyInit, so what is checked is its waiting time, which is split into two
        // parts.
        Assert.Equal((305, 2), (merged.Id, merged.containerCdPart.Count));
    });

    /// <summary>A stock that comes back in parts is drawn as a whole, so something of the old level still waits.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // in a basket
    public void A_merged_producer_gives_what_its_new_level_makes(bool inBasket) => Fresh.Game(inBasket, static (game, inBasket) =>
    {
        // 305 makes nothing but 501, so anything else in the merged stock would be left over from
        // 304.
        MergeLogic board = TestBoard.Start(static data => data.containerConfig[305].products = [new() { mergeId = 501, value = 1 }]);
        (MergeItem from, MergeItem to) = PutBoth(304);
        foreach (MergeItem producer in (ReadOnlySpan<MergeItem>)[from, to])
        {
            // The stock is emptied and one part is filled again, which leaves the rest of the
            // level's products waiting inside the producer when the merge comes.
            producer.products.Clear();
            producer.FillContainerByPart(1);
        }
        MergeItem merged = to;
        if (inBasket)
        {
            // AutoMerge works on the list of the basket, without NoExchange, so this way of
            // merging needs its own check.
            var basket = new UserMergeData.ContainerBag { bagGroupId = 3, mergeItemList = [from, to] };
            Assert.True(basket.AutoMerge());
            merged = basket.mergeItemList.Single();
        }
        else
            Drop();
        Assert.Equal(305, merged.Id);
        Assert.Equal(Enumerable.Repeat(501, 10), merged.products);
    });

    /// <summary>
    /// The columns are the dropped item, the gift it lands on and what is left in the target cell.
    /// Cutting takes the gift one level down, from 601 to 600 or from 603 to 602.
    /// </summary>
    [Theory]
    [InlineData(600, 600, 601)]   // merged
    [InlineData(3100, 601, 600)]  // cut in two
    [InlineData(3100, 603, 602)]
    public void Parts_of_producers_in_a_gift_outlast_it(int dropped, int gift, int left) => Fresh.Game((dropped, gift, left), static (game, ids) =>
    {
        MergeLogic board = TestBoard.Start(static data =>
        {
            // 602 isn't among them, so in the last row the parts of a producer may have no gift to
            // stay in.
            foreach (int gift in (ReadOnlySpan<int>)[601, 603])
                data.giftConfig.Add(gift, data.giftConfig[600]);
        });
        PutBoth(ids.dropped, ids.gift);
        board.GetMergeItem(s_to)!.products = [400, 301];
        // 300 is there twice, so a merge that drops duplicates would be noticed.
        if (ids.dropped == ids.gift)
            board.GetMergeItem(s_from)!.products = [300, 400, 300];
        Drop();
        Assert.Equal(ids.left, board.GetMergeItem(s_to)!.Id);
        // Parts may stay in the gift or move to the waiting rewards, so both places are searched.
        // Other contents such as 400 are left out by the filter on group 3.
        Assert.Equal(ids.dropped == ids.gift ? [300, 300, 301] : [301],
            board.GetMergeItem(s_to)!.products.Concat(board.GetRewardItems().Select(static reward => reward.mergeId)).Where(static mergeId => mergeId / 100 == 3).Order());
    });

    [Fact]
    public void A_producer_goes_into_the_basket_of_its_group() => Fresh.Game(static game =>
    {
        // The basket and its content are laid into the player's data: a 303 is already inside, and
        // the cell (3,3) holds the item that stands for the basket of group 3.
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 3 }] });
            data.mergeItems[3, 3] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        TestBoard.Put(6, 6, 303);
        TestBoard.Put(1, 1, 303);
        Assert.True(Drop());
        Assert.Equal([304], board.userMergeData.GetContainerBag(3)!.mergeItemList.Select(static item => item.Id));
        Assert.Null(board.GetMergeItem(s_from));
        // The 303 at (6,6) is still there, and the 304 in the basket doesn't count as lying on the
        // board.
        Assert.Equal((1, 0), (board.GetAreaItemCount(303), board.GetAreaItemCount(304)));

        TestBoard.Put(1, 1, 400);
        // A plant-like item of another group has no place in this basket, so the two just change
        // places.
        Assert.False(Drop());
    });

    [Fact]
    public void New_players_are_asked_before_they_merge_away_what_an_order_needs() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        new MergeTaskManager().AddCurrentTask(new() { collects = [new() { mergeId = 400, count = 1 }] });
        // The target lies in a web, so the dropped 400 is the one free item that could fill the
        // order.
        PutBoth(400).To.lockLevel = 1;
        // The refusal comes first because it leaves both items for the next round; consent uses
        // them up.
        foreach ((bool agrees, int items) in (ReadOnlySpan<(bool, int)>)[(false, 2), (true, 1)])
        {
            Assert.True(Drop(checkTask: true));
            // Drop returns before the player has answered, and nothing may have changed until
            // then.
            Assert.Equal(2, TestBoard.Items().Count);
            (agrees ? TestBoard.View.Yes : TestBoard.View.No)();
            Assert.Equal(items, TestBoard.Items().Count);
        }

        // One of two goes, and one is enough. With a second order it isn't.
        PutBoth(400).To.lockLevel = 1;
        // A spare 400 covers one order. With two orders it isn't enough, so the question comes and
        // all three items stay. Once the second order is gone, the merge happens at once and
        // leaves 401 and the spare.
        TestBoard.Put(5, 5, 400);
        MergeTaskManager.Instance!.AddCurrentTask(new() { collects = [new() { mergeId = 400, count = 1 }] });
        Assert.True(Drop(checkTask: true));
        Assert.Equal(3, TestBoard.Items().Count);
        MergeTaskManager.Instance.currentTasks.RemoveAt(1);
        Assert.True(Drop(checkTask: true));
        Assert.Equal(2, TestBoard.Items().Count);
        // Without the spare the question would come again, so the next merge shows that the level
        // alone turns it off.
        board.RemoveMergeItem(new(5, 5));

        // From this level on nobody is asked, although the order still needs the item.
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.closeTaskTipLevel;
        PutBoth(400).To.lockLevel = 1;
        Assert.True(Drop(checkTask: true));
        Assert.Equal([401], TestBoard.Items());
    });

    [Fact]
    public void Merges_drop_bubbles_and_coins_while_there_is_room() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        BubbleSettingData.ConfigGroup bubbles = BubbleSettingData.Instance.config;
        (bubbles.bubbleExistTime, bubbles.canGenBubbleGroup.groups) = (60, [4]);
        // At 100 the chance is certain, so the bubble doesn't hang on the dice.
        MergeAppSettingData.Instance.bubbleInitialProbability = 100;
        MergeCoinSettingData.Instance.openLevel = 0;
        // Coins are set up for level 5 of group 4, so the merge to 404 below must not drop one,
        // while merges to 405 may.
        MergeCoinSettingData.Instance.items = [new() { groupId = 4, level = 5 }];

        // No order needs the item, so there is no bubble.
        PutBoth(403);
        Drop();
        Assert.Equal([404], TestBoard.Items());

        // The order asks for 406, and a merge to 405 on the way there is enough for a bubble.
        new MergeTaskManager().AddCurrentTask(new() { collects = [new() { mergeId = 406, count = 1 }] });
        PutBoth(404);
        Drop();
        MergeItem bubble = board.GetMergeItem(2, 3)!;
        // A bubble has group -1 and keeps the id of its item in rewardFromId. rewardCd is a point
        // in time in ticks, so the current time is taken off; the division cuts down, and a clock
        // that had moved on would give 59.
        Assert.Equal((-1, 405, 60L), (bubble.groupId, bubble.rewardFromId, (bubble.rewardCd - GameApp.ProtectUTCTime.Ticks) / TimeSpan.TicksPerSecond));
        Assert.Equal(5200, board.GetMergeItem(3, 2)!.Id);
        Assert.Equal(["(3,3) (2,3)", "(3,3) (3,2)"], TestBoard.View.CallsOf("MergeReward"));

        // Only the cell that the merge frees is left, and the bubble takes it.
        foreach (Position cell in BoardGrid.Cells)
            TestBoard.Put(cell.x, cell.y, 500);
        // These replace two of the 500s, so the board is still full until the merge empties the
        // first cell. The bubble has it before the coin, which then finds no room.
        PutBoth(404);
        Drop();
        Assert.Equal(405, board.GetMergeItem(s_from)!.rewardFromId);
        Assert.DoesNotContain(5200, TestBoard.Items());
        Assert.Empty(game.ErrorLines);

        // It changes places with other items, even with its like.
        board.userMergeData[s_to] = new() { rewardCd = 1, rewardFromId = 405 };
        // Both cells now hold bubbles made from 405, and still the drop is no merge.
        Assert.False(Drop());
    });
}
