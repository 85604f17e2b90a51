/*
 * Checks what GameApp makes of stored data at a start: login days, install state, counts, the
 * first day and a save from another machine. Most tests fill DB before PlainApp.Start, because the
 * start reads it, and then compare the static values of GameApp and the hooks recorded in
 * PlainApp.Told. Told is cleared after a start where only the calls of RefreshAppLanuchInfo
 * matter. The lambdas are static, so rows and shared collections are handed to Fresh.Game as an
 * argument.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Core;

public class LaunchTests
{
    /// <summary>
    /// DB starts with 4 days in a row, 9 in total and 2 logins today. The next day gives 5, 10 and
    /// 1; a gap of eight days gives 1, 10 and 1; the same day leaves 4 and 9 and counts a third
    /// login.
    /// </summary>
    [Theory]
    [InlineData("2027-03-01", "2027-03-01", "today", 4, 9)]
    [InlineData("2027-03-01", "2027-03-02", "row goes on, days 1, today", 5, 10)]
    [InlineData("2027-03-01", "2027-03-09", "row broken, days 8, today", 1, 10)]
    [InlineData("2027-12-31", "2028-01-01", "row goes on, days 1, today", 5, 10)]
    [InlineData("2028-12-31", "2029-01-01", "row goes on, days 1, today", 5, 10)]   // the 366th day
    public void A_start_on_a_new_day_is_told_and_counted(string last, string now, string told, int inRow, int total) =>
        Fresh.Game((last, now, told, inRow, total), static (game, it) =>
    {
        DB.Init();
        // Only the day of the year is stored, without the year. From 365 or 366 to 1 must
        // therefore still count as one day.
        DB.SetInt("LastLoginDay", DateTime.Parse(it.last).DayOfYear);
        DB.SetInt("ContinuousLoginCount", 4);
        DB.SetInt("TotalLoginCount", 9);
        DB.SetInt("TodayLoginCount", 2);
        // Marks "gift" as already done. A new day has to clear this, so that StartPerDayLogic says
        // yes once more, and then no.
        DB.SetString("EveryDayFlag", "\ngift");
        game.Platform.Clock.UtcNow = DateTime.Parse(it.now).AddHours(9);
        GameApp app = PlainApp.Start(game);
        PlainApp.Told.Clear();
        app.RefreshAppLanuchInfo();

        bool isNew = it.last != it.now;
        Assert.Equal(it.told, string.Join(", ", PlainApp.Told));
        Assert.Equal((it.inRow, it.total, isNew ? 1 : 3), (GameApp.ContinuousLoginCount, GameApp.TotalLoginCount, GameApp.TodayLoginCount));
        Assert.Equal(isNew, GameApp.StartPerDayLogic("gift"));
        Assert.False(GameApp.StartPerDayLogic("gift"));
    });

    [Fact]
    public void A_day_that_begins_with_killed_starts_is_told_by_the_next()
    {
        // These two outlive the separate games: disk carries the saved data from one run to the
        // next, told collects one line for each run that wasn't killed.
        Dictionary<string, byte[]> disk = [];
        List<string> told = [];
        foreach ((int day, bool isKilled) in (ReadOnlySpan<(int, bool)>)[(0, false), (1, true), (1, true), (1, false), (1, false)])
            Fresh.Game((disk, told, day, isKilled), static (game, it) =>
            {
                game.Platform.Data.CopyFrom(it.disk);
                // The day is counted from the clock of a fresh game and not from the run before,
                // so four runs fall on day 1.
                game.Platform.Clock.Advance(it.day * 24 * 3600);
                GameApp app = PlainApp.Start(game);
                PlainApp.Told.Clear();
                // A killed run ends before the refresh and the save. It must not use up the new
                // day, so the third run on day 1 still tells it, and the fourth doesn't.
                if (!it.isKilled)
                {
                    app.RefreshAppLanuchInfo();
                    it.told.Add($"{string.Join(", ", PlainApp.Told)}: {GameApp.TotalLoginCount}");
                    app.ForceSave();
                    game.Frame(2);
                }
                game.Platform.Data.CopyTo(it.disk);
            });
        Assert.Equal(["today: 1", "row goes on, days 1, today: 2", "today: 2"], told);
    }

    /// <summary>
    /// A stored build of 0 means an empty DB and so an install. The same build raises 8 starts to 9
    /// and 5 starts of the build to 6. Another build also gives 9, but begins its own count at 1
    /// and takes the stored 4 as the build before.
    /// </summary>
    [Theory]
    [InlineData(0, "Install", 1, 1, 5)]
    [InlineData(5, "Normal", 9, 6, 3)]
    [InlineData(4, "Upgrade", 9, 1, 4)]
    public void A_start_knows_whether_it_is_the_first(int lastBuild, string state, int starts, int startsOfBuild, int buildBefore) =>
        Fresh.Game((lastBuild, state, starts, startsOfBuild, buildBefore), static (game, it) =>
    {
        game.SetBuild(5);
        DB.Init();
        if (it.lastBuild > 0)
        {
            foreach ((string key, int value) in (ReadOnlySpan<(string, int)>)[("GameInstalled", 1), ("ClientVersion", it.lastBuild), ("LastVersion", 3), ("OpenAppCount", 8), ("VersionOpenAppCount", 5)])
                DB.SetInt(key, value);
        }
        PlainApp.Start(game);
        Assert.Equal((it.state, it.starts, it.startsOfBuild, it.buildBefore), (GameApp.installState.ToString(), GameApp.OpenAppCount, GameApp.VersionOpenCount, GameApp.LastVersionNum));
        Assert.Equal(it.lastBuild == 0, GameApp.isVersionNewUser);
    });

    [Fact]
    public void The_save_of_another_machine_brings_its_own_history() => Fresh.Game(static game =>
    {
        // The other machine's save is built in DB itself, taken out as bytes and wiped, so that
        // the start below sees an empty DB.
        DB.Init();
        foreach ((string key, int value) in (ReadOnlySpan<(string, int)>)[("GameInstalled", 1), ("ClientVersion", GameApp.BuildVersionNum), ("OpenAppCount", 70)])
            DB.SetInt(key, value);
        DateTime now = game.Platform.Clock.UtcNow;
        DB.SetLong("RegDay", now.AddDays(-40).Ticks);
        DB.SetLong("WaitTime", now.AddHours(5).Ticks);   // its clock was fast
        // Together with the shift of 3 stored below, this day stands for today.
        int day = GameApp.Today + 3;                      // and once by days
        foreach ((string key, int value) in (ReadOnlySpan<(string, int)>)[("LastLoginDate", day), ("ContinuousLoginCount", 6)])
            DB.SetInt(key, value);
        foreach ((string key, long value) in (ReadOnlySpan<(string, long)>)[("WaitDay", day), ("WaitDayShift", 3)])
            DB.SetLong(key, value);
        byte[] other = DB.LoadRawBytes();
        DB.DeleteAll();

        PlainApp.Start(game);
        Assert.Equal(GameApp.InstallState.Install, GameApp.installState);
        var cloud = new WendlowSyncAdapter();
        cloud.ReceiveCloudSave(Convert.ToBase64String(other));
        cloud.UseSave();
        // Using the save repeats what a start does with it: the install becomes a normal start,
        // and 70 starts become 71.
        Assert.Equal((GameApp.InstallState.Normal, 71), (GameApp.installState, GameApp.OpenAppCount));
        Assert.InRange(GameApp.LT, 40, 41);
        Assert.InRange(GameApp.WaitTime, now.AddHours(5), now.AddHours(6));
        game.Seconds(1);
        Assert.Equal(6, GameApp.ContinuousLoginCount);   // it is still the day on which that save was played
    });

    /// <summary>
    /// Neither value is a valid number of ticks for a DateTime, so the start has to put today in
    /// its place, which makes this day 1.
    /// </summary>
    [Theory]
    [InlineData(long.MaxValue)]
    [InlineData(-5)]
    public void A_damaged_first_day_does_not_stop_the_start(long stored) => Fresh.Game(stored, static (game, stored) =>
    {
        DB.Init();
        DB.SetLong("RegDay", stored);
        PlainApp.Start(game);
        Assert.Equal((game.Platform.Clock.UtcNow.Date, 1), (GameApp.RegisterTime.Date, GameApp.LT));
    });

    /// <summary>
    /// Minute 1440 already belongs to day 2, and 2880 still does; 2881 begins day 3. After day 720
    /// the count starts again at 1.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1439, 1)]
    [InlineData(1440, 2)]
    [InlineData(2880, 2)]
    [InlineData(2881, 3)]
    [InlineData(1440 * 720, 720)]
    [InlineData(1440 * 720 + 720, 1)]
    public void The_days_of_a_players_life_are_counted_up_to_720(int minutes, int day) => Assert.Equal(day, GameApp.GetLT(minutes));
}
