/*
 * Checks how the material manager deals out items from its pools and how it counts what the player
 * keeps in the bag. Begin opens a board, publishes a small config with two materials and then
 * makes the manager, which the tests reach through its current instance. Tests that need other
 * settings publish another config, and those that loop over seeds start each round at the end of a
 * full cycle or from deleted progress.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class MaterialTests
{
    const int Wood = TestBoard.Material, Stone = TestBoard.Plant;

    static MaterialItemManager Materials => MaterialItemManager.Instance!;

    static void Begin(int productTypes = 1)
    {
        TestBoard.Start();
        // The three productLevels make one pool per material: two items of level 0 and one of
        // level 1. Two materials thus give a cycle of six draws.
        TestBoard.Publish(new MaterialItemConfig { productTypes = productTypes, materials = [Wood, Stone], productLevels = [0, 0, 1], openBagLevel = 2 });
        _ = new MaterialItemManager();
    }

    static int[] Draw(int count) => [.. Enumerable.Range(0, count).Select(static _ => Materials.ProductItemId())];

    [Fact]
    public void A_box_gives_each_material_its_whole_pool_in_turn() => Fresh.Game(static game =>
    {
        Begin();
        for (int seed = 0; seed < 20; seed++)
        {
            Dice.Seed(seed);
            // Both have their turn before one comes again.
            int[] drawn = Draw(6);
            Assert.Equal([Stone * 100, Stone * 100, Stone * 100 + 1, Wood * 100, Wood * 100, Wood * 100 + 1], drawn.Order());
            // With one product type at a time, the first three draws empty a single pool before
            // the other material has its turn.
            Assert.Single(drawn.Take(3).Select(MergeDataManager.GetMergeGroupId).Distinct());
            // Saving before Unload carries the progress into the next manager. Six draws end a
            // cycle, so the next seed must again find both pools whole.
            Materials.SaveUserData();
            Materials.Unload();
            _ = new MaterialItemManager();
        }
    });

    [Fact]
    public void The_last_item_of_a_pool_comes_at_the_third_draw_at_the_latest() => Fresh.Game(static game =>
    {
        Begin(productTypes: 2);
        for (int seed = 0; seed < 50; seed++)
        {
            Dice.Seed(seed);
            List<int> groups = [.. Draw(6).Select(MergeDataManager.GetMergeGroupId)];
            // Among the first three draws of two materials one must repeat, so First finds a match
            // at index 1 or 2. For the groups A, B, A, B, B, A the second A is at 2 and the third
            // at 5, a distance of 3, which is still allowed. A missing third item would make
            // IndexOf -1 and the distance negative.
            int second = Enumerable.Range(1, 2).First(i => groups.IndexOf(groups[i]) < i);
            Assert.InRange(groups.IndexOf(groups[second], second + 1) - second, 1, 3);
            DB.DeleteKey("MaterialItemArchive");
            Materials.Init();
        }
    });

    [Fact]
    public void Without_levels_or_materials_there_is_nothing_to_give() => Fresh.Game(static game =>
    {
        Begin();
        TestBoard.Publish(new MaterialItemConfig { productTypes = 1, materials = [Wood] });
        // Init hasn't run since the config without levels was published, and still the draw must
        // give -1.
        Assert.Equal(-1, Materials.ProductItemId());
        TestBoard.Publish(new MaterialItemConfig { productTypes = 1, productLevels = [0] });
        Materials.Init();
        Assert.Equal(-1, Materials.ProductItemId());
    });

    [Fact]
    public void The_bag_counts_what_was_put_by() => Fresh.Game(static game =>
    {
        Begin();
        int told = 0;
        MessageCenter.AddListener(MessageName.ON_MATERIAL_CHANGE, () => told++);
        int top = Materials.GetMaterialIdByIndex(0);
        // A material that was never put in the bag counts as -1, not 0, and an index past the two
        // materials gives -1 as well.
        Assert.Equal((Wood * 100 + 8, -1, -1), (top, Materials.GetMaterialIdByIndex(2), Materials.GetMaterialCount(top)));
        // Using what the bag doesn't know changes no count and tells no listener.
        Materials.UseMaterial(top, 1);
        Assert.Equal((-1, 0), (Materials.GetMaterialCount(top), told));

        MergeItem item = TestBoard.Put(2, 2, top);
        Assert.True(Materials.IsMaterialItem(item));
        Assert.False(Materials.IsMaterialItem(TestBoard.Put(0, 0, top - 1)));
        Materials.MoveToStore(item, new(2, 2));
        Materials.AddMaterial(Wood, 8, 2);
        Assert.Equal((3, 2), (Materials.GetMaterialCount(top), told));
        Assert.Equal([top - 1], TestBoard.Items());
        // Five are used where three lie, and the count stops at 0.
        Materials.UseMaterial(top, 5);
        Assert.Equal((0, false), (Materials.GetMaterialCount(top), Materials.IsMaterialBagOpen()));
    });

    [Fact]
    public void What_the_player_has_counts_in_items_of_level_0() => Fresh.Game(static game =>
    {
        Begin();
        // Each level doubles the worth, so the two items of level 1 give 2 + 2, and the waiting
        // reward of level 0 gives 1.
        TestBoard.Put(0, 0, Wood * 100 + 1);
        TestBoard.Put(0, 1, Wood * 100 + 1);
        TestBoard.Put(0, 2, Wood * 100 + 3);
        TestBoard.Board.GetRewardItems().Add(new() { mergeId = Wood * 100 });
        Materials.AddMaterial(Wood, 2, 2);
        Assert.Equal(2 + 2 + 1 + 8, Materials.GetTotalMaterialValue(Wood * 100 + 2));
    });
}
