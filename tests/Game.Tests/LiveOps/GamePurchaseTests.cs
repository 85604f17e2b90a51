using System.Collections;
using System.Numerics;
using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class GamePurchaseTests
{
    const int Gift = 401;

    /// <summary>Says one price for all, and has nothing.</summary>
    sealed class PricedStore(string price) : StoreAdapter
    {
        public override string GetPriceText(PurchaseSetting.PurchaseItem item) => price;
        public override int DaysUntil(PurchaseSetting.PurchaseItem item) => 1;
        public override void Buy(PurchaseSetting.PurchaseItem item, Action onBought) { }
    }

    [Fact]
    public void A_price_before_its_discount_keeps_its_currency() => Fresh.Game(static game =>
    {
        game.Login();
        float price = PurchaseSetting.GetPurchaseItem(Gift)!.price;
        (string Now, float Discount, string Before)[] cases =
        [
            ("$4.99", .5f, "$9.99"),
            ("$4.99", .3f, "$15.99"),
            ("US$ 12.99", .25f, "US$ 51.99"),
            ("5,500", .5f, "10,999.99"),
            ("999 kr", .5f, "1,997.99 kr"),
            ("4,99 €", .5f, $"{price * 2:F2}"),
            ("Soon", .5f, $"{price * 2:F2}"),
            ("Soon", 0, $"{price:F2}"),
        ];
        foreach ((string now, float discount, string before) in cases)
        {
            GamePurchase.Store = new PricedStore(now);
            Assert.Equal((now, before), (GamePurchase.GetStorePurchaseString(Gift), GamePurchase.GetStoreBeforeDiscountString(Gift, discount)));
        }
        GamePurchase.Store = new PricedStore("  ");
        Assert.Equal(("$0.99", "not found"), (GamePurchase.GetStorePurchaseString(Gift), GamePurchase.GetStorePurchaseString(-1)));
        Assert.Equal(["1,234,567.5", "-1,234", "999.99", "-123"], new[] { "1234567.5", "-1234", "999.99", "-123" }.Select(GamePurchase.FormatMoney));
    });

    [Fact]
    public void The_store_gives_one_product_a_day_whichever_it_is_and_whatever_the_clock_does() => Fresh.Game(static game =>
    {
        const int dearest = 103;
        game.EnterBoard();
        int given = 0;
        (int Days, int Product, int Gifts)[] cases =
            [(0, Gift, 1), (0, Gift, 1), (0, dearest, 1), (1, dearest, 2), (0, Gift, 2), (-1, Gift, 2), (-3, dearest, 2), (9, dearest, 3), (-9, Gift, 3), (1, Gift, 4)];
        foreach ((int days, int product, int gifts) in cases)
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(days);
            game.Seconds(1);
            GamePurchase.Buy(product, "", () => given++);
            game.Agree();
            Assert.Equal((gifts, 1, 1, "Tomorrow"), (given, GamePurchase.DaysUntil(Gift), GamePurchase.DaysUntil(dearest), GamePurchase.GetStorePurchaseString(product)));
        }
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
        game.Seconds(1);
        GamePurchase.Buy(-1, "", () => given++);   // what nobody has costs no choice
        Assert.Equal((4, "Free", "Free"), (given, GamePurchase.GetStorePurchaseString(Gift), GamePurchase.GetStorePurchaseString(dearest)));
    });

    [Fact]
    public void A_stray_tap_costs_no_gift_since_the_store_asks_first() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 5, 23, 0, 0, DateTimeKind.Utc);
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 12;
        DB.SetBool("StartGiftClosed", true);
        game.EnterVillage();
        game.RunUntil(WeeklyGiftManager.IsActive);
        game.AnswerAll();
        int diamonds = LocalUser.Current.Diamond;
        Windows.Pop<UIShop>();
        game.Seconds(1);

        foreach (string no in (string[])["ButtonLeft", "back", "another message"])
        {
            TapTwice("UIShop/DiamondItem4/BuyBtn");
            Assert.StartsWith("Diamonds +4\n", game.TextOf("UIMessageBox/TextTips"));
            game.Tap("UIResPanel/ButtonStar");   // which lies above the question, and would take its offer away
            if (no == "back")
                game.Back();
            else if (no == "ButtonLeft")
                TapTwice("UIMessageBox/ButtonLeft");
            else
                Windows.Get<UIMessageBox>().SetTips("The disk is full.").SetCenterButton(null).ShowMessage();
            game.Seconds(1);
            Windows.Hide<UIMessageBox>();
            game.Seconds(1);
            Assert.Equal((true, diamonds, true), (GamePurchase.CanBuy(1), LocalUser.Current.Diamond, Windows.CurrentPop is UIShop));
        }

        WeeklyGiftManager.PopWindow(popSub: false);
        game.Seconds(1);
        TapTwice("UIScissorGift/BuyBtn");
        game.Platform.Clock.Advance(7200);   // takes the offer away
        game.Seconds(1);
        game.Agree();
        Assert.Equal((true, diamonds), (GamePurchase.CanBuy(1), LocalUser.Current.Diamond));

        Windows.Pop<UIShop>();
        game.Seconds(1);
        TapTwice("UIShop/DiamondItem4/BuyBtn");
        TapTwice("UIMessageBox/ButtonRight");
        game.Seconds(1);
        Assert.Equal((false, diamonds + 4), (GamePurchase.CanBuy(1), LocalUser.Current.Diamond));
        TapTwice("UIShop/DiamondItem6/BuyBtn");
        Assert.False(Windows.IsActive<UIMessageBox>());
        Assert.Empty(game.ErrorLines);

        void TapTwice(string button)
        {
            Button hit = game.Find(button).Get<Button>()!;
            hit.Click();
            hit.Click();
            game.Seconds(1);
        }
    });

    [Fact]
    public void A_double_tap_on_an_offer_does_not_answer_the_question_that_comes_under_the_finger() => Fresh.Game(static game =>
    {
        game.Resize(1280, 800);
        game.Login();
        LocalUser.Current.MergeLevel = 12;   // the flash sale stands beside the diamonds
        game.EnterVillage();
        int diamonds = LocalUser.Current.Diamond;
        Windows.Pop<UIShop>();
        game.Seconds(1);
        Vector2 place = game.ScreenPoint("UIShop/DiamondItem1/BuyBtn");
        for (float pause = .1f; pause < .6f; pause += .1f)
        {
            game.Tap(place);
            game.Seconds(pause);
            game.Tap(place);
            game.Seconds(1);
            Assert.Equal((true, diamonds), (GamePurchase.CanBuy(1), LocalUser.Current.Diamond));
            game.Tap("UIMessageBox/ButtonLeft");
            game.Seconds(1);
        }

        game.Tap(place);
        game.Seconds(1);
        game.Tap(place);   // now it is an answer
        game.Seconds(1);
        Assert.Equal((false, diamonds + 1), (GamePurchase.CanBuy(1), LocalUser.Current.Diamond));
    });

    [Fact]
    public void All_offers_of_the_tables_are_in_the_catalogue() => Fresh.Game(static game =>
    {
        game.Login();
        int[] codes = [.. typeof(DataSetting).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(DataSetting)) && !type.IsAbstract)
            .Select(static type => type.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)?.GetValue(null))
            .SelectMany(static table => Codes(table))];
        Assert.InRange(codes.Length, 20, 100);
        Assert.DoesNotContain(codes, static code => PurchaseSetting.GetPurchaseItem(code) == null);
    });

    static IEnumerable<int> Codes(object? value) => value switch
    {
        null or string or PurchaseSetting => [],
        IEnumerable list => list.Cast<object?>().SelectMany(Codes),
        _ when value.GetType() is { IsPrimitive: false, IsEnum: false } type && type.Namespace == nameof(Pebblewick) =>
            type.GetFields(BindingFlags.Instance | BindingFlags.Public).SelectMany(field =>
                field.Name is "purchaseId" or "purchaseCode" || field.Name.EndsWith("BuyCode", StringComparison.Ordinal) ? [(int)field.GetValue(value)!] : Codes(field.GetValue(value))),
        _ => [],
    };
}
