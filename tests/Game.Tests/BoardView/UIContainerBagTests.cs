/*
 * Plays the real game with simulated taps and drags to check a basket that holds producers of one
 * group, and the store that takes a producer once its chain is retired. `Start` comes first in
 * each test: it enters the board, empties it, and sets down one producer and the basket. Producers
 * passed to it go straight into the bag, without a drag. The tests then act through the bar and
 * the windows, and compare what is drawn with the state that `Board` and `Bag` read from the
 * running game. Animations need game time, so steps are parted by waits.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Baskets of producers and the store for retired ones, in the real game and with a finger.</summary>
public class UIContainerBagTests
{
    /// <summary>
    /// A merge id is the group times 100 plus the level: level 1 of this producer is 301, and the
    /// basket is level 0 of group 54.
    /// </summary>
    const int Producer = 3, Basket = 5400;

    static readonly Position s_basket = new(3, 4);

    static MergeLogic Board => MergeLogic.Instance!;
    static UserMergeData.ContainerBag Bag => Board.userMergeData.GetContainerBag(Producer)!;

    /// <summary>
    /// The order of `producers` becomes the order in the bag, so 5 and 3 give index 0 to level 5
    /// and index 1 to level 3. `RefreshArea` comes last, when both the cells and the bag are
    /// filled.
    /// </summary>
    static void Start(TestGame game, params ReadOnlySpan<int> producers)
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = 12;
        foreach (Position cell in BoardGrid.Cells)
            Board.RemoveMergeItem(cell);
        Put(new(0, 0), Producer * 100 + 1);
        Put(s_basket, Basket);
        foreach (int producer in producers)
            Bag.AddMergeItem(new() { groupId = Producer, mergeLevel = producer });
        Board.RefreshArea();
    }

    static void Put(Position cell, int mergeId) => Board.SetMergeItem(cell, MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId));

    static void Tap(TestGame game, string path)
    {
        game.Tap(path);
        game.Seconds(1);
    }

    /// <summary>
    /// The first tap selects the basket, which brings its info button to the bar; the second opens
    /// the window. The assertion stops a test here if that fails, before later taps go astray.
    /// </summary>
    static void Open(TestGame game)
    {
        game.Tap(BoardHand.Over(s_basket.x, s_basket.y));
        game.Seconds(1);
        Tap(game, "UIMergeBottom/ButtonInfo");
        Assert.True(Windows.IsActive<UIContainerBag>());
    }

    /// <summary>
    /// The bag stays empty, so the picture inside the basket has to come from the producers on the
    /// board. The levels rise from 5 to 6 because the highest one counts: in the other order the
    /// second picture would not change.
    /// </summary>
    [Fact]
    public void An_empty_basket_asks_for_the_highest_producer_that_the_player_has_had() => Fresh.Game(static game =>
    {
        Start(game);
        foreach (int level in (ReadOnlySpan<int>)[5, 6])
        {
            Put(new(0, 0), Producer * 100 + level);
            game.Frame();
            Assert.Equal(MergeDataManager.Instance!.GetItemIcon(Producer, level), SceneObject.FindActive("BasketInsideAlpha")!.Get<SpriteRenderer>()!.Sprite!.Name);
        }
    });

    [Fact]
    public void Producers_go_in_work_and_come_out() => Fresh.Game(static game =>
    {
        Start(game, 5, 3);
        game.Drag(BoardHand.Over(0, 0), BoardHand.Over(s_basket.x, s_basket.y));
        game.Seconds(1);
        // The producer dragged from (0, 0) has level 1 and joins at the end, behind the two that
        // `Start` put in.
        Assert.Equal([5, 3, 1], Bag.mergeItemList.Select(static item => item.mergeLevel));

        Open(game);
        Tap(game, "Producer_1/ContainerIcon");
        Assert.Equal(1, Bag.curSelectIndex);
        Tap(game, "Producer_2/ContainerIcon");   // it gives nothing yet
        Assert.Equal(1, Bag.curSelectIndex);
        Tap(game, "Producer_0/OutBtn");
        // Taking out index 0 moves level 3 from index 1 to index 0. The selection has to follow
        // the producer and not the number, or it would point at level 1.
        Assert.Equal((0, 3), (Bag.curSelectIndex, Bag.GetItem()!.mergeLevel));
        // Just one cell may hold 305, so the producer has neither been lost nor doubled on its way
        // out.
        Assert.Single(BoardGrid.Cells, static cell => Board.GetMergeItem(cell)?.Id == Producer * 100 + 5);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_bar_wakes_the_producer_that_a_basket_shows_and_follows_the_next_one() => Fresh.Game(static game =>
    {
        Start(game, 5, 4);
        LocalUser.Current.AddDiamond(100, "");
        // With no free chance left, the skip has to be paid for in diamonds.
        LocalUser.Current.FreeCDChance = 0;
        MergeItem resting = Bag.mergeItemList[0];
        // One part rests until five minutes from now. The taps and waits before the check use up
        // some of that, so the bar reads four minutes and some seconds.
        resting.containerCdPart = [GameApp.WaitTime.AddMinutes(5).Ticks];
        game.Tap(BoardHand.Over(s_basket.x, s_basket.y));
        game.Seconds(1);
        // Both numbers are read before the skip, since the tip that shows the price is gone
        // afterwards.
        int diamonds = LocalUser.Current.Diamond, price = int.Parse(game.TextOf("BlockTipBoard/DiamondCost"), System.Globalization.CultureInfo.InvariantCulture);
        Assert.StartsWith("4m", game.TextOf("UIMergeBottom/TwoRowTextTime"), StringComparison.Ordinal);
        Tap(game, "UIMergeBottom/ButtonSkipCd");
        Assert.Equal((diamonds - price, 0), (LocalUser.Current.Diamond, resting.containerCdPart.Count));
        Assert.NotEmpty(resting.products);
        Assert.True(price > 0);
        Assert.Null(SceneObject.FindActive("BlockTipBoard"));

        Tap(game, "UIMergeBottom/ButtonInfo");
        Tap(game, "Producer_1/ContainerIcon");
        // Index 1 is the producer of level 4. Once it is out, level 5 alone is left and the bar
        // must change to its picture.
        Assert.Equal("basket_4", game.Find("UIMergeBottom/FrontImage").Get<Image>()!.Sprite!.Name);
        Tap(game, "Producer_1/OutBtn");
        Assert.Equal("basket_5", game.Find("UIMergeBottom/FrontImage").Get<Image>()!.Sprite!.Name);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Nothing_comes_out_onto_a_full_board() => Fresh.Game(static game =>
    {
        Start(game, 5);
        // Fills one empty cell after another, until the board answers with a position that is not
        // available.
        while (Board.GetEmptyAreaPos() is var cell && cell.IsAvailable())
            Put(cell, 401);
        Board.RefreshArea();
        Open(game);
        // Taps without the helper, whose wait of a second is too long here: the blocking text is
        // looked for a tenth of a second later.
        game.Tap("Producer_0/OutBtn");
        game.Seconds(.1f);
        Assert.Equal((1, true), (Bag.mergeItemList.Count, SceneObject.FindActive("effect_blocktext(Clone)") != null));
    });

    [Fact]
    public void A_retired_producer_is_honoured_and_put_away_for_a_diamond() => Fresh.Game(static game =>
    {
        Start(game);
        // The player has had level 7 of this chain and the start of the next one before the chain
        // is retired. The producer itself is set at (1, 1), from where it is later dragged to the
        // store.
        Board.SetUserMergedInfo(Producer, 7, 2);
        Board.SetUserMergedInfo(6, 0, 2);   // the next chain
        Put(new(1, 1), Producer * 100 + 7);
        Board.RefreshArea();
        game.Seconds(2);
        MergeTaskManager.Instance!.currentTasks.Clear();
        // The chain's state is brought up to its disuse level first, and `TryDisuse` then acts on
        // it. Afterwards the basket must belong to another group.
        ChainManager.Instance!.RefreshChainState(ChainSettingData.Instance.GetTree(Producer)!.disuseLevel);
        ChainManager.Instance.TryDisuse();
        Assert.NotEqual(Producer, Board.GetMergeItem(s_basket)!.containerBagGroupId);
        // Other windows may come before the one that honours the producer. They are closed in turn
        // until that one is on top or none is left.
        while (Windows.CurrentPop is { } other and not UIMaxContainer)
            Close(game, other);
        game.RunUntil(static () => Windows.IsActive<UIMaxContainer>());
        game.Seconds(1);
        Tap(game, "UIMaxContainer/UpBtn");
        Tap(game, "UINewChain/ClaimBtn");
        Assert.Null(Windows.CurrentPop);

        ContainerStoreManager store = ContainerStoreManager.Instance!;
        // The store's place is opened in two steps, unlocked and then added, before anything can
        // be dragged into it.
        store.TryUnlockStoreGrid();
        store.TryAddNewGrid();
        game.Drag(BoardHand.Over(1, 1), game.ScreenPoint("UIMergeBottom/m_buttonBag"));
        game.Seconds(1);
        Assert.Equal(ContainerStoreManager.ItemState.InStore, store.GetItemState(Producer));
        int diamonds = LocalUser.Current.Diamond;
        Tap(game, "UIContainerStore/m_buttonReward");
        Assert.Equal(diamonds + ChainSettingData.Instance.inStoreReward, LocalUser.Current.Diamond);
        Tap(game, "UIContainerStore/m_imageBg");
        Assert.Equal(ContainerStoreManager.ItemState.OutStore, store.GetItemState(Producer));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// `ClosePop` closes the window on top, so `window` has to be that one. Waiting until it is
    /// inactive keeps the caller's loop from meeting it again while it closes.
    /// </summary>
    static void Close(TestGame game, UIWindowManager.UIWindow window)
    {
        Windows.ClosePop();
        game.RunUntil(() => !window.Activite);
    }
}
