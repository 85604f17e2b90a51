/*
 * Runs the game with its real content and checks that what is drawn agrees with what the board's
 * data says. Most tests call EnterBoard, pick cells by what lies in them, act by tap or drag, let
 * game time pass and compare views, labels or scene objects. ExpectPictureOfBoard is the common
 * final check and holds only once every motion has ended, so time must pass before it. Cells are
 * searched for instead of fixed, since the content decides where things lie. The two theories on
 * time texts need no running game.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The first board of the real content, as it is seen.</summary>
public class BoardViewTests
{
    /// <summary>
    /// Read anew at each use, and there only once a board exists, so a test enters the board before
    /// it touches this or Free.
    /// </summary>
    static MergeLogic Board => MergeLogic.Instance!;
    /// <summary>
    /// Finds active objects only, so null means that the area is hidden or gone.
    /// </summary>
    static SceneObject? Area => SceneObject.FindActive("MergeArea(Clone)");

    /// <summary>
    /// Keeps the order of BoardGrid.Cells, so taking [0] gives the same cell on each run. Locked
    /// items are left out; a test that needs them searches the cells itself.
    /// </summary>
    static List<Position> Free(Predicate<MergeItem> isWanted) =>
        [.. BoardGrid.Cells.Where(cell => Board.GetMergeItem(cell) is { IsFree: true } item && isWanted(item))];

    /// <summary>Every item has a view that shows it at rest on its cell, and no empty cell has one.</summary>
    static void ExpectPictureOfBoard()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            BlockView? view = Board.GetMergeBlockView(cell);
            // For an empty cell both sides are null, so this also fails when a view with an item
            // is left behind there.
            Assert.Same(Board.GetMergeItem(cell), view?.mergeItem);
            if (view == null)
                continue;
            Assert.Equal(BoardGrid.GetPos(cell), view.GetPosition());
            Assert.Equal((int)BlockView.BlockOrder.Normal, view.GetSortingOrder());
            Assert.False(view.isMoving);
        }
    }

    [Fact]
    public void What_fingers_do_is_seen_on_the_board() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        ExpectPictureOfBoard();

        Position producer = Free(static item => item.products.Count > 0)[0];
        // Counted before the taps, because the first tap may do no more than select the producer.
        int items = Free(static _ => true).Count;
        for (int i = 0; i < 3; i++)
        {
            game.Tap(BoardHand.Over(producer.x, producer.y));
            // Gives a product time to reach its cell; a view still in flight would fail the
            // picture check.
            game.Seconds(1.5f);
        }
        Assert.True(Free(static _ => true).Count > items);
        ExpectPictureOfBoard();

        // Keeps items whose id occurs at least twice among the free ones. Several different pairs
        // can be in the list, so the target is the last cell with the same id as the first, which
        // can never be the first cell itself.
        List<Position> pair = Free(item => Free(other => other.Id == item.Id).Count > 1);
        Position from = pair[0], to = pair.Last(cell => Board.GetMergeItem(cell)!.Id == Board.GetMergeItem(from)!.Id);
        // The level is the last part of the id, so the next level is id + 1. It is worked out
        // before the drag, which empties the source cell.
        int merged = Board.GetMergeItem(from)!.Id + 1;
        game.Drag(BoardHand.Over(from.x, from.y), BoardHand.Over(to.x, to.y), steps: 3);
        game.Seconds(1.5f);
        Assert.Equal(merged, Board.GetMergeItem(to)!.Id);
        ExpectPictureOfBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Each_item_answers_a_tap_with_its_own_motion_to_the_end() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position producer = Free(static item => item.products.Count > 0)[0], scissors = Board.GetEmptyAreaPos();
        Board.SetMergeItem(scissors, Items.Groups.Scissors, 0);
        // SetMergeItem changes the data; the refresh gives the scissors a view, which Answer
        // needs.
        Board.RefreshArea();

        // Taps a cell and looks .3 seconds later, while the motion still runs. Scissors are known
        // by an active template object, other items by the name of the clip being played.
        string Answer(Position cell)
        {
            game.Tap(BoardHand.Over(cell.x, cell.y));
            game.Seconds(.3f);
            SceneObject item = Board.GetMergeBlockView(cell)!.transform.Object;
            return item.Find("ScissorsTemplate(Clone)") is { ActiveSelf: true } ? "scissors" : item.Find("Ani")!.Get<ClipPlayer>()!.Playing;
        }
        // The order counts: the first tap selects the producer, the second one produces, and after
        // that a rest of five minutes makes the same tap play the refusal.
        Assert.Equal("ani_itemclick", Answer(producer));
        Assert.Equal("ani_containerclick", Answer(producer));
        Board.GetMergeItem(producer)!.containerCd = GameApp.WaitTime.AddMinutes(5).Ticks;
        Assert.Equal("containernotgenerate", Answer(producer));
        Assert.Equal("scissors", Answer(scissors));
        // Lets the last motion end, so that the picture check also proves that the views came back
        // to rest.
        game.Seconds(1);
        ExpectPictureOfBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void What_a_merge_throws_up_comes_down_by_itself() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position from = Board.GetEmptyAreaPos();
        Board.SetMergeItem(from, 4, 2);
        // Asked for only after the first cell is filled, otherwise the same cell could come back.
        Position to = Board.GetEmptyAreaPos();
        Board.SetMergeItem(to, 4, 2);
        Board.RefreshArea();
        game.Drag(BoardHand.Over(from.x, from.y), BoardHand.Over(to.x, to.y), steps: 3);
        // The list is taken right after the merge and kept, so the same particle systems are asked
        // later: some still play after .5 seconds, none after 1.1.
        List<ParticleSystem> thrown = [];
        Board.GetMergeBlockView(to)!.transform.Object.Find("G-VFX")!.All(thrown, inactive: false);
        Assert.NotEmpty(thrown);
        game.Seconds(.5f);
        Assert.Contains(thrown, static particles => particles.IsPlaying);
        game.Seconds(.6f);
        Assert.DoesNotContain(thrown, static particles => particles.IsPlaying);
    });

    [Fact]
    public void A_cell_that_is_tapped_tells_how_it_opens() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // A level lock and a lock level of 2 are explained in a passing tip, a lock level of 1 in
        // the bar below the board.
        Assert.Equal("Opens at level 7.", Explained(static item => item.openLevel == 7, "UIGameTips"));
        Assert.Equal("Merge right beside it to open it.", Explained(static item => item is { openLevel: 0, lockLevel: 2 }, "UIGameTips"));
        Assert.Equal("Merge two for the next one.", Explained(static item => item is { openLevel: 0, lockLevel: 1 }, "TextItemInfo"));
        // Reaching the level changes only the text. The item still has openLevel 7, which is why
        // the same search finds it again.
        LocalUser.Current.MergeLevel = 7;
        Assert.Equal("Opens when you come back to the board.", Explained(static item => item.openLevel == 7, "UIGameTips"));

        // Searches all cells and not just the free ones, since the items in question are locked.
        string Explained(Predicate<MergeItem> isWanted, string label)
        {
            Position cell = BoardGrid.Cells.First(cell => Board.GetMergeItem(cell) is { } item && isWanted(item));
            game.Tap(BoardHand.Over(cell.x, cell.y));
            game.Seconds(.5f);
            return game.TextOf(label);
        }
    });

    [Fact]
    public void The_board_comes_and_goes_again_and_tells_it_once() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // The second round hides a board that has itself been shown again. The count starts at 0
        // in each round, so a callback that is left out fails as well as one that comes twice.
        for (int i = 0; i < 2; i++)
        {
            int told = 0;
            Board.HideMergeArea(showHud: true, () => told++);
            game.Seconds(1);
            Assert.Equal(1, told);
            Assert.Null(Area);
            Board.ShowMergeArea();
            game.Seconds(1);
            Assert.NotNull(Area);
        }
        ExpectPictureOfBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void An_item_is_seen_though_another_took_its_place_while_it_flew_there() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 3200 }, refresh: true, "");
        game.Seconds(.5f);
        game.Tap("UIMergeTop/GiftItems");
        // The gift is in the data at once but has no view while it flies. The other item must not
        // be a 3200, or the drag could start from the gift itself.
        Position from = Free(static item => item.products.Count == 0 && item.Id != 3200)[0], to = Free(static item => item.Id == 3200)[0];
        Assert.Null(Board.GetMergeBlockView(to));
        game.Drag(BoardHand.Over(from.x, from.y), BoardHand.Over(to.x, to.y), steps: 3);
        // The two items have changed places in the data, so the flying view has to end at the cell
        // the drag came from.
        Assert.Equal(3200, Board.GetMergeItem(from)?.Id);
        game.Seconds(3);
        ExpectPictureOfBoard();
    });

    [Fact]
    public void What_is_new_is_told_before_it_lies_in_its_cell() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 2201 }, refresh: true, "");
        game.Seconds(.5f);
        game.Tap("UIMergeTop/GiftItems");
        Position cell = Free(static item => item.Id == 2201)[0];
        // Two frames are enough for the text to appear but not for the item to land, so its cell
        // still has no view.
        game.Frame(2);
        Assert.Equal((null, 1), (Board.GetMergeBlockView(cell), Aim.At("effect_blocktext").Count));
    });

    [Fact]
    public void No_frame_stays_around_a_selected_item_that_is_used_up() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position cell = Free(static item => item.products.Count == 0)[0];
        Board.SetMergeItem(cell, 50, 3);   // endless energy
        game.Tap(BoardHand.Over(cell.x, cell.y));
        game.Seconds(.4f);
        Assert.NotEmpty(Aim.At("SelectFrame"));
        // The second tap uses the item up. The frame must be gone at once, as no time passes
        // before the check.
        game.Tap(BoardHand.Over(cell.x, cell.y));
        Assert.Null(Board.GetMergeItem(cell));
        Assert.Empty(Aim.At("SelectFrame"));
    });

    [Fact]
    public void The_board_answers_in_the_frame_in_which_the_finger_does_something() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position from = Free(static item => item.products.Count == 0)[0], to = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null);
        game.Press(BoardHand.Over(from.x, from.y));
        BlockView view = Board.GetMergeBlockView(from)!;
        // The small step shows that the view follows from the start, and the way back from 300 to
        // 40 that it does not lag behind. No time is let pass between a move and its check.
        foreach (float way in (ReadOnlySpan<float>)[20, 300, 40])
        {
            game.MoveTo(BoardHand.Over(from.x, from.y, right: way));
            Assert.Equal(BoardGrid.GetPos(from).X + way, view.GetPosition().X, tolerance: .1);
        }
        game.MoveTo(BoardHand.Over(to.x, to.y));
        game.Release(BoardHand.Over(to.x, to.y));
        Assert.Equal(BoardGrid.GetPos(to), game.Find("SelectFrame").Transform.LocalPosition);
    });

    [Fact]
    public void A_board_on_which_nothing_happens_takes_no_memory() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        game.Seconds(5);
        // The bound is exactly zero, with no allowance for small amounts.
        Assert.Equal(0, game.MemoryOfFrames());
    });

    [Fact]
    public void A_dragged_item_that_fits_nowhere_slides_back() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position cell = Free(static item => item.products.Count == 0)[0];
        game.Press(BoardHand.Over(cell.x, cell.y));
        // A point 900 above the cell lies off the board, so there is no cell to drop on. While
        // dragged, the view is marked as moving and drawn in the High order; the picture check
        // wants both undone.
        game.MoveTo(BoardHand.Over(cell.x, cell.y, right: 60, up: 900));
        game.Frame(2);
        BlockView view = Board.GetMergeBlockView(cell)!;
        Assert.True(view.isMoving);
        Assert.Equal((int)BlockView.BlockOrder.High, view.GetSortingOrder());
        game.Release(BoardHand.Over(cell.x, cell.y, right: 60, up: 900));
        game.Seconds(.5f);
        ExpectPictureOfBoard();
    });

    [Fact]
    public void The_bar_below_the_board_sells_an_item_and_brings_it_back() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Selling depends on the player's level, so the test raises it to the level set for it.
        LocalUser.Current.MergeLevel = MergeAppSettingData.Instance.SellLevel;
        int stars = LocalUser.Current.Star;
        Position cell = Free(static item => item.products.Count == 0)[0];
        Board.SetMergeItem(cell, 4, 5);
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Equal("Peach", SceneObject.FindActive("TextItemName")!.Get<Label>()!.Text);

        game.Tap("ButtonSell");
        Assert.Null(Board.GetMergeItem(cell));
        // This item sells for 5 stars. Undo has to take them back along with returning the item,
        // and its button then goes away.
        Assert.Equal(stars + 5, LocalUser.Current.Star);
        Assert.Null(SceneObject.FindActive("ButtonSell"));

        game.Seconds(.5f);
        game.Tap("ButtonUndo");
        Assert.Equal(MergeDataManager.GetMergeId(4, 5), Board.GetMergeItem(cell)?.Id);
        Assert.Equal(stars, LocalUser.Current.Star);
        Assert.Null(SceneObject.FindActive("ButtonUndo"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_bar_follows_a_rest_to_its_end() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position producer = Free(static item => item.products.Count > 0)[0];
        Board.GetMergeItem(producer)!.containerCd = GameApp.ProtectUTCTime.AddSeconds(30).Ticks;
        Board.SetSelectPos(producer, hideFrame: false);
        Assert.NotNull(SceneObject.FindActive("ButtonSkipCd"));

        // The rest is ended in the data without a new selection, so the bar has to notice it by
        // itself within 1.5 seconds.
        Board.GetMergeItem(producer)!.containerCd = 0;
        game.Seconds(1.5f);
        Assert.Null(SceneObject.FindActive("ButtonSkipCd"));
        Assert.Null(SceneObject.FindActive("TimeTransform"));
    });

    [Fact]
    public void The_bar_offers_an_ad_for_what_takes_long() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        var ads = new ReadyAds();
        GameApp.Ads = ads;
        Position cell = Free(static item => item.products.Count == 0)[0];
        Board.SetMergeItem(cell, 23, 0);
        MergeItem gift = Board.GetMergeItem(cell)!;
        gift.giftLock = false;
        // The end of the wait is kept as ticks, so the ad can be checked as an exact difference.
        long end = gift.giftCd = GameApp.ProtectUTCTime.AddMinutes(50).Ticks;
        Board.SetSelectPos(cell, hideFrame: false);
        // Selecting the same cell twice reports only one offer. The second entry below comes after
        // the ad, when the shortened wait is offered for again.
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Equal(["OpenGift"], ads.Offered);
        game.Frame();   // its buttons take their places
        game.Tap("ButtonWatchAD");
        Assert.Equal(end - MergeAppSettingData.Instance.AdsReduceCD * TimeSpan.TicksPerMinute, gift.giftCd);
        Assert.Equal(["OpenGift", "OpenGift"], ads.Offered);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_bar_explains_what_an_order_asks_for_until_a_cell_is_selected() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        UIMergeBottom.Current!.SetSelectItem(MergeDataManager.GetMergeId(4, 5));
        // Levels count from 0 in the data and from 1 on the label, so level 5 is shown as 6.
        Assert.Equal(("Peach", "Level 6/10"), (Shown("TextItemName"), Shown("TextItemInfoLevel")));
        Board.SetSelectPos(Free(static item => item.products.Count == 0)[0], hideFrame: false);
        Assert.NotEqual("Peach", Shown("TextItemName"));

        static string Shown(string label) => SceneObject.FindActive(label)!.Get<Label>()!.Text;
    });

    /// <summary>
    /// TimeText keeps zero parts after the largest unit, while LockTimeText drops them: 3605
    /// seconds are 1h0m5s in one and 1h5s in the other.
    /// </summary>
    [Theory]
    [InlineData(3605, "1h0m5s", "1h5s")]
    [InlineData(5400, "1h30m0s", "1h30m")]
    [InlineData(90, "1m30s", "1m30s")]
    [InlineData(45, "45s", "45s")]
    public void The_bar_counts_down_and_tells_how_long_a_gift_takes(int seconds, string left, string whole) =>
        Assert.Equal((left, whole), (UIMergeBottom.TimeText(TimeSpan.FromSeconds(seconds)), UIMergeBottom.LockTimeText(TimeSpan.FromSeconds(seconds))));

    /// <summary>
    /// Uses only the minutes and seconds parts and leaves out those that are zero. So 61 minutes,
    /// which are 1 hour and 1 minute, read 1m, and .4 seconds give an empty text.
    /// </summary>
    [Theory]
    [InlineData(65, "1m5s")]
    [InlineData(120, "2m")]
    [InlineData(.4, "")]
    [InlineData(61 * 60, "1m")]
    public void A_countdown_has_no_room_for_hours(double seconds, string text) => Assert.Equal(text, BlockView.Text(TimeSpan.FromSeconds(seconds)));

    [Fact]
    public void A_board_can_be_built_anew_while_it_is_played() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeLogic board = MergeLogic.Instance!;
        Position cell = board.GetEmptyAreaPos();
        board.userMergeData[cell] = new() { groupId = 4, mergeLevel = 3 };   // nobody hears of it
        // Writing to userMergeData draws nothing. The restart builds the views from the data, and
        // the new object bears the name of its icon.
        board.RestartGame(showView: true);
        game.Seconds(2);
        Assert.Equal("fruit_3", board.mergeView.GetMergeTransform(cell)!.transform.Object.Name);
        game.Tap("fruit_3");
        Assert.Equal(cell, board.SelectPos);
        // The static helpers must give the same place and offset as the rebuilt board.
        Assert.Equal((BoardGrid.GetPos(cell), board.GameAreaOffset), (GameUtils.GetAreaPos(cell.x, cell.y), GameUtils.AreaOffset()));

        Rebuild(board.ClearAreaData);
        Assert.Null(SceneObject.FindActive("fruit_3"));
        Rebuild(board.LoadAreaData);
        cell = board.GetAvalibleBlockPos();
        Assert.Equal(MergeDataManager.Instance!.GetItemIcon(board.GetMergeItem(cell)!.Id), board.GetMergeBlockView(cell)!.transform.Object.Name);
        Assert.Empty(game.ErrorLines);

        // Changes the data first and restarts after it, since the views are drawn from what the
        // data holds at the restart.
        void Rebuild(Action change)
        {
            change();
            board.RestartGame(showView: true);
            game.Seconds(2);
        }
    });

    [Fact]
    public void Developers_have_buttons_over_the_board_that_merge_and_rest_when_it_closes() => Fresh.Game(static game =>
    {
        game.Login();
        // Set before the village is entered, where the button must nevertheless be absent; it
        // belongs to the open board.
        GameApp.DevelopMode = true;
        game.EnterVillage();
        Assert.Null(SceneObject.FindActive("ButtonAuto"));
        game.OpenBoard();
        MergeLogic board = MergeLogic.Instance!;
        int items = BoardGrid.Cells.Count(cell => board.GetMergeItem(cell) != null);
        board.SetMergeItem(board.GetEmptyAreaPos(), 8, 0);
        board.SetMergeItem(board.GetEmptyAreaPos(), 8, 0);
        game.Seconds(1);
        game.Tap("UIResPanel/ButtonAuto2");
        game.Seconds(1.5f);
        // Two items were added and one merge took one away, so items + 2 - 1: a tap on ButtonAuto2
        // merges once.
        Assert.Equal(items + 1, BoardGrid.Cells.Count(cell => board.GetMergeItem(cell) != null));
        game.Tap("UIResPanel/ButtonAuto");
        Assert.Equal((true, "关自动合并"), (DebugSwitch.Instance.AutoMergeOpen, game.TextOf("UIResPanel/ButtonAuto")));
        // A cell without a view counts as at home, so only a view away from its own cell answers
        // false.
        bool IsAtHome(Position cell) => board.mergeView.GetMergeTransform(cell) is not { } item || item.GetPosition() == BoardGrid.GetPos(cell);
        // Waits for a merge in full motion, so that closing the board has to break it off, turn
        // the switch off and put all views back on their cells.
        game.RunUntil(() => !BoardGrid.Cells.All(IsAtHome), 5);   // an item is on its way
        board.HideMergeArea(showHud: true, null);
        game.Seconds(2);
        Assert.Equal((false, null), (DebugSwitch.Instance.AutoMergeOpen, SceneObject.FindActive("ButtonAuto")));
        Assert.All(BoardGrid.Cells, cell => Assert.True(IsAtHome(cell)));
        Assert.Empty(game.ErrorLines);
    });
}
