/*
 * Checks which offer PopWindow opens when it is called again and again. SetOffer registers a
 * function that returns whether its offer could open; the offers take turns, and if those left in
 * a round refuse, the shop opens instead, unless skipShop is set. The result is true for an offer
 * and false if only the shop opened or nothing did.
 */
using Pebblewick.TestHost;
using static Pebblewick.ShopPopManager;

namespace Pebblewick.Tests.Shell;

public class ShopPopManagerTests
{
    [Fact]
    public void Offers_take_turns_and_the_shop_opens_when_none_is_left() => Fresh.Game(static game =>
    {
        var opened = new List<string>();
        Offer(PopPriority.WeeklyGift);
        Offer(PopPriority.EndLessGift);
        Offer(PopPriority.PiggyBank);   // not in the first days
        Offer(PopPriority.Shop);
        Assert.True(PopWindow(popSub: true, skipShop: false));
        Assert.True(PopWindow(popSub: false, skipShop: false));
        Assert.Equal(["WeeklyGift True", "EndLessGift False"], opened);

        opened.Clear();
        // Both offers have had their turn, so a new round starts with the weekly gift. The endless
        // gift is then the only one left and refuses: the shop opens, and the call after that
        // starts over with the weekly gift.
        Assert.True(PopWindow(popSub: false, skipShop: false));
        SetOffer(PopPriority.EndLessGift, static _ => false);
        Assert.False(PopWindow(popSub: false, skipShop: false));   // none of those left can be had
        Assert.True(PopWindow(popSub: false, skipShop: false));
        Assert.Equal(["WeeklyGift False", "Shop False", "WeeklyGift False"], opened);

        opened.Clear();
        SetOffer(PopPriority.WeeklyGift, static _ => false);
        Assert.False(PopWindow(popSub: false, skipShop: true));
        Assert.Empty(opened);
        Assert.False(PopWindow(popSub: false, skipShop: false));
        Assert.Equal(["Shop False"], opened);

        void Offer(PopPriority offer) => SetOffer(offer, popSub =>
        {
            opened.Add($"{offer} {popSub}");
            return true;
        });
    });

    [Fact]
    public void The_piggy_bank_takes_the_place_of_the_endless_gift_after_the_first_days() => Fresh.Game(static game =>
    {
        DB.Init();
        // Has to be stored before the scene loads. 4.5 days back make this the fifth day, as
        // GameApp.LT shows.
        DB.SetLong("RegDay", game.Platform.Clock.UtcNow.AddDays(-4.5).Ticks);
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => GameApp.LT == 5);
        var opened = new List<PopPriority>();
        foreach (PopPriority offer in (ReadOnlySpan<PopPriority>)[PopPriority.PiggyBank, PopPriority.EndLessGift])
            SetOffer(offer, _ =>
            {
                opened.Add(offer);
                return true;
            });
        Assert.True(PopWindow(popSub: false, skipShop: false));
        // The endless gift would open but isn't tried, and no shop is registered, so the second
        // call finds nothing.
        Assert.False(PopWindow(popSub: false, skipShop: false));
        Assert.Equal([PopPriority.PiggyBank], opened);
    });
}
