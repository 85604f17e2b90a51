/*
 * Checks that waits and the count of days survive wrong clocks, journeys, sleep and daylight
 * saving. Waits are measured with GameApp.WaitTime and days with GameApp.Today, while
 * GameApp.ProtectUTCTime is the time of day. The tests move the parts of the test clock
 * separately: setting UtcNow is somebody changing the clock, Zone is a journey, and Advance lets
 * time really pass, which RealTime counts. Saves written by hand or carried from game to game
 * stand for earlier runs.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick.Tests.Core;

public class WaitTests
{
    const int Hour = 3600, Day = 24 * Hour;

    /// <summary>What somebody did to the machine while a wait of an hour ran, and the minutes that are left after half of it.</summary>
    public static TheoryData<string, int, int, int> Clocks => new()
    {
        { "nothing", 0, 0, 30 },
        { "set back by a month", -30 * Day, 0, 30 },
        { "set back by a minute, and asleep for longer", -60, 0, 31 },
        { "set ahead by ten minutes", 600, 0, 20 },
        { "a journey west", 0, -9, 30 },
        { "a journey east", 0, 9, 30 },
    };

    /// <summary>
    /// The numbers are the seconds added to the clock, the hours added to the zone and the minutes
    /// left. Ten minutes ahead count as passed, 60 - 30 - 10 = 20, and a minute back makes the wait
    /// a minute longer, 31. A month back and both journeys change nothing.
    /// </summary>
    [Theory]
    [MemberData(nameof(Clocks))]
    public void A_wait_lasts_as_long_as_it_is(string what, int clock, int hours, int left) => Fresh.Game((what, clock, hours, left), static (game, it) =>
    {
        PlainApp.Start(game);
        CountDownManager waits = CountDownManager.Instance!;
        waits.StartWork();
        waits.StartCountDown("Energy", Hour, Local);
        waits.StartCountDown("Shop", Hour, LocalUTC);
        // Ticks of WaitTime mean something only beside WaitTime, so the rest is worked out from
        // the same clock below.
        long end = GameApp.WaitTime.AddSeconds(Hour).Ticks;   // as the board stores them
        game.Seconds(5);
        game.Platform.Clock.UtcNow += TimeSpan.FromSeconds(it.clock);
        game.Platform.Clock.Zone += TimeSpan.FromHours(it.hours);
        GameApp.Instance!.SaveGame(false);
        // Reads the waits back after the change of clock, so the change must not get in by way of
        // the save either.
        waits.Load();   // as the next start does
        // Five seconds have run already, and 5 + 1795 make the half hour. The tenth of a second
        // after it lets the game run on at the new time.
        game.Platform.Clock.Advance(Hour / 2 - 5);
        game.Seconds(.1f);
        foreach (TimeSpan rest in (TimeSpan[])[waits.GetCountDownTimeSpan("Energy", Local), waits.GetCountDownTimeSpan("Shop", LocalUTC), new(end - GameApp.WaitTime.Ticks)])
            Assert.True(Math.Abs(rest.TotalMinutes - it.left) < .1, $"{it.what}: {rest}");
    });

    [Theory]
    [InlineData(-Hour)]
    [InlineData(-400 * Day)]
    public void Nothing_is_skipped_when_a_clock_is_set_right(int seconds) => Fresh.Game(seconds, static (game, seconds) =>
    {
        PlainApp.Start(game);
        CountDownManager.Instance!.StartWork();
        (DateTime start, int day, double real) = (GameApp.WaitTime, GameApp.Today, game.Platform.Clock.RealTime);
        // Twice wrong and twice right again. If setting the clock right counted as time passed,
        // the wait would run ahead by an hour, or by 400 days, each time.
        foreach (int change in (int[])[seconds, -seconds, seconds, -seconds])
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromSeconds(change);
            game.Seconds(10);
        }
        // About 40 seconds have really passed, and WaitTime may differ from that by one.
        Assert.Equal(game.Platform.Clock.RealTime - real, (GameApp.WaitTime - start).TotalSeconds, 1.0);
        Assert.Equal(day, GameApp.Today);
    });

    /// <summary>By how many days the clock is wrong at each start, of which there is one a day.</summary>
    public static TheoryData<string, int[], bool> WrongStarts => new()
    {
        { "a flat battery", [0, -400, 0], false },
        { "a battery that stays flat", [0, -401, -402, -403, 0], false },
        { "a flat battery after a clock that was ahead", [30, 0, -400, 0], false },
        { "a wrong day", [0, -2, 0], false },
        { "a flat battery, and the backend knows better", [0, -400], true },
        { "a year ahead, and the backend knows better", [0, 365], true },
    };

    [Theory]
    [MemberData(nameof(WrongStarts))]
    public void A_clock_that_was_wrong_for_some_starts_ends_neither_waits_nor_the_row_of_days(string what, int[] wrong, bool hasBackend)
    {
        // Carries the save from start to start, as each turn of the loop is a new game with an
        // empty platform of its own.
        Dictionary<string, byte[]> disk = [];
        List<(DateTime Wait, int Day, int Row)> starts = [];
        for (int day = 0; day < wrong.Length; day++)
            Fresh.Game((day, wrong: wrong[day], hasBackend, disk, starts), static (game, it) =>
            {
                game.Platform.Data.CopyFrom(it.disk);
                DateTime now = game.Platform.Clock.UtcNow.AddDays(it.day);
                // Only the machine is wrong. The backend, where there is one, answers with the
                // right time from the line above.
                game.Platform.Clock.UtcNow = now.AddDays(it.wrong);
                PlainApp.Server = it.hasBackend ? "https://backend" : "";
                game.Platform.Http.Answers["https://backend/api/time"] = _ => new(200, [], System.Text.Encoding.UTF8.GetBytes($"{new DateTimeOffset(now).ToUnixTimeSeconds()}"));
                PlainApp.Start(game);
                game.Seconds(5);
                it.starts.Add((GameApp.WaitTime, GameApp.Today, GameApp.ContinuousLoginCount));
                GameApp.Instance!.SaveGame(false);
                game.Platform.Data.CopyTo(it.disk);
            });
        // For 30, 0, -400, 0 the first right start is at index 1, so days is 4 - 1 - 1 = 2. Starts
        // before it are left out of the comparison, as their clock was ahead.
        int right = Array.IndexOf(wrong, 0), days = wrong.Length - 1 - right;   // from the first start with the right clock to the last
        Assert.True(Math.Abs((starts[^1].Wait - starts[right].Wait).TotalDays - days) < .01, $"{what}: {string.Join(", ", starts)}");
        // Today grows by all the days, but the row by one, however many starts with a wrong clock
        // lie between. For 0, -401, -402, -403, 0 that is 4 days and a row longer by 1.
        Assert.Equal((days, 1), (starts[^1].Day - starts[right].Day, starts[^1].Row - starts[right].Row));   // nobody knows how many there were
    }

    /// <summary>As on a machine whose other system keeps local time, until it has asked for the right one.</summary>
    [Theory]
    [InlineData(-5)]
    [InlineData(5)]
    public void A_clock_that_is_hours_wrong_at_each_start_takes_no_days_from_events(int hours) => Fresh.Game(hours, static (game, hours) =>
    {
        PlainApp.Start(game);
        TestClock machine = game.Platform.Clock;
        for (int start = 0; start < 30; start++)
        {
            machine.UtcNow += TimeSpan.FromHours(hours);
            // The value isn't needed. The read makes the game look at the clock while it is wrong.
            _ = GameApp.WaitTime;
            machine.UtcNow -= TimeSpan.FromHours(hours);
            // WaitTime may be ahead by one error, but the errors must not add up: 30 starts of 5
            // hours would make 150 hours, more than six days.
            Assert.InRange((GameApp.WaitTime - machine.UtcNow).TotalHours, 0, Math.Abs(hours));
            // The time between two starts is sometimes longer and sometimes shorter than the error
            // of 5 hours.
            machine.UtcNow += TimeSpan.FromHours(start % 3 == 0 ? 9 : 3);
        }
    });

    /// <param name="days">By how much the clock was ahead in the run before.</param>
    [Theory]
    [InlineData(30)]
    [InlineData(400_000)]
    public void A_wait_that_began_while_the_clock_was_ahead_is_not_longer_after_the_next_start(int days) => Fresh.Game(days, static (game, days) =>
    {
        DateTime now = game.Platform.Clock.UtcNow, ahead = now.AddDays(days);
        DB.Init();
        // Writes what the run before would have left: the time in ticks and the day as days since
        // the start of 2000. It has to be on the disk before the start reads it.
        DB.SetLong("WaitTime", ahead.Ticks);
        DB.SetLong("WaitDay", (ahead - new DateTime(2000, 1, 1)).Days);
        DB.Save();
        PlainApp.Start(game);
        Assert.Equal((ahead - new DateTime(2000, 1, 1)).Days, GameApp.Today);
        // WaitTime goes on from the saved value and doesn't fall back to the present, because the
        // ends of waits were stored by it. The 30 seconds leave room for the start.
        Assert.InRange(GameApp.WaitTime, ahead, ahead.AddSeconds(30));
        game.Platform.Clock.Advance(Hour);
        Assert.InRange(GameApp.WaitTime, ahead.AddSeconds(Hour), ahead.AddSeconds(Hour + 30));
        // The time of day doesn't follow WaitTime into the future.
        Assert.True(GameApp.ProtectUTCTime < now.AddDays(1));
    });

    [Fact]
    public void A_damaged_clock_in_the_save_starts_anew() => Fresh.Game(static game =>
    {
        DB.Init();
        // The largest long is beyond the last tick a DateTime can hold, so a start that used it
        // unchecked would throw.
        foreach (string key in (string[])["WaitTime", "WaitTimeShift", "WaitDay", "WaitDayShift"])
            DB.SetLong(key, long.MaxValue);
        DB.Save();
        PlainApp.Start(game);
        Assert.Equal(GameApp.ProtectUTCTime, GameApp.WaitTime);
    });

    [Fact]
    public void Energy_of_an_older_save_comes_back_in_another_time_zone() => Fresh.Game(static game =>
    {
        game.Platform.Clock.Zone = TimeSpan.FromHours(2);
        DB.Init();
        // The end is stored in local time, two hours ahead of UTC. Taken for UTC it would leave
        // 125 minutes and not 5.
        DB.SetString("CountDownString", $$"""{"values":[{"key":"Heart","endTime":{{GameApp.ProtectLocalTime.AddMinutes(5).Ticks}},"type":0}]}""");
        DB.Save();
        PlainApp.Start(game);
        CountDownManager.Instance!.StartWork();
        game.Seconds(.1f);
        Assert.InRange(CountDownManager.Instance.GetCountDownTimeSpan("Heart", Local).TotalMinutes, 4.5, 5);
    });

    [Fact]
    public void A_new_day_comes_at_midnight_while_the_game_is_open() => Fresh.Game(static game =>
    {
        // With the zone of one hour this is 23:59:50 local time, so midnight comes ten seconds
        // later.
        game.Platform.Clock.UtcNow = new(2027, 1, 4, 22, 59, 50, DateTimeKind.Utc);
        game.Platform.Clock.Zone = TimeSpan.FromHours(1);
        PlainApp.Start(game);
        GameApp.Instance!.RefreshAppLanuchInfo();
        Assert.True(GameApp.StartPerDayLogic("gift"));
        PlainApp.Told.Clear();
        game.Seconds(20);
        Assert.Equal(["row goes on", "days 1", "today"], PlainApp.Told);
        // The same key was used up before midnight, and the new day gives it back.
        Assert.True(GameApp.StartPerDayLogic("gift"));

        PlainApp.Told.Clear();
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(1);   // the day doesn't come again
        game.Seconds(60);
        Assert.Empty(PlainApp.Told);
        game.Platform.Clock.Advance(366 * Day);
        game.Seconds(1);
        // The clock was a day behind when the 366 days began, so the date ends 365 days after the
        // last one counted. Days were missed, and the row breaks.
        Assert.Equal(["row broken", "days 365", "today"], PlainApp.Told);
    });

    /// <param name="hours">From midnight to midnight.</param>
    [Theory]
    [InlineData(3, 27, 24)]
    [InlineData(3, 28, 23)]
    [InlineData(10, 31, 25)]
    public void Daylight_saving_makes_a_day_shorter_or_longer(int month, int day, int hours) => Fresh.Game((month, day, hours), static (game, it) =>
    {
        TestClock clock = game.Platform.Clock;
        clock.HasDaylightSaving = true;
        // Local midnight turned into UTC. Daylight saving has to be switched on before, or the
        // conversion would ignore it.
        clock.UtcNow = clock.ToUtc(new(2027, it.month, it.day));
        PlainApp.Start(game);
        int today = GameApp.Today;
        // Opens today for one day and thus ends at the same midnight, so both countdowns have to
        // agree.
        var untilMidnight = new ActivityManager.ConfigItem(new() { openDate = $"2027.{it.month}.{it.day}", duration = 1 }, groupSize: 0);
        // On 28 March the loop runs 23 times, from 23 hours left down to 1. A day taken as 24
        // hours would be wrong from the first turn.
        for (int hour = 0; hour < it.hours; hour++, clock.UtcNow += TimeSpan.FromHours(1))
            Assert.Equal((today, it.hours - hour, it.hours - hour), (GameApp.Today, Hours(GameApp.DayLeft), Hours(untilMidnight.GetTimeSpan())));
        Assert.Equal(today + 1, GameApp.Today);

        // Rounds away the little time that the start itself takes.
        static int Hours(TimeSpan time) => (int)Math.Round(time.TotalHours);
    });

    /// <param name="clock">Hours by which the clock is ahead each evening, until it is set right.</param>
    /// <param name="zone">Hours by which the player is further west each evening, until he is home again.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 0)]
    [InlineData(-5, 0)]
    [InlineData(0, -21)]
    [InlineData(0, 5)]
    public void Neither_journeys_nor_a_clock_that_is_hours_wrong_take_a_day_from_the_calendar(int clock, int zone) => Fresh.Game((clock, zone), static (game, it) =>
    {
        TestClock machine = game.Platform.Clock;
        // Late enough that 5 hours more lead past midnight, to 01:00, and 21 hours less to the day
        // before.
        machine.UtcNow = new(2027, 1, 4, 20, 0, 0, DateTimeKind.Utc);
        PlainApp.Start(game);
        int first = GameApp.Today;
        for (int day = 0; day < 10; day++)
        {
            // The calendar may be one day early, because an evening with the clock ahead can reach
            // the next date. That day must not be gained again on the next evening, and none may
            // be lost.
            Assert.InRange(GameApp.Today - first, day, day + 1);
            machine.UtcNow += TimeSpan.FromHours(it.clock);
            machine.Zone += TimeSpan.FromHours(it.zone);
            Assert.InRange(GameApp.Today - first, day, day + 1);
            // Takes back the error before the day passes, so the next evening starts right and
            // meets the same error again.
            machine.UtcNow -= TimeSpan.FromHours(it.clock);
            machine.Zone -= TimeSpan.FromHours(it.zone);
            machine.Advance(Day);
        }
    });

    [Fact]
    public void With_a_backend_the_clock_of_the_machine_changes_nothing() => Fresh.Game(static game =>
    {
        PlainApp.Server = "https://backend";
        DateTime told = new(2027, 6, 1, 12, 0, 0, DateTimeKind.Utc);
        double start = game.Platform.Clock.RealTime;
        // Works out its answer when asked, from told and the real time that has passed, so raising
        // told later moves the backend too.
        game.Platform.Http.Answers["https://backend/api/time"] = _ =>
            new(200, [], System.Text.Encoding.UTF8.GetBytes($"{new DateTimeOffset(told.AddSeconds(game.Platform.Clock.RealTime - start)).ToUnixTimeSeconds()}"));
        PlainApp.Start(game);
        game.Seconds(1);
        // Three days ahead on the machine must not show, neither at once nor after the game has
        // had seconds to notice.
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(3);
        Assert.True(GameApp.ProtectUTCTime < told.AddMinutes(2));
        game.Seconds(5);
        Assert.True(GameApp.ProtectUTCTime < told.AddMinutes(2));

        // The machine slept: its clock is right, and the time that passed was not counted. The player had paused long before.
        CountDownManager.Instance!.StartWork();
        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Seconds(1);
        game.Platform.Clock.Advance(2 * 3600);
        game.Seconds(1);
        // The answer now takes 2 seconds, so the 5 seconds below are long enough for it to arrive.
        game.Platform.Http.Delay = static _ => Wait.Seconds(2);
        told += TimeSpan.FromHours(8);
        // Sleep moves the clock of the machine and, through told, the backend by 8 hours, but not
        // RealTime.
        game.Platform.Clock.UtcNow += TimeSpan.FromHours(8);
        game.Seconds(5);
        // Just for the comparison, after the answer is in. The backend has added these 2 hours
        // through RealTime already and would count them twice if told were raised sooner.
        told += TimeSpan.FromHours(2);
        Assert.InRange(GameApp.ProtectUTCTime, told, told.AddMinutes(2));
        Assert.InRange(GameApp.WaitTime, told, told.AddMinutes(2));
    });
}
