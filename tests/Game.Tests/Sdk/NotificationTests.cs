/*
 * Checks that the notice about full energy is dropped when it would come at night, and that a test
 * notice appears in the running game.
 */
using System.Globalization;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Sdk;

public class NotificationTests
{
    /// <summary>
    /// 45 minutes are raised to 60, which ends at 21:30, while 120 would end at 22:30 and become 0.
    /// In the morning 09:30 is still too early and 10:00 is kept.
    /// </summary>
    [Theory]
    [InlineData("20:30", 45, 60)]
    [InlineData("20:30", 120, 0)]   // nobody is woken at night
    [InlineData("08:30", 60, 0)]
    [InlineData("08:30", 90, 90)]
    public void Energy_is_only_told_by_day(string now, int minutes, int kept) => Fresh.Game((now, minutes, kept), static (game, test) =>
    {
        DB.Init();
        game.Platform.Clock.UtcNow = new DateTime(2027, 1, 4, 0, 0, 0, DateTimeKind.Utc) + TimeSpan.Parse(test.now, CultureInfo.InvariantCulture);
        NotificationTool.SetHeartMaxMinutes(test.minutes);
        Assert.Equal(test.kept, NotificationTool.heartMaxMinutes);
    });

    [Fact]
    public void A_notice_comes_in_the_window_and_leads_back_once() => Fresh.Game(static game =>
    {
        game.Login();
        NotificationTool.SendTestNotification();
        game.Seconds(29);
        Assert.False(Windows.IsActive<UINotice>());
        game.Seconds(2);
        Assert.Equal("Something for you", game.TextOf("UINotice/TextTitle"));
        Assert.Equal(("OpenFromTest", ""), (DesktopNotices.TakeOpening(), DesktopNotices.TakeOpening()));
    });
}
