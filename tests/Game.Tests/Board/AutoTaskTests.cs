/*
 * Tests how orders are created, renewed, saved and loaded again. Most tests start a board and call
 * Offer, which publishes the places and creates the managers; then they change the player's level,
 * the settings or the board and read Orders.currentTasks. Item ids are the group times 100 plus
 * the level, and the value doubles with the level, so 402 is worth 4 and 406 is worth 64. The
 * order of a place has the id 20000 plus the index of that place.
 */
using Pebblewick.TestHost;
using static Pebblewick.MergeTask;

namespace Pebblewick.Tests;

public class AutoTaskTests
{
    /// <summary>
    /// Asks for the instance at each use, since Offer and Reload replace the manager.
    /// </summary>
    static MergeTaskManager Orders => MergeTaskManager.Instance!;
    static int[] Ids => [.. Orders.currentTasks.Select(static task => task.id)];

    /// <summary>Opens the orders of a board with the chain of 3 in use.</summary>
    static void Offer(params AutoTaskSettingData.TaskRange[] places)
    {
        // The manager comes last, because it creates orders at once from the settings and chains
        // set up before it.
        TestBoard.Publish(new AutoTaskSettingData { taskRanges = places, defaultRatio = .5f });
        if (ItemValueManager.Instance == null)
            _ = new ItemValueManager();
        (ChainManager.Instance ?? new()).userData.userChains = [new() { groupId = TestBoard.Producer, state = ChainManager.UserChainState.Using }];
        _ = new MergeTaskManager();
    }

    static AutoTaskSettingData.TaskRange Place(int minValue = 4, int maxValue = 100) => new() { minValue = minValue, maxValue = maxValue, ratio = 1.5f };

    /// <summary>
    /// Only 64 is a doubled value between 64 and 100. The reward is then worth 48, which picks the
    /// second entry with its 3 boxes.
    /// </summary>
    static AutoTaskSettingData.TaskRange MaterialPlace() => new()
    {
        minValue = 64, maxValue = 100, ratio = 1.5f, materialTask = true, materialConfigs = [new() { taskValue = 80, boxCount = 4 }, new() { taskValue = 48, boxCount = 3 }],
    };

    /// <summary>
    /// Acts like a restart. The new manager takes its orders from what was saved, so saving has to
    /// come first.
    /// </summary>
    static void Reload()
    {
        Orders.SaveUserData();
        Orders.Unload();
        _ = new MergeTaskManager();
    }

    [Fact]
    public void Each_place_holds_an_order_once_its_time_has_come() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        LocalUser.Current.MergeLevel = 12;
        // One place waits for level 13, the other for the end of the main chapter, so at level 12
        // only place 0 can offer anything.
        AutoTaskSettingData.TaskRange late = Place(), last = Place();
        (late.openLevel, last.waitMainTask) = (13, true);
        Offer(Place(minValue: 50), late, last);
        TaskItem order = Assert.Single(Orders.currentTasks);
        // Only 64, which is level 6, lies between 50 and 100. The reward of 576 is given as 580.
        Assert.Equal((20000, 6, 1), (order.id, Assert.Single(order.collects).mergeId % 100, order.collects[0].count));
        Assert.Equal((MergeReward.RewardType.Star, 580), (Assert.Single(order.rewards).type, order.rewards[0].count));   // 64 × .5 × 12 × 1.5 = 576

