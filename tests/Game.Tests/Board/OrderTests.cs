/*
 * Checks orders: their prices, their copies, the story that hands them out in chapters and groups,
 * and the list of current orders. Start publishes a table in which each order has the id of the
 * item it asks for, then opens the board and makes the managers, which read that table. Finish and
 * Reload move the story on, and Ids shows which orders stand now. Progress is kept in saved data,
 * so several tests swap the managers to see what comes back.
 */
using Pebblewick.TestHost;
using static Pebblewick.MergeTask;

namespace Pebblewick.Tests;

public class OrderTests
{
    /// <summary>
    /// Looked up anew at each use, because Reload puts another manager in its place.
    /// </summary>
    static MergeTaskManager Orders => MergeTaskManager.Instance!;
    static int[] Ids => [.. Orders.currentTasks.Select(static task => task.id)];

    /// <summary>Opens a board with orders for the items with their ids.</summary>
    static void Start(params TaskChapter[] story)
    {
        // Orders 400 to 408, each for one item.
        List<TaskItem> items = [.. Enumerable.Range(400, 9).Select(static id => new TaskItem { id = id, collects = [new() { mergeId = id, count = 1 }] })];
        TestBoard.OpenTexts((nameof(MergeTask), new MergeTask { taskItems = items, taskChapters = [.. story] }));
        TestBoard.Start();
        _ = new ItemValueManager();
        _ = new MergeTaskManager();
    }

    static TaskChapter Chapter(int id, params TaskGroup[] groups) => new() { chapterId = id, groups = [.. groups] };
    /// <summary>
    /// A group opens when the groups in after are done; an empty list lets it open with its
    /// chapter.
    /// </summary>
    static TaskGroup Group(int id, List<int> after, params List<int> orders) => new() { groupId = id, preGroups = after, tasks = orders };
    /// <summary>
    /// The order has to be a current one, since Find would otherwise give null.
    /// </summary>
    static void Finish(int id) => Orders.FinishTask(Orders.currentTasks.Find(task => task.id == id)!);

    /// <summary>As on the way to another map.</summary>
    static void Reload()
    {
        // What isn't saved before Unload is lost to the new manager.
        Orders.SaveUserData();
        Orders.Unload();
        _ = new MergeTaskManager();
    }

    /// <summary>
    /// Two significant digits are kept, and halves go to the even neighbour. 105 is 10.5 tens and
    /// becomes 100, 115 is 11.5 tens and becomes 120, and 995 goes up to 1000. Small numbers lose
    /// just their fraction, by the same rule: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(87, 87)]
    [InlineData(99, 99)]
    [InlineData(100, 100)]
    [InlineData(105, 100)]
    [InlineData(115, 120)]
    [InlineData(995, 1000)]
    [InlineData(1234, 1200)]
    [InlineData(1250, 1200)]
    [InlineData(1350, 1400)]
    [InlineData(2.5f, 2)]
    [InlineData(3.5f, 4)]
    public void Prices_have_two_digits(float value, int price) => Assert.Equal(price, MergeTaskManager.CovertStarValue(value));

    /// <summary>All fields are copied, so a list that is new there has to be renewed.</summary>
    [Fact]
    public void Copies_of_orders_and_rewards_share_no_list()
    {
        TaskItem order = new();
        MergeReward reward = new();
        foreach ((object original, object copy) in (ReadOnlySpan<(object, object)>)[(order, order.Clone()), (reward, reward.Copy())])
        {
            // New public list fields are found by reflection, so they are checked without a change
            // here. A list that is null in both objects fails too, since null is the same as null.
            Assert.All(original.GetType().GetFields().Where(static field => field.FieldType.IsAssignableTo(typeof(System.Collections.IList))),
                field => Assert.NotSame(field.GetValue(original), field.GetValue(copy)));
        }
    }

    [Fact]
    public void Coins_follow_the_value_of_all_items_and_are_never_none() => Fresh.Game(static game =>
    {
        Start();
        // An order for nothing still pays 1.
        Assert.Equal(1, MergeTaskManager.GetTaskValueByRatio([], 1));
        // An item of level 4 is worth 16, so two of 404 and one of 504 make 48.
        Assert.Equal(58, MergeTaskManager.GetTaskValueByRatio([new() { mergeId = 404, count = 2 }, new() { mergeId = 504, count = 1 }], 1));   // 48 × 1.2 = 57.6
        Assert.Equal(32, Orders.GetTaskValue(new() { collects = [new() { mergeId = 404, count = 2 }, new() { mergeId = 504, count = 1 }] }));
    });

    [Fact]
    public void The_story_opens_groups_when_those_before_are_done_and_goes_on_after_a_reload() => Fresh.Game(static game =>
    {
        // Group 3 needs both groups before it, and group 4 has no orders and must not hold the
        // chapter up. The missing chapter 2 is skipped, so the story goes from 403 to 404.
        Start(
            Chapter(1, Group(1, [], 400, 401), Group(2, [1], 402), Group(3, [1, 2], 403), Group(4, [])),
            // There is no chapter 2.
            Chapter(3, Group(1, [], 404)));
        Assert.Equal([400, 401], Ids);
        Finish(401);
        // One order of the group is finished before the reload, and it must not come back.
        Reload();
        Assert.Equal([400], Ids);
        Finish(400);
        Assert.Equal([402], Ids);
        Finish(402);
        Assert.Equal([403], Ids);
        Assert.Equal((1, 3), (Orders.GetCurrentChapterId(), Orders.GetCurrentGroupId()));
        Finish(403);
        Assert.Equal([404], Ids);
        Assert.Equal(3, Orders.GetCurrentChapterId());
        Finish(404);

        Assert.Empty(Ids);
        Assert.True(LocalUser.Current.FinishMainChapter);
        Assert.Equal((99, 999, 5), (Orders.GetCurrentChapterId(), Orders.GetCurrentGroupId(), DB.GetInt("TotalFinishTask")));
        // After the end of the story, finishing another kind of order must not write its saved
        // progress again.
        Orders.FinishTask(new() { type = TaskType.Infinite });
        Assert.False(DB.HasKey("CurrentTasks"));
        Reload();
        // With the story finished, the reload makes no manager for it.
        Assert.Null(MainTaskManager.Instance);
    });

