/*
 * Checks how CountDownManager ends, stores, restores and prints its countdowns. Loaded makes a
 * manager, loads the stored countdowns and starts its work; Run then plays frames and updates the
 * manager by hand. Run reaches it through CountDownManager.Instance, so a manager must have been
 * constructed first. A countdown is known by its key and its type together, and its end time is
 * kept as ticks in DB under Key.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.CountDownManager.CountDownType;

namespace Pebblewick.Tests;

public class CountDownManagerTests
{
    const string Key = "CountDownString";

    static CountDownManager Loaded()
    {
        var manager = new CountDownManager();
        manager.Load();
        manager.StartWork();
        return manager;
    }

    static void Run(TestGame game, float seconds)
    {
        // The end is fixed before the first frame, so the last frame may pass it by a part of a
        // frame.
        for (float end = Time.Now + seconds; Time.Now < end;)
        {
            game.Frame();
            CountDownManager.Instance!.Update();
        }
    }

    [Fact]
    public void A_countdown_ends_once_and_is_gone_even_when_its_end_starts_it_again() => Fresh.Game(static game =>
    {
        CountDownManager manager = Loaded();
        int ends = 0;
        // This handler throws to show that one broken end is logged as a single error and doesn't
        // keep the other countdown from ending.
        manager.OnComplete("Heart", Local, () => throw new InvalidOperationException("broken"));
        manager.OnComplete("Shop", Local, () =>
        {
            ends++;
            // The start is accepted inside the handler, yet the countdown is gone afterwards: 3.9
            // seconds pass in all, and ends is still 1.
            Assert.True(manager.StartCountDown("Shop", 1, Local));
        });
        Assert.True(manager.StartCountDown("Heart", 1, Local) && manager.StartCountDown("Shop", 1, Local) && manager.StartCountDown("Shop", 9, LocalUTC));
        Run(game, .9f);
        Assert.True(manager.HasCountDown("Shop", Local));
        Run(game, 3);
        Assert.Equal((1, false, false, true), (ends, manager.HasCountDown("Heart", Local), manager.HasCountDown("Shop", Local), manager.HasCountDown("Shop", LocalUTC)));
        Assert.Single(game.ErrorLines);
        // A start outside the handler works again and meets the same handler, which brings ends to
        // 2.
        manager.StartCountDown("Shop", .5, Local);
        Run(game, 1);
        Assert.Equal(2, ends);
    });

    [Fact]
    public void What_runs_is_stored_at_most_once_a_second_and_goes_on_in_the_next_run() => Fresh.Game(static game =>
    {
        CountDownManager manager = Loaded();
        // Two seconds without a change make sure that the next change may be stored at once.
        Run(game, 2);
        long heart = GameApp.ProtectLocalTime.AddSeconds(60).Ticks;
        manager.StartCountDown("Heart", 60, Local);
        Run(game, .1f);
        string stored = DB.GetString(Key);
        long shop = GameApp.ProtectUTCTime.AddSeconds(30).Ticks;
        manager.StartCountDown("Shop", 30, LocalUTC);
        Run(game, .5f);
        // Shop started about half a second after the last store, so the stored text must still be
        // the old one; a second later both are in it.
        Assert.Equal(stored, DB.GetString(Key));
        Run(game, 1);
        Assert.Equal($$"""{"values":[{"key":"Heart","endTime":{{heart}},"type":0,"isWaitTime":true},{"key":"Shop","endTime":{{shop}},"type":1,"isWaitTime":true}]}""", DB.GetString(Key));

        game.Platform.Clock.Advance(40);
        manager.Load();
        Assert.Equal((true, false), (manager.HasCountDown("Heart", Local), manager.HasCountDown("Shop", LocalUTC)));
        // About 1.6 seconds of frames and 40 of the clock are gone from 60, which leaves about
        // 18.4. Shop had 30 and is over.
        Assert.InRange(manager.GetCountDownTimeSpan("Heart", Local).TotalSeconds, 18, 19);
        manager.RemoveCountDown("Heart", Local);
        // A start in the same frame as the removal doesn't bring the countdown back, so what is
        // stored ends up empty.
        manager.StartCountDown("Heart", 60, Local);
        Run(game, 2);
        Assert.Equal("""{"values":[]}""", DB.GetString(Key));
    });

    [Fact]
    public void Before_it_has_loaded_nothing_starts_and_old_countdowns_move_over_when_it_does() => Fresh.Game(static game =>
    {
        // The old place is Preferences, and this record has no isWaitTime. Load must accept it,
        // write it to DB and delete it from Preferences.
        Preferences.Set(Key, $$"""{"values":[{"key":"Old","endTime":{{GameApp.ProtectUTCTime.AddHours(1).Ticks}},"type":1}]}""");
        var manager = new CountDownManager();
        // An underscore in the key is refused with an exception even before loading, while a valid
        // key just gets false.
        Assert.Throws<ArgumentException>(() => manager.StartCountDown("a_b", 1, Local));
        Assert.False(manager.StartCountDown("Heart", 1, Local) || manager.HasCountDown("Heart", Local));
        Assert.Equal(TimeSpan.MinValue, manager.GetCountDownTimeSpan("Heart", Local));
        Assert.Equal("重复的单例：CountDownManager", Assert.Throws<InvalidOperationException>(() => new CountDownManager()).Message);
        manager.Load();
        Assert.True(manager.HasCountDown("Old", LocalUTC) && DB.HasKey(Key));
        Assert.False(Preferences.Has(Key));
    });

    [Fact]
    public void What_remains_is_told_in_its_two_largest_units() => Fresh.Game(static game =>
    {
        CountDownManager manager = Loaded();
        Assert.Equal("00:00:00", manager.GetCountDownStandardStr("Heart", Local));
        // No frame runs between start and reading, so the whole duration remains. For example,
        // 191,400 seconds are 2 days, 5 hours and 10 minutes, and the minutes are dropped; 7.9
        // seconds are cut to 7, not rounded. The two forms differ only at three full days.
        foreach ((double seconds, string standard, string extended) in new[]
        {
            (259_200, "3d 0h", "3"), (191_400, "2d 5h", "2d 5h"), (86_400, "1d 0h", "1d 0h"), (11_040, "3h 4m", "3h 4m"), (3_567, "59:27", "59:27"), (7.9, "00:07", "00:07"),
        })
        {
            manager.StartCountDown("Heart", seconds, Local);
            Assert.Equal((standard, extended), (manager.GetCountDownStandardStr("Heart", Local), manager.GetCountDownExtendStr("Heart", Local)));
        }
    });
}
