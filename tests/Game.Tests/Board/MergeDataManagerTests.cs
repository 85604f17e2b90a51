/*
 * Checks what the catalogue answers about items, their values and their sources, and how products
 * and level rewards are worked out from the tables. Item ids are group * 100 + level throughout. A
 * test changes the tables in the callback of TestBoard.Start or on the loaded objects, and then
 * asks the managers through their current instances. Results that come in random order are sorted
 * before they are compared.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class MergeDataManagerTests
{
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    [Fact]
    public void Items_are_found_by_group_and_level() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data =>
        {
            data.groupConfig[4].maxLevel = 5;
            (data.groupConfig[5].time, data.groupConfig[5].add) = (1.5f, .2f);
            data.valueConfig.Add(402, 9);
        });
        Assert.Equal(("icon4_3", "group4_3", ""), (Catalogue.GetItemIcon(403), Catalogue.GetItemName(4, 3), Catalogue.GetItemIcon(9903)));
        // The highest level is included: with maxLevel 5, 405 exists and 406 doesn't. Unknown
        // groups and negative ids are answered with false, not with an exception.
        Assert.Equal((true, false, false, false), (Catalogue.IsAvailableItem(405), Catalogue.IsAvailableItem(406), Catalogue.IsAvailableItem(9900), Catalogue.IsAvailableItem(-1)));
        // The entry in valueConfig takes the place of the usual sell value, so 402 sells for 9
        // while 403 keeps its 8.
        Assert.Equal((13, 9, 8), (Catalogue.GetItemTaskValue(503), Catalogue.GetItemSellValue(402), Catalogue.GetItemSellValue(403)));
        Assert.Equal([4, 5, 12, 54, 77, 80], Catalogue.GetNormalGroups().Except(Catalogue.GetFactoryGroups()).Except(Catalogue.GetTranslatorGroups()));
        // Group 8 is a normal group too; it is missing above because it was taken out with the
        // factories and translators.
        Assert.Contains(8, Catalogue.GetNormalGroups());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Sources_of_an_item_are_producers_factories_gifts_and_boxes() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data =>
        {
            data.containerConfig[303].autoProducts = [new() { mergeId = 402, value = 1 }];
            data.giftConfig[700].noComeFrom = true;
        });
        // Gift 600 is listed when gifts aren't skipped, but 700 stays out because of noComeFrom.
        Assert.Equal([303, 304, 305, 306, 307, 308, 800, 600], Catalogue.GetFromList(4, 0, skipGift: false));
        Assert.Equal([303, 304, 305, 306, 307, 308, 800], Catalogue.GetFromList(4, 5, skipGift: true));
        Assert.Equal([3], Catalogue.GetFromGroupList(5));
        // Box 7700 is expected as a source once there is a material manager.
        _ = new MaterialItemManager();
        Assert.Equal([7700], Catalogue.GetFromList(80, 0, skipGift: false));
    });

    [Fact]
    public void Products_come_in_proportion_and_what_is_left_over_by_chance() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        List<MergeData.ProductItem> entries = [new() { mergeId = 1, value = 3 }, new() { mergeId = 2, value = 1 }];
        // The weights 3 and 1 fill four places exactly, so just the order is left to chance. A
        // fifth place goes to either entry, which is why the next check looks at the count alone.
        Assert.Equal([1, 1, 1, 2], Catalogue.GetProducts(entries, 4).Order());
        Assert.Equal(5, Catalogue.GetProducts(entries, 5).Count);
        Assert.Equal(2, Catalogue.GetProducts([new() { mergeId = 1 }], 2).Count);
        Assert.Empty(Catalogue.GetProducts([], 2));
        // There is no sorting here, since fixedOrder promises the order of the entries.
        Assert.Equal([1, 1, 1, 2], Catalogue.GetMergeRewardProducts(entries, fixedOrder: true));
    });

    [Fact]
    public void Over_a_cycle_of_pools_each_product_comes_as_often_as_it_says() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data =>
        {
            data.containerConfig[304].products = [new() { mergeId = 400, value = 1 }, new() { mergeId = 401, value = 1 }, new() { mergeId = 500, value = 1 }];
            data.containerConfig[305].products = [new() { mergeId = 400 }];
        });
        for (int cycle = 0; cycle < 20; cycle++)
        {
            List<int> drawn = [];
            for (int i = 0; i < 5; i++)
            {
                // A save and an Init follow each draw, so the rest of the pool has to survive a
                // reload. Otherwise five draws wouldn't add up to four of 400 and one of 500.
                drawn.Add(ProduceManager.Instance!.Produce(3, 3));
                ProduceManager.Instance.SaveUserData();
                ProduceManager.Instance.Init();
            }
            Assert.Equal([400, 400, 400, 400, 500], drawn.Order());
            Assert.Equal([400, 401, 500], Catalogue.GetContainerProducts(3, 4, 3).Order());
        }
        Assert.Empty(game.ErrorLines);
        // The entry of 305 has no value set, so its pool can't be filled: the result is empty and
        // an error naming group and level is logged. GetProducts, in contrast, still gives items
        // for such an entry.
        Assert.Empty(Catalogue.GetContainerProducts(3, 5, 3));
        Assert.Contains("产出池填充失败，元素分组:3,元素等级:5", game.ErrorLines[^1]);
    });

    [Fact]
    public void Levels_past_the_table_go_on_rising_and_pay_the_usual_rewards() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        MergeLevelManager levels = MergeLevelManager.Instance!;
        MergeReward star = new() { type = MergeReward.RewardType.Star, count = 3 }, item = new() { type = MergeReward.RewardType.MergeItem, mergeId = 400 };
        // Rows are indexed by level - 1, so this is level 10, and the rows 11 and 0 are levels 12
        // and 1.
        levels.mergeLevel.levelConfigs[9].rewards = [item, star];
        levels.mergeLevel.levelConfigs[11].rewards = [item];
        levels.mergeLevel.levelConfigs[0].rewards = [item];
        // Level 13 costs 30 more than level 12. With the same step up to level 100 that makes 120
        // + 88 * 30 = 2760, and level 120 costs no more than that.
        Assert.Equal((10, 120, 150, 2760, 2760), (levels.GetLevelExp(1), levels.GetLevelExp(12), levels.GetLevelExp(13), levels.GetLevelExp(100), levels.GetLevelExp(120)));
        Assert.Same(item, Assert.Single(levels.GetLevelReward(1, onlyConfig: false)));
        Assert.Same(item, Assert.Single(levels.GetLevelReward(12, onlyConfig: true)));
        Assert.Empty(levels.GetLevelReward(13, onlyConfig: true));
        foreach (int level in (ReadOnlySpan<int>)[2, 12, 40])
        {
            MergeReward usual = Assert.Single(levels.GetLevelReward(level, onlyConfig: false));
            Assert.Equal(3, usual.count);
            // The usual reward has the count of the star but is another object, so changing it
            // leaves the table's star alone.
            Assert.NotSame(star, usual);
        }
    });

    /// <summary>
    /// With 0 to 2 filled the next number is 10, so 3 to 9 don't count as free. For the level, the
    /// nearest worth wins: 5 is closer to 4 (level 2) and 7 closer to 8 (level 3). A tie goes down,
    /// as 3 lies between 2 and 4 and gives level 1. Values beyond either end give level 0 or the
    /// top level 8.
    /// </summary>
    [Fact]
    public void A_new_group_gets_the_first_free_number_and_an_order_the_level_that_fits_its_value() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Assert.Equal(0, Catalogue.GetCreateGroupId());
        for (int group = 0; group < 3; group++)
            Catalogue.mergeData.groupConfig[group] = new();
        Assert.Equal(10, Catalogue.GetCreateGroupId());
        // Levels are worth 1, 2, 4, 8 and so on.
        Assert.Equal([0, 0, 1, 2, 3, 8], ((int[])[-5, 1, 3, 5, 7, 9999]).Select(static value => Catalogue.GetNearTaskValueItem(4, value)));
    });
}
