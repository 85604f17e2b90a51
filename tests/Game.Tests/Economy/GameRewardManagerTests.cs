/*
 * Checks how GameRewardManager books rewards and tells its callers when showing them is over.
 * Append hands a reward over at once, while HasReward and the Flow follow the separate step of
 * showing. A callback given to OnAllComplete belongs to the next Show or ShowByIdleAnim, so a test
 * appends, registers and shows in that order.
 */
using Pebblewick.TestHost;
using static Pebblewick.MergeReward;

namespace Pebblewick.Tests;

public class GameRewardManagerTests
{
    [Fact]
    public void Rewards_are_there_at_once_and_wait_to_be_shown() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        GameRewardManager rewards = GameRewardManager.Instance!;
        rewards.Append(RewardType.Gold, 5, "Test").Append(RewardType.BP, 1, "Test");
        // Gold and BP leave nothing to show, unlike the hearts and merge items appended further
        // down.
        Assert.False(rewards.HasReward);
        int hearts = HeartManager.heartCount;
        rewards.Append(RewardType.Heart, 30, "").Append(new MergeReward { type = RewardType.MergeItem, mergeId = 400, count = 2 }, "Test");
        // Hearts and the 2 items have arrived before any Show; HasReward tells just that they
        // still wait to be shown.
        Assert.Equal((hearts + 30, 2, true), (HeartManager.heartCount, board.GetRewardItemCount(), rewards.HasReward));
        rewards.Finished();
        Assert.False(rewards.HasReward);
        Assert.Empty(game.ErrorLines);
        // A merge item without a mergeId is refused: the count stays 2 and one error is logged.
        rewards.Append(RewardType.MergeItem, 1, "Test");
        Assert.Equal((2, 1), (board.GetRewardItemCount(), game.ErrorLines.Count));
    });

    [Fact]
    public void Who_has_as_much_as_can_be_counted_loses_nothing_by_more() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        // Appending int.MaxValue twice would overflow a plain sum, so the counters have to stop at
        // int.MaxValue.
        foreach (RewardType type in (ReadOnlySpan<RewardType>)[RewardType.Diamond, RewardType.Star, RewardType.TileCoin, RewardType.Heart, RewardType.Puzzle])
            GameRewardManager.Instance!.Append(type, int.MaxValue, "Test").Append(type, int.MaxValue, "Test");
        LocalUser player = LocalUser.Current;
        Assert.All([player.Diamond, player.Star, player.TileCoin, HeartManager.heartCount, JigsawPuzzleManager.Instance!.GetBlockCount()],
            static count => Assert.Equal(int.MaxValue, count));
    });

    [Fact]
    public void Who_waits_for_the_end_is_called_once_and_can_bring_more() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        GameRewardManager rewards = GameRewardManager.Instance!;
        List<string> ends = [];
        rewards.Append(RewardType.Star, 1, "Test").OnAllComplete(() =>
        {
            ends.Add("first");
            // Appending and showing from inside the callback works because the first one has
            // already been released by then.
            rewards.Append(RewardType.Star, 1, "Test").OnAllComplete(() => ends.Add("second")).Show(UIWindowManager.WindowMode.Pop);
        });
        // A second callback is refused while one is waiting, as it would otherwise push out the
        // first.
        Assert.Throws<InvalidOperationException>(() => rewards.OnAllComplete(() => ends.Add("other")));
        rewards.Show(UIWindowManager.WindowMode.Pop);
        Assert.Empty(game.ErrorLines);
        // With nothing appended the callback still runs, at the price of one logged error.
        rewards.OnAllComplete(() => ends.Add("nothing to show")).Show(UIWindowManager.WindowMode.Normal);
        Assert.Equal(["first", "second", "nothing to show"], ends);
        Assert.Single(game.ErrorLines);
    });

    [Fact]
    public void An_object_can_stand_for_the_rewards() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        GameRewardManager rewards = GameRewardManager.Instance!;
        int ends = 0;
        rewards.Append(RewardType.Star, 1, "Test").OnAllComplete(() => ends++).ShowByIdleAnim(new("Chest"));
        Assert.Equal((GameRewardManager.RewardFlow.PlayAnimation, false), (rewards.Flow, rewards.HasReward));
        // The animation moves on by AgileManager.Update, which the test has to call itself.
        game.RunUntil(() =>
        {
            AgileManager.Update();
            return ends > 0;
        });
        Assert.Equal((GameRewardManager.RewardFlow.Success, 1), (rewards.Flow, ends));
        rewards.OnAllComplete(() => ends++).ShowByIdleAnim(new("Nothing"));
        // With no reward there is no animation to wait for, so the callback has run before
        // ShowByIdleAnim returns.
        Assert.Equal(2, ends);
    });
}
