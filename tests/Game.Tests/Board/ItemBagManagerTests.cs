/*
 * Checks that ItemBagManager sells places at a rising price until the bag is full, and that places
 * and their items outlast a save and reload.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class ItemBagManagerTests
{
    [Fact]
    public void Places_are_bought_up_to_the_size_of_the_bag_and_stay() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        ItemBagManager bag = ItemBagManager.Instance!;
        List<int> prices = [];
        while (!bag.IsUnlockAllGrid())
        {
            prices.Add(bag.GetGridPrice());
            bag.UnlockGrid();
        }
        // One call too many: it must neither add a sixth place nor move the price on from 20.
        bag.UnlockGrid();
        Assert.Equal([10, 20], prices);
        Assert.Equal((5, "20"), (bag.GetGridCount(), bag.GetGridPriceStr()));

        bag.GetGrids()[0].item = new() { groupId = 4, mergeLevel = 2 };
        bag.SaveUserData();
        bag.Init();
        Assert.Equal((5, 402), (bag.GetGridCount(), bag.GetBagGrid(0)!.item!.Id));
        Assert.Same(bag.GetBagGrid(1), bag.GetEmptyGrid());
        // Five places end at index 4, so 5 gives null and no exception.
        Assert.Null(bag.GetBagGrid(5));
    });
}
