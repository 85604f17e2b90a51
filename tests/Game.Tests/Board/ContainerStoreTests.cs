/*
 * Checks the store that keeps retired producers: how a place opens, how a producer moves in and
 * out, and when its reward is paid. Begin takes one place from closed to NewGrid, and the tests go
 * on from there with MoveToStore, MoveToArea and ClaimReward. They look at the board, the bag and
 * the basket as well as at the store, because a producer must leave one of these when it enters
 * the store.
 */
using Pebblewick.TestHost;
using static Pebblewick.ContainerStoreManager;

namespace Pebblewick.Tests;

public class ContainerStoreTests
{
    const int Group = TestBoard.Producer, Best = 308;

    static ContainerStoreManager Store => Instance!;

    /// <summary>A board whose producer has retired and has a place that is new.</summary>
    static void Begin()
    {
        // The order is needed: the switch is published before the manager is made, the group must
        // be reported as disused before its place can unlock, and only an unlocked place can be
        // added.
        TestBoard.Start();
        TestBoard.Publish(new ModuleSwitch { ContainerStore = new() { cloudKey = "Store", state = true } });
        _ = new ContainerStoreManager();
        Store.CheckDisuseItem([Group]);
        Store.TryUnlockStoreGrid();
        // Unlocking alone does not open the store. The group waits as the unlock group until
        // TryAddNewGrid turns it into a NewGrid, makes the store active and counts it as one new
        // item.
        Assert.Equal((Group, false), (Store.GetUnlockGroup(), Store.m_isActive));
        Store.TryAddNewGrid();
        Assert.Equal((ItemState.NewGrid, true, 1), (Store.GetItemState(Group), Store.m_isActive, Store.GetNewItemCount()));
    }

    [Fact]
    public void A_producer_goes_in_and_out_and_is_paid_for_once() => Fresh.Game(static game =>
    {
        Begin();
        // There is no producer to be found yet, so the move must fail. The same call with -1, -1
        // succeeds at the end of the test, when one lies on the board.
        Assert.False(Store.MoveToStore(Group, -1, -1));
        TestBoard.Put(0, 0, 307);
        MergeItem producer = TestBoard.Put(3, 3, Best);
        // A mark to follow: these products must still be there after the store, a save and a
        // reload.
        producer.products = [400];
        Assert.False(Store.ClaimReward(Group));
        // The cell given holds the 307, yet the 308 at (3,3) is what goes in and the 307 stays.
        Assert.True(Store.MoveToStore(Group, 0, 0));
        Assert.Equal([307], TestBoard.Items());
        Assert.Equal(0, TestBoard.Board.GetAreaItemCount(Best));

        int diamonds = LocalUser.Current.Diamond;
        Assert.True(Store.ClaimReward(Group));
        Assert.Equal(diamonds + 1, LocalUser.Current.Diamond);

        Store.SaveUserData();
        // Reads the store again from what was just saved, so the way out is tested on loaded data.
        Store.Init();
        Assert.True(Store.MoveToArea(Group));
        // The 307 still holds (0,0), so the producer lands on (0,1).
        Assert.Equal([400], TestBoard.Board.GetMergeItem(0, 1)!.products);
        Assert.Equal((ItemState.OutStore, 1), (Store.GetItemState(Group), TestBoard.Board.GetAreaItemCount(Best)));
        Assert.False(Store.MoveToArea(Group));
        Assert.True(Store.MoveToStore(Group, -1, -1));
        // Going in a second time earns nothing, since the reward was already claimed for this
        // group.
        Assert.False(Store.ClaimReward(Group));
    });

    [Fact]
    public void It_takes_a_producer_out_of_the_bag_but_not_out_of_a_web() => Fresh.Game(static game =>
    {
        Begin();
        // A webbed 308 on the very cell that is passed in, with a second one in the bag. The store
        // has to pass over the web and take the one from the bag; the webbed one stays and is not
        // in the area count.
        TestBoard.Put(0, 0, Best).lockLevel = 1;
        ItemBagManager.Instance!.GetGrids()[1].item = new() { groupId = Group, mergeLevel = 8 };
        Assert.True(Store.MoveToStore(Group, 0, 0));
        Assert.Null(ItemBagManager.Instance.GetGrids()[1].item);
        Assert.Equal([Best], TestBoard.Items());
        Assert.Equal(0, TestBoard.Board.GetAreaItemCount(Best));
    });

    [Fact]
    public void It_takes_a_producer_out_of_its_basket() => Fresh.Game(static game =>
    {
        Begin();
        TestBoard.Put(0, 0, 5400);
        // The selected item is the level 3 one at index 1. When the level 8 one before it leaves,
        // the index must drop to 0, or it would point past the end of the list.
        UserMergeData.ContainerBag basket = TestBoard.Board.userMergeData.GetContainerBag(Group)!;
        (basket.mergeItemList, basket.curSelectIndex) = ([new() { groupId = Group, mergeLevel = 8 }, new() { groupId = Group, mergeLevel = 3 }], 1);
        Assert.True(Store.MoveToStore(Group, 0, 0));
        Assert.Equal((Best, 3, 0), (Store.GetInStoreItem(Group)!.Id, Assert.Single(basket.mergeItemList).mergeLevel, basket.curSelectIndex));
    });

    [Fact]
    public void A_full_board_leaves_the_producer_where_it_is() => Fresh.Game(static game =>
    {
        Begin();
        TestBoard.Put(0, 0, Best);
        Assert.True(Store.MoveToStore(Group, 0, 0));
        // Fills the cells after the producer has gone in, so none is free. The failed move must
        // leave the item in the store, or it would be lost.
        foreach (Position cell in BoardGrid.Cells)
            TestBoard.Put(cell.x, cell.y, 400);
        Assert.False(Store.MoveToArea(Group));
        Assert.Equal((ItemState.InStore, Best), (Store.GetItemState(Group), Store.GetItem(Group)!.item!.Id));
    });

    [Fact]
    public void A_place_never_goes_back_to_a_closed_one() => Fresh.Game(static game =>
    {
        Begin();
        // Both ways back are tried, a repeated report and a direct set to Disused, and neither
        // changes the NewGrid. A group the store does not know, such as 99, counts as Using.
        Store.CheckDisuseItem([Group]);
        Store.SetItemState(Group, ItemState.Disused);
        Assert.Equal((ItemState.NewGrid, -1), (Store.GetItemState(Group), Store.GetDisusedGroup()));
        Assert.Equal(ItemState.Using, Store.GetItemState(99));
    });
}
