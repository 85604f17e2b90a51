/*
 * Plays the window that offers hearts when they run out: free and paid refills, ads, and the
 * offers that may follow. Each test enters the real board, brings the hearts down with Spend and
 * then works through taps, reading the outcome from HeartManager, the player's diamonds and the
 * current popup. GameApp.Ads and SetOffer let a test decide what an ad or an offer does.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.ShopPopManager;

namespace Pebblewick.Tests;

public class UIGetMoreHeartTests
{
    static LocalUser Player => LocalUser.Current;
    static UIWindowManager.UIWindow? Open => UIWindowManager.Instance!.CurrentPop;

    /// <summary>
    /// Uses the difference to what is there now, so the argument mustn't exceed the present count.
    /// </summary>
    static void Spend(int left) => HeartManager.UseHeart("", HeartManager.heartCount - left, refresh: true);

    static void Tap(TestGame game, string button)
    {
        game.Tap(button);
        // Gives the window time to open or close before the next look at it.
        game.Seconds(1);
    }

    [Fact]
    public void Who_runs_out_gets_a_refill_free_and_pays_for_more() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // The first free cell whose item can produce something; producing from it without hearts
        // is what opens the window.
        Position producer = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { IsFree: true, products.Count: > 0 });
        (int diamonds, int price) = (Player.Diamond, HeartConfig.Instance.priceGroup[0].price);
        // The first round takes the free refill and the second pays, so the diamonds are compared
        // with those at the start both times.
        foreach ((string button, int paid) in (ReadOnlySpan<(string, int)>)[("FreeBtn", 0), ("BuyBtn", price)])
        {
            Spend(left: 0);
            MergeLogic.Instance!.ContainerProduce(producer);
            game.Seconds(1);
            Assert.Equal("Out of energy", game.TextOf("TextTitle"));
            Tap(game, $"UIGetMoreHeart/{button}");
            Assert.Equal((100, diamonds - paid, null), (HeartManager.heartCount, Player.Diamond, Open));
        }
        game.Seconds(3);
        // 100 and not 200: of the two refills just one counts as bought.
        Assert.Equal(("100", 100), (game.TextOf("TextHeartCount"), HeartManager.TotalBuyEnergy));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Without_diamonds_nothing_is_sold_and_the_way_leads_to_some_and_back() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Two purchases use up the free refills, so the price is now the first step of the group.
        HeartManager.OnBuyHeart();
        HeartManager.OnBuyHeart();
        Spend(left: 7);
        // One diamond too few: the tap on buy leads to the shop and leaves the 7 hearts as they
        // are.
        Player.Diamond = HeartConfig.Instance.priceGroup[0].price - 1;
        Tap(game, "ButtonHeart");
        Tap(game, "UIGetMoreHeart/BuyBtn");
        Assert.Equal((7, nameof(UIShop)), (HeartManager.heartCount, Open?.Name));
        Tap(game, "UIShop/BtnClose");

        // This offer agrees just when asked to open as a sub window. It then lies over the heart
        // window, which is there again once the offer is closed.
        SetOffer(PopPriority.StarterGift, static isSub => isSub && UIWindowManager.Instance!.PopSub<UIUserInfo>() != null);
        Tap(game, "UIGetMoreHeart/BuyBtn");
        Assert.Equal(nameof(UIUserInfo), Open?.Name);
        Tap(game, "m_buttonClose");
        Assert.Equal(nameof(UIGetMoreHeart), Open?.Name);

        UIWindowManager.Instance!.Get<UIGetMoreHeart>().SetFreeChance();
        Tap(game, "FreeBtn");
        // The refill is added to the 7 that were left and may go above the cap of 100.
        Assert.Equal((107, null), (HeartManager.heartCount, Open));
    });

    [Fact]
    public void Ads_bring_less_after_the_second_and_close_no_other_window() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Spend(left: 0);
        Tap(game, "ButtonHeart");
        // As long as the test has set no ads, their part of the window is missing; with ads that
        // have none ready, a disabled button answers with a message.
        Assert.Empty(Aim.At("UIGetMoreHeart/AdsBoard"));
        Tap(game, "UIGetMoreHeart/ButtonClose");

        GameApp.Ads = new ReadyAds { HasNone = true };
        Tap(game, "ButtonHeart");
        Tap(game, "AdsBtn_Disable");
        Assert.Equal("There is no ad right now. Try again later.", game.TextOf("UIGameTips"));
        Tap(game, "UIGetMoreHeart/ButtonClose");

        // The ad stays open until the test calls End, so that the time before its end can be
        // looked at too.
        var ads = new ReadyAds { Waits = true };
        GameApp.Ads = ads;
        int energy = 0;
        // The first two ads bring 40 and 60, later ones 10 whichever button is used, so the total
        // goes 40, 100, 110, 120.
        foreach ((string button, int count) in (ReadOnlySpan<(string, int)>)[("AdsBtn", 40), ("AdsDoubleBtn", 60), ("AdsBtn", 10), ("AdsDoubleBtn", 10)])
        {
            Tap(game, "ButtonHeart");
            Tap(game, button);
            // Nothing is paid out while the ad still runs.
            Assert.Equal(energy, HeartManager.heartCount);
            ads.End!();
            game.Seconds(1);
            Assert.Equal((energy += count, null), (HeartManager.heartCount, Open));
        }
        Tap(game, "ButtonHeart");
        Tap(game, "AdsBtn");
        // Another window takes the place of this one during the ad. The hearts must still come,
        // and closing the heart window mustn't take the newcomer with it.
        UIWindowManager.Instance!.Pop<UIUserInfo>();
        ads.End!();
        game.Seconds(1);
        Assert.Equal((energy + 10, nameof(UIUserInfo)), (HeartManager.heartCount, Open?.Name));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Leaving with 1 heart brings up the energy gift but not the weekly one; with 2 the weekly
    /// gift comes, while the shop doesn't.
    /// </summary>
    [Theory]
    [InlineData(1, "EnergyGift", true)]
    [InlineData(1, "WeeklyGift", false)]
    [InlineData(2, "WeeklyGift", true)]
    [InlineData(2, "Shop", false)]
    public void Who_leaves_may_see_an_offer(int energy, string offer, bool isSeen) => Fresh.Game((energy, offer, isSeen), static (game, row) =>
    {
        game.EnterBoard();
        Spend(row.energy);
        Tap(game, "ButtonHeart");
        SetOffer(Enum.Parse<PopPriority>(row.offer), static _ => UIWindowManager.Instance!.Pop<UIUserInfo>() != null);
        Tap(game, "UIGetMoreHeart/ButtonClose");
        Assert.Equal(row.isSeen ? nameof(UIUserInfo) : null, Open?.Name);
    });
}
