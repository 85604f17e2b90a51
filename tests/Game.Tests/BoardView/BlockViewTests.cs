/*
 * Checks what a cell of the board shows: its cover, icon, countdown, glow and place among the
 * layers. Open enters the board, Put sets an item into one fixed cell and refreshes the view, and
 * View and Cover read the scene objects of that cell. Because views follow the data only on a
 * refresh or as time passes, the tests change the data first, then refresh or wait, and look last.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Rare items on the first board of the real content.</summary>
public class BlockViewTests
{
    static readonly Position s_cell = new(3, 4);

    static MergeLogic Board => MergeLogic.Instance!;
    /// <summary>
    /// Looked up on each use, as a new item in the cell may come with another view.
    /// </summary>
    static SceneObject View => Board.GetMergeBlockView(s_cell)!.transform.Object;

    static void Open(TestGame game)
    {
        game.EnterBoard();
    }

    static MergeItem Put(int mergeId)
    {
        // Replaces whatever lies in the cell; the refresh then brings the view in line with it.
        Board.SetMergeItem(s_cell, mergeId / 100, mergeId % 100);
        Board.RefreshArea();
        return Board.GetMergeItem(s_cell)!;
    }

    /// <summary>
    /// Gives an empty name if the cover is switched off, so that one comparison covers both cases.
    /// </summary>
    static string Cover() => View.Find("Fg")!.ActiveSelf ? View.Find("Fg")!.Get<SpriteRenderer>()!.Sprite!.Name : "";

    [Fact]
    public void The_cover_of_a_cell_that_opens_stays_until_it_has_shaken() => Fresh.Game(static game =>
    {
        Open(game);
        MergeItem item = Put(404);
        (item.lockLevel, item.openLevel) = (2, 2);
        Board.RefreshArea();
        // Reaches the openLevel of the item, which lets the next call open the cell.
        LocalUser.Current.MergeLevel = 2;
        Board.TryUnlockGrid();
        Board.RefreshArea();
        game.Seconds(.8f);
        // The data has changed already, but the old cover is still shaking after .8 seconds. After
        // 1.2 it has been replaced.
        Assert.Equal("grid_lock_2", Cover());
        game.Seconds(.4f);
        Assert.Equal("grid_lock_1", Cover());

        (item.lockLevel, item.openLevel) = (2, 2);
        Board.RefreshArea();
        Board.TryUnlockGrid();
        // No time passes between opening and replacing, so the shaking is still due and must not
        // hold back the new item.
        Put(405);   // whatever takes its place is seen at once
        Assert.Equal("", Cover());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Items_lie_above_their_glow_again_when_a_special_item_has_been_dropped() => Fresh.Game(static game =>
    {
        Open(game);
        Put(2201);
        Position scissors = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null);
        Board.SetMergeItem(scissors, 31, 0);
        Board.RefreshArea();
        game.Press(BoardHand.Over(scissors.x, scissors.y));
        // Just 40 aside: the drag has begun, and the special item is let go near its own cell.
        game.MoveTo(BoardHand.Over(scissors.x, scissors.y, right: 40));
        game.Frame(3);
        Assert.Equal((int)BlockView.BlockOrder.Low, Board.GetMergeBlockView(s_cell)!.GetSortingOrder());
        game.Release(BoardHand.Over(scissors.x, scissors.y, right: 40));
        // Read right after the release, without a frame in between, so the order has to be put
        // back at once.
        Assert.Equal((int)BlockView.BlockOrder.Normal, Board.GetMergeBlockView(s_cell)!.GetSortingOrder());
    });

    [Fact]
    public void A_universal_card_goes_back_while_it_asks() => Fresh.Game(static game =>
    {
        Open(game);
        Put(2700);
        Position card = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null);
        Board.SetMergeItem(card, 55, 0);
        Board.RefreshArea();
        // Dropping the card on the item opens the question, which this test leaves unanswered.
        game.Drag(BoardHand.Over(card.x, card.y), BoardHand.Over(s_cell.x, s_cell.y));
        game.Seconds(.5f);
        Assert.Equal(5500, Board.GetMergeItem(card)?.Id);
        // The data alone is not enough: the view must have gone back to its cell as well.
        Assert.Equal(BoardGrid.GetPos(card), Board.GetMergeBlockView(card)!.GetPosition());
    });

    [Fact]
    public void A_reward_that_waits_lies_below_a_cover_with_its_time() => Fresh.Game(static game =>
    {
        Open(game);
        // The 5 seconds above the minute leave room for the second that is played below, so the
        // label still starts with 1m.
        Put(404).rewardCd = GameApp.WaitTime.AddSeconds(65).Ticks;
        Board.RefreshArea();
        game.Seconds(1);
        Assert.Equal(("fg_reward_wait", "fruit_4"), (Cover(), View.Find("Icon")!.Get<SpriteRenderer>()!.Sprite!.Name));
        Assert.StartsWith("1m", View.Find("Countdown")!.Get<Label>()!.Text, StringComparison.Ordinal);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_web_about_to_tear_glows_again_after_all_effects_were_ended() => Fresh.Game(static game =>
    {
        Open(game);
        // Takes the first web the content has on the board. The test needs one, as First throws
        // without it.
        MergeItem web = BoardGrid.Cells.Select(Board.GetMergeItem).First(static item => item?.GetLockType() == UserMergeData.LockType.WeakLock)!;
        // A free item of the same kind and level could merge into the web, which is what makes it
        // glow.
        Board.SetMergeItem(Board.GetEmptyAreaPos(), web.groupId, web.mergeLevel);
        game.RunUntil(IsGlowing, 2);
        EffectManager.Instance!.RecoveryEffect();
        Assert.False(IsGlowing());
        // Nothing on the board has changed since, so the glow comes back only if the board notices
        // that its effect is gone.
        Board.OnItemCountChange();
        game.RunUntil(IsGlowing, 2);

        static bool IsGlowing() => SceneObject.FindActive("effect_gridlockblue(Clone)") != null;
    });
}
