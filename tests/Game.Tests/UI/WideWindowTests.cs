/*
 * Tests the screen of the merge board while the window changes between high and wide. Each test
 * logs in, enters the village and opens the board, and lets time pass after a resize before it
 * reads the layout. BoardHand.Over gives the screen point over a cell, Places the rectangles of
 * the parts around the board, and Middle the average position of the order cards.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class WideWindowTests
{
    /// <summary>
    /// The order matters: the entry at index 1, the orders, is let off half of the check for being
    /// cut off.
    /// </summary>
    static readonly string[] s_around =
        ["UIResPanel/Bar", "UIMergeTop/Orders", "UIMergeTop/Foot", "UIMergeBottom/m_buttonBack", "UIMergeBottom/m_buttonBag", "UIMergeBottom/MergeItemBoard"];

    [Fact]
    public void All_stands_beside_a_large_board_and_goes_back_when_the_window_is_high_again() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        game.Resize(540, 960);
        game.Seconds(1);
        Rect[] before = Places(game);
        float cell = CellWidth();
        foreach ((int width, int height) in new[] { (1500, 1000), (1920, 1080), (2560, 1080) })
        {
            game.Resize(width, height);
            game.Seconds(1);
            // The corner cells (0, 8) and (6, 0), each widened by 60, span the board; Min and Max
            // make a proper rectangle of them whichever way y runs. The screen gets a margin of
            // one pixel on each side.
            Vector2 low = BoardHand.Over(0, 8, -60, -60), high = BoardHand.Over(6, 0, 60, 60);
            Rect board = Rect.FromMinMax(Vector2.Min(low, high), Vector2.Max(low, high)), screen = new(-1, -1, width + 2, height + 2);
            Assert.True(CellWidth() > height * .085f);
            Assert.All(s_around.Zip(Places(game)), part =>
            {
                Assert.False(part.Second.Overlaps(board), $"{part.First} lies over the board at {width} x {height}.");
                // The orders need only their Min corner on the screen, so their row may run out
                // past the far edge.
                Assert.True(screen.Contains(part.Second.Min) && (part.First == s_around[1] || screen.Contains(part.Second.Max)), $"{part.First} is cut off at {width} x {height}.");
            });
        }
        game.Resize(540, 960);
        game.Seconds(1);
        Assert.Equal(cell, CellWidth(), .01f);
        Assert.All(before.Zip(Places(game)), static place => Assert.True(Vector2.Distance(place.First.Center, place.Second.Center) < .1f && Vector2.Distance(place.First.Size, place.Second.Size) < .1f));
    });

    [Fact]
    public void A_thing_in_the_hand_goes_where_the_finger_is_though_the_window_has_changed() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        MergeLogic board = MergeLogic.Instance!;
        Position free = board.GetEmptyAreaPos();
        board.SetMergeItem(free, 4, 0);
        game.Seconds(1);
        Position target = board.GetEmptyAreaPos();
        Vector2 from = BoardHand.Over(free.x, free.y);
        game.Press(from);
        game.MoveTo(from + new Vector2(40, 0));
        // The finger went down at the old size. From here on its points are worked out anew, as
        // the old ones no longer lie over the same cells.
        game.Resize(1920, 1080);
        game.Seconds(.5f);
        game.MoveTo(BoardHand.Over(target.x, target.y, 5));
        game.MoveTo(BoardHand.Over(target.x, target.y));
        game.Release(BoardHand.Over(target.x, target.y));
        game.Seconds(1);
        Assert.Equal((null, 400), (board.GetMergeItem(free)?.Id, board.GetMergeItem(target)?.Id));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Orders_stand_over_the_middle_and_stay_when_a_reward_comes_before_them() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.Resize(1920, 1080);
        game.OpenBoard();
        game.Seconds(2);
        // The middle of a window 1920 wide, with 4 pixels to spare.
        Assert.Equal(960, Middle(), 4f);
        MergeLogic.Instance!.ForceFinishTask(UIMergeTop.Current!.taskItems[0].taskItem);
        game.Seconds(4);
        Assert.Equal(2, UIMergeTop.Current!.taskItems.Count);
        Assert.Equal(960, Middle(), 4f);
        // Added without a refresh, so the change on the screen is left to the flight home, which
        // eight looks .25 s apart then follow for two seconds.
        MergeReward reward = new() { type = MergeReward.RewardType.MergeItem, mergeId = 403, count = 1 };
        MergeLogic.Instance!.AddRewardItem(reward, refresh: false, "");
        Windows.Get<UIResPanel>().FlyHome(reward, game.Find("UIResPanel/ButtonShop").Transform);
        for (int i = 0; i < 8; i++)
        {
            game.Seconds(.25f);
            Assert.Equal(960, Middle(), 4f);   // nor do they make room for a moment
        }

        static float Middle() => UIMergeTop.Current!.taskItems.Average(static card => UIMergeTop.Current!.GetTaskScreenPoint(card.taskItem).X);
    });

    static float CellWidth() => BoardHand.Over(1, 0).X - BoardHand.Over(0, 0).X;

    static Rect[] Places(TestGame game) => [.. s_around.Select(game.ScreenRect)];
}
