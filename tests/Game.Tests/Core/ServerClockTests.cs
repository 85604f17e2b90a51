/*
 * Checks how GameApp sets its time by a backend and what it shows without one, after bad answers,
 * during a slow request and after a pause. The first test calls GetServerTime itself, the second
 * lets the app ask at its start and on resuming. Answers are set up per address on the test
 * platform, whose clock moves when told to.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Core;

namespace Pebblewick.Tests;

public class ServerClockTests
{
    [Fact]
    public void The_clock_follows_the_backend_and_no_bad_answer_stops_it() => Fresh.Game(static game =>
    {
        DateTime device = game.Platform.Clock.UtcNow;
        Ask();
        Assert.Empty(game.Platform.Http.Calls);   // no backend is set
        Assert.Equal(device, GameApp.ProtectUTCTime);

        GameApp.Backend = "https://backend";
        DateTime told = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // The blank and the line break around the number must not make the answer a bad one.
        Answer($" {new DateTimeOffset(told).ToUnixTimeSeconds()}\n");
        Ask();
        Assert.Equal(told, GameApp.ProtectUTCTime);
        game.Platform.Clock.Zone = TimeSpan.FromHours(2);
        Assert.Equal(told.AddHours(2), GameApp.ProtectLocalTime);

        // Too large for a date, not a whole number, and empty: after each of them the time told
        // before still stands.
        foreach (string bad in new[] { "99999999999999999", "12.5", "" })
        {
            Answer(bad);
            Ask();
            Assert.Equal(told, GameApp.ProtectUTCTime);
        }
        game.Platform.Clock.Advance(60);
        Assert.Equal(told.AddSeconds(60), GameApp.ProtectUTCTime);

        Answer($"{new DateTimeOffset(told).ToUnixTimeSeconds()}");
        var onItsWay = new TaskCompletionSource();
        // Keeps the answer back until the task is completed, so that time can pass during the
        // request.
        game.Platform.Http.Delay = _ => onItsWay.Task;
        double asked = game.Platform.Clock.RealTime;
        Task late = GameApp.GetServerTime();
        game.Platform.Clock.Advance(4);
        onItsWay.SetResult();
        game.RunUntil(() => late.IsCompleted, seconds: 1);
        // The answer counts from the moment of asking. Counted from its arrival, the clock would
        // be at least 4 seconds behind.
        Assert.Equal(told.AddSeconds(game.Platform.Clock.RealTime - asked), GameApp.ProtectUTCTime, TimeSpan.FromMilliseconds(1));

        void Answer(string body) => game.Platform.Http.Answers["https://backend/api/time"] = _ => new(200, [], System.Text.Encoding.UTF8.GetBytes(body));
        // Blocks until the request is over, which is why the late answer above needs a task of its
        // own.
        void Ask() => GameApp.GetServerTime().GetAwaiter().GetResult();
    });

    [Fact]
    public void After_a_pause_the_clock_stands_still_until_the_backend_has_answered() => Fresh.Game(static game =>
    {
        DateTime shown = default;
        PlainApp.Server = "https://backend";
        game.Platform.Http.Answers["https://backend/api/time"] = _ =>
        {
            // Noted while the backend is being asked, before its answer can change anything.
            shown = GameApp.ProtectUTCTime;
            return new(200, [], "1893456000"u8.ToArray());   // 2030
        };
        PlainApp.Start(game);

        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        DateTime atPause = GameApp.ProtectUTCTime;
        game.Platform.Clock.Advance(3600);
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Frame();
        // An hour has passed, yet the time shown while asking is still that of the pause, not an
        // hour later.
        Assert.Equal(atPause, shown);
        Assert.Equal(new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc), GameApp.ProtectUTCTime);
    });
}