    [Fact]
    public void The_story_waits_for_its_table_and_ends_when_that_has_lost_its_chapter() => Fresh.Game(static game =>
    {
        Start(Chapter(1, Group(1, [], 400, 401)));
        Finish(400);
        string saved = DB.GetString("CurrentTasks");
        // An empty table is taken as not there yet: the story neither ends nor touches its saved
        // progress, even when an order is finished meanwhile.
        Orders.mergeTask.taskChapters.Clear();
        MainTaskManager.Instance!.Unload();
        _ = new MainTaskManager();
        Orders.FinishTask(new());
        Assert.Equal((false, saved), (LocalUser.Current.FinishMainChapter, DB.GetString("CurrentTasks")));

        // Now the table has chapters, but not the saved chapter 1. That ends the story instead of
        // moving it to chapter 2, and the order 401 that was already standing stays.
        Orders.mergeTask.taskChapters.Add(Chapter(2, Group(1, [], 402)));
        MainTaskManager.Instance.Unload();
        _ = new MainTaskManager();
        Assert.Equal((true, false), (LocalUser.Current.FinishMainChapter, DB.HasKey("CurrentTasks")));
        Assert.Equal([401], Ids);
    });

    [Fact]
    public void The_story_goes_on_without_orders_that_the_table_has_lost() => Fresh.Game(static game =>
    {
        Start(Chapter(1, Group(1, [], 400, 401), Group(2, [1], 402)), Chapter(2, Group(1, [], 403, 404)));
        Finish(400);
        // 400 is finished and 401 no longer exists, so group 1 is done and group 2 opens. In the
        // same way losing 402 ends the chapter, and losing 404 ends the story.
        Lose(401);
        Assert.Equal([402], Ids);
        Lose(402);
        Assert.Equal([403, 404], Ids);
        Lose(403);
        Assert.Equal([404], Ids);
        Lose(404);
        Assert.Empty(Ids);
        Assert.True(LocalUser.Current.FinishMainChapter);

        static void Lose(int id)
        {
            // The progress is saved while the order still exists. Clearing the current orders then
            // forces the new story manager to lay them out from the saved progress and the
            // shortened table.
            MainTaskManager.Instance!.SaveUserData();
            MainTaskManager.Instance.Unload();
            Orders.currentTasks.Clear();
            Orders.mergeTask.taskItems.RemoveAll(order => order.id == id);
            _ = new MainTaskManager();
        }
    });

    [Fact]
    public void An_order_of_the_table_stands_once_and_one_that_was_made_as_often_as_it_is_added() => Fresh.Game(static game =>
    {
        Start();
        // The unknown 999 is passed over and the second 400 is ignored. The later call with
        // another type doesn't change the order that stands.
        Orders.AddCurrentTasks([400, 999, 400], TaskType.Main);
        Orders.AddCurrentTasks(400, TaskType.Infinite);
        TaskItem order = Assert.Single(Orders.currentTasks);
        Assert.Equal(TaskType.Main, order.type);
        // The order in the table keeps its own type, so the one that stands is a copy.
        Assert.Equal(TaskType.None, Orders.GetTaskItem(400)!.type);
        // Adding an order directly makes no check for duplicates, so the same object now stands
        // twice.
        Orders.AddCurrentTask(order);
        Assert.Equal([400, 400], Ids);

        int finished = 0;
        // A listener that throws must not keep the next one from being called, nor stop the order
        // from being finished.
        MergeTaskManager.OnTaskFinish += static () => throw new InvalidOperationException("not now");
        MergeTaskManager.OnTaskFinish += () => finished++;
        Orders.FinishTask(order);
        Orders.FinishTask(new() { type = TaskType.Sub });
        // One of the two equal orders is left. Both finished orders reach the listener, but the
        // one of type Sub isn't added to the saved total.
        Assert.Equal((1, 2, 1), (Ids.Length, finished, DB.GetInt("TotalFinishTask")));
    });

    [Theory]
    [InlineData(401, true)]
    [InlineData(302, true)]
    [InlineData(1200, false)]
    public void A_chain_is_needed_while_an_order_asks_for_something_of_it(int mergeId, bool isNeeded) => Fresh.Game((mergeId, isNeeded), static (game, row) =>
    {
        Start();
        Orders.AddCurrentTask(new() { collects = [new() { mergeId = row.mergeId, count = 1 }] });
        // The plant chain is asked about as well and isn't needed in any of the rows.
        Assert.Equal((row.isNeeded, false), (Orders.HasDisuseTask(TestBoard.Producer), Orders.HasDisuseTask(TestBoard.Plant)));
    });

    [Fact]
    public void Chapters_beside_the_story_are_found_by_their_number() => Fresh.Game(static game =>
    {
        Start();
        (Orders.mergeTask.infiniteTaskGroupsNew, Orders.mergeTask.spContainerTaskGroups) = ([Chapter(5), Chapter(9)], [Chapter(9)]);
        Assert.Same(Orders.mergeTask.infiniteTaskGroupsNew[1], Orders.GetInfiniteTaskGroup(9));
        Assert.Same(Orders.mergeTask.spContainerTaskGroups[0], Orders.GetSpContainerTaskGroup(9));
        Assert.Null(Orders.GetSpContainerTaskGroup(5));
    });
}
