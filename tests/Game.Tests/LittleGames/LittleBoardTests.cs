/*
 * Plays short scenes on the boards of several little games, through real taps and keys where input
 * matters and through the board's own methods elsewhere. Each scene enters a game, mostly calls
 * LookOn to let the opening shows finish, puts down the items it needs and then compares the
 * board, the windows and the error lines. Board and Game read the current instances at every use,
 * because leaving and entering again may change them.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The board of the little games.</summary>
public class LittleBoardTests
{
    static LittleMergeLogic Board => LittleMergeLogic.Instance!;
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    [Fact]
    public void The_end_of_a_chain_is_celebrated_also_when_its_rewards_came_with_others() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("SnowFestival");
        // Adds the last two items of the chain in one go, so the rewards of the final one come
        // together with those of the one before.
        foreach (LittleGameConfig_MergeChain.CollectItem item in ((LittleGameCtrl_MergeChain)Game).Chain.TakeLast(2))
            Board.AddMergeItem(Board.GetEmptyAreaPos(), item.itemId);
        game.AnswerUntil(Windows.IsActive<UILittleGameFinish>);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_back_key_closes_a_window_over_the_board_and_then_leaves_the_board() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Football");
        game.LookOn();
        Windows.Pop<UILittleGameHelp>();
        game.Seconds(2);
        // The first key press may only close the help window; the board has to be still playing
        // until the second.
        game.Back();
        game.Seconds(2);
        Assert.Null(Windows.CurrentPop);
        Assert.True(Board.IsPlaying);
        game.Back();
        game.Seconds(3);
        Assert.False(Board.IsPlaying);
        // Having left by the key, the board must open again without errors.
        game.OpenBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_ball_that_moves_on_stays_selected() => Fresh.Game(static game =>
    {
        const int ball = 22001;

        game.EnterLittleGame("Football");
        game.LookOn();
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, ball);
        Board.RefreshArea();
        Board.SetSelectPos(cell, hideFrame: false);
        // Producing turns the ball into the next one after some uses. The assertion inside also
        // ends the loop if the ball stops producing before that.
        while (Board.GetMergeItem(cell)!.Id == ball)
            Assert.True(Board.ContainerProduce(cell));
        Assert.Equal((ball + 1, cell), (Board.GetMergeItem(cell)!.Id, Board.SelectPos));
        // Item 22002 is chain 220, level 2, so the bar must show the new name without a new
        // selection.
        Assert.Equal(LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemName(220, 2)), game.Find("UIMergeItemBarLittleGame/TextItemName").Get<Label>()!.Text);
    });

    [Fact]
    public void A_ball_has_the_board_for_itself() => Fresh.Game(static game =>
    {
        const int ball = 22000;

        game.EnterLittleGame("Football");
        game.LookOn();
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, ball);
        // Something else has to lie on the board for the ball to clear away.
        Board.AddMergeItem(Board.GetEmptyAreaPos(), ball + 1);
        game.LookOn();
        Assert.Equal(cell, Assert.Single(BoardGrid.Cells, static cell => Board.GetMergeItem(cell) is { IsFree: true }));
        // What was cleared is not lost but waits among the rewards of the area.
        Assert.Contains(ball + 1, Game.AreaArchive.rewardItems);
    });

    /// <summary>Such as a catch that is still told while a ball clears the board.</summary>
    [Fact]
    public void The_board_takes_no_touches_until_the_last_of_its_shows_has_ended() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LookOn();
        // Needs a free item, as the check works by selecting this cell with a tap.
        Position cell = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) is { IsFree: true });
        Action endFirst = Board.LockTouch(), endSecond = Board.LockTouch();
        endFirst();
        // Ending the same lock twice must count once, or it would also release the second lock,
        // which is still held.
        endFirst();
        Assert.False(IsSelectedByTap());
        endSecond();
        Assert.True(IsSelectedByTap());

        // This lock is taken before the board is left and ended only after it was entered again.
        // It must not release the lock that the new visit has taken.
        Action endLate = Board.LockTouch();
        game.LeaveLittleGame();
        Game.EnterGame();
        game.Seconds(3);
        Action end = Board.LockTouch();
        endLate();
        Assert.False(IsSelectedByTap());
        end();
        Assert.True(IsSelectedByTap());

        // Clears the selection first, so that a cell selected earlier can't pass for a successful
        // tap.
        bool IsSelectedByTap()
        {
            Board.SetSelectPos(Position.UnAvailablePos, hideFrame: true);
            Vector3 point = GlobalVars.cameraGame!.WorldToScreen(Board.GetGridPos(cell.x, cell.y));
            game.Tap(new Vector2(point.X, point.Y));
            return Board.SelectPos == cell;
        }
    });

    [Fact]
    public void For_developers_it_merges_by_itself_until_they_leave() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("SnowFestival");
        game.LookOn();
        game.LeaveLittleGame();
        // Set between two visits, so that the board is entered with the developer's buttons.
        GameApp.DevelopMode = true;
        LittleGameManager.Instance!.GameCtrl!.EnterGame();
        // Counting has to wait until the opening moves are over, or items still arriving would
        // spoil the number.
        game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        int before = LittleGamePlayer.Items().Count();
        game.Tap("UIResPanel/ButtonAuto2");
        game.Seconds(2);
        // One merge turns two items into one, so the count falls by exactly one.
        Assert.Equal(before - 1, LittleGamePlayer.Items().Count());
        game.Tap("UIResPanel/ButtonAuto");
        game.Seconds(20);
        // At least four merges in all, counting the single one above.
        Assert.True(LittleGamePlayer.Items().Count() < before - 3);
        game.LookOn();
        game.LeaveLittleGame();
        // Leaving must switch the merging off and take its button away, or it would go on at the
        // next board.
        Assert.Equal((false, null), (DebugSwitch.Instance.AutoMergeOpen, SceneObject.FindActive("ButtonAuto")));
    });

    [Fact]
    public void What_scissors_can_split_is_marked_until_they_are_dropped() => Fresh.Game(static game =>
    {
        const int scissors = 3100, hedgehog = 20305;

        game.EnterLittleGame("Forest");
        game.LookOn();
        // Both cells are picked before anything is placed, which makes them different; cells
        // without grid data can't hold items.
        Position[] cells = [.. BoardGrid.Cells.Where(static cell => Board.HasGridDatas(cell) && Board.GetMergeItem(cell) == null).Take(2)];
        Board.AddMergeItem(cells[0], scissors);
        Board.AddMergeItem(cells[1], hedgehog);
        Board.RefreshArea();
        game.LookOn();
        Vector3 from = GlobalVars.cameraGame!.WorldToScreen(Board.GetGridPos(cells[0].x, cells[0].y));
        game.Press(new(from.X, from.Y));
        // A small move while pressed makes it a drag, and the marks show only while the scissors
        // are held.
        game.MoveTo(new(from.X + 20, from.Y + 20));
        game.Seconds(3);
        Assert.True(Board.GetMergeBlockView(cells[1])!.IsPlayingEffect);
        // Let go over their own cell, so nothing is split and only the marks vanish.
        game.Release(new(from.X, from.Y));
        game.Seconds(1);
        Assert.False(Board.GetMergeBlockView(cells[1])!.IsPlayingEffect);
    });

    [Fact]
    public void While_something_is_caught_nothing_else_can_be_touched() => Fresh.Game(static game =>
    {
        const int boat = 21205, bait = 21200, fish = 21300;

        game.EnterLittleGame("Fishing");
        game.LookOn();
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, boat);
        // Sets the stock by hand so that the order is certain: the first production gives bait,
        // the second a fish, which starts the catch.
        Board.GetMergeItem(cell)!.products = [bait, fish, fish];
        int before = LittleGamePlayer.Items().Count();
        Assert.True(Board.ContainerProduce(cell));
        game.Seconds(1.5f);
        // The bait lands on the board as one more item.
        Assert.Equal(before + 1, LittleGamePlayer.Items().Count());
        Board.ContainerProduce(cell);
        game.Seconds(1);
        game.Tap("UICollectItemMenu/m_buttonHelp");
        // The tap on the help button falls into the catch and must open nothing.
        Assert.Null(Windows.CurrentPop);
        Assert.Equal("98", game.Find("TextHeartCount").Get<Label>()!.Text);   // the hearts of the new level come with its box
        // The catch ends in a window that has to be collected before touches count again.
        game.RunUntil(Windows.IsActive<UICollectItemGenerate>);
        game.Seconds(1);
        game.Tap("UICollectItemGenerate/m_buttonCollect");
        game.LookOn();
        // The same tap as before now opens the help, which shows that the lock was released.
        game.Tap("UICollectItemMenu/m_buttonHelp");
        Assert.IsType<UILittleGameHelp>(Windows.CurrentPop);
        Assert.Equal(1, ((LittleGameCtrl_CollectItem)Game).GetCollectState(fish)!.star);
        Assert.Empty(game.ErrorLines);
        Assert.DoesNotContain(game.Platform.Lines(LogLevel.Warning), static line => line.Contains("for the clip"));   // its parts are there
    });

    /// <param name="seconds">How long the finger rests.</param>
    [Theory]
    [InlineData(.02f)]
    [InlineData(.4f)]
    public void A_second_tap_on_the_box_hides_what_is_in_it(float seconds) => Fresh.Game(seconds, static (game, seconds) =>
    {
        const string box = "UIMergeChainMenu/m_buttonReward", tip = "UIMergeChainMenu/m_panelBoxTip";

        game.EnterLittleGame("SnowFestival");
        // Three taps go through shown, hidden and shown again: odd ones open the tip, even ones
        // close it.
        for (int tap = 1; tap <= 3; tap++)
        {
            System.Numerics.Vector2 point = game.ScreenPoint(box);
            // Press and release are sent apart, so that a short touch and a resting finger must
            // both toggle the tip exactly once.
            game.Press(point);
            game.Seconds(seconds);
            game.Release(point);
            game.Seconds(1);
            Assert.Equal(tap % 2 == 1, Aim.At(tip).Count > 0);
        }
    });
}
