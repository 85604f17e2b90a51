/*
 * Checks when offer windows come up, how often an offer can be taken and what a moved clock does
 * to both. The scenarios log in with a chosen level, move the clock by days and let the game run
 * for some seconds, so that the managers notice the new day and open their windows. They then look
 * at the window on top and at the player's balances. Windows are closed or answered before the
 * next jump wherever the next result depends on an empty screen.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class OfferTests
{
    static LocalUser Player => LocalUser.Current;
    /// <summary>
    /// Null while no window is open, which the loops below use as their end.
    /// </summary>
    static string? Open => Windows.CurrentPop?.Name;

    static void Tap(TestGame game, string button)
    {
        game.Tap(button);
        game.Seconds(1.5f);
    }

    [Fact]
    public void Windows_come_one_at_a_time_and_each_once_a_day() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LittleGameSettingData.Instance.configs.Clear();   // they open windows, too
        Player.MergeLevel = 12;
        // Ten days away are enough for a return gift, which is prepared before the village opens.
        DB.SetInt("ReturnGiftDay", GameApp.Today - 10);
        ReturnGiftManager.CheckReturnGift();
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(GameWays.IsVillageReady);
        game.RunUntil(static () => Open == nameof(UIReturnGift));
        game.Seconds(1);
        // Single throws unless the gift has exactly one diamond reward, so the sum below can't
        // miss a second one.
        int diamonds = Player.Diamond, gift = ReturnGiftManager.GetGiftRewards().Single(static reward => reward.type == MergeReward.RewardType.Diamond).count;
        // Closing the window must still hand over the gift, which the window of new items then
        // shows.
        Tap(game, "UIReturnGift/ButtonClose");
        Assert.Equal((nameof(UINewItem), diamonds + gift), (Open, Player.Diamond));
        Tap(game, "UINewItem/Board");
        game.RunUntil(static () => Open == nameof(UIStarterGift));
        game.Seconds(1);
        Tap(game, "UIStarterGift/ButtonClose");
        game.Seconds(5);
        Assert.Null(Open);
        game.OpenBoard();

        // A new day on the board opens nothing. The starter gift waits until the player is back in
        // the village.
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
        game.Seconds(2);
        Assert.Null(Open);
        Tap(game, "UIMergeBottom/m_buttonBack");
        game.RunUntil(static () => Open == nameof(UIStarterGift));
        game.Seconds(1);
        // Buying closes the starter gift for good, so on the third day the weekly gift takes its
        // place.
        Tap(game, "UIStarterGift/BuyBtn");
        game.Agree();
        Assert.Equal((nameof(UINewItem), true), (Open, StartGiftManager.Closed));
        Tap(game, "UINewItem/Board");
        game.Seconds(5);
        Assert.Null(Open);

        game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
        game.RunUntil(static () => Windows.CurrentPop is UIWeeklyGift);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_offer_that_was_taken_says_after_midnight_that_there_is_more() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        Player.MergeLevel = 12;
        game.EnterVillage();
        // Uses up today's purchase with a callback that does nothing. The count is therefore set
        // by hand below.
        GamePurchase.Buy(EnergyGiftSettingData.Instance.purchaseId, "", static () => { });
        game.Agree();
        DB.SetInt("EnergyGiftCount", 1);
        EnergyGiftSettingData.Instance.perdayLimit = 2;
        Windows.Pop<UIEnergyGift>();
        game.Seconds(1);
        // Only compared for a difference later, so the wording of the button doesn't matter.
        string taken = game.TextOf("UIEnergyGift/BuyBtn");
        Assert.Contains("1/2", game.TextOf("UIEnergyGift/AvailableText"));
        // The window stays open over the change of day and has to renew its button and its count
        // by itself, from 1/2 to 2/2.
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
        game.Seconds(1);
        Assert.NotEqual(taken, game.TextOf("UIEnergyGift/BuyBtn"));
        Assert.Contains("2/2", game.TextOf("UIEnergyGift/AvailableText"));
    });

    /// <summary>Each window comes once, and the days and levels of the tables keep them apart.</summary>
    [Theory]
    [InlineData(8, 4)]
    [InlineData(20, 6)]
    public void Few_windows_come_at_the_start_of_a_day(int level, int most) => Fresh.Game((level, most), static (game, it) =>
    {
        // A Monday, so the seven steps below see every weekday once.
        game.Platform.Clock.UtcNow = new(2027, 1, 4, 9, 0, 0, DateTimeKind.Utc);
        game.Login(hasEvents: true, hasOffers: true);
        Player.MergeLevel = it.level;
        game.EnterVillage();
        game.AnswerAll();   // all that is new with so many levels
        for (int day = 0; day < 7; day++)
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
            // A window that comes twice counts once, and the notices of new items don't count. The
            // calendar is among those counted.
            string[] seen = [.. game.AnswerAll().Where(static name => name != nameof(UINewItem)).Distinct()];
            Assert.Contains(nameof(UIRewardCalender), seen);
            Assert.True(seen.Length <= it.most, $"{game.Platform.Clock.UtcNow.DayOfWeek}: {string.Join(' ', seen)}");
        }
    });

    /// <summary>
    /// The first value lists jumps in days, the second the index of each gift that came. After
    /// "3650 -3650" the clock is back where it began; eight single days bring nothing, and the last
    /// 10 bring gift 1.
    /// </summary>
    [Theory]
    [InlineData("10", "1")]
    [InlineData("-30 30", "")]
    [InlineData("-30 4 26 -60 60", "")]
    [InlineData("30 -30 30", "3")]
    [InlineData("-3650 3650 10", "1")]                       // it was behind by mistake
    [InlineData("3650 -3650 1 1 1 1 1 1 1 1 10", "3 1")]     // it was ahead
    public void Only_those_who_were_away_are_welcomed_back_wherever_the_clock_went(string days, string gifts) => Fresh.Game((days, gifts), static (game, values) =>
    {
        game.Login();
        Player.MergeLevel = 12;
        ReturnGiftManager.CheckReturnGift();
        game.EnterVillage();
        var given = new List<int>();
        foreach (string jump in values.days.Split(' '))
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(int.Parse(jump));
            game.Seconds(3);
            // Read while the window is still open, before answering it can change anything.
            if (Windows.CurrentPop is UIReturnGift)
                given.Add(DB.GetInt("ReturnGiftIndex"));
            // All windows are answered, so one left from this jump isn't taken for a gift of the
            // next.
            while (Open != null)
            {
                game.AnswerPop();
                game.Seconds(1);
            }
        }
        Assert.Equal(values.gifts, string.Join(' ', given));
    });

    [Fact]
    public void A_month_of_offers_gives_one_of_them_a_day_whatever_happens_to_the_clock_and_the_game() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        Player.MergeLevel = 12;
        game.EnterVillage();
        game.Seconds(3);
        Windows.ClosePop();
        game.Seconds(1);
        var kinds = new HashSet<string>();
        int dailyDiamonds = 0;
        for (int start = 0; start < 60; start++)
        {
            int diamonds = Player.Diamond;
            Action[] offers = [StartGiftManager.Buy, WeeklyGiftManager.Instance!.Buy, EnergyGiftManager.Buy];
            // Asked before anything is bought. The other offers and the two daily rewards must
            // agree with it on whether the day is new.
            bool isNewDay = GamePurchase.CanBuy(EnergyGiftSettingData.Instance.purchaseId);
            Assert.Equal((isNewDay, isNewDay ? 2 : 0), (EnergyGiftManager.CanBuy(), DailyRewardManager.Instance!.GetDailyRewardCount()));
            int given = 0;
            // Every offer is tried twice, and only the first try on a new day may change diamonds
            // or energy.
            foreach (Action buy in offers.Concat(offers))   // who has the first gets no other
            {
                (int oldDiamonds, int oldEnergy) = (Player.Diamond, HeartManager.heartCount);
                buy();
                game.Agree();
                given += (Player.Diamond, HeartManager.heartCount) == (oldDiamonds, oldEnergy) ? 0 : 1;
            }
            Assert.Equal(isNewDay ? 1 : 0, given);
            // Added before the daily rewards are sent, so the sum holds only what the offers gave.
            dailyDiamonds += Player.Diamond - diamonds;
            kinds.Add($"{WeeklyGiftManager.Instance.currentGift!.type}");
            // Asks for rewards 0, 1, 0 and 1, so each of the two is tried again after it was
            // given.
            for (int i = 0; i < 4; i++)
                DailyRewardManager.Instance.SendReward(i % 2);
            Assert.Equal((false, false, 0), (EnergyGiftManager.CanBuy(), WeeklyGiftManager.CanBuy(), DailyRewardManager.Instance.GetDailyRewardCount()));
            // Each day has two starts; now and then the clock is set back by days.
            game.Platform.Clock.UtcNow += TimeSpan.FromHours(start % 10 == 9 ? -60 : 12);
            game.Seconds(2);
            while (Open != null)
            {
                Windows.ClosePop();
                game.Seconds(1);
            }
        }
        // The weekly gift must have shown three types over the month, and the starter gift must
        // have been bought on the way.
        Assert.Equal((3, true), (kinds.Count, StartGiftManager.Closed));
        Assert.InRange(dailyDiamonds, 60, 400);
        Assert.Empty(game.ErrorLines);
    });
}
