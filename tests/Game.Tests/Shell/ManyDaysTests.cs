/*
 * Starts the whole game repeatedly on one save while the clock jumps forward and back, with events
 * and offers on. Each round copies the disk in before login, answers the windows that pop up,
 * visits the board, closes, and copies the disk out for the next round.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

public class ManyDaysTests
{
    const int Level = 20;

    /// <summary>What the clock says at each start, in days from the first.</summary>
    static readonly int[] s_days = [0, 1, 31, 30, 0, -30, 0, 365, 1];

    [Fact]
    public void With_everything_open_the_game_starts_and_plays_on_whatever_the_clock_says()
    {
        Dictionary<string, byte[]> disk = [];
        foreach (int day in s_days)
        {
            Fresh.Game((day, disk), static (game, start) =>
            {
                game.Platform.Data.CopyFrom(start.disk);
                game.Platform.Clock.UtcNow += TimeSpan.FromDays(start.day);
                game.Login(hasEvents: true, hasOffers: true);
                // Only the first round finds the disk empty; later ones have to bring the level
                // from the save.
                if (start.disk.Count == 0)
                    DB.SetInt("MergeLevel", LocalUser.Current.MergeLevel = Level);
                int diamonds = LocalUser.Current.Diamond;
                game.EnterVillage();
                for (int second = 0, calm = 0; calm < 5; second++)
                {
                    Assert.True(second < 200, $"{Windows.CurrentPop?.Name} stays on day {start.day}.");
                    // Five quiet seconds in a row are needed, since one window may bring the next;
                    // anything that shows sets the count back to 0.
                    calm = Windows.CurrentPop == null && !PerformanceManager.HasPerformance() ? calm + 1 : 0;
                    game.AnswerPop();
                    game.Seconds(1);
                }
                Assert.Equal(Level, LocalUser.Current.MergeLevel);
                // Rewards may add diamonds, but no start may take any.
                Assert.True(LocalUser.Current.Diamond >= diamonds);
                game.OpenBoard();
                game.Platform.Input.Add(new(InputKind.Close));
                game.Frame();
                Assert.True(game.ErrorLines.Count == 0, $"Day {start.day}: {string.Join('\n', game.ErrorLines)}");
                game.Platform.Data.CopyTo(start.disk);
            });
        }
    }
}
