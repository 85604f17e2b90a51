/*
 * Plays local rankings from opening to payout against a simulated clock, disk and windows. Two
 * tests hand a table of their own to LocalRankingManager.FindOpening; the others run inside
 * Fresh.Game and share LocalUser.Current, LocalRankingSettingData.Instance and the game's clock.
 * Tests of score, place and time mostly begin with Start, which installs a tiny table of round
 * numbers, and use Restart to load the saved state into a new manager. Tests of windows mostly
 * begin with Enter, which takes the shipped content, and may let TapUntil press the buttons. Both
 * set-ups log in first, then change table and level, then enter the village.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.AllLocalRankingManager;
using static Pebblewick.LocalRankingSettingData;

namespace Pebblewick.Tests.Rankings;

public class LocalRankingTests
{
    /// <summary>A Monday, at nine in the morning.</summary>
    static readonly DateTime s_monday = new(2027, 1, 4, 9, 0, 0);

    /// <summary>
    /// In seconds, which is what Clock.Advance takes. A test begins on Monday at nine, so a ranking
    /// that opened at midnight is already nine hours old.
    /// </summary>
    const double Hour = 3600, Day = 24 * Hour;

    /// <summary>
    /// Called only after EnterVillage, when the managers exist.
    /// </summary>
    static LocalRankingManager Of(EActivityType type) => AllLocalRankingManager.Instance!.GetLocalRankingManager(type);

    /// <summary>
    /// Sorted by id because the order of Users can change with the places. In the results the
    /// player comes first, with id 0, and the others follow.
    /// </summary>
    static int[] Scores(LocalRankingManager ranking) => [.. ranking.Users.OrderBy(static user => user.id).Select(static user => user.score)];
    static int[] Places(LocalRankingManager ranking) => [.. ranking.Users.OrderBy(static user => user.id).Select(static user => user.ranking)];

    /// <summary>
    /// Both duration and threshold count hours. The threshold is the time that must be left for
    /// joining: with 48 and 12, nobody can join from hour 36 on, while 0 keeps the ranking open to
    /// newcomers until its end.
    /// </summary>
    static RankingSkinConfig Skin(string id, EActivityType type, DayOfWeek day, int hours, int threshold = 0, int level = 1) =>
        new() { id = id, activityType = type, openDayOfWeek = day, duration = hours, openThreshold = threshold, openLevel = level, rankingType = Levels(2, 100) };

    /// <summary>Levels on which the first place brings two diamonds, and the second one.</summary>
    static RankingTypeConfig Levels(int count, int score) => new()
    {
        levelCount = count,
        levelConfigs = [.. Enumerable.Repeat(new LevelConfig
        {
            score = score, durationMin = 60, robotWeightList = new() { weightDatas = [new() { level = 1, percent = 1 }] }, rewardList = [Diamonds(2), Diamonds(1)],
        }, count)],
    };

    /// <summary>
    /// The count is what the tests later read from LocalUser.Current.Diamond, so a first place on
    /// both levels adds up to 2 + 2 = 4.
    /// </summary>
    static MergeRewards Diamonds(int count) => new() { mergeRewards = [new() { type = MergeReward.RewardType.Diamond, count = count }] };

    /// <summary>A player in the village while one ranking runs, in which all others get 10 points every ten minutes.</summary>
    static LocalRankingManager Start(TestGame game, EActivityType type, DayOfWeek day = DayOfWeek.Monday)
    {
        // Login has to come before the table is filled, because it takes the rankings away.
        game.Login();
        LocalRankingSettingData table = LocalRankingSettingData.Instance;
        // Two levels of 100 points with no limit on joining. From Monday midnight the 48 hours
        // reach to the start of Wednesday.
        table.rankingSkins = [Skin(type + "_Test", type, day, 48)];
        // Minimum and maximum are equal throughout, which takes chance out of the scores: after 41
        // minutes each opponent has exactly 40 points.
        table.robots = [new() { id = 1, intervalFirstMin = 600, intervalFirstMax = 600, scoreFirstMin = 10, scoreFirstMax = 10, intervalMin = 10, intervalMax = 10, scoreMin = 10, scoreMax = 10 }];
        table.closeRobotRush = true;
        LocalUser.Current.MergeLevel = 20;
        game.EnterVillage();
        // The opening happens while the game runs, not within EnterVillage, so the manager is
        // handed out only once it is active.
        game.RunUntil(() => Of(type).IsActive);
        return Of(type);
    }

    /// <summary>The next start of the game, without what only lives in memory.</summary>
    static LocalRankingManager Restart(TestGame game, LocalRankingManager ranking)
    {
        // Saving first is what lets the new manager find the state, since it shares no memory with
        // the old one.
        ranking.SaveUserData();
        // The old manager lives on in this process. If it kept listening, what the player does
        // later could score in both.
        ranking.CurrentRankingScore?.RemoveListener();
        var next = new LocalRankingManager(ranking.ActivityType);
        // Stops on either outcome: the ranking is active again, or the loaded data says that none
        // is running. Waiting for IsActive alone would never end for a ranking that is over.
        game.RunUntil(() =>
        {
            next.Update();
            return next.IsActive || !next.CurrentData.hasActive;
        });
        return next;
    }

    /// <summary>
    /// The hours count from Monday at nine, so "35 - 9" means hour 35 after midnight. Ranking A
    /// lasts 48 hours and closes to newcomers 12 hours before its end: hour 35 still finds it, hour
    /// 36 finds nothing, and at hour 48 Wednesday begins and B opens. Level 4 is below the level 5
    /// that A asks for.
    /// </summary>
    [Theory]
    [InlineData(0, 20, "A")]        // Monday, where it began at midnight
    [InlineData(35 - 9, 20, "A")]
    [InlineData(36 - 9, 20, null)]  // too late to join
    [InlineData(48 - 9, 20, "B")]
    [InlineData(0, 4, null)]
    [InlineData(-24, 20, "Late")]   // Sunday belongs to a ranking of Saturday
    public void Rankings_open_on_their_weekday(int hours, int level, string? id)
    {
        // "Other" is open on Monday too and has no level to speak of, but is of another format. It
        // must never be the answer, not even where A is refused.
        var table = new LocalRankingSettingData
        {
            rankingSkins =
            [
                Skin("A", EActivityType.A1, DayOfWeek.Monday, 48, threshold: 12, level: 5),
                Skin("Other", EActivityType.B1, DayOfWeek.Monday, 48),
                Skin("B", EActivityType.A1, DayOfWeek.Wednesday, 24),
                Skin("Late", EActivityType.A1, DayOfWeek.Saturday, 48),
            ],
        };
        // Null when nothing is open, which the ?. passes on to be compared with the null of the
        // inline data.
        Assert.Equal(id, LocalRankingManager.FindOpening(table, EActivityType.A1, level, s_monday.AddHours(hours))?.Skin.id);
    }

    [Fact]
    public void Two_of_a_format_take_turns_by_the_week()
    {
        // Each lasts 168 hours, a full week, so both fit on any day and only the turn decides
        // between them.
        var table = new LocalRankingSettingData { rankingSkins = [Skin("A", EActivityType.A1, DayOfWeek.Monday, 168), Skin("B", EActivityType.A1, DayOfWeek.Monday, 168)] };
        // Four weeks from a Monday, one question a day. The .Value throws if a single day has no
        // ranking, so the test also proves that there is no gap.
        string[] days = [.. Enumerable.Range(0, 28).Select(day => LocalRankingManager.FindOpening(table, EActivityType.A1, 1, s_monday.AddDays(day))!.Value.Skin.id)];
        // Within each of the four weeks the answer has to stay the same; days 0, 7, 14 and 21 then
        // stand for their weeks and must alternate.
        Assert.Equal(4, days.Chunk(7).Count(static week => week.Distinct().Count() == 1));
        Assert.Equal([days[0], days[7]], [days[14], days[21]]);
        Assert.NotEqual(days[0], days[7]);
    }

    [Fact]
    public void A_ranking_alone_is_won_level_by_level_and_ends_once() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.A1);
        LocalUser.Current.Diamond = 0;
        // 60 of 100 points bring nothing yet. The second 60 make 120, of which the level keeps
        // 100.
        ranking.AddScore(60);
        Assert.False(ranking.TakeReward());
        ranking.AddScore(60);
        Assert.Equal([100], Scores(ranking));
        ranking = Restart(game, ranking);   // closed before the reward was seen
        // The win survives the restart and can be taken once. Taking it moves on to level 1,
        // counted from 0, with the score back at 0.
        Assert.True(ranking.TakeReward());
        Assert.False(ranking.TakeReward());
        Assert.Equal((2, 1, 0), (LocalUser.Current.Diamond, ranking.GetCurrentLevel(), ranking.GetSelf()!.score));
        ranking.AddScore(100);
        Assert.True(ranking.TakeReward());
        Assert.True(ranking.IsUserWinAll());
        // Both levels are won, so further points must neither count nor pay: the diamonds stay at
        // 2 + 2.
        ranking.AddScore(100);
        Assert.False(ranking.TakeReward());
        Assert.Equal(4, LocalUser.Current.Diamond);

        // 9 + 39 hours make the 48 of the ranking. Stopping ten seconds short leaves room for the
        // time that Restart itself uses, and the next ten seconds go over the end.
        game.Platform.Clock.Advance(39 * Hour - 10);
        ranking = Restart(game, ranking);
        Assert.True(ranking.IsActive);
        game.Platform.Clock.Advance(10);
        ranking.Update();
        Assert.False(ranking.IsActive);
        // From the start of Wednesday, five days lead to the next Monday, when the same skin opens
        // again. It must begin at level 0 and count as the second time.
        game.Platform.Clock.Advance(5 * Day);
        game.RunUntil(() =>
        {
            ranking.Update();
            return ranking.IsActive;
        });
        Assert.Equal((0, 2), (ranking.GetCurrentLevel(), ranking.CurrentData.activeTimes));
    });

    [Fact]
    public void The_day_on_which_daylight_saving_ends_is_played_to_its_end() => Fresh.Game(static game =>
    {
        game.Platform.Clock.HasDaylightSaving = true;
        // The clock is set before Start, so that the ranking of Saturday opens under the changed
        // time.
        game.Platform.Clock.UtcNow = game.Platform.Clock.ToUtc(new(2027, 10, 30, 12, 0, 0));   // the day before
        LocalRankingManager ranking = Start(game, EActivityType.A1, DayOfWeek.Saturday);
        // From Saturday noon to the end of Sunday are 36 hours on the dial, but the hour that
        // comes twice makes it 37. Rounding hides the seconds that the start has taken.
        Assert.Equal(37, Math.Round(ranking.GetLeftTime().TotalHours));
    });

    [Theory]
    [InlineData(11, 99, false, 0)]
    [InlineData(11, 100, false, 2)]
    [InlineData(22, 100, true, 0)]   // others had taken all places that bring something
    public void Who_has_won_is_paid_once_after_the_end_and_nobody_else(int format, int points, bool isLate, int diamonds) => Fresh.Game((format, points, isLate, diamonds), static (game, it) =>
    {
        // One ranking serves three cases: 99 points just miss the level, 100 reach it, and 100
        // after four others have finished come too late, since only two places pay.
        LocalRankingManager ranking = Start(game, (EActivityType)it.format);
        LocalUser.Current.Diamond = 0;
        // The flag is part of the loop condition, so the loop runs four times or not at all.
        for (int i = 0; it.isLate && i < 4; i++)
            ranking.DebugRobotWin();
        ranking.AddScore(it.points);
        game.Platform.Clock.Advance(3 * Day);
        ranking = Restart(game, ranking);
        // After its end a ranking stays active only for a reward that is still to be taken.
        // Without one, the restart closes it at once.
        Assert.Equal(it.diamonds > 0, ranking.IsActive);
        Assert.Equal(it.diamonds > 0, ranking.TakeReward());
        Assert.False(ranking.TakeReward());
        // Loads once more after the payout, to prove that the taken reward was saved and isn't
        // offered a second time.
        ranking = Restart(game, ranking);
        Assert.False(ranking.IsActive);
        Assert.Equal(it.diamonds, LocalUser.Current.Diamond);
    });

    /// <summary>The window of what he has won can't come before the end, since another one is open.</summary>
    [Theory]
    [InlineData(11, false)]
    [InlineData(11, true)]
    [InlineData(12, false)]
    [InlineData(21, true)]
    public void A_win_that_was_not_seen_before_the_end_is_shown_and_paid(int format, bool isKilled)
    {
        // Filled by the first game and read by the second. The lambdas are static and can't
        // capture it, so it travels in the argument.
        Dictionary<string, byte[]> disk = [];
        Fresh.Game((format, isKilled, disk), static (game, it) =>
        {
            LocalRankingManager ranking = Start(game, (EActivityType)it.format);
            game.AnswerAll();
            LocalUser.Current.Diamond = 0;
            // An open window of settings keeps the window of the win from coming up, so the reward
            // stays untaken while the clock runs past the end.
            Windows.Pop<UISetting>();
            ranking.AddScore(100);
            game.Seconds(5);
            if (it.isKilled)
            {
                // Nothing calls SaveUserData here: the copy holds what the game has written by
                // itself in these five seconds, as after a sudden kill.
                game.Platform.Data.CopyTo(it.disk);
                return;
            }
            game.Platform.Clock.Advance(3 * Day);
            game.Seconds(3);
            // Still active three days later because the win hasn't been paid. Back then closes the
            // settings and clears the way for its window.
            Assert.True(ranking.IsActive);
            game.Back();
            SeePaid(game, ranking);
        });
        if (isKilled)
        {
            Fresh.Game((format, disk), static (game, it) =>
            {
                // The disk has to be in place before Start logs in. On Thursday the skin of Monday
                // can't open anew, so the ranking for which Start waits can only be the saved one.
                game.Platform.Data.CopyFrom(it.disk);
                game.Platform.Clock.Advance(3 * Day);
                SeePaid(game, Start(game, (EActivityType)it.format));
            });
        }
    }

    /// <summary>Whatever is on the disk when the game is killed has the win or what it brought, and never both.</summary>
    static void SeePaid(TestGame game, LocalRankingManager ranking)
    {
        // Collects the distinct pairs of diamonds and open win over 40 samples, half a second
        // apart. A pair such as (2, true) would pay again after a kill, and (0, false) would lose
        // the win.
        HashSet<(int Diamonds, bool IsOpen)> saved = [];
        for (int i = 0; i < 40; i++)
        {
            game.AnswerPop();
            game.Seconds(.5f);
            // Reads the bytes on the disk rather than the live objects, which may already be ahead
            // of them. Diamonds and ranking come from the same save and so belong to the same
            // moment.
            byte[] save = game.Platform.Data.Read("save");
            var record = GameSerialization.FromEngineJson<LocalRankingUserData>(DB.ReadFromRaw(save, $"LocalRankingUserData{ranking.ActivityType}", ""))!;
            saved.Add((DB.ReadFromRaw(save, "UserDiamond", 0), record is { hasActive: true, currentLevel: 0 }));
        }
        // Both states must have been seen, not just the last one: the first sample has to fall
        // before the payout.
        Assert.Equal([(0, true), (2, false)], saved.Order());
        Assert.Equal((2, false), (LocalUser.Current.Diamond, ranking.IsActive));
        Assert.Null(Windows.CurrentPop);
    }

    [Fact]
    public void The_others_go_on_while_the_game_is_closed_and_take_the_places() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B2);
        ranking.AddScore(35);
        // 41 minutes give four steps of ten points, with a minute to spare before the fifth. The
        // player's 35 then lie behind four times 40.
        game.Platform.Clock.Advance(41 * 60);
        ranking = Restart(game, ranking);
        Assert.Equal([35, 40, 40, 40, 40], Scores(ranking));
        Assert.Equal([5, 1, 2, 3, 4], Places(ranking));
        // 35 + 65 reach 100 before any opponent does. Two hours later they have enough points as
        // well, but who arrived first keeps the place.
        ranking.AddScore(65);
        Assert.Equal(1, ranking.Place);
        Assert.False(ranking.IsRobotWin());
        game.Platform.Clock.Advance(2 * Hour);
        ranking.UpdateRobot();
        Assert.Equal([1, 2, 3, 4, 5], Places(ranking));

        Assert.True(ranking.TakeReward());
        // Taking the reward began the second level. Two hours are worth 120 points to each
        // opponent, so the two paying places are gone before the player scores.
        game.Platform.Clock.Advance(2 * Hour);
        ranking.UpdateRobot();
        Assert.True(ranking.IsRobotWin());
        ranking.AddScore(200);   // all places that bring something are gone
        Assert.False(ranking.TakeReward());
        // True although the second level paid nothing, so this doesn't mean that the player came
        // first everywhere.
        Assert.True(ranking.IsUserWinAll());
    });

    [Fact]
    public void A_lost_level_begins_anew_with_others() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B2);
        string opponent = ranking.Users[1].name;
        // Leaves one paying place, so a single opponent is enough to lose the level. The levels of
        // the test table share this list, and the second one changes with it.
        ranking.Skin!.rankingType.levelConfigs[0].rewardList.RemoveAt(1);
        game.Platform.Clock.Advance(3 * Hour);
        ranking.UpdateRobot();
        Assert.True(ranking.IsRobotWin());
        // A lost level is repeated, not skipped: the points return to 0, the level stays, and
        // other opponents take part.
        ranking.DoRobotWin();
        Assert.All(Scores(ranking), static score => Assert.Equal(0, score));
        Assert.Equal(0, ranking.GetCurrentLevel());
        Assert.NotEqual(opponent, ranking.Users[1].name);
    });

    [Fact]
    public void A_round_with_a_time_waits_for_the_player_at_both_ends() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B3);
        LocalUser.Current.Diamond = 0;
        // Until DoConfirmStart the round stands still for both sides: an hour brings the opponents
        // nothing, and the player's 10 points are dropped.
        game.Platform.Clock.Advance(Hour);
        ranking.AddScore(10);
        ranking.UpdateRobot();
        Assert.All(Scores(ranking), static score => Assert.Equal(0, score));

        ranking.DoConfirmStart();
        ranking.AddScore(45);
        game.Platform.Clock.Advance(3 * Day);   // far beyond the end of the ranking itself
        ranking = Restart(game, ranking);
        // A round that has run out stays active through the Update calls of Restart, so that the
        // player can still see the result.
        Assert.True(ranking is { IsActive: true, IsRoundTimeout: true });
        ranking.AddScore(500);
        // The 500 points come after the round and don't count. The opponents stopped with it too:
        // three days would have taken them far beyond 50.
        Assert.Equal((45, 50), (ranking.GetSelf()!.score, ranking.Users[0].score));
        Assert.Equal(10, ranking.Place);
        // Place 10 is outside the two that pay. Asking for the reward still settles the round, and
        // the next Update closes the ranking.
        Assert.False(ranking.TakeReward());
        ranking.Update();
        Assert.False(ranking.IsActive);
        Assert.Equal(0, LocalUser.Current.Diamond);
    });

    [Fact]
    public void A_round_ends_with_its_ranking_and_its_result_waits() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B3);
        // 9 + 38.5 hours leave half an hour of the 48, so the round of 60 minutes is cut to 30.
        game.Platform.Clock.Advance(38.5 * Hour);
        ranking.DoConfirmStart();
        Assert.InRange(ranking.GetRoundLeftTime().TotalMinutes, 29, 30);   // a whole round takes an hour
        ranking.AddScore(1000);
        game.Platform.Clock.Advance(Hour);
        ranking = Restart(game, ranking);
        // Ranking and round are both over by now, yet the win is kept until it is taken.
        Assert.True(ranking.TakeReward());
        ranking.Update();
        Assert.False(ranking.IsActive);
    });

    [Fact]
    public void A_clock_that_is_set_back_opens_nothing_twice() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.A1);
        TimeSpan left = ranking.GetLeftTime();
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(3);
        ranking.Update();
        Assert.True(ranking.IsActive);
        // The time left must not grow by the three days that the clock went back. The minute
        // allows for the time that the test itself takes.
        Assert.InRange((left - ranking.GetLeftTime()).TotalSeconds, 0, 60);
        // Three days back and five forward make two days ahead, Wednesday at nine, and the ranking
        // ended at midnight.
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(5);
        ranking.Update();
        Assert.False(ranking.IsActive);
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(2);
        // Changes local time apart from UTC, since weekdays are judged by local time. The ranking
        // that is over must not open again in either way.
        game.Platform.Clock.Zone = TimeSpan.FromHours(-11);
        for (int i = 0; i < 10; i++)
        {
            game.Seconds(1);
            ranking.Update();
        }
        Assert.False(ranking.IsActive);
    });

    [Fact]
    public void Energy_pays_once_in_each_cycle() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.A1);
        LocalRankingSettingData table = LocalRankingSettingData.Instance;
        (table.useEnergy, table.minEnergyScore, table.maxEnergyScore) = (10, 3, 5);
        var source = new RankingScoreUseEnergy(ranking);
        // Made into an array at once, since each call moves the cycle on. A lazy sequence would
        // spend the energy anew in each check below.
        int[] paid = [.. Enumerable.Range(0, 1000).Select(_ => source.GetScoreByEnergy(1))];
        Assert.Equal([0, 3, 4, 5], paid.Distinct().Order());
        // Of a cycle that the last spend opens, the first energy may pay already.
        Assert.InRange(paid.Count(static score => score > 0), 99, 101);
        // The paying energy must not sit at a fixed spot. Its position within the ten is taken as
        // index modulo 10, and more than five different ones have to occur.
        Assert.True(paid.Select(static (score, at) => (score, at)).Where(static spend => spend.score > 0).Select(static spend => spend.at % 10).Distinct().Count() > 5);
    });

    [Fact]
    public void One_order_at_a_time_bears_the_sign() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.A1);
        LocalRankingSettingData.Instance.taskScore = 10;
        var source = new RankingScoreFinishTask(ranking);
        // The manager's own list, so what is cleared or added here is what the source chooses
        // from.
        List<MergeTask.TaskItem> orders = MergeTaskManager.Instance!.currentTasks;
        orders.Clear();
        source.RefreshTask();
        Assert.Null(source.TaskItem);
        for (int id = 1; id <= 3; id++)
            orders.Add(new() { id = id, type = MergeTask.TaskType.Main });
        // Neither this order nor the next may bear the sign: one is of another type, the other
        // asks for level 99 while the player has 20.
        orders.Add(new() { id = 4, type = MergeTask.TaskType.MapMission });
        orders.Add(new() { id = 5, type = MergeTask.TaskType.Main, level = 99 });
        source.RefreshTask();
        // Twenty rounds, because the choice may differ each time. Finishing another order leaves
        // the sign alone; finishing the marked one must move it, even though the list still
        // contains that order.
        for (int i = 1; i <= 20; i++)
        {
            MergeTask.TaskItem marked = source.TaskItem!;
            Assert.InRange(marked.id, 1, 3);
            MergeTask.TaskItem other = orders.Find(order => order != marked)!;
            source.OnTaskFinish(other);
            Assert.Same(marked, source.TaskItem);
            source.OnTaskFinish(marked);   // still listed
            Assert.NotSame(marked, source.TaskItem);
        }
        // From here the source hears of finished orders through the manager and no longer by a
        // direct call.
        source.AddListener();
        MergeTask.TaskItem gone = source.TaskItem!;
        MergeTaskManager.Instance.FinishTask(gone);   // it has paid for another ranking
        Assert.NotSame(gone, source.TaskItem);
        source.RemoveListener();
        // Twenty marked orders at 10 points would make 200, but the level holds no more than 100.
        Assert.Equal(100, ranking.GetSelf()!.score);
    });

    /// <summary>As players have it; the login of tests takes the rankings away.</summary>
    static List<RankingSkinConfig> ContentOf(EActivityType format) =>
        GameSerialization.FromEngineJson<LocalRankingSettingData>(GameBundleManager.GetAsset<TextAsset>(nameof(LocalRankingSettingData))!.Text)!.rankingSkins.FindAll(skin => skin.activityType == format);

    /// <summary>A player in the village to whom this ranking opens today.</summary>
    static LocalRankingManager Enter(TestGame game, EActivityType format)
    {
        game.Login();
        // Parsed anew from the asset on each call, so the changes to the first skin below don't
        // leak into what ContentOf returns later.
        LocalRankingSettingData.Instance.rankingSkins = ContentOf(format);
        RankingSkinConfig skin = LocalRankingSettingData.Instance.rankingSkins[0];
        (skin.openDayOfWeek, skin.openLevel) = (DayOfWeek.Monday, 20);
        LocalUser.Current.MergeLevel = 20;
        game.EnterVillage();
        // Unlike Start, this doesn't wait for the opening; the callers do, by the window or the
        // state they need.
        return Of(format);
    }

    /// <summary>Answers all that opens by itself, as a player who taps on the main button of each window.</summary>
    static void TapUntil(TestGame game, Func<bool> done)
    {
        // Gives up after 40 rounds of two seconds. The condition is checked before each tap, so a
        // window that fulfils it is left open for the caller.
        for (int i = 0; i < 40 && !done(); i++)
        {
            string? button = Windows.CurrentPop switch
            {
                LocalRankingNotice notice => notice.Name + "/BtnOK",
                UILocalRankingA2 => "UILocalRankingA2/BtnClaim",
                UILocalRankingB3 => Aim.At("UILocalRankingB3/BtnFinish").Count > 0 ? "UILocalRankingB3/BtnFinish" : "UILocalRankingB3/ButtonClose",
                UINewItem => "UINewItem/Board",
                _ => null,
            };
            // A window without a known button, or whose button isn't shown yet, just gets two more
            // seconds.
            if (button != null && Aim.At(button) is [var shown, ..])
                shown.Get<Button>()!.Click();
            game.Seconds(2);
        }
        // On failure the message names the window on which it got stuck and the errors logged so
        // far.
        Assert.True(done(), $"{Windows.CurrentPop?.Name}\n{string.Join('\n', game.ErrorLines)}");
    }

    [Theory]
    [InlineData(11)]
    [InlineData(12)]
    [InlineData(21)]
    [InlineData(22)]
    [InlineData(23)]
    public void The_windows_lead_from_one_level_to_the_next(int format) => Fresh.Game(format, static (game, format) =>
    {
        LocalRankingManager ranking = Enter(game, (EActivityType)format);
        TapUntil(game, () => ranking is { IsActive: true, HasConfirmStart: true, CurrentData.hasPopUpStart: true });
        game.Seconds(4);   // the rules of the race come by themselves
        for (int i = 0; i < 5 && Windows.CurrentPop != null; i++)
        {
            game.Back();
            game.Seconds(2);
        }
        Assert.Null(Windows.CurrentPop);
        int diamonds = LocalUser.Current.Diamond, energy = HeartManager.heartCount;
        ranking.AddScore(1000);
        // Long enough for the timed round of the shipped content to run out, so that this format
        // also comes to its result.
        game.Platform.Clock.Advance(13 * Hour);
        TapUntil(game, () => ranking.GetCurrentLevel() == 1 && Windows.CurrentPop is not UINewItem);
        // Either one will do, because the shipped content decides what the level pays.
        Assert.True(LocalUser.Current.Diamond > diamonds || HeartManager.heartCount > energy);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_sign_leaves_its_order_when_the_ranking_ends() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.A1);
        game.RunUntil(() => ranking.IsActive);
        game.AnswerAll();
        game.OpenBoard();
        game.RunUntil(static () => SceneObject.FindActive("OrderSign") != null, 2);
        ranking.Finish();
        game.RunUntil(static () => SceneObject.FindActive("OrderSign") == null, 2);
    });

    [Fact]
    public void All_introduce_themselves_once_on_each_level() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.B2);
        game.RunUntil(() => ranking.IsActive);
        // Marks the rules as shown, so that their window doesn't come between the measurements.
        ranking.CurrentData.hasPopHelp = true;
        TapUntil(game, static () => Windows.CurrentPop is UILocalRankingB2);
        ranking.DoRobotWin();
        // Size 0 in the first frame means that the face is about to grow, size 1 that it is simply
        // there. DoRobotWin begins the level anew, and with it the introduction.
        Assert.Equal(0, SizeAtFirst());
        Assert.Equal(1, SizeAtFirst());
        ranking.DoRobotWin();
        Assert.Equal(0, SizeAtFirst());
        Assert.Empty(game.ErrorLines);

        float SizeAtFirst()
        {
            // Closes and reopens the page, then measures after a single frame, before the growing
            // has got anywhere. Two seconds later the face has full size in both cases.
            Windows.ClosePop();
            game.Seconds(1);
            ranking.UI.ShowUI();
            game.Frame();
            SceneObject face = Windows.Get<UILocalRankingB2>().transform.Object.Find("Lane1")!.Find("Face")!;
            float size = face.Transform.LocalScale.X;
            game.Seconds(2);
            Assert.Equal(1, face.Transform.LocalScale.X, .01);
            return size;
        }
    });

    [Fact]
    public void A_result_taken_a_week_late_leads_into_the_next_ranking_once() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.B3);
        TapUntil(game, () => ranking is { IsActive: true, HasConfirmStart: true });
        ranking.AddScore(1000);
        int diamonds = LocalUser.Current.Diamond;
        // The next Monday: the old result is still waiting while the same skin may open again.
        // TapUntil has to get through both.
        game.Platform.Clock.Advance(7 * Day);
        TapUntil(game, () => ranking is { CurrentData.activeTimes: 2, HasConfirmStart: true });
        Assert.True(LocalUser.Current.Diamond > diamonds);
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingB3);
        game.Seconds(2);
        game.Back();
        // If the old result led into the ranking a second time, the round would start again and
        // its end would move. An unchanged value after ten seconds rules that out.
        long end = ranking.CurrentData.finishRoundTicks;
        for (int i = 0; i < 10; i++)
        {
            game.Seconds(1);
            Assert.IsNotAssignableFrom<LocalRankingNotice>(Windows.CurrentPop);
        }
        Assert.Equal((end, 0), (ranking.CurrentData.finishRoundTicks, ranking.GetCurrentLevel()));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_rules_lie_over_the_page_and_go_with_it() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.A1);
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingA1);
        game.Seconds(3);
        game.Tap("UILocalRankingA1/BtnTips");
        game.Seconds(1);
        Assert.True(Windows.IsActive<UILocalRankingHelp>());
        // Back takes away only the rules; the page under them has to stay.
        game.Back();
        game.Seconds(1);
        Assert.False(Windows.IsActive<UILocalRankingHelp>());
        Assert.IsType<UILocalRankingA1>(Windows.CurrentPop);
        game.Tap("UILocalRankingA1/BtnTips");
        game.Seconds(1);
        // Lets the ranking end while the rules are open. Page and rules must both disappear
        // without a tap.
        ranking.SetFinishTime(1);
        game.RunUntil(static () => Windows.CurrentPop == null);
        Assert.False(Windows.IsActive<UILocalRankingHelp>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_is_not_ready_is_asked_again_at_the_next_start() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.B3);
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingNotice);
        game.Seconds(2);
        game.Back();
        game.Seconds(4);
        Assert.Null(Windows.CurrentPop);
        // Stands for the next start of the game: closing the notice with Back was no consent, so
        // it has to come again.
        ranking.UI.DoStartPopUp();
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingNotice);
    });

    [Theory]
    [InlineData(21)]
    [InlineData(22)]
    public void A_race_follows_its_notice_however_that_is_closed(int format) => Fresh.Game(format, static (game, format) =>
    {
        LocalRankingManager ranking = Enter(game, (EActivityType)format);
        game.RunUntil(static () => Windows.CurrentPop is LocalRankingNotice);
        game.Seconds(1);
        // The first Back closes the notice and the second falls into the draw, which must neither
        // break off nor keep the page from opening.
        game.Back();
        game.Back();   // the draw goes on
        game.RunUntil(static () => Windows.CurrentPop is LocalRankingPage);
        Assert.True(ranking.CurrentData.hasPopUpStart);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Their picture told who they were.</summary>
    [Fact]
    public void Those_in_an_older_save_keep_their_names_and_points() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B2);
        game.Platform.Clock.Advance(Hour);
        ranking.UpdateRobot();
        int[] scores = Scores(ranking);
        // Imitates the older save: no names, only the number of a picture. Number 999 belongs to
        // nobody, which tests the fallback.
        foreach (LocalRankingUserData.RankingUser user in ranking.Users)
            (user.name, user.head) = ("", user.isSelf ? 0 : user.id == 4 ? 999 : user.id);
        // Restart writes the changed users to the save and reads them back, so the names have to
        // be found while loading or later.
        ranking = Restart(game, ranking);
        Assert.Equal(["Kim", "Robin", "Sasha"], ranking.Users.Where(static user => user.id is > 0 and < 4).Select(ranking.GetUserName));
        // Must get some name, and not one that another opponent already bears.
        Assert.DoesNotContain(ranking.GetUserName(ranking.Users[4]), (string[])["", "Kim", "Robin", "Sasha"]);   // who isn't known any more
        Assert.Equal(scores, Scores(ranking));
    });

    [Theory]
    [InlineData(false, "B1_NoticeContent_LevelUp")]
    [InlineData(true, "B1_NoticeContent_Failed")]
    public void After_a_duel_the_player_hears_who_was_first(bool isSecond, string told) => Fresh.Game((isSecond, told), static (game, it) =>
    {
        game.Login();
        LocalRankingSettingData.Instance.rankingSkins = ContentOf(EActivityType.B1);
        RankingSkinConfig skin = LocalRankingSettingData.Instance.rankingSkins[0];
        (skin.openDayOfWeek, skin.openLevel) = (DayOfWeek.Monday, 20);
        LocalUser.Current.MergeLevel = 20;
        game.EnterVillage();
        LocalRankingManager ranking = Of(EActivityType.B1);
        TapUntil(game, () => ranking is { IsActive: true, CurrentData.hasPopUpStart: true } && Windows.CurrentPop is UILocalRankingB1);
        for (; Windows.CurrentPop != null; game.Seconds(2))
            game.Back();   // what it tells of the chest goes first
        // The opponent finishes first, but the player's points still complete the level. Both
        // cases reach level 1 and differ only in what the notice says.
        if (it.isSecond)
            ranking.DebugRobotWin();
        ranking.AddScore(1000);
        // Stops with the notice still open, so that its text can be read.
        TapUntil(game, () => ranking.GetCurrentLevel() == 1 && Windows.CurrentPop is LocalRankingNotice);
        Assert.Equal(LocalizationManager.GetLocalizationStr(it.told), game.TextOf("UILocalRankingB1_Notice/TextTip"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_still_chooses_when_the_ranking_ends_gets_what_he_has_won() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.A2);
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingA2);
        game.Seconds(2);
        game.Back();
        ranking.AddScore(1000);
        int diamonds = LocalUser.Current.Diamond, energy = HeartManager.heartCount;
        game.Seconds(1);
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingA2);
        game.Seconds(2);
        // The ranking ends while the page with the choice is open. The page has to stay, and its
        // button still has to pay.
        game.Platform.Clock.Advance(5 * Day);
        game.Seconds(3);
        game.Tap("UILocalRankingA2/BtnClaim");
        game.RunUntil(static () => Windows.CurrentPop is UINewItem);
        game.Seconds(2);
        Assert.True(LocalUser.Current.Diamond > diamonds || HeartManager.heartCount > energy);
        Assert.False(ranking.IsActive);
        game.Tap("UINewItem/Board");
        game.Seconds(4);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void One_tap_closes_a_page_that_still_tells_what_there_is_to_win() => Fresh.Game(static game =>
    {
        Enter(game, EActivityType.A1);
        // Waits for the tip and taps while it is still showing; the first tap must close the page
        // and not just the tip.
        game.RunUntil(static () => Aim.At("UILocalRankingA1/RewardTip").Count > 0);
        game.Seconds(.2f);
        game.Tap("UILocalRankingA1/ButtonClose");
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
    });

    [Fact]
    public void A_window_goes_with_its_ranking() => Fresh.Game(static game =>
    {
        game.Login();
        // Weekday and level stay as the content has them, so this needs an A1 ranking that is open
        // on Monday at level 20.
        LocalRankingSettingData.Instance.rankingSkins = ContentOf(EActivityType.A1);
        LocalUser.Current.MergeLevel = 20;
        game.EnterVillage();
        game.RunUntil(static () => Windows.CurrentPop is UILocalRankingA1);
        game.Seconds(2);
        game.Platform.Clock.Advance(3 * Day);
        game.Seconds(3);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_leaves_a_race_at_once_is_told_its_rules_the_next_time() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.B2);
        game.RunUntil(static () => Windows.CurrentPop is LocalRankingNotice);
        game.Seconds(1);
        game.Back();
        Assert.IsType<UILocalRankingB2>(Windows.CurrentPop);
        // Leaves the page before the rules have come by themselves. They must not count as told
        // and have to appear at the next visit.
        game.Seconds(1);
        game.Back();
        game.Seconds(3);
        Assert.Null(Windows.CurrentPop);
        ranking.UI.ShowUI();
        game.Seconds(4);
        Assert.True(Windows.IsActive<UILocalRankingHelp>());
        game.Back();
        game.Seconds(4);
        Assert.False(Windows.IsActive<UILocalRankingHelp>());
        Assert.IsType<UILocalRankingB2>(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_player_reads_his_name_among_the_others() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Start(game, EActivityType.B1);
        // The space at the end is deliberate: the page has to show the name without it. The player
        // stands on the left, the opponent on the right.
        LocalUser.Current.SetNickName("Molly ");
        ranking.UI.ShowUI();
        game.Seconds(1);
        Assert.Equal("Molly", game.TextOf("UILocalRankingB1/LeftRoot/Name"));
        Assert.NotEqual("Molly", game.TextOf("UILocalRankingB1/RightRoot/Name"));
    });

    [Fact]
    public void The_leaderboard_opens_with_the_first() => Fresh.Game(static game =>
    {
        LocalRankingManager ranking = Enter(game, EActivityType.B3);
        TapUntil(game, () => Windows.CurrentPop is UILocalRankingB3);
        game.Seconds(2);
        ScrollView list = game.Find("UILocalRankingB3/ListView").Get<ScrollView>()!;
        // 1 is the top of the list, where the first place stands, and 0 is the bottom. Setting the
        // default scrolls down, as a player would.
        Assert.Equal(1, list.Position.Y);
        list.Position = default;
        Assert.Equal(0, list.Position.Y);
        game.Back();
        game.Seconds(1);
        ranking.UI.ShowUI();
        game.Seconds(1);
        // The same list object is read after closing and reopening, so the page must be reused and
        // scrolled back to the top.
        Assert.Equal(1, list.Position.Y);
        list.Position = default;
        game.Platform.Clock.Advance(13 * Hour);
        game.RunUntil(() => ranking.IsRoundTimeout);
        game.Seconds(1);
        Assert.Equal(0, list.Position.Y);   // the player still looks on
        game.Back();
        // The result comes up only after the player has left the page, and then begins at the top
        // again.
        game.RunUntil(static () => Aim.At("UILocalRankingB3/FinishRoot").Count > 0);
        Assert.Equal(1, list.Position.Y);
        Assert.Empty(Aim.At("UILocalRankingB3/RankingClock"));   // it would stand at 00:00
        Assert.Empty(game.ErrorLines);
    });
}
