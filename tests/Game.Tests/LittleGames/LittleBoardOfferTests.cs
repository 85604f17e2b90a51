/*
 * Places chosen items on the board of a little game, selects them and checks which buttons appear
 * and what pressing them does to the item and the diamonds. Each test enters a little game first,
 * since the board exists only then, and lets some seconds pass between steps so that the bar and
 * the animations can follow. Ads are replaced by ReadyAds, which lets a test decide when an ad
 * ends.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>What the board of a little game offers for an ad or diamonds.</summary>
public class LittleBoardOfferTests
{
    static LittleMergeLogic Board => LittleMergeLogic.Instance!;

    [Theory]
    [InlineData(2404, "ResourceAdsBtn")]
    [InlineData(2301, "TreasureUnlockBtn")]
    [InlineData(20100, "")]
    public void What_can_be_done_at_once_stands_beside_the_cell(int item, string button) => Fresh.Game((item, button), static (game, offer) =>
    {
        game.EnterLittleGame("SnowFestival");
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, offer.item);
        Board.SetSelectPos(cell, hideFrame: false);
        game.Seconds(1);
        // The empty button name stands for an item without an offer, for which the tip must not
        // appear at all.
        Assert.Equal(offer.button.Length > 0, Aim.At("UIMergeItemBarLittleGame/BlockTipBoard").Count > 0);
        if (offer.button.Length == 0)
            return;
        game.Tap($"BlockTipBoard/{offer.button}");
        // Depending on the item, the offer either uses it up or leaves it unlocked with its
        // countdown running.
        Assert.True(Board.GetMergeItem(cell) is null or { giftLock: false, giftCd: > 0 });
    });

    [Theory]
    [InlineData(0, 21)]
    [InlineData(61, 0)]   // it burst while the ad ran
    public void What_a_merge_leaves_in_a_bubble_can_be_had_for_diamonds_or_an_ad(float adSeconds, int cost) => Fresh.Game((adSeconds, cost), static (game, way) =>
    {
        const int sled = 20105;

        game.EnterLittleGame("SnowFestival");
        // A chance of 100 makes sure that the merge leaves a bubble.
        BubbleSettingData.Instance.config_b.normalUser.configs[0].genProbability.ForEach(static chance => chance.probability = 100);
        Position merged = Board.GetEmptyAreaPos();
        Board.AddMergeItem(merged, sled - 1);
        // Asked for only after the first item lies on the board, or the same cell could be given
        // twice.
        Position other = Board.GetEmptyAreaPos();
        Board.AddMergeItem(other, sled - 1);
        Board.MergeItem(other, merged);
        game.LookOn();
        LocalUser.Current.Diamond = 100;
        // The bubble is known by the item whose merge produced it, which is the sled made of the
        // two items before it in the chain.
        Position bubble = BoardGrid.Cells.Single(static cell => Board.GetMergeItem(cell)?.rewardFromId == sled);
        // The ad stays open until End is called below, so the clock can pass the bubble's life in
        // the meantime.
        var ads = new ReadyAds { Waits = true };
        GameApp.Ads = ads;
        Board.SetSelectPos(bubble, hideFrame: false);
        game.Seconds(1);
        game.Tap(way.cost > 0 ? "ButtonGroup/ButtonCell" : "BlockTipBoard/BubbleAdsBtn");
        game.Platform.Clock.Advance(way.adSeconds);
        game.Seconds(1);
        // Stays null when diamonds were paid, as no ad was begun.
        ads.End?.Invoke();
        // Both ways leave the sled in the bubble's cell, with 79 diamonds after paying and 100
        // after the ad, even though the bubble's time was over.
        Assert.Equal((sled, 100 - way.cost), (Board.GetMergeItem(bubble)!.Id, LocalUser.Current.Diamond));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(100)]
    public void What_is_worth_much_goes_only_after_a_second_thought(int secondConfirmValue) => Fresh.Game(secondConfirmValue, static (game, limit) =>
    {
        game.EnterLittleGame("SnowFestival");
        game.LookOn();
        // The item sells for 5 diamonds: a limit of 0 makes the game ask first, a limit of 100
        // lets it go at once.
        MergeAppSettingData.Instance.secondConfirmValue = limit;
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, 20105);
        Board.SetSelectPos(cell, hideFrame: false);
        int before = LocalUser.Current.Diamond;
        game.Seconds(1);
        SceneObject sell = Assert.Single(Aim.At("UIMergeItemBarLittleGame")).Find("ButtonSell")!;
        Assert.False(sell.ActiveSelf);   // no game lets anybody sell so far
        // Clicked directly, because a tap can't reach a hidden button.
        sell.Get<Button>()!.Click();
        game.Seconds(1);
        Assert.Equal(limit == 0, Board.GetMergeItem(cell) != null);
        if (limit == 0)
            game.Tap("UISecondConfirmation/SellBtn");
        game.Seconds(1);
        Assert.Equal((null, before + 5), (Board.GetMergeItem(cell), LocalUser.Current.Diamond));
        game.LookOn();
        game.Tap("ButtonGroup/ButtonUndo");
        // Undo brings the item back and takes the 5 diamonds away again.
        Assert.Equal((20105, before), (Board.GetMergeItem(cell)!.Id, LocalUser.Current.Diamond));
    });

    [Fact]
    public void Who_works_by_himself_rests_at_first_and_can_be_woken() => Fresh.Game(static game =>
    {
        const int gull = 22600, price = 12;

        game.EnterLittleGame("Sandbeach");
        game.LookOn();
        Position cell = BoardGrid.Cells.Single(static cell => Board.GetMergeItem(cell)?.Id == gull);
        // Counts the empty cells around the gull before it wakes, since it fills each of them with
        // one item.
        int room = BoardGrid.Around(cell).Count(static beside => Board.GetMergeItem(beside) == null), before = LittleGamePlayer.Items().Count();
        // Exactly the price, so that 0 is left afterwards.
        LocalUser.Current.Diamond = price;
        Board.SetSelectPos(cell, hideFrame: false);
        game.Seconds(1);
        game.Tap("ButtonGroup/ButtonSkipCd");
        game.Seconds(1);
        Assert.Equal((0, before + room), (LocalUser.Current.Diamond, LittleGamePlayer.Items().Count()));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>An ad brings the next part of a stock. Producers that work by themselves have none.</summary>
    [Fact]
    public void No_ad_is_offered_that_would_bring_nothing() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("SnowFestival");
        GameApp.Ads = new ReadyAds();
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, 2404);
        MergeItem item = Board.GetMergeItem(cell)!;
        long end = GameApp.WaitTime.AddHours(5).Ticks;

        // One part of the stock is still on its way, which an ad could bring at once.
        item.containerCdPart = [end];
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Single(Aim.At("ButtonGroup/ButtonWatchAD"));

        (item.containerCdPart, item.autoContainerCd) = ([], end);
        // Selected again so that the bar follows the changed item, which now has only a countdown
        // of its own and no stock.
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Single(Aim.At("ButtonGroup/ButtonSkipCd"));
        Assert.Empty(Aim.At("ButtonGroup/ButtonWatchAD"));
    });
}
