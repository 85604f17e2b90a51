using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class ActivityManagerTests
{
    /// <summary>An event that opens on the first of January, and the hours from then on in which it is open.</summary>
    [Theory]
    [InlineData(0, 0, 0, 0, "0-999")]
    [InlineData(7, 0, 0, 0, "0-167")]
    [InlineData(7, 14, 0, 0, "0-167 336-503 672-839")]
    [InlineData(7, 14, 10, 22, "10-189 346-525 682-861")]   // from ten o'clock to ten in the evening, a week later
    [InlineData(0, 7, 8, 20, "8-19 176-187 344-355 512-523 680-691 848-859")]
    [InlineData(3, 2, 0, 0, "0-999")]
    public void An_event_is_open_in_its_time(int duration, int interval, int openTime, int endTime, string open) => Fresh.Game((duration, interval, openTime, endTime, open), static (game, it) =>
    {
        (int From, int To)[] times = [.. it.open.Split(' ').Select(static time => time.Split('-')).Select(static time => (int.Parse(time[0]), int.Parse(time[1])))];
        for (int hour = -10; hour < 1000; hour++)
        {
            game.Platform.Clock.UtcNow = new DateTime(2027, 1, 1, 0, 30, 0, DateTimeKind.Utc).AddHours(hour);
            var item = new ActivityManager.ConfigItem(new() { openDate = "2027.1.1", duration = it.duration, interval = it.interval, openTime = it.openTime, endTime = it.endTime }, groupSize: 0);
            Assert.True(item.IsActive() == Array.Exists(times, time => hour >= time.From && hour <= time.To), $"after {hour} hours");
        }
    });

    [Fact]
    public void Events_of_a_group_take_turns() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        for (int week = 0; week < 4; week++, game.Platform.Clock.Advance(7 * 24 * 3600))
        {
            for (int turn = 0; turn < 2; turn++)
                Assert.Equal(week % 2 == turn, new ActivityManager.ConfigItem(new() { openDate = "2027.1.1", duration = 7, interval = 7, group = 5, group_order = turn }, groupSize: 2).IsActive());
        }
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_that_was_found_with_a_clock_a_year_ahead_is_not_a_year_long(bool byServerDate) => Fresh.Game(byServerDate, static (game, byServerDate) =>
    {
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(365);
        var item = new ActivityManager.ConfigItem(new() { openDate = "2024.1.1", duration = 28, interval = 28, byServerDate = byServerDate }, groupSize: 0);
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(365);
        item.GetEndDate();
        Assert.InRange(item.GetTimeSpan().TotalDays, 0, 28);
        Assert.True(item.IsActive());
    });

    [Fact]
    public void One_that_ends_begins_anew_when_somebody_asks_for_its_end() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        var item = new ActivityManager.ConfigItem(new() { openDate = "2027.1.1", duration = 7, interval = 7 }, groupSize: 0);
        Assert.Equal(new(2027, 1, 8), item.GetEndDate());
        game.Platform.Clock.Advance(8 * 24 * 3600);
        Assert.Equal(new(2027, 1, 15), item.GetEndDate());
        Assert.True(item.IsActive());
    });
}
