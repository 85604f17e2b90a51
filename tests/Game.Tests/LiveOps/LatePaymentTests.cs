/*
 * Buys every offer of s_offers twice in a fresh game, with the payment confirmed soon after the
 * tap in one run and a month later in the other, and requires equal gains. An entry of s_offers
 * opens its window and taps the button; SlowStore keeps the callback instead of calling it, and
 * the test calls it when it chooses. The gains of both runs are written as text into one shared
 * array and compared at the end.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

/// <summary>A store that takes money answers after a while. What was paid for comes whatever has happened since.</summary>
public class LatePaymentTests
{
    sealed class SlowStore : StoreAdapter
    {
        /// <summary>
        /// Holds the callback of the latest Buy and stays null until then, so calling it also
        /// proves that the tap reached the store.
        /// </summary>
        public Action? Pay { get; private set; }
        public override string GetPriceText(PurchaseSetting.PurchaseItem item) => "$1";
        public override int DaysUntil(PurchaseSetting.PurchaseItem item) => 0;
        public override void Buy(PurchaseSetting.PurchaseItem item, Action onBought) => Pay = onBought;
    }

    static readonly Dictionary<string, Action<TestGame>> s_offers = new()
    {
        ["diamonds"] = static game => Tap<UIShop>(game, "DiamondItem6/BuyBtn"),
        ["energy gift"] = static game => Tap<UIEnergyGift>(game, "BuyBtn"),
        ["starter gift"] = static game => Tap<UIStarterGift>(game, "BuyBtn"),
        ["gift of the day"] = static game =>
        {
            DB.SetBool("StartGiftClosed", true);
            game.RunUntil(WeeklyGiftManager.CanBuy);
            WeeklyGiftManager.PopWindow(popSub: false);
            game.Seconds(1);
            game.Tap("UIScissorGift/BuyBtn");
        },
        ["beginner's gift"] = static game => Tap<UINoviceGift>(game, "BuyBtn"),
        ["ticket of the pass"] = static game => Tap<UIBattlePassSuperTicket>(game, "m_buttonBuySuper"),
        ["piggy bank"] = static game =>
        {
            PiggyBankManager.Instance!.userData!.currentDiamond = 5;   // just enough, and too little for a last chance
            Tap<UIPiggyBank>(game, "BuyButton");
        },
        ["tide"] = static game =>
        {
            Assert.True(InfiniteRewardManager.IsActive());
            game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_infinitereward"));
            DB.SetInt("InfiniteReward_GetCount", 5);
            Tap<UIInfiniteReward>(game, "Reward0/PayBtn");
        },
    };

    public static TheoryData<string> Offers => [.. s_offers.Keys];

    [Theory]
    [MemberData(nameof(Offers))]
    public void What_was_paid_for_comes(string offer)
    {
        // The static lambda can't capture locals, so the array travels in with the values. Slot 0
        // takes the prompt payment, slot 1 the late one.
        string[] got = ["", ""];
        foreach (bool isLate in (bool[])[false, true])
            Fresh.Game((offer, got, isLate), static (game, values) =>
            {
                game.Platform.Clock.UtcNow = new(2027, 1, 8, 9, 0, 0, DateTimeKind.Utc);
                LiveMonthTests.Enter(game, hasOffers: true);
                game.RunUntil(static () => BattlePassManager.IsActive() && GameBundleManager.HasLoaded("ui/ui_battlepass"));
                HeartManager.AddHeart(500, "", refresh: false);
                var store = new SlowStore();
                GamePurchase.Store = store;
                s_offers[values.offer](game);
                // The month has to pass before the balances are read, or whatever it changed would
                // count as part of the purchase.
                if (values.isLate)
                    LetAMonthPass(game);
                (int diamonds, int energy, int items) = (LocalUser.Current.Diamond, HeartManager.heartCount, MergeLogic.Instance!.GetRewardItemCount());
                store.Pay!();
                game.Seconds(3);
                Assert.Empty(game.ErrorLines);
                values.got[values.isLate ? 1 : 0] = $"{LocalUser.Current.Diamond - diamonds} diamonds, {HeartManager.heartCount - energy} energy, {MergeLogic.Instance!.GetRewardItemCount() - items} items";
            });
        Assert.Equal(got[0], got[1]);
        // Two purchases that both gave nothing would be equal, too.
        Assert.NotEqual("0 diamonds, 0 energy, 0 items", got[0]);
    }

    /// <summary>With the window open at first, and then on another map.</summary>
    static void LetAMonthPass(TestGame game)
    {
        // The month passes under the open window, which gets three seconds to react before the map
        // changes. The table needs a second active map for this.
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(30);
        game.Seconds(3);
        GameApp.Instance!.ReloadState(new MapState(GameMapSettingData.Instance.activeMaps[1], MapState.LoadingType.SwitchMap));
        game.RunUntil(GameWays.IsVillageReady);
        game.Seconds(2);
    }

    static void Tap<T>(TestGame game, string button) where T : UIWindowManager.UIWindow, new()
    {
        Windows.Pop<T>();
        game.Seconds(1);
        // The path starts with the class name, so a window's object must be named like its class.
        game.Find($"{typeof(T).Name}/{button}").Get<Button>()!.Click();
    }
}