        LocalUser.Current.MergeLevel = 13;
        Orders.autoTask!.RefreshAutoTask();
        Assert.Equal([20000, 20001], Ids);
        LocalUser.Current.FinishMainChapter = true;
        // Refreshing before the finish puts 20002 ahead of the renewed 20000, which goes to the
        // end.
        Orders.autoTask.RefreshAutoTask();
        Orders.FinishTask(order);
        Assert.Equal([20001, 20002, 20000], Ids);
        Assert.Equal(3, AutoTaskManager.GetTaskDifficulty(Orders.currentTasks[1]));
    });

    /// <summary>
    /// The other order wants 403 and 405. If the board lacks one that is within the limit, the new
    /// order gets a second item, provided that its value fits; 0 stands for no second item.
    /// </summary>
    [Theory]
    [InlineData(40, new[] { 403, 403, 405 }, 0)]
    [InlineData(40, new[] { 403, 405 }, 0)]
    [InlineData(40, new[] { 405 }, 504)]    // below 32, and below 36, which the first item leaves
    [InlineData(20, new[] { 403 }, 0)]      // what is worth more than 20 counts on neither side
    [InlineData(20, new[] { 405 }, 502)]
    [InlineData(10, new[] { 402 }, 502)]
    [InlineData(8, new[] { 402 }, 0)]       // the first item leaves no room for another one
    public void A_shortage_asks_for_another_product_of_the_same_producer(int maxValue, int[] items, int second) =>
        Fresh.Game((maxValue, items, second), static (game, row) =>
        {
            TestBoard.Start();
            for (int i = 0; i < row.items.Length; i++)
                TestBoard.Put(i, 0, row.items[i]);
            AutoTaskSettingData.TaskRange place = Place(maxValue: row.maxValue);
            // Keeps the place shut until the other order is there, so the new one takes its needs
            // into account and comes last in the list.
            place.openLevel = 2;
            Offer(place);
            Orders.AddCurrentTask(new() { collects = [new() { mergeId = 403, count = 1 }, new() { mergeId = 405, count = 1 }] });
            LocalUser.Current.MergeLevel = 2;
            Orders.autoTask!.RefreshAutoTask();
            Assert.Equal(row.second, Orders.currentTasks[^1].collects.ElementAtOrDefault(1)?.mergeId ?? 0);
        });

    /// <summary>
    /// An order for 405 with nothing on the board is a shortage, which would call for a second
    /// product. The only candidate is the producer's own group or group 8, and neither is taken, so
    /// one item remains.
    /// </summary>
    [Theory]
    [InlineData(TestBoard.Producer)]
    [InlineData(8)]   // of a chain that the player doesn't have yet
    public void Nobody_orders_the_parts_of_a_producer_or_what_cannot_be_made(int other) => Fresh.Game(other, static (game, other) =>
    {
        TestBoard.Start(data =>
        {
            foreach (MergeData.ContainerItem producer in data.containerConfig.Values)
                producer.products = [new() { mergeId = 400, value = 4 }, new() { mergeId = other * 100, value = 1 }];
        });
        // Group 8 belongs to the chain of producer 7, while Offer gives the player only the chain
        // of TestBoard.Producer.
        ChainSettingData.Instance.chainTree.Add(new() { containerGroupId = 7, coverGroupId = [8] });
        AutoTaskSettingData.TaskRange place = Place();
        place.openLevel = 2;
        Offer(place);
        Orders.AddCurrentTask(new() { collects = [new() { mergeId = 405, count = 1 }] });
        LocalUser.Current.MergeLevel = 2;
        Orders.autoTask!.RefreshAutoTask();
        Assert.Single(Orders.currentTasks[^1].collects);
    });

    /// <summary>
    /// A penalty of 100 keeps a group away: in the first case that of the order just finished, in
    /// the second that of the order still open in the other place.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 1)]   // the group of the last order there
    [InlineData(0, 100, 2)]   // that of another order
    public void Orders_vary(int inLast, int inOther, int places) => Fresh.Game((inLast, inOther, places), static (game, row) =>
    {
        TestBoard.Start();
        ChainSettingData.ChainTree tree = ChainSettingData.Instance.chainTree[0];
        (tree.coverGroupId, tree.taskIgnoreGroups) = ([4, 5, 8, 9, 12], [9]);
        Offer([.. Enumerable.Repeat(Place(), row.places)]);
        (AutoTaskSettingData.Instance.penaltyScore_ItemInLast, AutoTaskSettingData.Instance.penaltyScore_ItemInOther) = (row.inLast, row.inOther);
        HashSet<int> groups = [];
        for (int i = 0; i < 50; i++)
        {
            TaskItem finished = Orders.currentTasks[0];
            Orders.FinishTask(finished);
            int group = Orders.currentTasks[^1].collects[0].mergeId / 100;
            // The renewed order is last, so with two places index 0 is now the one that stayed
            // open.
            Assert.NotEqual((row.places == 1 ? finished : Orders.currentTasks[0]).collects[0].mergeId / 100, group);
            groups.Add(group);
        }
        // It isn't enough that neighbours differ: the four groups must all have turned up in 50
        // orders, and the ignored group 9 in none.
        Assert.Equal([4, 5, 8, 12], groups.Order());
    });

    [Fact]
    public void Materials_are_offered_while_only_they_are_missing() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        _ = new MaterialItemManager();
        MaterialItemConfig.Instance.materialBoxes = [new() { itemId = 7700 }, new() { itemId = 7701 }];
        Offer(MaterialPlace(), Place());
        // Place 0 is for materials and stays empty while no building waits for them.
        Assert.Equal([20001], Ids);

        bool waits = false;
        // The lambda captures the variable, so setting waits later changes its answer.
        AutoTaskManager.BuildingWaitsForMaterials = () => waits;
        Orders.autoTask!.RefreshAutoTask();
        Assert.Equal([20001], Ids);
        waits = true;
        // The finished place is filled again first, then the material order follows.
        Orders.FinishTask(Orders.currentTasks[0]);
        Assert.Equal([20001, 20000], Ids);
        TaskItem order = Orders.currentTasks[1];
        Assert.Equal((7701, 3), (Assert.Single(order.rewards).mergeId, order.rewards[0].count));   // 64 × 1.5 × .5 = 48
        Assert.True(Orders.IsMaterialTask(order));

        // A material order isn't followed by the next one at once; an ordinary order has to be
        // finished in between.
        Orders.FinishTask(order);
        Assert.Equal([20001], Ids);
        Orders.FinishTask(Orders.currentTasks[0]);
        Assert.Equal([20001, 20000], Ids);
    });

    [Fact]
    public void Orders_come_back_after_a_reload_and_never_once_they_are_done() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Offer(Place(), Place(), Place());
        int[] needs = [.. Orders.currentTasks.Select(static task => task.collects[0].mergeId)];
        // The third place is gone, but its open order survives the reload and asks for the same
        // item as before.
        AutoTaskSettingData.Instance.taskRanges = [Place(), Place()];
        Reload();
        Assert.Equal([20000, 20001, 20002], Ids);
        Assert.Equal(needs, Orders.currentTasks.Select(static task => task.collects[0].mergeId));

        // One place is no more, another one opens only later now.
        AutoTaskSettingData.Instance.taskRanges[0].openLevel = 99;
        // Neither order is renewed: 20002 has no place any more, and the place of 20000 now opens
        // at level 99.
        Orders.FinishTask(Orders.currentTasks[2]);
        Orders.FinishTask(Orders.currentTasks[0]);
        Reload();
        Assert.Equal([20001], Ids);

        // An item that nobody can make any more.
        Orders.currentTasks[0].collects[0].mergeId = 9900;
        // Reload saves the changed need. On loading, the order is given up with one logged error
        // and its place gets another.
        Reload();
        Assert.NotEqual(9900, Assert.Single(Orders.currentTasks).collects[0].mergeId);
        Assert.Contains("9900", Assert.Single(game.ErrorLines));
    });

    /// <summary>
    /// Orders of a chain have the id 90000 plus the step. Reloading and asking again must neither
    /// double an open order nor bring back a finished one.
    /// </summary>
    [Fact]
    public void A_chain_offers_each_of_its_steps_once() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        ChainSettingData.ChainTree tree = ChainSettingData.Instance.chainTree[0];
        for (int level = 0; level < 3; level++)
            tree.taskItem.Add(new() { id = 7, level = 50, collects = [new() { mergeId = 400 + level, count = 1 }] });
        Offer();
        Orders.autoTask!.TryCreateChainTask(tree);
        for (int step = 0; step < 3; step++)
        {
            if (step == 2)
                tree.taskItem[2].collects = [new() { mergeId = 406, count = 1 }];   // the next version asks for something else
            Reload();
            Orders.autoTask.TryCreateChainTask(tree);
            TaskItem order = Assert.Single(Orders.currentTasks);
            // The order isn't locked, although its step says level 50.
            Assert.Equal((90000 + step, step == 2 ? 406 : 400 + step, false), (order.id, order.collects[0].mergeId, MergeTaskManager.IsLocked(order)));
            Orders.FinishTask(order);
        }
        Orders.autoTask.TryCreateChainTask(tree);
        Reload();
        Assert.Empty(Ids);
    });

    /// <summary>
    /// The order asks for four 402 as four needs of 1 each. Ids go up by 10 and start again after
    /// 99 orders: 20010 to 20990, then 20010 for the hundredth.
    /// </summary>
    [Fact]
    public void After_the_story_orders_take_back_what_there_is_too_much_of() => Fresh.Game(static game =>
    {
        ItemValueTests.StartWithTables(new GenData.CoverTaskConfig { itemId = 402, count = 4 });
        (AutoTaskSettingData.Instance.defaultRatio, AutoTaskSettingData.Instance.coverTaskRatio) = (.5f, 2);
        _ = new MergeTaskManager();
        for (int x = 0; x < 4; x++)
            TestBoard.Put(x, 0, 402);
        Assert.Empty(Ids);
        LocalUser.Current.FinishMainChapter = true;
        LocalUser.Current.MergeLevel = 10;
        // Nobody calls for a refresh from here on; changes of the board and finished orders bring
        // the next order by themselves.
        TestBoard.Put(4, 0, 402);
        TestBoard.Put(5, 0, 402);
        for (int i = 1; i <= 100; i++)
        {
            TaskItem order = Assert.Single(Orders.currentTasks);
            Assert.Equal((20000 + 10 * ((i - 1) % 99 + 1), 4), (order.id, order.collects.Count(static need => need is { mergeId: 402, count: 1 })));
            Assert.Equal(80, Assert.Single(order.rewards).count);   // 4 × 4 / 2 × .5 × 10 × 2
            // Finishing through the manager leaves the items on the board, so there is still too
            // much for the next round.
            Orders.FinishTask(order);
        }
        // The number is saved as well: after the hundredth order, 20010, comes 20020.
        Reload();
        Assert.Equal([20020], Ids);

        // Finishing through the board takes the items away: 6 - 4 = 2 remain, too few for another
        // order.
        TestBoard.Board.FinishTask(Orders.currentTasks[0]);
        Assert.Empty(Ids);
        Assert.Equal([402, 402], TestBoard.Items());
    });
}
