/*
 * Checks what it costs to shorten a wait on the board and what is left of the wait afterwards.
 * Select puts an item on a cell and selects it, because the skipping methods are given no cell and
 * work on the selection. Ends of waits are UTC ticks, which In makes from minutes and Minutes
 * turns back.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class SkipTests
{
    static readonly Position s_cell = new(2, 2);

    static long In(double minutes) => GameApp.ProtectUTCTime.AddMinutes(minutes).Ticks;

    static double Minutes(long end) => new TimeSpan(end - GameApp.ProtectUTCTime.Ticks).TotalMinutes;

    static MergeItem Select(int mergeId)
    {
        MergeItem item = TestBoard.Put(s_cell.x, s_cell.y, mergeId);
        TestBoard.Board.SetSelectPos(s_cell, hideFrame: false);
        return item;
    }

    [Fact]
    public void Long_waits_cost_less_a_minute() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        foreach ((int minutes, int price) in (ReadOnlySpan<(int, int)>)[(-5, 0), (0, 0), (1, 1), (5, 2), (10, 3), (30, 7), (60, 11), (120, 18), (240, 30), (480, 50)])
        {
            // Set anew in each round, since the round before leaves a free chance behind, which
            // would make the container's price 0.
            LocalUser.Current.FreeCDChance = 0;
            Assert.Equal((price, price), (board.GetGiftTimePrice(In(minutes)), board.GetContainerTimePrice(In(minutes))));
            LocalUser.Current.FreeCDChance = 1;
            Assert.Equal(0, board.GetContainerTimePrice(In(minutes)));
        }
    });

    [Fact]
    public void A_skip_ends_what_runs_now_and_takes_diamonds_only_for_that() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser player = LocalUser.Current;
        player.Diamond = 20;
        MergeItem producer = Select(303);
        // Nothing is running yet, so no diamonds are taken.
        board.SkipCd(5);
        Assert.Equal(20, player.Diamond);

        producer.products.Clear();
        producer.containerCdPart = [In(10), In(40)];
        // One diamond too many: neither the timers nor the stock may change.
        board.SkipCd(21);
        Assert.Equal((20, 2, 0), (player.Diamond, producer.containerCdPart.Count, producer.products.Count));
        board.SkipCd(5);
        // Only the first part ends. The other moves up by the 10 minutes that were skipped, from
        // 40 to 30.
        Assert.Equal((15, 5, 30), (player.Diamond, producer.products.Count, Minutes(producer.containerCdPart.Single())));

        // Cooling goes before refilling: the skip ends it and leaves the part that is still due.
        producer.containerCd = In(5);
        board.SkipCd(0);
        Assert.Equal((0L, 1, 2), (producer.containerCd, producer.containerCdPart.Count, player.FreeCDChance));
    });

    [Fact]
    public void An_ad_takes_minutes_off_or_ends_the_wait() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem producer = Select(303);
        producer.products.Clear();
        producer.containerCdPart = [In(25), In(55)];
        board.ReduceCd(20);
        Assert.Equal([5, 35], producer.containerCdPart.Select(Minutes));
        board.ReduceCd(20);
        // The first part needed only 5 of the 20 minutes, and the next one moves up by those 5,
        // from 35 to 30. The rest is not carried over.
        Assert.Equal([30], producer.containerCdPart.Select(Minutes));
        Assert.Equal((5, 2), (producer.products.Count, LocalUser.Current.FreeCDChance));

        MergeItem gift = Select(700);
        (gift.giftLock, gift.giftCd) = (false, In(21));
        board.ReduceGiftTime(20);
        Assert.Equal(1, Minutes(gift.giftCd));
        // More minutes than are left end the wait at 0, not at a time in the past, and the gift is
        // open.
        board.ReduceGiftTime(20);
        Assert.Equal((0L, false), (gift.giftCd, gift.giftLock));
    });
}
