/*
 * Checks how played time is added up and which mark of minutes is stored for the day, by moving
 * the test's clock and letting the game look at it. PlayTime holds seconds and runs on over
 * midnight, while the stored mark starts again with a new day. The first test calls the counting
 * methods itself; the other two only play and leave that to the game.
 */
using Pebblewick.TestHost;
using static Pebblewick.GlobalVars;

namespace Pebblewick.Tests.Shell;

public class PlayTimeTests
{
    const string Reported = "LogPlayTimeTag";

    [Fact]
    public void Play_counts_without_the_pauses_and_is_reported_anew_each_day() => Fresh.Game(static game =>
    {
        TryLogPlayTimeEvent();
        Assert.Equal(0, PlayTime);
        // 45 minutes lie beyond the marks 15 and 40, and the higher one is stored.
        Pass(45 * 60);
        Assert.Equal((45 * 60, 40), (PlayTime, DB.GetInt(Reported)));

        game.Platform.Clock.UtcNow += TimeSpan.FromHours(1);
        RefreshCheckPlayTime();
        ResetPlayTimeOfDay();
        Pass(15 * 60 - 1);
        Assert.Equal((60 * 60 - 1, 0), (PlayTime, DB.GetInt(Reported)));
        // Fractions have to add up: 899 seconds and four times .25 make the 900 at which mark 15
        // is due.
        for (int i = 0; i < 4; i++)
            Pass(.25);
        Assert.Equal((60 * 60, 15), (PlayTime, DB.GetInt(Reported)));
        Pass(-60);
        Assert.Equal(60 * 60, PlayTime);

        // The machine sleeps, or its clock is set forward, also into another century.
        foreach (int hours in (ReadOnlySpan<int>)[8, 24 * 365 * 100])
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromHours(hours);
            Pass(30);
        }
        // Of each jump only the 30 seconds after it count: 3600 + 30 + 30 = 3660. The day stands
        // at 16 minutes, so its mark stays 15.
        Assert.Equal((61 * 60, 15), (PlayTime, DB.GetInt(Reported)));

        void Pass(double seconds)
        {
            if (seconds > 0)
                game.Platform.Clock.Advance(seconds);
            else
                game.Platform.Clock.UtcNow += TimeSpan.FromSeconds(seconds);
            TryLogPlayTimeEvent();
        }
    });

    [Fact]
    public void The_map_looks_at_the_time() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.Platform.Clock.Advance(16 * 60);
        game.OpenBoard();
        game.Tap("UIMergeBottom/m_buttonBack");
        game.Seconds(2);
        Assert.Equal(15, DB.GetInt(Reported));
    });

    [Fact]
    public void An_evening_on_the_board_does_not_count_for_the_next_day() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 4, 23, 29, 0, DateTimeKind.Utc);
        game.EnterBoard();
        // From 23:29 on, 31 minutes lead to midnight: the values of the day begin anew, while
        // PlayTime keeps the whole half hour.
        game.Platform.Clock.Advance(31 * 60);
        game.Seconds(2);
        game.Tap("UIMergeBottom/m_buttonBack");
        game.Seconds(2);
        Assert.Equal(0, DB.GetInt(Reported));
        Assert.InRange(DB.GetInt("TotalPlayTime"), 0, 10);
        Assert.InRange(PlayTime, 30 * 60, 32 * 60);
    });
}
