/*
 * Plays weeks of live events on a clock moved by hand and checks that rewards come once, events
 * end in time and saved progress outlives a start. Enter brings a player to a level at which the
 * events are open, Restart saves and builds the managers anew, and Play claims what there is and
 * tries much of it a second time. Play adds what it got to Happened, which the longer scenarios
 * compare with the days that went by. Managers are read from Instance again after a Restart,
 * because it replaces them.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

/// <summary>A month with all live events. At each start the managers are made anew from what was saved.</summary>
public class LiveMonthTests
{
    const int Day = 24 * 3600, Days = 35;

    static LocalUser Player => LocalUser.Current;

    /// <summary>What happened, by name.</summary>
    static Dictionary<string, int> Happened { get; } = [];

    /// <summary>
    /// A count of zero still creates the key, so a later lookup finds it. "pass ended" is counted
    /// only when it happens, so its key may be missing.
    /// </summary>
    static void Count(string what, int times = 1) => Happened[what] = Happened.GetValueOrDefault(what) + times;

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Every_event_opens_pays_once_ends_and_begins_anew(int starts) => Fresh.Game(starts, static (game, starts) =>
    {
        Enter(game);
        // Each round adds up to 24 hours: three starts take 3 x 4 hours and leave 12, one start
        // takes 4 and leaves 20.
        for (int day = 0; day < Days; day++)
        {
            for (int start = 0; start < starts; start++)
            {
                Restart();
                game.Seconds(1.1f);
                Play(game);
                game.Platform.Clock.Advance(4 * 3600);
            }
            game.Platform.Clock.Advance(Day - starts * 4 * 3600);
        }
        Assert.Equal(Days, Happened["day signed"]);
        Assert.Equal(Days, Happened["bonus"]);
        Assert.Equal(Days, Happened["box of a day"]);
        // A pass runs for about 28 days, so 35 days see one or two ends.
        Assert.InRange(Happened["pass ended"], 1, 2);
        Assert.InRange(Happened["chest of a month"], 4, 5);
        Assert.InRange(Happened["tide"], 5, 6);
        // Play takes the pig at most once, and there are at most three calls of Play a day.
        Assert.InRange(Happened["pig taken"], 5, 3 * Days);
        Assert.InRange(Happened["gift of a week"], 10, 30);
        Assert.True(game.ErrorLines.Count == 0, string.Join('\n', game.ErrorLines));
    });

    [Fact]
    public void A_clock_that_goes_to_and_fro_pays_no_day_twice_and_loses_nothing() => Fresh.Game(static game =>
    {
        Enter(game);
        game.Seconds(1.1f);
        BattlePassManager.Instance!.OnGetExp(60);
        int level = BattlePassManager.Instance.CurrentData!.level, days = 0;
        // The jumps add up to one day, so the clock ends only a day after its start although it
        // moved by months.
        foreach (int jump in (int[])[0, -3, 3, 1, -1, 1, -30, 30])
        {
            int before = GameApp.Today;
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(jump);
            // A new payment is expected only if GameApp.Today itself grew over the jump, or in the
            // first round, which has jumped by nothing.
            days += GameApp.Today > before || days == 0 ? 1 : 0;
            Restart();
            game.Seconds(1.1f);
            Play(game);
            Assert.Equal((days, days), (Happened["day signed"], Happened["bonus"]));
            // Progress of the pass may fall only because the pass ended and another one began.
            Assert.True(BattlePassManager.Instance.CurrentData!.level >= level || Happened.ContainsKey("pass ended"));
        }
    });

    [Fact]
    public void A_start_with_a_flat_battery_ends_no_event() => Fresh.Game(static game =>
    {
        Enter(game);
        CardSeasonManager.Instance!.DetectActive();
        game.RunUntil(static () => BattlePassManager.IsActive() && CardSeasonManager.Instance!.IsActive);
        string season = CardSeasonManager.Instance.GetSeasonCountdownStr();
        TimeSpan left = PassLeft();
        List<bool> signed = [RewardCalenderManager.Instance!.Claim(forAd: false) != null];
        // Together the jumps make two days: -400 + 402 = 2. The claim is refused while the clock
        // is far behind and granted again once it is right.
        foreach (int days in (int[])[-400, 402])   // the next day, and the one after it
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(days);
            // Restart only builds managers, so the number of starts is raised by hand.
            DB.SetInt("OpenAppCount", DB.GetInt("OpenAppCount") + 1);
            Restart();
            game.Seconds(1.1f);
            Assert.True(BattlePassManager.IsActive());
            signed.Add(RewardCalenderManager.Instance.Claim(forAd: false) != null);
        }
        Assert.Equal([true, false, true], signed);
        Assert.Equal(2, RewardCalenderManager.Instance.CurrentData.m_sustainSignDays);
        // Both countdowns must have lost just the two real days. The tolerance of .01 day is about
        // 14 minutes.
        Assert.Equal(left.TotalDays - 2, PassLeft().TotalDays, .01);
        // The season's text has its whole days before the "d", and only these are compared.
        Assert.Equal((false, int.Parse(season.Split('d')[0]) - 2), (CardSeasonManager.Instance.IsOver, int.Parse(CardSeasonManager.Instance.GetSeasonCountdownStr().Split('d')[0])));

        static TimeSpan PassLeft() => new(BattlePassManager.Instance!.CurrentData!.finishTicks - GameApp.WaitTime.Ticks);
    });

    [Fact]
    public void A_pass_that_an_earlier_version_had_made_a_year_long_ends_in_time() => Fresh.Game(static game =>
    {
        Enter(game);
        game.RunUntil(BattlePassManager.IsActive);
        BattlePassManager.Instance!.CurrentData!.finishTicks += TimeSpan.FromDays(365).Ticks;
        BattlePassManager.Instance.OnGetExp(1);   // saves it
        // The last start comes 29 days after the first, far less than the added year, so a
        // settlement can exist only if the overlong end was cut back.
        for (int start = 0; start < 30; start++, game.Platform.Clock.Advance(Day))
        {
            Restart();
            game.Seconds(1.1f);
        }
        Assert.True(BattlePassManager.Instance.HasSettlement);
    });

    [Fact]
    public void A_pass_lasts_as_long_as_the_calendar_says_also_on_a_journey_west() => Fresh.Game(static game =>
    {
        Enter(game);
        game.RunUntil(BattlePassManager.IsActive);
        BattlePassManager pass = BattlePassManager.Instance!;
        BattlePassData first = pass.CurrentData!;
        // Stops ten minutes before the end. The zone then moves nine hours west, so after 20 more
        // minutes the pass has 9 h - 10 min = 8 h 50 min left instead of being over.
        game.Platform.Clock.Advance((float)Left().TotalSeconds - 600);
        game.Platform.Clock.Zone -= TimeSpan.FromHours(9);
        game.Platform.Clock.Advance(1200);
        game.Seconds(2);
        Assert.Same(first, pass.CurrentData);
        Assert.Equal(8.8, Left().TotalHours, .1);
        // Nine hours are ten minutes more than what is left, so the first pass ends and the next
        // one has its full 28 days.
        game.Platform.Clock.Advance(9 * 3600);
        game.Seconds(2);
        Assert.True(pass.HasSettlement);
        Assert.Equal(28, Left().TotalDays, .1);

        pass.CurrentData!.finishTicks = 0;   // as of a schedule that had no dates
        pass.OnGetExp(1);   // saves it
        Restart();
        Assert.Equal(28, Left().TotalDays, .1);

        static TimeSpan Left() => new(BattlePassManager.Instance!.CurrentData!.finishTicks - GameApp.WaitTime.Ticks);
    });

    [Fact]
    public void A_bonus_of_which_somebody_reads_until_late_runs_over_midnight_and_is_that_of_both_days() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new(2027, 1, 8, 23, 20, 0, DateTimeKind.Utc);
        Enter(game);
        TaskDailyRewardManager bonus = TaskDailyRewardManager.Instance!;
        Assert.True(bonus.NeedPopWindow());
        game.Platform.Clock.Advance(25 * 60);
        Assert.False(bonus.NeedPopWindow());
        bonus.StartCountDown();
        // The countdown starts at 23:45. At 00:05 it still runs, at 00:25 it is over without a new
        // offer for the day that has begun, and 24 hours later the bonus is offered again.
        foreach ((int minutes, bool isActive, bool isNew) in (ReadOnlySpan<(int, bool, bool)>)[(20, true, false), (20, false, false), (24 * 60, false, true)])
        {
            game.Platform.Clock.Advance(minutes * 60);
            Assert.Equal((isActive, isNew), (bonus.IsActive(), bonus.NeedPopWindow()));
        }
    });

    [Fact]
    public void Who_has_a_pig_and_the_bonus_of_orders_keeps_them_when_a_new_version_opens_them_later() => Fresh.Game(static game =>
    {
        Enter(game);
        game.RunUntil(static () => PiggyBankManager.Instance!.userData != null);
        TaskDailyRewardManager.Instance!.StartCountDown();
        // One level above the player's, so only the saved data can keep both events open.
        PiggyBankSettingData.Instance.OpenLevel = TaskDailyRewardSettingData.Instance.openLevel = Player.MergeLevel + 1;
        Restart();
        Assert.True(PiggyBankManager.IsOpenAble());
        Assert.True(TaskDailyRewardManager.Instance!.IsActive());
        game.Platform.Clock.Advance(Day);
        Assert.True(TaskDailyRewardManager.Instance.NeedPopWindow());

        // Without saved data the raised level counts, which shows that it was the data that kept
        // them open.
        DB.DeleteKey("UserPiggyBankData");
        DB.DeleteKey("TaskDailyRewardArchive");
        // The pattern matches anything. It is there to run the constructor before the static
        // check, which takes no instance.
        Assert.False(new PiggyBankManager() is var _ && PiggyBankManager.IsOpenAble());
        Assert.False(new TaskDailyRewardManager().NeedPopWindow());
    });

    /// <summary>To the village at a level at which all of them are open.</summary>
    internal static void Enter(TestGame game, bool hasOffers = false)
    {
        game.Login(hasEvents: true, hasOffers: hasOffers);
        game.EnterVillage();
        GameApp.Instance!.GlobalFlowManager.Begin("Test", FlowManager.ContextPriority.High);   // no window comes by itself
        GameApp.Instance.GlobalFlowManager.Charge("Waits").Then(static () => { });
        GameApp.Instance.GlobalFlowManager.End();
        Player.MergeLevel = 12;
        // Comes after the level is raised, and the wait below makes sure that the pig's window can
        // be opened before a test goes on.
        MapState.TryLoadBundle();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_piggybank"));
    }

    /// <summary>
    /// The two managers saved here would otherwise lose what changed since their last save. The new
    /// objects are not returned, so a reference taken before the call still points to an old
    /// manager.
    /// </summary>
    static void Restart()
    {
        WeekChallengeManager.Instance!.SaveUserData();
        TaskDailyRewardManager.Instance!.SaveUserData();
        _ = new WeekChallengeManager();
        _ = new BattlePassManager();
        _ = new PiggyBankManager();
        _ = new RewardCalenderManager();
        _ = new TaskDailyRewardManager();
    }

    /// <summary>Takes everything there is, and asks for all of it once more.</summary>
    static void Play(TestGame game)
    {
        GameRewardManager rewards = GameRewardManager.Instance!;
        RewardCalenderManager calendar = RewardCalenderManager.Instance!;
        // The length is taken before the claim, as the claim itself may add chests. The difference
        // is cut off at zero because the list can also get shorter when a new period begins.
        int chests = calendar.CurrentData.m_getRewardReocrd.Count;
        Count("day signed", calendar.Claim(forAd: false) != null ? 1 : 0);
        Count("chest of a month", Math.Max(0, calendar.CurrentData.m_getRewardReocrd.Count - chests));
        Assert.Null(calendar.Claim(forAd: false));

        BattlePassManager pass = BattlePassManager.Instance!;
        if (pass.HasSettlement)
        {
            pass.AcceptSettlementRewards();
            Assert.False(pass.HasSettlement);
            Count("pass ended");
        }
        pass.OnGetExp(12);
        // At level 5 this takes the rewards of levels 1, 2 and 3. Only the second call is checked,
        // since an earlier start may already have taken the reward.
        for (int level = 1; level < pass.CurrentData!.level - 1; level++)   // leaves something for the end
        {
            pass.AcceptReward(level, free: true);
            Assert.Null(pass.AcceptReward(level, free: true));
        }

        TaskDailyRewardManager bonus = TaskDailyRewardManager.Instance!;
        // Has to be asked before StartCountDown, which uses up the offer of the day.
        Count("bonus", bonus.NeedPopWindow() ? 1 : 0);
        bonus.StartCountDown();
        Assert.False(bonus.NeedPopWindow());

        Count("tide", InfiniteRewardManager.NeedPopWindow() ? 1 : 0);
        // Marks the tide as shown, so further starts on the same day don't count it again.
        InfiniteRewardManager.PopedToday = InfiniteRewardManager.IsActive();

        PiggyBankManager bank = PiggyBankManager.Instance!;
        for (int order = 0; order < 10; order++)
            bank.OnGetStar(60);
        if (bank.CanTake && GamePurchase.CanBuy(bank.CurPurchaseId))
        {
            // Both numbers are read before buying, and two purchases before one answer may pay out
            // the held diamonds only once.
            int diamonds = Player.Diamond, held = bank.CurDiamond;
            bank.OnBuy();
            bank.OnBuy();
            game.Agree();
            Assert.Equal(diamonds + held, Player.Diamond);
            Count("pig taken");
        }

        WeekChallengeManager week = WeekChallengeManager.Instance!;
        int gifts = week.weekData.collectedReward.Count;
        // Enough merges, orders, stars and spent diamonds to finish the challenges of a day in one
        // go, so each day has a box to take.
        for (int i = 0; i < 200; i++)
            week.OnMergeItem();
        for (int i = 0; i < 20; i++)
            week.OnFinishTask();
        week.OnGetStar(300);
        week.OnUseDiamond(50);
        // Counted before the box is taken, as it can't be taken again afterwards.
        Count("box of a day", week.CanGetDayBox() ? 1 : 0);
        week.GetDailyChallengeRewrad();
        Assert.False(week.CanGetDayBox());
        Count("gift of a week", Math.Max(0, week.weekData.collectedReward.Count - gifts));
        rewards.Finished();
    }
}
