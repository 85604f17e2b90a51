/*
 * Buys, refreshes and collects in the shop and compares the player's goods with the texts on the
 * cards. Enter brings a player of level 12 into the shop, and the local Tap gives the window a
 * second to react after each touch. Bought and free items go to the board's waiting rewards or
 * straight to diamonds and hearts, so tests note those counts beforehand. Card names count from 1
 * and the data behind them from 0: Item4 is flash item 3.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class UIShopTests
{
    static LocalUser Player => LocalUser.Current;
    static FlashSalesManager Sales => FlashSalesManager.Instance!;

    static void Tap(TestGame game, string button)
    {
        game.Tap(button);
        game.Seconds(1);
    }

    static void Enter(TestGame game)
    {
        game.EnterBoard();
        Player.MergeLevel = 12;
        // Runs after the level is set, so the sales are judged for level 12.
        Sales.DetectActive();
        StartGiftManager.OnPopTipWindow();
        Tap(game, "ButtonDiamond");
    }

    [Fact]
    public void The_flash_sale_takes_diamonds_and_tells_who_has_none() => Fresh.Game(static game =>
    {
        Enter(game);
        FlashSalesManager.FlashItem item = Sales.GetFlashItem(3)!;
        int rewards = MergeLogic.Instance!.GetRewardItems().Count;
        // Exactly the price, so the purchase leaves 0 diamonds, and the paid refresh further down
        // finds nothing to take.
        Player.Diamond = item.price;
        Tap(game, "FlashSales/Item4/BuyBtn");
        Assert.Equal((0, 0, rewards + 1), (Player.Diamond, item.count, MergeLogic.Instance.GetRewardItems().Count));
        Assert.Equal("Sold out", game.TextOf("Item4/SoldOut"));

        // Uses up the free refreshes, after which the button that costs diamonds takes over.
        for (int free = 0; free < FlashSalesSettingData.Instance.freeRefreshTimes; free++)
            Tap(game, "RefreshFreeBtn");
        Tap(game, "RefreshBtn");   // nothing left to pay for it
        Assert.Equal("Not enough diamonds", game.TextOf("UIGameTips"));
        // The diamond cards stand at the end of the list.
        ScrollTo(game, 0);
        Tap(game, "DiamondItem6/Icon");   // all of the card is its button
        game.Agree();
        Assert.Equal(ShopSettingData.Instance.DiamondItems[5].diamondCount, Player.Diamond);

        // Without orders there is nothing else, and nothing to pay.
        UIWindowManager.Instance!.Get<UIShop>().SetTop();
        Player.Diamond = 50;
        MergeTaskManager.Instance!.currentTasks.Clear();
        // The refresh must be refused before it takes anything: the 50 diamonds and the item in
        // the first place both stay.
        FlashSalesManager.FlashItem kept = Sales.GetFlashItem(0)!;
        game.Frame(30);
        Tap(game, "RefreshBtn");
        Assert.Equal((50, kept), (Player.Diamond, Sales.GetFlashItem(0)));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Gifts_of_the_day_are_there_once_and_tell_what_lies_in_them() => Fresh.Game(static game =>
    {
        Enter(game);
        int hearts = HeartManager.heartCount, rewards = MergeLogic.Instance!.GetRewardItems().Count;
        Tap(game, "RewardItem_2/m_buttonInfo");
        Assert.NotNull(game.Find("RewardItem_2/m_panelInfo/Product1"));
        // The panel was there after the first second and must close by itself in the next three.
        game.Seconds(3);
        Assert.Empty(Aim.At("RewardItem_2/m_panelInfo"));
        Tap(game, "RewardItem_2/m_buttonFree");
        Tap(game, "RewardItem_1/m_buttonFree");
        // One gift adds hearts by its count, the other one item to the board's rewards, and then
        // no gift of the day is left.
        Assert.Equal((hearts + ShopSettingData.Instance.dailyReward.rewards[0].count, rewards + 1, 0), (HeartManager.heartCount, MergeLogic.Instance.GetRewardItems().Count, DailyRewardManager.Instance!.GetDailyRewardCount()));
        Assert.Empty(Aim.At("m_buttonFree"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Packages_are_not_for_sale() => Fresh.Game(static game =>
    {
        Enter(game);
        // Shows that the shop is really open; otherwise the two empty results below would prove
        // nothing.
        Assert.NotEmpty(Aim.At("UIShop/DiamondGroup"));
        Assert.Empty(Aim.At("UIShop/PackageIcon"));
        Assert.Empty(Aim.At("UIShop/BtnMoreOffers"));
    });

    /// <param name="place">From 0 for the end to 1.</param>
    static void ScrollTo(TestGame game, float place)
    {
        Windows.Get<UIShop>().transform.Object.Find<ScrollView>()!.Position = new(0, place);
        game.Seconds(.5f);
    }

    [Fact]
    public void Gifts_of_the_day_say_how_long_the_day_is_where_the_player_is() => Fresh.Game(static game =>
    {
        game.Platform.Clock.Zone = TimeSpan.FromHours(8);   // it is 17:00 there
        Enter(game);
        // At 17:00 seven hours are left, and entering takes some minutes of them, which gives
        // 06:5x. Counted by UTC it would be about 15 hours.
        Assert.StartsWith("06:5", game.TextOf("m_textTime"));
    });

    [Fact]
    public void Midnight_fills_the_shop_while_somebody_looks_at_it() => Fresh.Game(static game =>
    {
        // 23.9 hours are 23:54. The purchases fit into the six minutes before midnight, and the
        // 600 seconds below lead past it.
        game.Platform.Clock.UtcNow = game.Platform.Clock.UtcNow.Date.AddHours(23.9);
        Enter(game);
        Tap(game, "RewardItem_2/m_buttonFree");
        ScrollTo(game, 0);
        Tap(game, "DiamondItem1/BuyBtn");
        game.Agree();
        // One purchase puts the first and the sixth card off until tomorrow.
        Assert.Equal(("Tomorrow", "Tomorrow"), (game.TextOf("DiamondItem1/BuyBtn"), game.TextOf("DiamondItem6/BuyBtn")));
        game.Platform.Clock.Advance(600);
        game.Seconds(1);
        Assert.Equal(("Free", true), (game.TextOf("DiamondItem1/BuyBtn"), game.Find("RewardItem_2/m_buttonFree").ActiveInHierarchy));
    });
}
