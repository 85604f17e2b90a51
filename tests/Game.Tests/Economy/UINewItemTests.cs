/*
 * Takes rewards through the window that shows them, from Append and Show by way of taps to the
 * counters on the bar. The test's Tap hits the window's board and lets time pass, and Shown reads
 * what stands there as sprite names with counts. Rewards come in groups, one for each Show: a
 * later group waits for the one before it, and a group's callback runs when its rewards have
 * landed or the window was closed over them.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.MergeReward;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests;

/// <summary>Rewards on the real board: they are shown, taken, and fly home.</summary>
public class UINewItemTests
{
    /// <summary>
    /// The mergeId of an item whose sprite is fruit_0, as Shown spells it.
    /// </summary>
    const int Strawberry = 400;

    static GameRewardManager Rewards => GameRewardManager.Instance!;
    static UINewItem Window => GameRewardManager.GetRewardWindow()!;

    static void Tap(TestGame game, float seconds)
    {
        game.Tap("UINewItem/Board");
        game.Seconds(seconds);
    }

    /// <summary>What stands in the window now.</summary>
    static string Shown(TestGame game)
    {
        List<Label> counts = [];
        // Inactive labels are left out, so a closed box gives an empty string.
        game.Find("UINewItem/Items").All(counts, inactive: false);
        // The icon sits on the parent of the count label, so a pair reads like "fruit_0x2".
        return string.Join(' ', counts.Select(static count => count.Transform.Parent!.Object.Get<Image>()!.Sprite!.Name + count.Text));
    }

    [Fact]
    public void A_box_opens_first_and_the_next_tap_brings_everything_home() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        int ends = 0;
        string stars = game.TextOf("UIResPanel/TextStarCount");
        // Stars and strawberries are appended in two portions with others in between, to show that
        // equal kinds are added up and the kinds put in an order of their own.
        Rewards.Append(RewardType.Star, 10, "Test").Append(RewardType.Heart, 5, "Test").Append(RewardType.Star, 20, "Test")
            .Append(new MergeReward { type = RewardType.MergeItem, mergeId = Strawberry }, "Test").Append(RewardType.Exp, 3, "Test")
            .Append(new MergeReward { type = RewardType.MergeItem, mergeId = Strawberry }, "Test")
            .BoxId(1).OnAllComplete(() => ends++).Show(WindowMode.Pop);
        game.Seconds(1);
        Assert.Equal("", Shown(game));
        // The first tap opens the box. Long enough for the items to appear, and none of them flies
        // before the next tap.
        Tap(game, 1.5f);
        Assert.Equal("s_showexpx3 s_showenergyx5 c_build_1x30 fruit_0x2", Shown(game));
        // The player owns the stars since Append, but the counter keeps its old text until they
        // land.
        Assert.Equal((GameRewardManager.RewardFlow.PlayAnimation, 0, stars), (Rewards.Flow, ends, game.TextOf("UIResPanel/TextStarCount")));

        Tap(game, 4);
        Assert.Equal((GameRewardManager.RewardFlow.Success, 1, false), (Rewards.Flow, ends, Window.Activite));
        Assert.Equal($"{LocalUser.Current.Star}", game.TextOf("UIResPanel/TextStarCount"));
        // The strawberries end at the reward button of the board, which has to be visible then.
        Assert.True(UIMergeTop.Current!.rewardBtnShowed);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Whoever_waits_for_the_end_hears_of_it_whatever_happens() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        List<string> ends = [];
        // A reward of 0 must not leave its caller waiting, nor block the group behind it.
        Show("empty", RewardType.Star, 0);
        Show("waits for the first", RewardType.Heart, 1);
        game.Seconds(1);
        Tap(game, 1);
        Assert.Equal(["empty"], ends);
        // No time passes after this tap, so the next group is appended while the heart is still in
        // the air.
        Tap(game, 0);
        Show("comes while others fly", RewardType.Diamond, 1);
        game.Seconds(4);
        Assert.Equal(["empty", "waits for the first"], ends);
        // The heart has landed and its caller was told, while the window stays open with the
        // diamond.
        Assert.Equal((true, GameRewardManager.RewardFlow.PlayAnimation), (Window.Activite, Rewards.Flow));

        // A sub window covers the rewards and leaves them waiting.
        GameApp.Instance!.CurentState!.UI.PopSub<UIUserInfo>();
        game.Seconds(1);
        GameApp.Instance.CurentState.UI.ClosePop();
        game.Seconds(1);
        Assert.Equal("s_showdiamondx1", Shown(game));   // it was only covered
        // Pop, unlike PopSub above, ends the rewards without a tap: the caller is told and the
        // counter brought up to date.
        GameApp.Instance.CurentState.UI.Pop<UIUserInfo>();
        game.Seconds(1);
        Assert.Equal(["empty", "waits for the first", "comes while others fly"], ends);
        Assert.Equal((GameRewardManager.RewardFlow.Success, $"{LocalUser.Current.Diamond}"), (Rewards.Flow, game.TextOf("UIResPanel/TextDiamondCount")));
        Assert.Empty(game.ErrorLines);

        void Show(string name, RewardType type, int count) =>
            Rewards.Append(type, count, "Test").OnAllComplete(() => ends.Add(name)).Show(WindowMode.Pop);
    });

    /// <summary>
    /// The two groups may ask for different window modes; neither the window nor a popup may be
    /// left behind after the second.
    /// </summary>
    [Theory]
    [InlineData(WindowMode.Normal, WindowMode.Normal)]
    [InlineData(WindowMode.Normal, WindowMode.Pop)]
    [InlineData(WindowMode.Pop, WindowMode.Normal)]
    public void Rewards_that_wait_for_others_leave_like_them(WindowMode first, WindowMode second) => Fresh.Game((first, second), static (game, modes) =>
    {
        game.EnterBoard();
        Rewards.Append(RewardType.Heart, 1, "Test").Show(modes.first);
        // Shown before the first group was even drawn, so it has to wait for the first tap.
        Rewards.Append(RewardType.Diamond, 1, "Test").Show(modes.second);
        game.Seconds(1);
        Tap(game, 1);
        Assert.Equal("s_showdiamondx1", Shown(game));
        Tap(game, 1);
        Assert.Equal((false, null), (Window.Activite, Windows.CurrentPop));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Rewards_that_a_window_covers_come_to_the_front_when_it_brings_more() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Rewards.Append(RewardType.Star, 1, "Test").Show(WindowMode.Normal);
        game.Seconds(1);
        Windows.Pop<UIUserInfo>();
        game.Seconds(1);
        // The reward window lies under the popup here. Showing more brings it to the front,
        // otherwise the tap below wouldn't reach it.
        Rewards.Append(RewardType.Heart, 1, "Test").Show(WindowMode.Normal);
        Tap(game, 1);
        Assert.Equal("s_showenergyx1", Shown(game));
        Tap(game, 1);
        // The rewards go and the popup that had covered them is still open.
        Assert.Equal((false, true), (Window.Activite, Windows.IsActive<UIUserInfo>()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_back_key_closes_nothing_below_a_reward() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Windows.Pop<UIUserInfo>();
        game.Seconds(1);
        Rewards.Append(RewardType.Heart, 1, "Test").Show(WindowMode.Normal);
        game.Seconds(1);
        game.Back();
        game.Seconds(1);
        // The back key is swallowed while a reward is shown; once that is taken, the same key
        // closes the popup.
        Assert.Equal((true, true), (Window.Activite, Windows.IsActive<UIUserInfo>()));
        Tap(game, 1);
        game.Back();
        game.Seconds(1);
        Assert.Equal((false, false), (Window.Activite, Windows.IsActive<UIUserInfo>()));
    });

    [Fact]
    public void A_new_level_waits_until_the_experience_for_it_has_landed() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Exactly the experience that level 1 needs, so one reward lifts the player to level 2.
        int need = MergeLevelManager.Instance!.GetLevelExp(1), ends = 0;
        Rewards.Append(RewardType.Exp, need, "Test").OnAllComplete(() => ends++).Show(WindowMode.Normal);
        game.Seconds(3);
        // The level is already 2 in the player's data, but its window holds back until the icons
        // have flown.
        Assert.Equal((2, $"s_showexpx{need}", false), (LocalUser.Current.MergeLevel, Shown(game), UIWindowManager.Instance!.IsActive<UILevelUp>()));
        game.Tap("UINewItem/Board");
        game.RunUntil(static () => UIWindowManager.Instance!.IsActive<UILevelUp>());
        Assert.Equal(1, ends);
    });

    [Fact]
    public void Without_flights_one_tap_tells_the_counters() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        bool isOver = false;
        Rewards.Append(RewardType.Diamond, 40, "Test").NeedPlayFlyEffect(false).OnAllComplete(() => isOver = true).Show(WindowMode.Normal);
        game.Seconds(1);
        // With 0 seconds no time passes after the tap: without flights the end is told within the
        // tap itself.
        Tap(game, 0);
        Assert.True(isOver);
        game.Seconds(1);
        Assert.Equal(($"{LocalUser.Current.Diamond}", false), (game.TextOf("UIResPanel/TextDiamondCount"), Window.Activite));
    });

    /// <summary>
    /// Up to 25 items the rows differ by one at most, with the longer ones first: 13 gives 5 4 4.
    /// There are no more than five rows, so of 28 items the first four rows take 20 and the last
    /// the remaining 8.
    /// </summary>
    [Theory]
    [InlineData(1, "1")]
    [InlineData(5, "3 2")]
    [InlineData(12, "4 4 4")]
    [InlineData(13, "5 4 4")]
    [InlineData(17, "5 4 4 4")]
    [InlineData(25, "5 5 5 5 5")]
    [InlineData(28, "5 5 5 5 8")]
    public void Rows_are_as_equal_as_can_be(int count, string rows) => Assert.Equal(rows, string.Join(' ', UINewItem.GetRows(count)));
}
