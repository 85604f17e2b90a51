/*
 * Plays the reward calendar through its window and compares the player's diamonds, the signed days
 * and what stands on the screen. The tests get there through Open, which sets the signed days
 * first and shows the window after that. A claim is followed by TakeGifts, which taps gift windows
 * away until a given condition holds, and Take joins claim, gifts and reopening for tests that go
 * on to another day. Scene names count from 0, so RewardItem_3 is the fourth day.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class RewardCalenderTests
{
    static RewardCalenderManager Calendar => RewardCalenderManager.Instance!;

    [Fact]
    public void A_day_is_celebrated_step_by_step_and_its_chest_last() => Fresh.Game(static game =>
    {
        // One day short of the second chest's target, so that this claim is the one that reaches
        // it.
        Open(game, static () => RewardCalenderSettingData.Instance.monthSignTargetDays[1] - 1);
        int diamonds = LocalUser.Current.Diamond;
        game.Tap("UIRewardCalender/ClaimBtn");
        int rich = LocalUser.Current.Diamond;
        Assert.True(rich > diamonds);   // all of it, before anything moves
        List<string> seen = [], counted = [];
        // Watches the frames from here on, since the steps pass too quickly to be asked for one by
        // one afterwards.
        game.FrameEnded = () =>
        {
            // The first match wins: a gift window hides whatever else is active, and a lock counts
            // only when neither stamp nor spark is there.
            string now = Windows.IsActive<UINewItem>() ? "gift" : Aim.At("UIRewardCalender/Stamp").Count > 0 ? "stamp" : Aim.At("UIRewardCalender/Spark").Count > 0 ? "bar" : Aim.At("UIRewardCalender/Lock").Count > 0 ? "chest" : "";
            // Only a change is noted, so a step that lasts many frames is listed once, while the
            // gift may come a second time after the chest.
            if (now.Length > 0 && seen.LastOrDefault() != now)
            {
                seen.Add(now);
                counted.Add(game.TextOf("UIResPanel/TextDiamondCount"));
            }
        };
        game.Back();   // nobody can leave in the middle
        TakeGifts(game, static () => Aim.At("UIRewardCalender/TextClaimTip").Count > 0);
        Assert.Equal(["gift", "stamp", "bar", "chest", "gift"], seen);
        // The panel still shows the old sum at the first step and has the full one by the last,
        // although the player owned it from the tap on.
        Assert.Equal(($"{diamonds}", $"{rich}"), (counted[0], counted[^1]));
        game.Seconds(3);
        Assert.Equal((rich, true), (LocalUser.Current.Diamond, Windows.CurrentPop is UIRewardCalender));   // one may look at it
        Assert.Empty(Aim.At("UIRewardCalender/Image_1"));
        game.Back();
        game.RunUntil(static () => Windows.CurrentPop == null);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Whoever_closes_the_calendar_takes_the_gift_along() => Fresh.Game(static game =>
    {
        Open(game, static () => 1);
        game.Tap("UIRewardCalender/m_buttonClose");
        // Closing the window claims the day, so the signed days go from 1 to 2 without a tap on
        // ClaimBtn.
        Assert.True(Calendar.IsClaimToday());
        TakeGifts(game, static () => Windows.CurrentPop == null);
        Assert.Equal(2, Calendar.CurrentData.m_totalSignDays);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Midnight_brings_the_next_gift_into_the_open_calendar() => Fresh.Game(static game =>
    {
        // Three signed days leave index 3, the fourth gift, waiting. A missed day sends the row
        // back to index 0; a day that was taken leads on to index 1.
        Open(game, static () => 3);
        Assert.Equal([3], Waiting());
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal([0], Waiting());   // nobody took the fourth
        Take(game);
        Assert.Empty(Waiting());
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal([1], Waiting());
        game.Find("UIRewardCalender/ClaimBtn");
        Assert.Empty(game.ErrorLines);

        static IEnumerable<int> Waiting() => Enumerable.Range(0, 7).Where(static day => Aim.At($"UIRewardCalender/RewardItem_{day}/Effect").Count > 0);
    });

    [Fact]
    public void A_new_month_begins_before_its_first_gift_is_taken() => Fresh.Game(static game =>
    {
        // The claim makes it 30 signed days, and no chest is left. The next day must show four
        // chests and a count of 0 before anything is claimed, and the claim then makes it 1.
        Open(game, static () => 29);
        Take(game);
        Assert.Equal(0, Chests());
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal(("0/20", 4), (Target(2), Chests()));
        Take(game);
        Assert.Equal(("1/20", 1), (Target(2), Calendar.CurrentData.m_totalSignDays));
        Assert.Empty(game.ErrorLines);

        string Target(int chest) => game.TextOf($"UIRewardCalender/Image_{chest}/TargetText");
        static int Chests() => Enumerable.Range(0, 4).Count(static chest => Aim.At($"UIRewardCalender/Image_{chest}").Count > 0);
    });

    [Fact]
    public void The_gift_of_the_day_can_be_had_once_more_for_an_ad() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        Open(game, static () => 1);
        game.RunUntil(static () => GameApp.Ads is { IsInitialized: true });
        // One day is signed, so today's gift is at index 1. Its count is paid once for the claim
        // and once for the ad, hence twice the gift at the end.
        int diamonds = LocalUser.Current.Diamond, gift = RewardCalenderSettingData.Instance.sevenSignRewards[1].mergeRewards[0].count;
        game.Tap("UIRewardCalender/ClaimBtn");
        TakeGifts(game, static () => Aim.At("UIRewardCalender/ClaimAdsBtn").Count > 0);
        Assert.Equal((0, 1, 1, 0), (Shown("TimeTitle"), Shown("AdsTitle"), Shown("Rewards"), Shown("HasGetReward")));
        game.Tap("UIRewardCalender/ClaimAdsBtn");
        game.Seconds(5);
        game.Tap("UIMockADS/CancelBtn");
        TakeGifts(game, static () => Windows.CurrentPop == null);   // there is nothing more today
        Windows.Pop<UIRewardCalender>();
        game.Seconds(1);
        Assert.Equal((diamonds + 2 * gift, 1, 0, 0, 1), (LocalUser.Current.Diamond, Shown("TimeTitle"), Shown("AdsTitle"), Shown("Rewards"), Shown("HasGetReward")));
        Assert.Empty(game.ErrorLines);

        static int Shown(string part) => Aim.At($"UIRewardCalender/RewardItem_1/{part}").Count;
    });

    /// <summary>Takes the gift of the day, after which the calendar closes, and opens it once more.</summary>
    static void Take(TestGame game)
    {
        game.Tap("UIRewardCalender/ClaimBtn");
        TakeGifts(game, static () => Windows.CurrentPop == null);
        Windows.Pop<UIRewardCalender>();
        game.Seconds(1);
    }

    /// <summary>Taps on what comes until it is over.</summary>
    static void TakeGifts(TestGame game, Func<bool> isOver) => game.RunUntil(() =>
    {
        // The condition taps as well as looks, so it acts whenever RunUntil asks it. Gifts that
        // follow one another are taken in turn, and isOver is asked after a tap, too.
        if (Windows.IsActive<UINewItem>())
            game.Tap("UINewItem/Board");
        return isOver();
    }, seconds: 15);

    /// <summary>
    /// Takes a function instead of a number because it is called only after the game was entered
    /// and the bundle has loaded, so it may read the settings then.
    /// </summary>
    static void Open(TestGame game, Func<int> signedDays)
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_rewardcalender"));
        Calendar.DevAddSign(signedDays(), signedDays());
        Windows.Pop<UIRewardCalender>();
        game.Seconds(1);
    }
}
