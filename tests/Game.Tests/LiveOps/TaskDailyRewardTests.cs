/*
 * Follows the gifts on the orders through their paid time: the countdown starts, the window comes
 * by itself, the tip shows the gift, and the gift goes when the time has run out.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class TaskDailyRewardTests
{
    [Fact]
    public void Gifts_stand_on_the_orders_only_while_they_are_paid() => Fresh.Game(static game =>
    {
        game.Login();
        // Sets both to 6, so the player stands exactly at the level that opens the gifts.
        LocalUser.Current.MergeLevel = TaskDailyRewardSettingData.Instance.openLevel = 6;
        game.EnterVillage();
        game.OpenBoard();
        UIMergeTop.Current!.taskItems[0].taskItem.type = MergeTask.TaskType.Auto;
        bool HasGift() => UIMergeTop.Current!.taskItems[0].transform.Object.Find("TaskDailyReward")!.ActiveSelf;
        TaskDailyRewardManager.Instance!.StartCountDown();
        game.RunUntil(HasGift, 3);
        game.RunUntil(Windows.IsActive<UITaskDailyReward>);
        game.Back();
        game.Seconds(1);   // new buttons are just coming to the row
        game.Tap("TaskDailyReward/m_imageIcon");
        List<UIRewardItemModule> gifts = [];
        game.Find("UIMergeTop/DailyRewardTip").All(gifts, inactive: false);
        Assert.Contains(TaskDailyRewardManager.Instance.GetReward(UIMergeTop.Current!.taskItems[0].taskItem), gifts.ConvertAll(static gift => gift.GetReward()));
        // The press alone must close the tip; the release comes only after the check.
        game.Press(new(1, 1));
        Assert.False(gifts[0].Object.ActiveInHierarchy);
        game.Release(new(1, 1));
        // The clock advances in seconds, so the factor 60 makes the duration one of minutes.
        game.Platform.Clock.Advance(TaskDailyRewardSettingData.Instance.duration * 60);
        game.RunUntil(() => !HasGift(), 3);
        Assert.Empty(game.ErrorLines);
    });
}
