/*
 * Checks what a bubble costs, what becomes of it when it is bought or bursts, and when and of
 * which kind one appears. The buying tests lay a bubble with PutBubble on a board from
 * TestBoard.Start and call BuyBubble or BreakBubble directly. The others need no board: they
 * publish settings where needed and ask a BubbleSettingData.ConfigGroup. Diamonds, levels and
 * counters live in LocalUser.Current, so the values a test sets there shape its results.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using BubbleType = Pebblewick.BubbleSettingData.ConfigGroup.BubbleType;

namespace Pebblewick.Tests;

public class BubbleTests
{
    /// <summary>
    /// Shared by all bubbles here, so a new one overwrites whatever the last one left in the cell.
    /// </summary>
    static readonly Position s_cell = new(2, 2);

    /// <summary>
    /// Needs a started board. A bubble is a cell entry with an end time and the id of the item
    /// inside. BuyBubble is told only a price, so the selection and the kept id have to say which
    /// bubble is meant.
    /// </summary>
    static void PutBubble(int itemId)
    {
        MergeLogic board = TestBoard.Board;
        board.userMergeData[s_cell] = new() { rewardCd = GameApp.ProtectUTCTime.AddMinutes(1).Ticks, rewardFromId = itemId };
        board.SetSelectPos(s_cell, hideFrame: false);
        board.KeepBubbleData(itemId);
    }

    [Fact]
    public void The_first_bubbles_are_free_and_then_the_price_follows_the_item() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(static data =>
        {
            data.valueConfig.Add(402, 4);
            data.valueConfig.Add(403, 10);
        });
        // Enough for one purchase at 10, which leaves 2 and makes the last one too dear.
        LocalUser.Current.Diamond = 12;
        // The number serves as the round and as the expected value of both counters. After two
        // free bubbles the price comes from the item.
        foreach (int free in (ReadOnlySpan<int>)[1, 2])
        {
            Assert.Equal(0, board.GetBuyBubblePrice(4, 3));
            PutBubble(403);
            board.BuyBubble(0);
            Assert.Equal((403, free, free), (board.GetMergeItem(s_cell)!.Id, LocalUser.Current.BubbleFreeTimes, DB.GetInt("TotalOpenBubbles")));
        }
        foreach ((int itemId, int price) in (ReadOnlySpan<(int, int)>)[(402, 5), (403, 10), (2402, 10), (4904, 3), (5200, 10), (5103, 10)])
            Assert.Equal(price, board.GetBuyBubblePrice(itemId / 100, itemId % 100));

        PutBubble(403);
        board.BuyBubble(10);
        Assert.Equal((2, 403), (LocalUser.Current.Diamond, board.GetMergeItem(s_cell)!.Id));
        // The bubble is already bought, so a second call takes nothing even though 1 diamond could
        // be paid.
        board.BuyBubble(1);
        Assert.Equal(2, LocalUser.Current.Diamond);
        PutBubble(403);
        // With 2 diamonds a price of 10 is refused: nothing is paid and the bubble still holds its
        // 403.
        board.BuyBubble(10);
        Assert.Equal((2, 403), (LocalUser.Current.Diamond, board.GetMergeItem(s_cell)!.rewardFromId));
    });

    [Fact]
    public void A_bubble_that_burst_meanwhile_costs_nothing_and_an_ad_still_brings_its_item() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        LocalUser.Current.Diamond = 100;
        PutBubble(403);
        board.BreakBubble(s_cell);
        Assert.Equal([5200], TestBoard.Items());
        // The burst has left 5200 in the cell. A paid purchase that comes too late takes no
        // diamonds and brings no item.
        board.BuyBubble(10);
        Assert.Equal((100, 0), (LocalUser.Current.Diamond, board.GetRewardItemCount()));

        PutBubble(403);
        board.BreakBubble(s_cell);
        board.BuyBubble(0);
        // At price 0 the item still comes, but as a waiting reward, since 5200 holds the cell. The
        // second call adds nothing, so 403 is there once.
        board.BuyBubble(0);
        Assert.Equal([5200], TestBoard.Items());
        Assert.Equal([403], board.GetRewardItems().Select(static reward => reward.mergeId));
    });

    [Fact]
    public void The_table_says_which_merges_bring_a_bubble() => Fresh.Game(static game =>
    {
        TestBoard.Publish(new MergeAppSettingData());
        TestBoard.Publish(new ModuleSwitch { NewBubbleGenerate = new() { cloudKey = "Bubbles", state = true } });
        var config = new BubbleSettingData.ConfigGroup { openLevel = 3, generateValueLine = 8 };
        LocalUser.Current.MergeLevel = 3;
        // Level and value are high enough, but without rows in the table no bubble comes.
        Assert.False(config.NeedGenBubble(8, 9, test: false));

        // Chances of 100 or none make each result certain. Both levelRange and maxValue include
        // their own number: level 5 with value 16 takes the first entry of the first row, level 6
        // with value 17 the second entry of the second.
        config.normalUser.configs =
        [
            new() { levelRange = 5, genProbability = [new() { maxValue = 16, probability = 100 }, new() { maxValue = 64 }] },
            new() { levelRange = 10, genProbability = [new() { maxValue = 16 }, new() { maxValue = 64, probability = 100 }] },
        ];
        foreach ((int level, int value, bool comes) in (ReadOnlySpan<(int, int, bool)>)
            [(2, 8, false), (3, 7, false), (3, 8, true), (5, 16, true), (5, 17, false), (6, 16, false), (6, 17, true), (99, 999, true)])
        {
            LocalUser.Current.MergeLevel = level;
            Assert.True(comes == config.NeedGenBubble(value, 0, test: false), $"level {level}, value {value}");
        }
    });

    [Fact]
    public void Without_the_table_the_level_of_the_item_decides() => Fresh.Game(static game =>
    {
        TestBoard.Publish(new ModuleSwitch());
        // A fixed seed gives the same draws on each run, so the ranges below cannot fail by chance
        // from run to run.
        Dice.Seed(1);
        // Below level 4 nothing comes. From there the numbers fit a chance in percent of first +
        // step * (level - 4) + 1: level 6 with 9 and 20 gives 9 + 40 + 1 = 50, about 5000 of 10000
        // draws, and a first of -1 gives none.
        BubbleSettingData.ConfigGroup config = new();
        foreach ((int level, int first, int step, int least, int most) in (ReadOnlySpan<(int, int, int, int, int)>)
            [(3, 100, 0, 0, 0), (4, 99, 0, 10000, 10000), (4, -1, 0, 0, 0), (4, 0, 0, 50, 150), (6, 9, 20, 4800, 5200)])
        {
            TestBoard.Publish(new MergeAppSettingData { bubbleInitialProbability = first, bubbleProbabilityStep = step });
            int count = 0;
            for (int i = 0; i < 10000; i++)
                count += config.NeedGenBubble(0, level, test: false) ? 1 : 0;
            Assert.InRange(count, least, most);
        }
    });

    [Fact]
    public void The_weight_of_energy_follows_how_much_of_it_came_today() => Fresh.Game(static game =>
    {
        BubbleSettingData.ConfigGroup config = new();
        Assert.Equal(BubbleType.MergeObject, config.GetBubbleType(1, test: false));
        config.normalUser.configs = [new() { typeProbability = [new() { probability = new() { battlePassProbability = 50 } }] }];
        // Refers to the object inside the config, so the weights set below change what
        // GetBubbleType reads.
        BubbleSettingData.ConfigGroup.TypeProbability.ProbabilityItem weights = config.normalUser.configs[0].typeProbability[0].probability;
        Assert.Equal(BubbleType.MergeObject, config.GetBubbleType(1, test: false));

        (weights.heartProbability, weights.energyProbability) = (1, [new() { times = 2 }, new() { times = 5, probability = 1 }]);
        // The times are upper bounds that include their own number: 2 still uses the first entry,
        // 3 to 5 the second. Past the last bound, at 6, the result is Energy again.
        foreach ((int today, BubbleType type) in (ReadOnlySpan<(int, BubbleType)>)
            [(2, BubbleType.Energy), (3, BubbleType.MergeObject),
             (5, BubbleType.MergeObject), (6, BubbleType.Energy)])
        {
            LocalUser.Current.EnergyBubbleGenTimes = today;
            Assert.Equal(type, config.GetBubbleType(1, test: false));
        }
    });
}
