/*
 * Checks how ItemValueManager prices items, with its tables and without them. StartWithTables
 * opens the tables, starts the board, turns the switch on and only then makes the manager, which
 * reports bad rows as error lines. Without tables a level is worth a power of two; with them, that
 * number is multiplied by a factor that depends on the highest producer the player has had.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class ItemValueTests
{
    static ItemValueManager Values => ItemValueManager.Instance!;

    /// <summary>Opens a board with the tables of values in use: the first products of 3 are worth more once higher producers are known.</summary>
    internal static void StartWithTables(params GenData.CoverTaskConfig[] covers)
    {
        // The row of group 5 has a starRate of 0 and is reported and not used. Its value0 of 7
        // would stand out in a result if it were used after all.
        TestBoard.OpenTexts(
            ("DifficultyConfig", new JsonTemplate<GenData.DifficultyConfig>
            {
                values =
                [
                    new() { groupId = 4, starRate = 2, rootGroup = 3, baseValue = 1.2f, value0 = 1, value3 = 1.5f, value9 = 3 },
                    new() { groupId = 5, starRate = 0, rootGroup = 3, baseValue = 1, value0 = 7 },
                ],
            }),
            ("TransactionConfig", new JsonTemplate<GenData.TransactionConfig> { values = [new() { itemId = 401, value = 10 }] }),
            ("CoverTaskConfig", new JsonTemplate<GenData.CoverTaskConfig> { values = [.. covers] }));
        // Gives group 3 enough levels for the row below that uses a producer of level 12.
        TestBoard.Start(static data => data.groupConfig[3].maxLevel = 15);
        TestBoard.Publish(new ModuleSwitch { NewValueConfig = new() { cloudKey = "Values", state = true } });
        _ = new ItemValueManager();
    }

    [Fact]
    public void Without_tables_a_level_is_worth_two_to_its_power() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        _ = new ItemValueManager();
        // Level 6 gives 2 to the power of 6 = 64, and level 0 gives 1.
        Assert.Equal((1, 64, 64), (Values.GetDifficultyValue(400), Values.GetDifficultyValue(406), Values.GetBaseDifficultyValue(406)));
        Assert.Equal((1, 1, 1), (Values.GetTransactionValue(406), Values.GetDifficultyRatio(406), Values.GetStartRatio(406)));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The factor comes from the highest column not above the producer's level, so 12 uses value9.
    /// For 404 that is 16 × 1, × 1.5 and × 3. The price of 401 is 10 × factor / 1.2, rounded up:
    /// 8.33 to 9, 12.5 to 13, and 25.
    /// </summary>
    [Theory]
    [InlineData(0, 16, 9)]    // 10 × 1 / 1.2
    [InlineData(3, 24, 13)]
    [InlineData(12, 48, 25)]
    public void The_tables_follow_the_highest_producer(int producerLevel, int value, int price) => Fresh.Game((producerLevel, value, price), static (game, row) =>
    {
        StartWithTables();
        TestBoard.Board.SetUserMergedInfo(3, row.producerLevel, 2);
        // The base value does not follow the producer: 16 × 1.2 = 19.2, rounded up to 20 in all
        // three rows.
        Assert.Equal((row.value, 20), (Values.GetDifficultyValue(404), Values.GetBaseDifficultyValue(404)));
        Assert.Equal((row.price, 2), (Values.GetTransactionValue(401), Values.GetStartRatio(401)));
        Assert.Equal(1 + 3, Values.GetTaskStarValue([new() { mergeId = 404, count = 2 }, new() { mergeId = 405, count = 4 }]));   // 40 / 60 and 156 / 60
    });

    [Fact]
    public void Items_that_the_tables_lack_keep_their_old_value_and_are_told() => Fresh.Game(static game =>
    {
        StartWithTables(new() { itemId = 400, count = 4 }, new() { itemId = 400, count = 9 });
        Assert.Equal(2, game.ErrorLines.Count);
        Assert.Contains("group 5", game.ErrorLines[0]);
        Assert.EndsWith("配置了重复的兜底任务，元素Id:400", game.ErrorLines[1]);
        // Of two rows for the same item the first one counts, so 400 keeps its 4. An item without
        // a row gives 1.
        Assert.Equal((4, 1), (Values.GetCoverTaskCollectCount(400), Values.GetCoverTaskCollectCount(401)));

        // Back to 2 to the power of 3 = 8, and not 56, which the rejected row would have given.
        Assert.Equal((8, 8, 1), (Values.GetDifficultyValue(503), Values.GetBaseDifficultyValue(503), Values.GetStartRatio(503)));
        Assert.EndsWith("难度系数配置中未找到该元素，id：503", game.ErrorLines[^1]);
        Assert.Equal(4, Values.GetTransactionValue(402));
        // The lookup itself writes the error, so the newest line is the one to read after each
        // call.
        Assert.EndsWith("交易价值配置中未找到该元素，id：402", game.ErrorLines[^1]);
    });
}
