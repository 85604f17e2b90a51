using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class BoardTouchTests
{
    [Fact]
    public void A_finger_means_the_nearest_cell() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        _ = new BoardHand(game);
        Assert.Equal(new Position(3, 4), board.GetBlockByTouch(BoardHand.Over(3, 4)));
        Assert.Equal(new Position(0, 0), board.GetBlockByTouch(BoardHand.Over(0, 0, right: 67, up: -67)));
        Assert.Equal(new Position(1, 1), board.GetBlockByTouch(BoardHand.Over(0, 0, right: 68, up: -68)));
        Assert.Equal(new Position(6, 8), board.GetBlockByTouch(BoardHand.Over(6, 8, right: 69, up: -69)));
        foreach ((int x, int y, float right, float up) in (ReadOnlySpan<(int, int, float, float)>)[(0, 0, -66, 0), (0, 0, 0, 66), (6, 8, 71, 0), (6, 8, 0, -71)])
            Assert.False(board.GetBlockByTouch(BoardHand.Over(x, y, right, up)).IsAvailable());
    });

    [Fact]
    public void Items_move_to_free_cells_and_locked_ones_stay() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        var hand = new BoardHand(game);
        MergeItem item = TestBoard.Put(1, 1, 400);
        hand.Drag(1, 1, 4, 6);
        Assert.Same(item, board.GetMergeItem(4, 6));
        Assert.Null(board.GetMergeItem(1, 1));
        Assert.Equal((new Position(4, 6), false), (board.SelectPos, board.IsDragging));

        foreach ((int lockLevel, bool isSelected) in (ReadOnlySpan<(int, bool)>)[(1, true), (2, false)])
        {
            TestBoard.Put(0, lockLevel, 500).lockLevel = lockLevel;
            hand.Drag(0, lockLevel, 5, lockLevel);
            Assert.Null(board.GetMergeItem(5, lockLevel));
            hand.Tap(0, lockLevel);
            Assert.Equal(isSelected, board.SelectPos == new Position(0, lockLevel));
            hand.Tap(6, 0);
            Assert.False(board.SelectPos.IsAvailable());
        }
    });
}
