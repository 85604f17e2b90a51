/*
 * Plays the side order that arrives by car: sent for, filled, paid, and offered again after its
 * interval. The test steers SubTaskManager and clicks the car's buttons directly, while Aim tells
 * what a finger could reach on screen. Side is the manager's live data, so it is read anew for
 * each order.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class SideOrderTests
{
    const string Car = "UIMergeTop/SubTaskCarTemplate";

    static SubTaskManager.SubTaskData Side => SubTaskManager.Instance!.subTaskData;

    /// <summary>
    /// Adds waiting reward items and stars, so payment in either form shows as a rise.
    /// </summary>
    static int Reward => MergeLogic.Instance!.GetRewardItemCount() + LocalUser.Current.Star;

    static void Put(MergeTask.CollectItem need)
    {
        MergeLogic board = MergeLogic.Instance!;
        // When no cell is free, it overwrites the first free item that the side order doesn't ask
        // for. Otherwise putting down one need could destroy another.
        Position cell = board.GetEmptyAreaPos() is { } empty && empty.IsAvailable() ? empty : BoardGrid.Cells.First(cell => board.GetMergeItem(cell) is { IsFree: true } item && !Side.taskItem!.collects.Exists(other => other.mergeId == item.Id));
        board.SetMergeItem(cell, MergeDataManager.GetMergeGroupId(need.mergeId), MergeDataManager.GetMergeLevel(need.mergeId));
    }

    [Fact]
    public void A_car_brings_an_order_takes_the_things_and_comes_again_but_only_when_it_was_sent_for() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Assert.Empty(Aim.At(Car));
        Assert.DoesNotContain(MergeTaskManager.Instance!.currentTasks, static task => task.type == MergeTask.TaskType.Sub);

        // A line holds up to three items: five needs fill the first line and leave two for the
        // second.
        foreach ((int needs, int first, int second) in new[] { (3, 3, 0), (5, 3, 2), (6, 3, 3) })
        {
            SubTaskManager.Send(needs);
            game.Seconds(2);
            Assert.Equal((first, second), (Count(1), Count(2)));
        }
        game.Find(Car + "/Line_1/Item_0/ImageBg").Get<Button>()!.Click();   // the board shows where it comes from
        game.Seconds(.5f);
        Assert.Null(Windows.CurrentPop);
        for (int order = 0; order < 2; order++)
        {
            int before = Reward;
            // The button must be out of reach until the needs lie on the board.
            Assert.Empty(Aim.At(Car + "/ButtonCollect"));
            Side.taskItem!.collects.ForEach(Put);
            game.Seconds(1);
            MergeLogic.Instance!.RefreshArea();
            game.Find(Car + "/ButtonCollect").Get<Button>()!.Click();
            game.Seconds(4);
            Assert.True(Reward > before);
            Assert.Equal((order + 1, false), (Side.finishedCount, SubTaskManager.Instance!.HasTask));
            Assert.Empty(Aim.At(Car));
            // Moves the clock on by the whole interval instead of playing through it; RunUntil
            // then lets the manager notice.
            game.Platform.Clock.Advance(SubTaskSettingData.Instance.interval * 60);
            game.RunUntil(static () => SubTaskManager.Instance!.HasTask);
            game.Seconds(2);
        }
        // The third order is skipped instead of served, and the car has to leave for that too.
        game.Find(Car + "/SkipBtn").Get<Button>()!.Click();
        game.Seconds(2);
        Assert.Empty(Aim.At(Car));
        Assert.Empty(game.ErrorLines);

        static int Count(int line) => Enumerable.Range(0, 3).Count(item => Aim.At($"{Car}/Line_{line}/Item_{item}").Count > 0);
    });
}
