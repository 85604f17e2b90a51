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
        int fromChest = RewardCalenderSettingData.Instance.monthSignRewards[1].mergeRewards[0].count;
        Assert.Equal(($"{diamonds}", $"{rich - fromChest}"), (counted[0], counted[^1]));   // the chest has only just come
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

    static void Open(TestGame game, Func<int> signedDays)
    {
        LiveMonthTests.Enter(game);
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_rewardcalender"));
        Calendar.DevAddSign(signedDays());
        Windows.Pop<UIRewardCalender>();
        game.Seconds(1);
    }
}
