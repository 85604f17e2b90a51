/*
 * Checks the hearts that little games cost: how they run down, come back, are bought, won or
 * earned by an ad, and how the village points to a game that has some. Tests which need a board
 * enter a game first and then steer hearts through its controller; the test of refill and price
 * works on a heart store of its own with a small configuration. Steps that open windows or send
 * icons flying are followed by simulated time, since the checks after them look at what is on the
 * screen.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The energy of the little games.</summary>
public class LittleGameHeartTests
{
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    [Fact]
    public void The_board_of_the_village_leads_there_when_it_has_little_to_do() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest", mergeLevel: 15);   // from there on one has pets
        Assert.False(new LevelTrigger().Validate());   // lessons of the map wait
        game.LeaveLittleGame();
        Assert.True(new LevelTrigger().Validate());
        PetManager.Instance!.DetectActive();
        game.AnswerUntil(Windows.IsActive<UINewPet>);
        game.AnswerAll();
        LocalUser.Current.TileCoin = 100;
        game.OpenBoard();
        game.Seconds(2);
        Assert.Equal((0, 0), Suggestions());
        // Spending all but five leaves the village short of hearts, the state in which a
        // suggestion may appear.
        HeartManager.UseHeart("Test", HeartManager.heartCount - 5, refresh: true);
        Game.Heart.UseHeart("Test", 90, refresh: true);
        MessageCenter.SendMessage(MessageName.ON_STAR_ADD);
        game.Seconds(2);
        Assert.Equal((0, 1), Suggestions());
        for (int i = 0; i < 6; i++)
            UIMergeTop.Current!.OnTaskAdd(MergeTaskManager.Instance!.currentTasks[0], 0);
        UIMergeTop.Current!.RefreshNewTaskItem();
        game.Seconds(2);
        ScrollView orders = game.Find("UIMergeTop/Orders").Get<ScrollView>()!;
        orders.Position = new(1, 0);   // the player looks at the last ones
        Game.Heart.AddHeart(90, "Test", refresh: true);
        game.Seconds(2);
        // More hearts alone change nothing yet: the pet's suggestion stays and the list remains
        // where the player put it. The message below then brings the little game's hint and takes
        // the list back to 0.
        Assert.Equal((0, 1, 1), (Suggestions().LittleGame, Suggestions().Pet, orders.Position.X));
        MessageCenter.SendMessage(MessageName.ON_STAR_ADD);
        game.Seconds(2);
        Assert.Equal((1, 0, 0), (Suggestions().LittleGame, Suggestions().Pet, orders.Position.X));
        Assert.Equal($"{Game.Heart.HeartCount}", game.TextOf("UIMergeTop/LittleHint/Mark"));
        game.Tap("UIMergeTop/LittleHint");
        game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
        game.Seconds(2);
        game.LeaveLittleGame();
        Assert.True(HudManager.Instance!.IsShowOver);
        Assert.Empty(game.ErrorLines);

        static (int LittleGame, int Pet) Suggestions() => (Aim.At("UIMergeTop/LittleHint").Count, Aim.At("UIPetTaskItem/Tip").Count);
    });

    [Fact]
    public void Hearts_come_back_while_the_game_is_closed_and_refills_get_dearer() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        var config = new LittleGameConfig_MergeChain
        {
            name = "Test",
            heartConfig = new() { freeTimes = 1, priceGroup = [new() { price = 5, count = 10 }, new() { price = 9, count = 20 }] },
        };
        var heart = new LittleGameHeart_Local(config);
        heart.LoadHeart();
        Assert.Equal(100, heart.HeartCount);
        heart.UseHeart("Test", 60, refresh: true);
        // Countdowns are saved before the clock moves and loaded after it, which imitates a closed
        // game.
        CountDownManager.Instance!.Save();
        // Ten spans of 90 seconds and one second over: 100 - 60 leaves 40, and ten hearts come
        // back, which makes 50.
        game.Platform.Clock.Advance(10 * 90 + 1);
        CountDownManager.Instance.Load();
        var later = new LittleGameHeart_Local(config);
        later.LoadHeart();
        Assert.Equal(50, later.HeartCount);

        List<int> prices = [];
        for (int i = 0; i < 4; i++)
        {
            prices.Add(later.GetBuyPrice());
            later.OnBuyHeart();
        }
        later.PerDayLogic();
        prices.Add(later.GetBuyPrice());
        // The first refill is free, the next two cost 5 and 9, and past the end of the group the
        // last price stays. After the daily reset it begins at 5 again, so the free one does not
        // return.
        Assert.Equal([0, 5, 9, 9, 5], prices);
        later.Clear();
        later.LoadHeart();
        Assert.Equal(100, later.HeartCount);
    });

    [Fact]
    public void Who_has_too_few_diamonds_for_hearts_comes_back_to_them_from_the_offer() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LookOn();
        // Uses up the free refills, as the window has to ask for diamonds that the player lacks.
        while (Game.Heart.GetBuyPrice() == 0)
            Game.Heart.OnBuyHeart();
        LocalUser.Current.Diamond = 0;
        Game.PopGetHeartWindow();
        game.Seconds(1);
        game.Tap("UIGetMoreHeartLittleGame/BuyBtn");
        game.Seconds(1);
        Assert.IsType<UILittleGameEnergyGift>(Windows.CurrentPop);
        game.Back();
        game.Seconds(1);
        Assert.IsType<UIGetMoreHeartLittleGame>(Windows.CurrentPop);
    });

    [Fact]
    public void Who_takes_a_gift_comes_back_to_its_free_half() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Football");
        game.LookOn();
        Windows.Pop<UILittleGameGift>();
        game.Seconds(1);
        Take("m_buttonBuy");
        Assert.IsType<UILittleGameGift>(Windows.CurrentPop);
        Take("m_buttonFree");
        Assert.Null(Windows.CurrentPop);
        Assert.False(((LittleGameCtrl_Levels)Game).Gift.HasMore);

        // Takes one half of the gift: tap, confirm, then put away the window that shows the items.
        void Take(string button)
        {
            game.Tap($"UILittleGameGift/{button}");
            game.Seconds(1);
            game.Agree();
            game.Tap("UINewItem/Board");
            game.Seconds(2);
        }
    });

    [Fact]
    public void An_ad_that_ends_late_brings_its_hearts_and_closes_nothing_else() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LookOn();
        // The ad stays open until the test calls End, so the window can be closed and the shop
        // opened in between.
        var ads = new ReadyAds { Waits = true };
        GameApp.Ads = ads;
        Game.PopGetHeartWindow();
        game.Seconds(1);
        int before = Game.Heart.HeartCount;
        game.Tap("UIGetMoreHeartLittleGame/AdsBtn");
        game.Back();
        Windows.Pop<UIShop>();
        game.Seconds(1);
        ads.End!();
        game.Seconds(1);
        Assert.True(Game.Heart.HeartCount > before);
        Assert.IsType<UIShop>(Windows.CurrentPop);
    });

    [Fact]
    public void Hearts_that_are_won_in_the_village_fly_to_the_button_of_the_game() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LookOn();
        game.LeaveLittleGame();
        Vector2 button = game.ScreenPoint("UIHud/m_buttonLittleGame");
        Windows.Get<UIResPanel>().PlayCollectEffect(game.Find("UIHud/m_buttonMerge").Transform, MergeReward.RewardType.LittleGameHeart, 1);
        Vector2 last = default;
        game.RunUntil(() =>
        {
            // Remembers where the first icon was while it was still visible; after it has gone,
            // this is the place where it landed.
            if (game.Find("ResFlyParent").Transform is { Count: > 0 } flying && flying[0].Object.ActiveSelf)
                last = Aim.PointOf(flying[0].Object);
            // Without the first half the wait would be over before an icon had started.
            return last != default && game.FlyingIcons() == 0;
        });
        Assert.InRange(Vector2.Distance(last, button), 0, 150);
    });
}
