/*
 * Checks the bag window of the running game by finger: items that go in and out, places bought
 * with diamonds, the store for retired producers, and the materials. Each test calls `Start`
 * first, which enters the board and sets the player's level, since the level decides whether the
 * bag opens at all. The tests then tap and drag, wait for the animations, and compare the window
 * with the managers behind it. `Board`, `Bag` and `Window` are looked up anew at each use and so
 * belong to the game that runs now.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The bag of the real game, used with a finger.</summary>
public class UIItemBagTests
{
    static MergeLogic Board => MergeLogic.Instance!;
    static ItemBagManager Bag => ItemBagManager.Instance!;
    static UIItemBag Window => UIWindowManager.Instance!.Get<UIItemBag>();

    static void Start(TestGame game, int level)
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = level;
    }

    static void Tap(TestGame game, string path)
    {
        game.Tap(path);
        game.Seconds(1);
    }

    static void DragToBag(TestGame game, Position cell)
    {
        game.Drag(BoardHand.Over(cell.x, cell.y), game.ScreenPoint("UIMergeBottom/m_buttonBag"));
        game.Seconds(1);
    }

    /// <summary>
    /// Finds a free item by its id. The fallback is named outright so that a missing item can't be
    /// taken for a real cell; callers ask `IsAvailable()` of the result.
    /// </summary>
    static Position Find(int mergeId) => BoardGrid.Cells.FirstOrDefault(cell => Board.GetMergeItem(cell) is { IsFree: true } item && item.Id == mergeId, Position.UnAvailablePos);

    /// <summary>
    /// Walks down from the window's own object, one name at a time, so parts of the same name
    /// elsewhere don't count. A missing part gives false like a hidden one, and so does a part
    /// whose parent is hidden.
    /// </summary>
    static bool Shows(string path)
    {
        SceneObject? found = Window.transform.Object;
        foreach (string name in path.Split('/'))
            found = found?.Find(name);
        return found is { ActiveInHierarchy: true };
    }

    [Fact]
    public void An_item_goes_into_the_bag_and_back_on_the_board() => Fresh.Game(static game =>
    {
        Start(game, level: 2);
        // Takes an item that holds no products, so that it is a plain one and not a producer with
        // something to give.
        Position cell = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) is { IsFree: true, products.Count: 0 });
        int mergeId = Board.GetMergeItem(cell)!.Id, count = Board.GetAreaItemCount(mergeId);
        DragToBag(game, cell);
        Tap(game, "UIMergeBottom/m_buttonBag");
        // At level 2 the bag is still shut: the item stays in its cell, and the button opens no
        // window.
        Assert.Equal((mergeId, false), (Board.GetMergeItem(cell)?.Id, Window.Activite));

        LocalUser.Current.MergeLevel = 3;
        DragToBag(game, cell);
        // The count is the same as before the drag, so `GetAreaItemCount` has to include what lies
        // in the bag.
        Assert.Equal((null, mergeId, count), (Board.GetMergeItem(cell), Bag.GetBagGrid(0)?.item?.Id, Board.GetAreaItemCount(mergeId)));

        Tap(game, "UIMergeBottom/m_buttonBag");
        Assert.Equal((true, false), (Shows("ItemCell_0/m_imageIcon"), Shows("ItemCell_1/m_imageIcon")));
        Tap(game, "ItemCell_0/m_imageIcon");
        Assert.Equal((null, false, count), (Bag.GetBagGrid(0)!.item, Shows("ItemCell_0/m_imageIcon"), Board.GetAreaItemCount(mergeId)));
        // A tap on this bare point of the screen, not on a button, closes the window.
        game.Tap(new System.Numerics.Vector2(540, 1500));
        game.Seconds(1);
        Assert.False(Window.Activite);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_item_stays_in_the_bag_while_the_board_is_full() => Fresh.Game(static game =>
    {
        Start(game, level: 3);
        while (Board.GetEmptyAreaPos() is var cell && cell.IsAvailable())
            Board.SetMergeItem(cell, 4, 1);
        Board.RefreshArea();
        // Puts the item straight into the first place, as the full board is what matters here.
        // Group 5 and level 2 make the id 502 that is checked below.
        Bag.GetBagGrid(0)!.item = new() { groupId = 5, mergeLevel = 2 };
        Tap(game, "UIMergeBottom/m_buttonBag");
        game.Tap("ItemCell_0/m_imageIcon");
        game.Seconds(.1f);
        // The refused item must be whole in both the data and the window, with the blocking text
        // seen soon after the tap.
        Assert.Equal((502, true, true), (Bag.GetBagGrid(0)!.item?.Id, Shows("ItemCell_0/m_imageIcon"), SceneObject.FindActive("effect_blocktext(Clone)") != null));
    });

    [Fact]
    public void Room_costs_diamonds_until_there_is_no_more() => Fresh.Game(static game =>
    {
        Start(game, level: 3);
        // The price is read before buying, because it belongs to the next place alone and may
        // change with the purchase.
        int places = Bag.GetGridCount(), price = Bag.GetGridPrice(), diamonds = LocalUser.Current.Diamond;
        Tap(game, "UIMergeBottom/m_buttonBag");
        // Cells count from zero, so with `places` open ones the first locked cell has the index
        // `places`. After the purchase the next price stands one cell further on.
        Tap(game, $"ItemCell_{places}/m_buttonUnlock");
        Assert.Equal((places + 1, diamonds - price), (Bag.GetGridCount(), LocalUser.Current.Diamond));
        Assert.Equal($"{Bag.GetGridPrice()}", game.TextOf($"ItemCell_{places + 1}/m_textPrice"));

        // With the last diamond spent, the tap must change nothing but show a tip, and the bag
        // stays the window on top.
        LocalUser.Current.UseDiamond(LocalUser.Current.Diamond, "");
        game.Tap($"ItemCell_{places + 1}/m_buttonUnlock");
        game.Seconds(.5f);
        Assert.Equal((places + 1, "Not enough diamonds", Window), (Bag.GetGridCount(), game.TextOf("UIGameTips"), UIWindowManager.Instance!.CurrentPop));

        // Leaves a single place locked. The player has no diamonds now, so the loop ends only
        // because `UnlockGrid` opens a place without payment.
        while (Bag.GetGridCount() < ItemBagConfig.Instance.capacity - 1)
            Bag.UnlockGrid();
        LocalUser.Current.AddDiamond(1000, "");
        // The window is closed and opened again so that it shows the places unlocked without it.
        // The last one is bought with the window's own button, which then disappears.
        Tap(game, "UIItemBag/m_buttonClose");
        Tap(game, "UIMergeBottom/m_buttonBag");
        Tap(game, "UIItemBag/m_buttonUnlock");
        Assert.Equal((true, false), (Bag.IsUnlockAllGrid(), Shows("m_buttonUnlock")));
    });

    [Fact]
    public void A_retired_producer_is_stored_brings_a_diamond_and_comes_back() => Fresh.Game(static game =>
    {
        Start(game, level: 3);
        ContainerStoreManager store = ContainerStoreManager.Instance!;
        int group = store.GetAllStoreGroups()[0], best = MergeDataManager.Instance!.GetGroupMaxLevel(group), diamonds = LocalUser.Current.Diamond;
        // Sets the state in which the store has a place for this group but nothing in it, without
        // playing the retirement.
        store.SetItemState(group, ContainerStoreManager.ItemState.NewGrid);
        Tap(game, "UIMergeBottom/m_buttonBag");
        Tap(game, "UIItemBag/m_buttonContainer");
        Tap(game, "UIItemBag/m_buttonReward");
        Tap(game, "UIItemBag/m_buttonIn");
        // Without the producer on the board, neither button may do anything: no reward and no
        // change of state.
        Assert.Equal((ContainerStoreManager.ItemState.NewGrid, diamonds), (store.GetItemState(group), LocalUser.Current.Diamond));

        // The store takes the best level of the group, so that one is set on the board before the
        // same button is tapped again.
        Board.SetMergeItem(Board.GetEmptyAreaPos(), group, best);
        Tap(game, "UIItemBag/m_buttonIn");
        Assert.Equal((ContainerStoreManager.ItemState.InStore, false), (store.GetItemState(group), Find(group * 100 + best).IsAvailable()));
        Tap(game, "UIItemBag/m_buttonReward");
        // The reward is paid for storing and can be had once, which is why its button has to go.
        Assert.Equal((diamonds + ChainSettingData.Instance.inStoreReward, false), (LocalUser.Current.Diamond, Shows("m_buttonReward")));
        Tap(game, "UIItemBag/m_imageBg");
        Assert.Equal((ContainerStoreManager.ItemState.OutStore, true), (store.GetItemState(group), Find(group * 100 + best).IsAvailable()));
    });

    [Fact]
    public void Materials_show_what_is_known_of_them() => Fresh.Game(static game =>
    {
        // Uses the level from which the bag opens for materials, or 6 when there is no
        // configuration.
        Start(game, level: MaterialItemConfig.Instance?.openBagLevel ?? 6);
        int[] materials = [.. Enumerable.Range(0, 3).Select(MaterialItemManager.Instance!.GetMaterialIdByIndex)];
        // The three materials stand for three cases: two pieces owned, known but none owned, and
        // never seen. They show "2", "0" and no count at all.
        MaterialItemManager.Instance.AddMaterial(materials[0] / 100, materials[0] % 100, 2);
        Board.SetUserMergedInfo(materials[1] / 100, materials[1] % 100, 1);
        Tap(game, "UIMergeBottom/m_buttonBag");
        Tap(game, "UIItemBag/m_buttonMaterial");
        SceneObject cells = game.Find("MaterialScrollView/Content");
        // "locked" is this test's own word for a cell whose count panel is switched off; the game
        // shows no such text.
        string[] counts = [.. Enumerable.Range(0, 3).Select(index => cells.Transform[index].Object.Find("m_panelCount")! is { ActiveSelf: true } count ? count.Find<Label>()!.Text : "locked")];
        Assert.Equal(["2", "0", "locked"], counts);
    });
}
