/*
 * Checks that a completed order reaches the stored save without an explicit call to save, and that
 * RewardKinds knows each reward type.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class OrderSavedTests
{
    [Fact]
    public void A_served_order_is_on_the_disk_a_few_seconds_later() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Seconds(30);
        int finished = DB.GetInt("TotalFinishTask");
        MergeLogic.Instance!.CompleteTask(MergeTaskManager.Instance!.currentTasks[0]);
        game.Seconds(5);
        // Reads the platform's stored bytes and not DB, whose values in memory would be right even
        // if nothing had been written.
        Assert.Equal(finished + 1, DB.ReadFromRaw(game.Platform.Data.Read("save"), "TotalFinishTask", 0));
    });

    [Fact]
    public void Every_kind_of_reward_can_be_given() =>
        Assert.All(Enum.GetValues<MergeReward.RewardType>(), static type => Assert.NotNull(RewardKinds.Of(type)));
}
