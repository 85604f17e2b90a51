/*
 * Checks how hearts are spent, bought, made endless and given back by time. The number missing
 * from 100 follows from the seconds left on one local countdown, a heart for each 90 seconds
 * begun. Load publishes the settings, starts the countdowns and then loads the hearts; Sleep and
 * Frames afterwards move the clock and run both managers' updates.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>With 100 hearts, of which one comes back every 90 seconds.</summary>
public class HeartManagerTests
{
    const string Full = "HeartFullCountdown";

    /// <param name="stored">What the save holds; null for a new player.</param>
    /// <param name="full">Seconds until all would have been back; 0 when that time is over.</param>
    static void Load(int? stored = null, int full = 0)
    {
        // Five price steps of 1 to 5 diamonds, each for 100 hearts.
        TestBoard.Publish(new HeartConfig { priceGroup = [.. Enumerable.Range(1, 5).Select(static step => new HeartConfig.HeartPrice { price = step, count = 100 })] });
        TestBoard.Publish(new EnergyABTestConfig());
        TestBoard.Publish(new ABTestSettingData());
        TestBoard.Publish(new MergeAppSettingData { infiniteEnergyDuration = 60 });
        if (stored != null)
            DB.SetInt("HeartCount", stored.Value);
        // The countdowns have to be running before LoadHeart, which works out from them what came
        // back during the pause.
        var countdowns = new CountDownManager();
        countdowns.Load();
        countdowns.StartWork();
        if (full > 0)
            countdowns.StartCountDown(Full, full, CountDownManager.CountDownType.Local);
        HeartManager.LoadHeart();
    }

    /// <summary>Lets time pass in one jump, as while the machine sleeps.</summary>
    static void Sleep(TestGame game, float seconds)
    {
        // Frames run before the jump so that earlier changes are taken in at the old time, and
        // after it so that the managers notice the new one.
        Frames(game);
        game.Platform.Clock.Advance(seconds);
        Frames(game);
    }

    static void Frames(TestGame game)
    {
        for (int i = 0; i < 3; i++)
        {
            game.Frame();
            HeartManager.Update();
            CountDownManager.Instance!.Update();
        }
    }

    /// <summary>
    /// 1000 seconds are 11.1 steps of 90, so 12 hearts are missing and 88 are there; 8999 seconds
    /// still mean all 100. 6000 is more than the 5400 that 60 missing hearts take, and gives a full
    /// 100. What lies above the cap, as 130, is kept.
    /// </summary>
    [Theory]
    [InlineData(40, 1000, 88)]
    [InlineData(40, 6000, 100)]
    [InlineData(40, 0, 100)]
    [InlineData(0, 8999, 0)]
    [InlineData(130, 0, 130)]
    public void What_is_there_after_a_pause(int stored, int full, int expected) => Fresh.Game((stored, full, expected), static (game, row) =>
    {
        Load(row.stored, row.full);
        Frames(game);
        Assert.Equal((row.expected, row.expected - row.stored), (HeartManager.heartCount, HeartManager.TotalGetEnergy));
        Assert.Equal(row.expected < 100, CountDownManager.Instance!.HasCountDown(Full, CountDownManager.CountDownType.Local));
    });

    [Fact]
    public void It_comes_back_one_by_one_and_after_a_sleep_all_that_is_due() => Fresh.Game(static game =>
    {
        Load();
        HeartManager.UseHeart("Test", 10, refresh: true);
        // Using 10 starts 900 seconds. After 89 there are 811 left, still 10 steps begun; one
        // second more completes a heart. After 681 in all, 219 are left, which is 3 missing and 97
        // there.
        foreach ((float seconds, int expected) in (ReadOnlySpan<(float, int)>)[(89, 90), (1, 91), (91, 92), (500, 97), (100000, 100), (1000, 100)])
        {
            Sleep(game, seconds);
            Assert.Equal(expected, HeartManager.heartCount);
        }
    });

    [Fact]
    public void Going_above_the_cap_and_below_it_in_one_frame_fills_nothing_up() => Fresh.Game(static game =>
    {
        Load();
        HeartManager.UseHeart("Test", 10, refresh: false);
        Frames(game);
        // 90 + 50 - 60 is 80. The count passes the cap between two updates, and the reload shows
        // whether the countdown fits the 20 now missing; with none running, loading would give
        // 100.
        HeartManager.AddHeart(50, "Test", refresh: false);
        HeartManager.UseHeart("Test", 60, refresh: false);
        Frames(game);
        HeartManager.Save();
        HeartManager.LoadHeart();
        Assert.Equal(80, HeartManager.heartCount);
    });

    [Fact]
    public void Infinite_energy_costs_nothing_and_adds_up() => Fresh.Game(static game =>
    {
        Load();
        HeartManager.StartInfiniteEnergy();
        HeartManager.StartInfiniteEnergy();
        // Two starts of 60 seconds make 120, so it holds at 110 and is over at 121.
        Sleep(game, 110);
        Assert.True(HeartManager.CanUseHeart(1000));
        HeartManager.UseHeart("Test", 1000, refresh: false);
        Assert.Equal((100, 0), (HeartManager.heartCount, HeartManager.TotalSpendEnergy));
        Sleep(game, 11);
        Assert.False(HeartManager.CanUseHeart(1000));
    });

    [Fact]
    public void Refills_get_dearer_until_the_next_day() => Fresh.Game(static _ =>
    {
        Load();
        // Two refills are free, then the price climbs through the five steps and stays at the
        // last.
        foreach (int price in (ReadOnlySpan<int>)[0, 0, 1, 2, 3, 4, 5, 5])
        {
            Assert.Equal(price, HeartManager.GetBuyPrice());
            HeartManager.OnBuyHeart();
        }
        HeartManager.PerDayLogic();
        // The new day begins at the first paid step, not with free refills again.
        Assert.Equal(1, HeartManager.GetBuyPrice());
    });

    [Theory]
    [InlineData(40, 1000, 1000)]
    [InlineData(100, 0, 0)]
    [InlineData(130, 0, 0)]
    public void The_time_until_all_are_back_is_known(int stored, int full, int seconds) => Fresh.Game((stored, full, seconds), static (game, expected) =>
    {
        Load(expected.stored, expected.full);
        // One second of tolerance, since the clock may have moved on since Load.
        Assert.InRange(HeartManager.GetFullHeartTime(), Math.Max(0, expected.seconds - 1), expected.seconds);
    });
}
