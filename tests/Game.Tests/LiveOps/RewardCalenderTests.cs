using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class RewardCalenderTests
{
    static RewardCalenderManager Calendar => RewardCalenderManager.Instance!;

    [Fact]
    public void A_day_is_celebrated_step_by_step_and_its_chest_last() => Fresh.Game(static game =>
    {
        Open(game, static () => RewardCalenderSettingData.Instance.monthSignTargetDays[1] - 1);
        int diamonds = LocalUser.Current.Diamond;
        game.Tap("UIRewardCalender/ClaimBtn");
        int rich = LocalUser.Current.Diamond;
        Assert.True(rich > diamonds);   // all of it, before anything moves
        List<string> seen = [], counted = [];
        game.FrameEnded = () =>
        {
            string now = Windows.IsActive<UINewItem>() ? "gift" : Aim.At("UIRewardCalender/Stamp").Count > 0 ? "stamp" : Aim.At("UIRewardCalender/Spark").Count > 0 ? "bar" : "";
            if (now.Length > 0 && seen.LastOrDefault() != now)
            {
                seen.Add(now);
                counted.Add(game.TextOf("UIResPanel/TextDiamondCount"));
            }
        };
        game.Back();   // nobody can leave in the middle
        game.RunUntil(static () => Aim.At("UIRewardCalender/TextClaimTip").Count > 0, seconds: 15);
        Assert.Equal(["gift", "stamp", "bar", "gift"], seen);
        Assert.Equal(($"{diamonds}", $"{rich}"), (counted[0], counted[^1]));
        game.Seconds(3);
        Assert.Equal((rich, true), (LocalUser.Current.Diamond, Windows.CurrentPop is UIRewardCalender));   // one may look at it
        game.Back();
        game.RunUntil(static () => Windows.CurrentPop == null);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Whoever_closes_the_calendar_takes_the_gift_along() => Fresh.Game(static game =>
    {
        Open(game, static () => 1);
        game.Tap("UIRewardCalender/m_buttonClose");
        Assert.True(Calendar.IsClaimToday());
        game.RunUntil(static () => Windows.CurrentPop == null, seconds: 15);
        Assert.Equal(2, Calendar.CurrentData.m_totalSignDays);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Midnight_brings_the_next_gift_into_the_open_calendar() => Fresh.Game(static game =>
    {
        Open(game, static () => 3);
        Assert.Equal("Today", Title(3));
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal("Today", Title(0));   // nobody took the fourth
        game.Tap("UIRewardCalender/ClaimBtn");
        game.RunUntil(static () => Aim.At("UIRewardCalender/TextClaimTip").Count > 0, seconds: 15);
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal("Today", Title(1));
        game.Find("UIRewardCalender/ClaimBtn");
        Assert.Empty(game.ErrorLines);

        string Title(int day) => game.TextOf($"UIRewardCalender/RewardItem_{day}/TimeTitle");
    });

    [Fact]
    public void A_new_month_begins_before_its_first_gift_is_taken() => Fresh.Game(static game =>
    {
        Open(game, static () => 29);
        Take(game);
        Assert.Equal("20/20", Target(2));
        game.Platform.Clock.Advance(24 * 3600);
        game.Seconds(1);
        Assert.Equal("0/20", Target(2));
        Assert.Equal(4, Enumerable.Range(0, 4).Count(static chest => Aim.At($"UIRewardCalender/Image_{chest}/Box").Count > 0));
        Take(game);
        Assert.Equal(("1/20", 1), (Target(2), Calendar.CurrentData.m_totalSignDays));
        Assert.Empty(game.ErrorLines);

        string Target(int chest) => game.TextOf($"UIRewardCalender/Image_{chest}/TargetText");
    });

    [Fact]
    public void The_gift_of_the_day_can_be_had_once_more_for_an_ad() => Fresh.Game(static game =>
    {
        StandIns.Mode = StandIns.Answer.Plays;
        Open(game, static () => 1);
        game.RunUntil(static () => GameApp.Ads is { IsInitialized: true });
        int diamonds = LocalUser.Current.Diamond, gift = RewardCalenderSettingData.Instance.sevenSignRewards[1].mergeRewards[0].count;
        game.Tap("UIRewardCalender/ClaimBtn");
        game.RunUntil(static () => Aim.At("UIRewardCalender/ClaimAdsBtn").Count > 0, seconds: 15);
        Assert.Equal(("Once more", 1, 0), (game.TextOf("UIRewardCalender/RewardItem_1/TimeTitle"), Shown("Rewards"), Shown("HasGetReward")));
        game.Tap("UIRewardCalender/ClaimAdsBtn");
        game.Seconds(5);
        game.Tap("UIMockADS/CancelBtn");
        game.RunUntil(static () => Aim.At("UIRewardCalender/TextClaimTip").Count > 0, seconds: 15);
        Assert.Equal((diamonds + 2 * gift, "Day 2", 0, 1), (LocalUser.Current.Diamond, game.TextOf("UIRewardCalender/RewardItem_1/TimeTitle"), Shown("Rewards"), Shown("HasGetReward")));
        Assert.Empty(game.ErrorLines);

        static int Shown(string part) => Aim.At($"UIRewardCalender/RewardItem_1/{part}").Count;
    });

    static void Take(TestGame game)
    {
        game.Tap("UIRewardCalender/ClaimBtn");
        game.RunUntil(static () => Aim.At("UIRewardCalender/TextClaimTip").Count > 0, seconds: 15);
    }

    static void Open(TestGame game, Func<int> signedDays)
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_rewardcalender"));
        Calendar.DevAddSign(signedDays());
        Windows.Pop<UIRewardCalender>();
        game.Seconds(1);
    }
}
