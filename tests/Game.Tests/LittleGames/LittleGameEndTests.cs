/*
 * Drives little games in a hosted test game and checks what their end brings. One theory plays a
 * named game until the finish window opens, leaves it, moves the clock on and takes the
 * settlement. The other puts an item on a board by hand and pins down when the finish window may
 * open. Both read the running controller or board through static instances, so a little game has
 * to be entered before anything else.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Each little game, played to its end.</summary>
public class LittleGameEndTests
{
    /// <summary>
    /// Looked up at each use, because the manager holds another controller after a settlement.
    /// </summary>
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    /// <summary>Plays with so many hearts that only the rules can stop him.</summary>
    /// <returns>The hearts that it took.</returns>
    static int PlayToTheEnd(TestGame game, string name)
    {
        int spent = 0;
        game.EnterLittleGame(name);
        Time.Scale = 8;
        Game.Heart.AddHeart(5000, "Test", refresh: true);
        // The bound of 5000 turns makes a game that gets stuck fail at the assertion below and not
        // run on forever.
        for (int i = 0; i < 5000 && !Windows.IsActive<UILittleGameFinish>(); i++)
        {
            int before = Game.Heart.HeartCount;
            game.PlayLittleGame();
            // Only losses count: from 100 to 97 adds 3, while a turn that ends with more hearts
            // than it began adds 0.
            spent += Math.Max(0, before - Game.Heart.HeartCount);
        }
        Time.Scale = 1;
        Assert.True(Windows.IsActive<UILittleGameFinish>());
        Assert.All(Game.GetCollectables(), static item => Assert.True(item.IsCollected));
        return spent;
    }

    [Theory]
    [InlineData("SnowFestival")]
    [InlineData("Forest")]
    [InlineData("Sandbeach")]
    [InlineData("FarmApple")]
    [InlineData("FarmGrape")]
    [InlineData("Fishing")]
    [InlineData("Mining")]
    [InlineData("Football")]
    [InlineData("Basketball")]
    public void Each_game_can_be_played_to_its_end_and_is_settled(string name) => Fresh.Game(name, static (game, name) =>
    {
        Assert.InRange(PlayToTheEnd(game, name), 150, 1000);   // more than a player begins with, and less than three days bring
        game.LookOn();
        game.LeaveLittleGame();

        // Kept for the comparison at the end, when the property would give the successor.
        LittleGameCtrl played = Game;
        game.Platform.Clock.Advance((float)TimeSpan.FromHours(6).TotalSeconds);
        game.AnswerUntil(Windows.IsActive<UILittleGameSettlement>);
        game.Seconds(1);
        game.Tap("UILittleGameSettlement/m_buttonOk");
        Assert.False(DB.HasKey("LittleGameArea_" + name) || DB.HasKey("LittleGameArchive_" + name));   // later the next one is saved, which may be the same
        game.Seconds(3);
        Assert.NotSame(played, LittleGameManager.Instance!.GameCtrl);
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_feast_begins_when_the_last_rewards_have_landed_wherever_the_player_is(bool leaves) => Fresh.Game(leaves, static (game, leaves) =>
    {
        const int last = 20109;

        game.EnterLittleGame("SnowFestival");
        game.LookOn();
        LittleMergeLogic board = LittleMergeLogic.Instance!;
        board.AddMergeItem(board.GetEmptyAreaPos(), last);
        game.RunUntil(Windows.IsActive<UINewItem>);
        for (int tap = 0; tap < 2; tap++)   // it opens the box, and takes what is in it
        {
            game.Seconds(2);
            game.Tap("UINewItem/Board");
        }
        game.Seconds(.5f);
        Assert.True(game.FlyingIcons() > 0);
        // The order under test: rewards still fly, so the window has to wait.
        Assert.False(Windows.IsActive<UILittleGameFinish>());
        if (leaves)
            LittleGameCtrl.ExitGame();
        game.RunUntil(Windows.IsActive<UILittleGameFinish>);
        Assert.Equal(0, game.FlyingIcons());
        // The negated pattern holds for a missing board as well as for one that has stopped.
        Assert.Equal(leaves, LittleMergeLogic.Instance is not { IsPlaying: true });
    });
}
