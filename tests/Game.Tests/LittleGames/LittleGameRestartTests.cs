/*
 * Closes a little game in the middle of a show and starts the program again from the same stored
 * data. The first run plays until something is being shown, notes the items and copies the disk;
 * the second gets this disk and a shifted clock, then either finds the game settled or goes on
 * with the same items. Dictionary and list are created outside of both runs and carry the state
 * from one to the other.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>Little games that were closed while they were played.</summary>
public class LittleGameRestartTests
{
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    [Theory]
    [InlineData("SnowFestival", 0)]
    [InlineData("Fishing", 0)]
    [InlineData("Football", 0)]
    [InlineData("Football", LittleGamePlayer.HoursLeft - 1)]
    [InlineData("Fishing", -40)]
    [InlineData("SnowFestival", LittleGamePlayer.HoursLeft + 1)]
    [InlineData("Fishing", 24 * 40)]
    [InlineData("Basketball", LittleGamePlayer.HoursLeft + 1)]
    public void A_game_that_is_closed_while_it_shows_something_goes_on_or_is_settled(string name, int hoursLater)
    {
        Dictionary<string, byte[]> disk = [];
        List<int> items = [];
        Fresh.Game((name, disk, items), static (game, closed) =>
        {
            game.EnterLittleGame(closed.name);
            Game.Heart.AddHeart(500, "Test", refresh: true);
            while (!PerformanceManager.HasPerformance())
                game.PlayLittleGame();
            // A short wait lets the show get under way before the program is closed.
            game.Seconds(.3f);
            closed.items.AddRange(LittleGamePlayer.Items().Order());
            game.Platform.Input.Add(new(InputKind.Close));
            // The close request is only queued; this frame lets the game handle it before the data
            // is copied.
            game.Frame();
            game.Platform.Data.CopyTo(closed.disk);
        });
        Fresh.Game((name, hoursLater, disk, items), static (game, closed) =>
        {
            game.Platform.Data.CopyFrom(closed.disk);
            // A negative value sets the clock back, by 40 hours in the case of -40.
            game.Platform.Clock.Advance(closed.hoursLater * 3600);
            game.Login(hasOffers: true);
            game.EnterVillage();
            // Past HoursLeft the time is over and only the settlement remains; otherwise the board
            // has to open again.
            if (closed.hoursLater > LittleGamePlayer.HoursLeft)
            {
                game.AnswerUntil(Windows.IsActive<UILittleGameSettlement>);
                Assert.Equal(closed.name, Game.Name);
                game.Seconds(1);
                game.Back();
                game.Seconds(3);
                Assert.False(DB.HasKey("LittleGameArea_" + closed.name));
            }
            else
            {
                Game.SetPopupToday(false);
                Game.EnterGame();
                game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
                game.Seconds(2);
                Assert.Equal(closed.name, Game.Name);
                Assert.Equal(closed.items, LittleGamePlayer.Items().Order());
                for (int i = 0; i < 20; i++)
                    game.PlayLittleGame();
            }
            Assert.Empty(game.ErrorLines);
        });
    }
}
