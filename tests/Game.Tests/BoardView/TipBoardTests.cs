/*
 * Tests the small board that opens beside a selected cell and offers what can be done with its
 * item. Open clears the real board first, so that nothing but the items a test puts down can
 * influence the offer. The Put helpers create an item in a given state, Select taps it and waits
 * for the opening, and Buttons reads back the result. Tests that change the state while an item is
 * selected call SetSelectPos to have the offer worked out again.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The board beside the selected cell, over an otherwise empty board of the real content.</summary>
public class TipBoardTests
{
    static readonly Position s_cell = new(3, 5);

    static MergeLogic Board => MergeLogic.Instance!;

    static void Open(TestGame game)
    {
        game.EnterBoard();
        foreach (Position cell in BoardGrid.Cells)
            Board.RemoveMergeItem(cell);
        Board.RefreshArea();
    }

    /// <summary>
    /// Returns the item on the board itself, so callers can change its lock or timers after the
    /// refresh.
    /// </summary>
    static MergeItem Put(Position cell, int mergeId)
    {
        Board.SetMergeItem(cell, mergeId / 100, mergeId % 100);
        Board.RefreshArea();
        return Board.GetMergeItem(cell)!;
    }

    /// <summary>
    /// A producer rests when it has no products and its timers lie ahead. Here two parts end after
    /// 5 and 10 minutes.
    /// </summary>
    static MergeItem PutResting(Position cell)
    {
        MergeItem producer = Put(cell, 304);
        producer.products.Clear();
        producer.containerCdPart = [GameApp.ProtectUTCTime.AddMinutes(5).Ticks, GameApp.ProtectUTCTime.AddMinutes(10).Ticks];
        return producer;
    }

    /// <summary>
    /// SetMergeItem can't make a bubble, so the item is built here with its content in rewardFromId
    /// and stored directly.
    /// </summary>
    static MergeItem PutBubble(Position cell, int mergeId)
    {
        MergeItem bubble = new() { rewardFromId = mergeId, rewardCd = GameApp.ProtectUTCTime.AddMinutes(5).Ticks };
        Board.userMergeData[cell] = bubble;
        Board.RefreshArea();
        return bubble;
    }

    static void Select(TestGame game, Position cell)
    {
        game.Tap(BoardHand.Over(cell.x, cell.y));
        // The board grows as it opens; checks on its size or buttons need it finished.
        game.Seconds(.6f);
    }

    /// <summary>Its buttons that can be seen.</summary>
    static string Buttons()
    {
        // Empty both when the board is closed and when it is open without a button. The names come
        // in the order of the scene, so a test with two buttons depends on that order.
        List<Button> buttons = [];
        SceneObject.FindActive("BlockTipBoard")?.All(buttons, inactive: false);
        return string.Join(' ', buttons.Select(static button => button.Object.Name));
    }

    [Theory]
    [InlineData(2300, "TreasureUnlockBtn")]
    [InlineData(2404, "ResourceAdsBtn")]
    [InlineData(2403, "")]
    [InlineData(5003, "InfiniteHeartBtn")]
    [InlineData(3100, "")]
    [InlineData(402, "")]
    public void It_offers_what_can_be_done_at_once(int mergeId, string button) => Fresh.Game((mergeId, button), static (game, item) =>
    {
        Open(game);
        Put(s_cell, item.mergeId);
        Select(game, s_cell);
        Assert.Equal(item.button, Buttons());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_resting_producer_wakes_for_nothing_or_for_a_refill_from_the_board_or_for_diamonds() => Fresh.Game(static game =>
    {
        Open(game);
        MergeItem producer = PutResting(s_cell);
        Select(game, s_cell);
        Assert.Equal("ContainerFreeBtn", Buttons());

        // With the free chance gone, the offer falls to the next choice, a refill item or
        // diamonds.
        LocalUser.Current.FreeCDChance = 0;
        Position refill = new(0, 7);
        Put(refill, 3202);
        // A refill in the bag doesn't count; only one on the board does, so diamonds are offered.
        Board.PushToBag(refill, ItemBagManager.Instance!.GetEmptyGrid()!);
        Board.SetSelectPos(s_cell, hideFrame: false);
        Assert.Equal("ContainerDiamondBtn", Buttons());
        // The price follows the first part of the timer, the one that ends next, not the sum of
        // both.
        Assert.Equal(Board.GetContainerTimePrice(producer.containerCdPart[0]).ToString(), game.TextOf("BlockTipBoard/DiamondCost"));

        // A locked refill and a usable one: the tap must take the second and leave this one lying.
        Put(refill, 3202).lockLevel = 1;
        Put(new(5, 7), 3202);
        Board.SetSelectPos(s_cell, hideFrame: false);
        Assert.Equal("ContainerItemBtn", Buttons());
        game.Tap("BlockTipBoard/ContainerItemBtn");
        // Item 3202 is level 2 of its group, and the configuration is read at the same index.
        Assert.Equal(MergeAppSettingData.Instance.refillItemConfig[2], producer.refillProducts.Count);
        Assert.Null(Board.GetMergeItem(new(5, 7)));
        Assert.NotNull(Board.GetMergeItem(refill));
        game.Seconds(2);
        Assert.Equal("", Buttons());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>A tap would use up a free chance for nothing.</summary>
    [Fact]
    public void It_closes_as_soon_as_the_producer_wakes_by_itself() => Fresh.Game(static game =>
    {
        Open(game);
        MergeItem producer = PutResting(s_cell);
        // Shortened to two seconds so that the producer wakes while the board is open.
        producer.containerCdPart = [GameApp.ProtectUTCTime.AddSeconds(2).Ticks];
        Select(game, s_cell);
        Assert.Equal("ContainerFreeBtn", Buttons());
        game.RunUntil(() => producer.products.Count > 0);
        game.Seconds(.3f);
        Assert.Equal("", Buttons());
    });

    [Theory]
    [InlineData(0, 0, 180, 20)]
    [InlineData(6, 4, 0, 20)]
    [InlineData(3, 5, 0, 0)]
    public void Its_pointer_leads_to_the_cell(int x, int y, float angle, float pointer) => Fresh.Game((x, y, angle, pointer), static (game, expected) =>
    {
        Open(game);
        Position cell = new(expected.x, expected.y);
        PutResting(cell);
        Select(game, cell);
        RectTransform board = SceneObject.FindActive("BlockTipBoard")!.Rect, arrow = SceneObject.FindActive("BlockTipArrow")!.Rect;
        Assert.Equal((expected.angle, new Vector2(247, 211)), (board.LocalAngles.Z, board.Size));
        Assert.Equal(expected.pointer, arrow.AnchoredPosition.X);
        Vector2 over = BoardHand.Over(cell.x, cell.y), tip = game.ScreenPoint("BlockTipArrow");
        Assert.Equal(over.X, tip.X, 1f);
        // The tip may stand above or below the cell, hence the absolute distance.
        Assert.InRange(Math.Abs(over.Y - tip.Y), 50, 90);
    });

    [Fact]
    public void A_bubble_that_an_ad_opens_gets_a_longer_board() => Fresh.Game(static game =>
    {
        Open(game);
        // Without flags this calls back within ShowAds, so the bubble opens without an ad to sit
        // through.
        GameApp.Ads = new ReadyAds();
        LocalUser.Current.BubbleFreeTimes = int.MaxValue;
        PutBubble(s_cell, 2402);
        Select(game, s_cell);
        Assert.Equal("BubbleDiamondBtnSmall BubbleAdsBtn", Buttons());
        Assert.Equal(314.6f, SceneObject.FindActive("BlockTipBoard")!.Rect.Height);
        game.Tap("BlockTipBoard/BubbleAdsBtn");
        // The cell now holds the item that was inside, under its own id.
        Assert.Equal(2402, Board.GetMergeItem(s_cell)?.Id);
        game.Seconds(.5f);
        Assert.Equal("", Buttons());
    });

    [Fact]
    public void It_goes_with_its_item() => Fresh.Game(static game =>
    {
        Open(game);
        Put(s_cell, 5003);
        Select(game, s_cell);
        Assert.Equal("InfiniteHeartBtn", Buttons());
        Select(game, s_cell);   // which uses it
        Assert.Null(Board.GetMergeItem(s_cell));
        Assert.Equal("", Buttons());

        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.SellProducerLevel;
        Board.SetUserMergedInfo(3, 7, 2);
        Put(new(0, 0), 307);
        Position producer = new(2, 3);
        // Uses the single timer containerCd, where PutResting sets the timer in parts; the board
        // must offer the free chance for this one as well.
        Put(producer, 304).containerCd = GameApp.WaitTime.AddMinutes(5).Ticks;
        Select(game, producer);
        Assert.Equal("ContainerFreeBtn", Buttons());
        game.Tap("UIMergeBottom/ButtonSell");
        game.Seconds(.6f);
        Assert.Equal("", Buttons());
    });

    [Fact]
    public void It_opens_anew_for_another_cell_and_stays_closed_after_a_drag() => Fresh.Game(static game =>
    {
        Open(game);
        PutResting(s_cell);
        PutResting(new(5, 5));
        Select(game, s_cell);
        Transform board = SceneObject.FindActive("BlockTipBoard")!.Transform;
        game.Tap(BoardHand.Over(5, 5));
        // One frame after the tap the board must be small again. Had it merely moved to the new
        // cell, its scale would still be 1.
        game.Frame();
        Assert.InRange(board.LocalScale.X, 0, .5f);
        game.Seconds(.6f);
        Assert.Equal(1, board.LocalScale.X, .01f);

        // The dragged producer was the selected one, and dropping it must not open the board
        // again.
        game.Drag(BoardHand.Over(5, 5), BoardHand.Over(5, 7));
        game.Seconds(.6f);
        Assert.Equal("", Buttons());
        Select(game, s_cell);
        Assert.Equal("ContainerFreeBtn", Buttons());
    });
}
