/*
 * Holds the content to what a player can do with it. Two tests read the tables and check orders,
 * chains and level rewards; two let a StoryPlayer play day by day and keep the PlayedDay figures
 * within limits. GetProducerLevels and CanAlwaysBeMade do the reckoning for the check of the
 * orders. Each test runs inside Fresh.Game and builds its StoryPlayer before it reads the board or
 * the managers. An item id is group * 100 + level, so 6603 is level 3 of group 66.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The content of the board as players meet it.</summary>
public class StoryTests
{
    /// <summary>Orders that the game makes up ask for no lower level.</summary>
    const int LowestMadeUp = 2;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static List<MergeLevel.LevelConfig> Levels => MergeLevelManager.Instance!.mergeLevel.levelConfigs;

    /// <summary>From which level of the player on there is a producer of each kind: on the first board, or made of what levels bring.</summary>
    static Dictionary<int, int> GetProducerLevels()
    {
        // The first maps a group to the lowest player level that has a producer of it, the second
        // adds up what the levels have brought of a group so far, counted in items of level 0.
        Dictionary<int, int> levels = [], parts = [];
        foreach (int item in TestBoard.Items().Where(static item => Catalogue.GetContainerConfig(item / 100, item % 100) != null))
            levels.TryAdd(item / 100, 1);
        // Levels are walked upwards and TryAdd keeps the first entry, so a group stays at the
        // earliest level that completes it.
        for (int level = 1; level <= Levels.Count; level++)
        {
            foreach (MergeReward reward in Levels[level - 1].rewards.Where(static reward => reward.type == MergeReward.RewardType.MergeItem))
            {
                // A reward counts as often as its count says, and the products packed into it
                // count as well.
                foreach (int item in (IEnumerable<int>)[.. Enumerable.Repeat(reward.mergeId, reward.count), .. Catalogue.GetMergeRewardProducts(reward.products, fixedOrder: true)])
                {
                    // The lowest step of the group that has a container config, or 99 if steps 0
                    // to 9 have none.
                    int group = item / 100, first = Enumerable.Range(0, 10).FirstOrDefault(step => Catalogue.GetContainerConfig(group, step) != null, 99);
                    // Two equal items make one of the next level, so an item of level n is worth
                    // 2^n: one of level 2 and one of level 1 add 4 + 2 = 6.
                    parts[group] = parts.GetValueOrDefault(group) + (1 << item % 100);
                    // If the group produces from level 3 on, 8 units are needed. The 6 from above
                    // fall short, and another item of level 1 completes them. What level n brings
                    // counts from n + 1 on.
                    if (first < 99 && parts[group] >= 1 << first)
                        levels.TryAdd(group, level + 1);
                }
            }
        }
        return levels;
    }

    /// <summary>Whether some producer gives it, or less of its kind, at each of its levels: who has a better one may have no other left.</summary>
    static bool CanAlwaysBeMade(int item) => Catalogue.GetFromGroupList(item / 100).Exists(producer =>
        Enumerable.Range(0, Catalogue.GetGroupMaxLevel(producer) + 1).Select(level => Catalogue.GetContainerConfig(producer, level)).OfType<MergeData.ContainerItem>()
            .All(config => (config.isAuto ? config.autoProducts : config.products).Exists(product => product.mergeId / 100 == item / 100 && product.mergeId <= item)));

    [Fact]
    public void Every_order_asks_for_what_the_player_can_make_by_then() => Fresh.Game(static game =>
    {
        _ = new StoryPlayer(game, PlayerKind.All[0], seed: 1);
        // Needs the board that the player above has begun with, as its producers count from level
        // 1.
        Dictionary<int, int> producers = GetProducerLevels();
        MergeTask story = MergeTaskManager.Instance!.mergeTask;
        int level = 1;
        foreach (MergeTask.TaskItem order in story.taskChapters.SelectMany(static chapter => chapter.groups).SelectMany(static group => group.tasks).Select(id => MergeTaskManager.Instance.GetTaskItem(id)!))
        {
            // Orders come one after the other, so the level never falls: orders of levels 1, 3 and
            // 2 are checked against 1, 3 and 3.
            level = Math.Max(level, order.level);
            Assert.DoesNotContain(order.collects, static need => Catalogue.IsContainerItem(need.mergeId / 100));   // it would take the last one away
            // A producer that nothing brings counts as level 99 and so can't satisfy an order of
            // the story.
            Assert.All(order.collects, need => Assert.True(
                Catalogue.GetFromGroupList(need.mergeId / 100).Exists(producer => producers.GetValueOrDefault(producer, 99) <= level), $"Order {order.id} asks for {need.mergeId} too early."));
            Assert.All(order.collects, need => Assert.True(CanAlwaysBeMade(need.mergeId), $"Order {order.id} asks for {need.mergeId}, which better producers don't give."));
        }
        // Orders made up from a chain rest on its container, so that container has to be among the
        // sources of each group the chain covers or asks for in its steps.
        foreach (ChainSettingData.ChainTree tree in ChainSettingData.Instance.chainTree)
        {
            Assert.All((IEnumerable<int>)[.. tree.coverGroupId, .. tree.taskItem.SelectMany(static step => step.collects).Select(static need => need.mergeId / 100)],
                group => Assert.Contains(tree.containerGroupId, Catalogue.GetFromList(group, Catalogue.GetGroupMaxLevel(group), skipGift: true).Select(MergeDataManager.GetMergeGroupId)));
            // Groups that the tree excludes from orders are left out. For the others the lowest
            // level that is asked for must come from every level of some producer.
            Assert.All(tree.coverGroupId.Except(tree.taskIgnoreGroups), static group => Assert.True(CanAlwaysBeMade(MergeDataManager.GetMergeId(group, LowestMadeUp))));
        }
    });

    [Fact]
    public void Every_level_brings_something() => Fresh.Game(static game =>
    {
        _ = new StoryPlayer(game, PlayerKind.All[0], seed: 1);
        Assert.True(Levels.Count >= 30);
        Assert.All(Levels, static level =>
        {
            Assert.True(level.exp > 0);
            Assert.InRange(level.rewards.Count, 1, 3);   // the window has room for three
            // Rewards of other kinds need just a count, while an item must also be one the
            // catalogue offers.
            Assert.All(level.rewards, static reward => Assert.True(reward.count > 0 && (reward.type != MergeReward.RewardType.MergeItem || Catalogue.IsAvailableItem(reward.mergeId))));
        });
    });

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_plays_finds_something_to_do_on_each_day_of_the_first_week(int kind) => Fresh.Game(kind, static (game, kind) =>
    {
        // Each kind of player has a fixed seed of its own, so a failing week can be played again.
        var player = new StoryPlayer(game, PlayerKind.All[kind], seed: kind + 1);
        int stale = 0;
        for (int day = 1; day <= 7; day++)
        {
            PlayedDay played = player.PlayDay();
            // Counts days without a new item, whether or not they follow each other. One such day
            // in the week passes, a second fails.
            stale += played.NewItems == 0 ? 1 : 0;
            // The day's figures go into the message, as a bare failed condition would not tell
            // which limit was missed.
            string told = $"{PlayedDay.Header}\n{played}";
            Assert.True(played.Story + played.MadeUp >= 2 && played.InReach >= 2, told);
            Assert.True(played.Sold < 30 && played.DrySessions < 2, told);
        }
        Assert.True(stale < 2, "The player has seen everything too soon.");
        Assert.InRange(LocalUser.Current.MergeLevel, 11, 32);
        // Zero is ruled out too, so that an order which was never served can't pass for one served
        // early.
        Assert.True(player.Firsts.Find(static first => first.What == "order served").Seconds is > 0 and < 60);
        // He has seen the first houses by then, and the free refill waits. Talks and lessons come on top of these minutes.
        Assert.InRange(player.Firsts.Find(static first => first.What == StoryPlayer.NoEnergy).Seconds, 8 * 60, 30 * 60);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Whoever_comes_twice_a_day_meets_everything_in_four_weeks_and_always_gets_on() => Fresh.Game(static game =>
    {
        var player = new StoryPlayer(game, PlayerKind.All[1], seed: 1);
        int sold = 0, idle = 0;
        for (int day = 1; day <= 28; day++)
        {
            PlayedDay played = player.PlayDay();
            Assert.True(played.Story + played.MadeUp > 0 && played.Sold < 40, $"{PlayedDay.Header}\n{played}");
            sold += played.Sold;
            // Counts days in a row without a step and starts again at 0 after a day with one.
            // Three idle days pass, the fourth fails.
            idle = played.Steps > 0 ? 0 : idle + 1;
            Assert.True(idle < 4, "Nothing can be built for days.");
        }
        // Much stricter than the daily limit, which alone would let 28 * 39 = 1092 items through.
        Assert.True(sold < 200, $"The board was full for {sold} items.");
        // Hives, bottles, recipes, pumpkins, easels, lobster pots and kiosks, and a handcart
        Assert.All([66, 68, 41, 69, 70, 79, 76, 54], static group => Assert.True(MergeLogic.Instance!.GetMaxInfoLevel(group) > 0 || MergeLogic.Instance.GetUserMergedInfo(group, 0) > 1, $"Nothing of group {group} came."));
        Assert.Empty(game.ErrorLines);
    });
}
