/*
 * Plays touches on the board and checks where items end up, what is selected and what the view is
 * told. BoardHand turns cells into touch positions and makes whole drags and taps; where something
 * has to happen in the middle of one, the test presses, moves and releases by itself.
 * TestBoard.View records calls as text, so a test clears them just before the gesture that it
 * wants to compare.
 */
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;

namespace Pebblewick.Tests;

public class BoardTouchTests
{
    [Fact]
    public void A_finger_means_the_nearest_cell() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        _ = new BoardHand(game);
        Assert.Equal(new Position(3, 4), board.GetBlockByTouch(BoardHand.Over(3, 4)));
        // Half of the 135 between two cells is 67.5: an offset of 67 still means (0, 0), one of 68
        // already (1, 1).
        Assert.Equal(new Position(0, 0), board.GetBlockByTouch(BoardHand.Over(0, 0, right: 67, up: -67)));
        Assert.Equal(new Position(1, 1), board.GetBlockByTouch(BoardHand.Over(0, 0, right: 68, up: -68)));
        Assert.Equal(new Position(6, 8), board.GetBlockByTouch(BoardHand.Over(6, 8, right: 69, up: -69)));
        // The outer limits differ: 66 to the left of the first cell or above it is off the board,
        // while 69 beyond the last cell still counts and 71 doesn't.
        foreach ((int x, int y, float right, float up) in (ReadOnlySpan<(int, int, float, float)>)[(0, 0, -66, 0), (0, 0, 0, 66), (6, 8, 71, 0), (6, 8, 0, -71)])
            Assert.False(board.GetBlockByTouch(BoardHand.Over(x, y, right, up)).IsAvailable());
    });

    [Fact]
    public void Items_move_to_free_cells_and_change_places_and_locked_ones_stay() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        MergeItem item = TestBoard.Put(1, 1, 400), other = TestBoard.Put(2, 2, 500);
        hand.Drag(1, 1, 4, 6);
        Assert.Same(item, board.GetMergeItem(4, 6));
        Assert.Null(board.GetMergeItem(1, 1));
        Assert.Equal((new Position(4, 6), false), (board.SelectPos, board.IsDragging));
        // On a taken cell the two items change places; neither is lost.
        hand.Drag(4, 6, 2, 2);
        Assert.Equal((item, other), (board.GetMergeItem(2, 2), board.GetMergeItem(4, 6)));

        // A tap selects an item in a web (1) but not one in a box (2). The tip for the box has an
        // empty part in the middle, hence its two spaces.
        foreach ((int lockLevel, bool isSelected, string tip) in (ReadOnlySpan<(int, bool, string)>)
            [(1, true, "tip_unlock (0,1) ContainerNotGenerate sound_mergefail"), (2, false, "tip_unlock (0,2)  sound_mergefail")])
        {
            TestBoard.Put(0, lockLevel, 500).lockLevel = lockLevel;
            hand.Drag(0, lockLevel, 5, lockLevel);
            Assert.Null(board.GetMergeItem(5, lockLevel));
            hand.Tap(0, lockLevel);
            Assert.Equal(isSelected, board.SelectPos == new Position(0, lockLevel));
            // A tap on an empty cell clears the selection, which the drag below would otherwise
            // start with.
            hand.Tap(6, 0);
            Assert.False(board.SelectPos.IsAvailable());

            TestBoard.View.Calls.Clear();
            // A free item that is dropped on a locked one goes back to its cell and is selected
            // there.
            hand.Drag(2, 2, 0, lockLevel);
            Assert.Equal([tip], TestBoard.View.CallsOf("ShowBlockTips"));
            Assert.Equal((item, new Position(2, 2)), (board.GetMergeItem(2, 2), board.SelectPos));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_window_that_opens_takes_the_item_out_of_the_finger() => Fresh.Game(static game =>
    {
        UIWindowManager windows = Notes.Open();
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        TestBoard.Put(1, 1, 400);
        TestBoard.Put(3, 3, 303);

        // Press and move are separate here, so that the window can open while the finger holds the
        // item.
        game.Press(BoardHand.Over(1, 1));
        game.MoveTo(BoardHand.Over(2, 2));
        Assert.True(board.IsDragging);
        windows.CurrentPop = windows.Get<NoteA>();
        TestBoard.View.Calls.Clear();
        // The release isn't a drop any more: the 400 has to be back in (1, 1), not in (2, 2).
        game.Release(BoardHand.Over(2, 2));
        Assert.Equal((false, 400), (board.IsDragging, board.GetMergeItem(1, 1)?.Id));
        Assert.Equal(["(1,1) True"], TestBoard.View.CallsOf("ResetSelectBlock"));

        // The tap that closes a window ends on the board, where it didn't begin.
        game.Press(BoardHand.Over(1, 1));
        // The press came while the window was open, so the release over (5, 5) has no drag to end
        // and the item stays.
        windows.CurrentPop = null;
        game.Release(BoardHand.Over(5, 5));
        Assert.Equal(400, board.GetMergeItem(1, 1)?.Id);

        // Nobody holds the producer any more.
        game.Press(BoardHand.Over(3, 3));
        // A held producer goes on making items, so there are more than the two put down above.
        game.Seconds(1);
        Assert.True(TestBoard.Items().Count > 2);
        windows.CurrentPop = windows.Get<NoteA>();
        // The finger lifts while the window is open. The producer may not resume once the window
        // has closed.
        game.Release(BoardHand.Over(3, 3));
        int count = TestBoard.Items().Count;
        windows.CurrentPop = null;
        game.Seconds(1);
        Assert.Equal(count, TestBoard.Items().Count);
    });

    [Fact]
    public void The_button_of_the_bag_takes_what_fits_into_it() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        TestBoard.Put(0, 0, 400);
        // Next to the button the bar takes nothing, and the item stays on the board.
        hand.DragToBar(0, 0, button: false);
        Assert.Equal([400], TestBoard.Items());
        hand.DragToBar(0, 0, button: true);
        Assert.Empty(TestBoard.Items());
        // What lies in the bag still counts: GetAreaItemCount finds the 400 although the board is
        // empty.
        Assert.Equal((400, 1), (ItemBagManager.Instance!.GetBagGrid(0)!.item!.Id, board.GetAreaItemCount(400)));

        // Neither an item in a web nor a bubble may go into the bag, so both remain on the board.
        TestBoard.Put(0, 0, 500).lockLevel = 1;
        board.userMergeData[new(1, 0)] = new() { rewardFromId = 405, rewardCd = long.MaxValue };
        hand.DragToBar(0, 0, button: true);
        hand.DragToBar(1, 0, button: true);
        Assert.Equal(2, TestBoard.Items().Count);

        // The bag holds the 400 already and has room for two more; the third 401 is refused and
        // keeps its cell.
        for (int x = 2; x < 5; x++)
            TestBoard.Put(x, 0, 401);
        TestBoard.View.Calls.Clear();
        for (int x = 2; x < 5; x++)
            hand.DragToBar(x, 0, button: true);
        Assert.Equal(["True", "True", "False"], TestBoard.View.CallsOf("OnPushToBag"));
        Assert.Equal(401, board.GetMergeItem(4, 0)?.Id);

        // Below the opening level the player gets a tip instead.
        ItemBagConfig.Instance.openLevel = 99;
        hand.DragToBar(4, 0, button: true);
        Assert.Equal(["UI_BagNotUnlock"], TestBoard.View.CallsOf("ShowTips"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_translator_takes_only_its_material() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        MergeItem translator = TestBoard.Put(3, 3, 900), material = TestBoard.Put(0, 0, 400);
        TestBoard.Put(0, 1, 500);
        // The 500 isn't its material, so the two just change places and the translator now lies in
        // (0, 1).
        hand.Drag(0, 1, 3, 3);
        Assert.Same(translator, board.GetMergeItem(0, 1));
        // The 400 is used up along with the only translation, and two 501 are counted afterwards.
        hand.Drag(0, 0, 0, 1);
        Assert.Equal((0, null), (translator.translateTimes, board.GetMergeItem(0, 0)));
        Assert.Equal((0, 2), (board.GetAreaItemCount(400), board.GetAreaItemCount(501)));

        // Sets up the translator with a use left and a new 400 beside it. The call passes the old
        // material, which no longer lies in that cell, so it is refused and the new one isn't
        // consumed.
        translator.translateTimes = 1;
        board.SetMergeItem(new(0, 1), translator);
        TestBoard.Put(0, 0, 400);
        Assert.False(board.TranslateItem(material, translator, new(0, 0), new(0, 1)));
        Assert.Equal(400, board.GetMergeItem(0, 0)?.Id);
    });

    [Fact]
    public void Special_items_show_on_what_they_work() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        var hand = new BoardHand(game);
        // Rows 0 to 3 hold free items, of which a special item lights some and dims the others.
        // The locked 404 in row 4 is neither lit nor dimmed.
        TestBoard.Put(0, 0, 400);
        TestBoard.Put(0, 1, 405);
        TestBoard.Put(0, 2, 303);
        TestBoard.Put(0, 3, 600);
        TestBoard.Put(0, 4, 404).lockLevel = 1;
        foreach ((int booster, string lit, string dimmed) in (ReadOnlySpan<(int, string, string)>)
            [(TestBoard.Camera * 100, "0 2", "1 3"), (TestBoard.Scissors * 100, "1 2", "0 3"), (TestBoard.Refill * 100, "2", "0 1 3")])
        {
            TestBoard.Put(6, 8, booster);
            TestBoard.View.Calls.Clear();
            hand.Drag(6, 8, 6, 7);
            Assert.Equal(lit, Rows("PlayBlockEffect"));
            Assert.Equal(lit, Rows("HideBlockEffect"));
            // The rows come twice, because the items are dimmed for the drag and restored after
            // it. With the camera that is 1 3 1 3.
            Assert.Equal($"{dimmed} {dimmed}", Rows("SetMergeItemAlpha"));
            TestBoard.Board.RemoveMergeItem(new(6, 7));
        }
        Assert.Empty(game.ErrorLines);

        // The second word of these recorded calls is the row.
        static string Rows(string operation) => string.Join(' ', TestBoard.View.CallsOf(operation).Select(static call => call.Split(' ')[1]));
    });

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void A_tutorial_lets_the_player_merge_only_the_two_items_that_it_shows_but_either_onto_the_other(int dragged, int target) =>
        Fresh.Game((dragged, target), static (game, merge) =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        TestBoard.Put(0, 0, 400);
        TestBoard.Put(0, 1, 400);
        TestBoard.Put(0, 2, 400);
        var tutorials = new FtueManager();
        // The tutorial waits for the merge of rows 0 and 1. The third 400 would merge with either
        // of them if nothing held the finger back.
        tutorials.Play(new() { Behaviours = [new WaitingMerge { from = new(0, 0), to = new(0, 1) }] });
        for (int i = 0; i < 3; i++)
            tutorials.Update();
        // Four gestures that have to be refused: the third item onto a shown one, a shown one onto
        // the third, a move to a free cell and a drop into the bag.
        hand.Drag(0, 2, 0, 1);
        hand.Drag(0, 0, 0, 2);
        hand.Drag(0, 0, 5, 5);
        hand.DragToBar(0, 0, button: true);
        Assert.Equal([400, 400, 400], TestBoard.Items());
        game.Seconds(.3f);   // it ignores the second of two quick touches
        hand.Drag(0, merge.dragged, 0, merge.target);
        Assert.Equal([401, 400], TestBoard.Items());
        // The tutorial notices the merge in its updates and ends only then.
        for (int i = 0; i < 3; i++)
            tutorials.Update();
        Assert.False(tutorials.IsRunning);
        // The selection follows the item onto which the other was dragged, whichever way round
        // that was.
        Assert.Equal(new Position(0, merge.target), board.SelectPos);
    });
}
