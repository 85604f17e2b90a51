/*
 * Checks which cells MergeLogic points out to help the player: producers, gifts, grown resources,
 * pairs to merge, bubbles, and the way to a wanted item. Each test lays out a board, asks for the
 * hints, then changes one thing, such as an order or an item, and asks again. The expected lists
 * are compared in order, so the sequence of the hints is tested along with their content.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class HintTests
{
    /// <summary>
    /// Makes the order manager on first use, and adds to it later. Orders from earlier calls in a
    /// test stay open.
    /// </summary>
    static void Order(params int[] needs) =>
        (MergeTaskManager.Instance ?? new()).AddCurrentTask(new() { collects = [.. needs.Select(static mergeId => new MergeTask.CollectItem { mergeId = mergeId, count = 1 })] });

    static void PutWebbed(int x, int y, int mergeId) => TestBoard.Put(x, y, mergeId).lockLevel = 1;

    /// <summary>
    /// Writes the bubble straight into the board's data and not through Put; the item inside is
    /// known only by rewardFromId.
    /// </summary>
    static void PutBubble(int x, int y, int mergeId) => TestBoard.Board.userMergeData[new(x, y)] = new() { rewardFromId = mergeId, rewardCd = 1 };

    [Fact]
    public void Each_kind_of_producer_is_hinted_at_once() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data => data.containerConfig[305].products = [new() { mergeId = 400, value = 1 }]);
        TestBoard.Put(1, 0, 304);
        TestBoard.Put(0, 5, 304);
        TestBoard.Put(2, 0, 305);
        // A producer with nothing left to give, which must not be hinted at.
        TestBoard.Put(2, 1, 306).products.Clear();
        // Of the two 304s only the one with the lower x is named, as one hint per kind is enough.
        Assert.Equal([new(0, 5), new(2, 0)], board.GetContainerHelpPos(onlyTask: false));

        Assert.Empty(board.GetContainerHelpPos(onlyTask: true));
        Order(503, 400);
        Assert.Equal([new(0, 5), new(2, 0)], board.GetContainerHelpPos(onlyTask: true));
        // Now a 400 lies ready, so the 305, which gives only 400, drops out; the 304 stays because
        // 503 is still missing.
        TestBoard.Put(6, 0, 400);
        Assert.Equal([new(0, 5)], board.GetContainerHelpPos(onlyTask: true));

        HeartManager.UseHeart("", HeartManager.heartCount, refresh: false);
        // With the hearts used up no producer is hinted at, even when orders are not asked about.
        Assert.Empty(board.GetContainerHelpPos(onlyTask: false));
    });

    /// <summary>Gifts have their own hint, which comes later.</summary>
    [Fact]
    public void A_gift_with_parts_of_a_producer_is_no_producer() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        TestBoard.Put(0, 0, 304);
        // Its products hold a 300, a part of a producer, yet the gift may turn up only among the
        // gift hints.
        TestBoard.Put(0, 1, 700).products = [500, 300];
        Order(403);
        Assert.Equal([new(0, 0)], board.GetContainerHelpPos(onlyTask: true));
        Assert.Equal([new(0, 1)], board.GetGiftHelpPos());
    });

    [Fact]
    public void Gifts_and_full_grown_resources_are_hinted_at_when_they_can_be_used() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data => data.collectConfig.Add(2408, new() { count = 100 }));
        TestBoard.Put(0, 0, 700);
        // A gift that is still counting down is left out.
        TestBoard.Put(0, 1, 700).giftCd = 1;
        TestBoard.Put(0, 2, 600);
        TestBoard.Put(0, 3, 2400);
        TestBoard.Put(0, 4, 2408);
        Assert.Equal([new(0, 0), new(0, 2)], board.GetGiftHelpPos());
        Assert.Equal([new(0, 4)], board.GetMaxLevelResourcePos());
        // Fills only the empty cells, so the gifts stay where they are. They have no room to open
        // into now, and their hints go.
        foreach (Position cell in BoardGrid.Cells.Where(cell => board.GetMergeItem(cell) == null))
            TestBoard.Put(cell.x, cell.y, 400);
        Assert.Empty(board.GetGiftHelpPos());
    });

    [Fact]
    public void Pairs_to_merge_begin_with_webs_for_beginners_and_spare_what_orders_need() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        (Position, Position) free = (new(1, 0), new(1, 1)), webbed = (new(3, 0), new(0, 0)), producers = (new(5, 0), new(5, 1));
        // Three equal items give one pair, of the first two.
        for (int y = 0; y < 3; y++)
            TestBoard.Put(1, y, 400);
        TestBoard.Put(3, 0, 501);
        PutWebbed(0, 0, 501);
        // The pairs of 408 and of 600 are in none of the expected lists.
        TestBoard.Put(4, 0, 408);
        TestBoard.Put(4, 1, 408);
        TestBoard.Put(4, 2, 600);
        TestBoard.Put(4, 3, 600);
        TestBoard.Put(5, 0, 301);
        TestBoard.Put(5, 1, 301);

        LocalUser.Current.MergeLevel = 5;
        Assert.Equal([webbed, free, producers], board.GetMergeItemPos(onlyContainer: false));
        // At merge level 5 the webbed pair came first, and from 6 it is no longer named. In that
        // pair the free item stands before the webbed one.
        LocalUser.Current.MergeLevel = 6;
        Assert.Equal([free, producers], board.GetMergeItemPos(onlyContainer: false));
        Assert.Equal([producers], board.GetMergeItemPos(onlyContainer: true));
        Order(400);
        // One order for a 400 takes the whole pair out, although three of them lie there.
        Assert.Equal([producers], board.GetMergeItemPos(onlyContainer: false));
    });

    [Fact]
    public void Bubbles_are_paired_with_what_lies_in_webs_and_what_orders_want() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        PutBubble(0, 0, 405);
        PutBubble(0, 1, 504);
        Assert.Empty(board.GetOpenBubbleTipPos());
        PutWebbed(6, 6, 504);
        // A bubble is worth opening once its twin lies in a web; the web's cell comes first, the
        // bubble's second.
        Assert.Equal([(new(6, 6), new(0, 1))], board.GetOpenBubbleTipPos());

        TestBoard.Put(3, 3, 405);
        Order(405);
        // An order for the 405 itself calls for no merge. An order for 406 does, since the 405 on
        // the board and the one in the bubble make it.
        Assert.Empty(board.GetMergeBubbleTipPos());
        Order(406);
        Assert.Equal([(new(3, 3), new(0, 0))], board.GetMergeBubbleTipPos());
    });

    [Fact]
    public void The_way_to_an_item_leads_over_producers_and_what_becomes_one() => Fresh.Game(static game =>
    {
        const int Grandparent = 13;
        MergeLogic board = TestBoard.Start(static data =>
        {
            data.groupConfig.Add(Grandparent, new() { maxLevel = 4 });
            data.containerConfig.Add(Grandparent * 100 + 4, new() { times = 1, products = [new() { mergeId = 300, value = 1 }] });
            // Closes a circle: group 13 gives 300 and the 308 gives 1300 back. The search for a
            // way must still come to an end.
            data.containerConfig[308].products.Add(new() { mergeId = Grandparent * 100, value = 1 });
        });
        Assert.Equal((3, 13, -1), (board.GetFromContainer(405), board.GetFromContainer(304), board.GetFromContainer(600)));
        Assert.Empty(board.GetTipPosition(405));
        Assert.Empty(board.GetTipPosition(600));

        TestBoard.Put(6, 6, 1304);
        // Two steps away: the 1304 gives 300, which grows into a producer of group 4.
        Assert.Equal([new(6, 6)], board.GetTipPosition(405));

        PutWebbed(1, 0, 302);
        TestBoard.Put(1, 1, 301);
        Assert.Equal([new(6, 6)], board.GetTipPosition(405));
        // With a second 301 the way is complete: the two make a 302, which merges with the webbed
        // 302. Before, a single 301 led nowhere and the 1304 stayed the hint. The web is named
        // first, then the pair.
        TestBoard.Put(0, 0, 301);
        Assert.Equal([new(1, 0), new(0, 0), new(1, 1)], board.GetTipPosition(405));

        TestBoard.Put(4, 4, 403);
        TestBoard.Put(4, 5, 403);
        TestBoard.Put(4, 6, 404);
        // Two 403s make a 404, which merges with the 404 already there into the 405. Only the pair
        // to merge first is named, and the longer ways are dropped.
        Assert.Equal([new(4, 4), new(4, 5)], board.GetTipPosition(405));
        TestBoard.Put(5, 5, 303);
        TestBoard.Put(5, 6, 305);
        // Producers come before pairs, with the higher level first.
        Assert.Equal([new(5, 6), new(5, 5), new(4, 4), new(4, 5)], board.GetTipPosition(405));
        Assert.Equal((new(5, 5), Position.UnAvailablePos), (board.GetPressContainerPos(10), board.GetPressContainerPos(11)));
    });

    [Fact]
    public void A_basket_counts_as_a_producer_when_it_holds_one() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 4 }] });
            data.mergeItems[5, 5] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        Assert.Equal([new(5, 5)], board.GetCanProductPos(3));
        // The basket stays on its cell and only the item inside changes, so it is that item's
        // level that decides.
        board.userMergeData.GetContainerBag(3)!.mergeItemList[0].mergeLevel = 1;
        Assert.Empty(board.GetCanProductPos(3));
    });
}
