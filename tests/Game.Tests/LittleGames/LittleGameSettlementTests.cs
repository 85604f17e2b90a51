/*
 * Lets the time of a little game run out at awkward moments: while its board is open, before
 * anything was played, and on the way to it. The clock is moved by hand, and the settlement is
 * expected once the player is back in the village. Two more tests guard the ways between board and
 * village, one with input locked during a catch and one with a change of mind between two buttons.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Little games whose time ends.</summary>
public class LittleGameSettlementTests
{
    static LittleMergeLogic Board => LittleMergeLogic.Instance!;
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    [Theory]
    [InlineData("Forest")]
    [InlineData("Mining")]
    [InlineData("Football")]
    public void A_game_whose_time_ends_while_one_plays_is_settled_in_the_village(string name) => Fresh.Game(name, static (game, name) =>
    {
        game.EnterLittleGame(name);
        Game.Heart.AddHeart(500, "Test", refresh: true);
        // Plays until one collectable is there, so that there is something to settle.
        while (!Game.GetCollectables().Any(static item => item.IsCollected))
            game.PlayLittleGame();
        // This goes twenty hours past the end, yet the open board must stay playable and its
        // countdown stop at zero.
        game.Platform.Clock.Advance((LittleGamePlayer.HoursLeft + 20) * 3600);
        game.Seconds(2);
        Assert.True(Board.IsPlaying);
        Assert.Equal("00:00:00", Game.GetCountdownStr());
        game.PlayLittleGame();
        game.LookOn();
        game.LeaveLittleGame();
        game.Seconds(2);
        Assert.IsType<UILittleGameSettlement>(Windows.CurrentPop);   // however many windows have come before
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Nobody_leaves_with_the_back_key_while_something_is_caught() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Fishing");
        Game.Heart.AddHeart(500, "Test", refresh: true);
        // Goes frame by frame, because the lock must be caught while it is set; whole turns are
        // played only when no show is running.
        while (!UIWindowManager.EventLock)
        {
            if (!PerformanceManager.HasPerformance())
                game.PlayLittleGame();
            game.Frame();
        }
        game.Back();
        game.Seconds(.2f);
        Assert.True(Board.IsPlaying);
        game.RunUntil(static () => Windows.CurrentPop is UICollectItemGenerate);
    });

    [Fact]
    public void A_game_that_was_never_played_is_settled_too() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Football");
        LittleGameCtrl over = Game;
        game.Platform.Clock.Advance(LittleGamePlayer.HoursLeft * 3600);
        game.LeaveLittleGame();
        game.AnswerUntil(Windows.IsActive<UILittleGameSettlement>);
        game.Seconds(1);
        // Nothing was collected, so the settlement opens without a reward board.
        Assert.Empty(Aim.At("UILittleGameSettlement/RewardBoard"));
        game.Tap("UILittleGameSettlement/m_buttonMask");
        game.RunUntil(() => LittleGameManager.Instance!.GameCtrl != over);
        Assert.False(DB.HasKey("LittleGameArchive_Football"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_game_whose_time_ends_on_the_way_to_it_leaves_the_player_in_the_village_with_all_buttons() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LeaveLittleGame();
        game.OpenBoard();
        LittleGameManager.GoThere();
        // The time runs out after the trip was requested but before the board is reached.
        game.Platform.Clock.Advance(LittleGamePlayer.HoursLeft * 3600);
        game.AnswerUntil(Windows.IsActive<UILittleGameSettlement>);
        game.Seconds(1);
        game.Tap("UILittleGameSettlement/m_buttonMask");
        game.AnswerAll();
        game.OpenBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_changes_his_mind_on_the_way_to_the_board_stays_in_the_little_game() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LeaveLittleGame();
        // While this event is open the change to the board is held up, which gives time to press
        // the second button.
        EventStateManager.BeginEvent(EventStateManager.EventType.UnlockZone);
        game.Tap("UIHud/m_buttonMerge");
        game.Seconds(.5f);
        game.Tap("UIHud/" + HudManager.LittleGameEntry);
        game.Seconds(2);
        EventStateManager.EndEvent(EventStateManager.EventType.UnlockZone);
        game.Seconds(2);
        // The later choice wins, also after the event has ended.
        Assert.Equal((GameScreen.LittleGame, false), (GameScreens.Current, MergeLogic.Instance!.IsPlaying));
    });
}
