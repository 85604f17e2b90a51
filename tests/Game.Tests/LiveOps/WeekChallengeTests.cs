/*
 * Tests the weekly challenge: steps on two daily ladders, the box for a finished first ladder, and
 * gifts for the coins of the week. Start replaces the table, so that a step pays 1 diamond and the
 * box 100; with the balance set to 0, the sum tells which were paid. Events such as OnMergeItem go
 * to the manager, which counts them, pays, and lets the board show the result. Away from the board
 * reached steps are paid at once, while on it they wait their turn.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick.Tests.LiveOps;

public class WeekChallengeTests
{
    /// <summary>
    /// In seconds, as the test clock advances.
    /// </summary>
    const int Day = 24 * 3600;

    /// <summary>
    /// Read anew at each use, because one test puts a new manager in the place of the old one.
    /// </summary>
    static WeekChallengeManager Manager => WeekChallengeManager.Instance!;

    /// <summary>
    /// Pays one diamond and, unless told otherwise, 10 coins towards the gifts of the week.
    /// </summary>
    static ChallengeItem Step(ChallengeType type, int need, int coins = 10) =>
        new() { type = type, needCount = need, weekCoinCount = coins, rewards = new() { mergeRewards = [new() { type = MergeReward.RewardType.Diamond, count = 1 }] } };

    /// <summary>A player to whom the challenge is open, on a Monday. Every step brings a diamond.</summary>
    static void Start(TestGame game, List<ChallengeItem> first, List<ChallengeItem> second)
    {
        game.Login(hasEvents: true);
        game.EnterVillage();
        MapState.CheckBundle("ui/ui_weekchallenge");
        WeekChallengeSettingData table = WeekChallengeSettingData.Instance;
        // Gives the seven days the same ladders, so a test may pass midnight and still meet the
        // steps it was written for.
        table.dayConfig = [.. Enum.GetValues<DayOfWeek>().Select(day => new DayChallenge
        {
            dayOfWeek = day, ladder1 = first, ladder2 = second, dailyReward = new() { mergeRewards = [new() { type = MergeReward.RewardType.Diamond, count = 100 }] },
        })];
        LocalUser.Current.MergeLevel = table.OpenLevel;
        LocalUser.Current.Diamond = 0;
    }

    [Fact]
    public void Steps_pay_once_and_the_second_ladder_follows_with_what_was_counted_before() => Fresh.Game(static game =>
    {
        // Four merges reach only the first step: 1 diamond and 10 coins. The finished order
        // completes the ladder, and the four merges count again for the steps at 3 and 4, which
        // makes 4 diamonds and 40 coins. The step at 9 stays open.
        Start(game, [Step(ChallengeType.DoMerge, 2), Step(ChallengeType.FinishTask, 1)], [Step(ChallengeType.DoMerge, 3), Step(ChallengeType.DoMerge, 4), Step(ChallengeType.DoMerge, 9)]);
        for (int i = 0; i < 4; i++)
            Manager.OnMergeItem();
        Assert.Equal((1, 10), (LocalUser.Current.Diamond, Manager.weekData.weekCoin));
        Assert.False(Manager.CanGetDayBox());
        Manager.OnFinishTask();   // opens the second ladder, of which two steps are reached
        Assert.Equal((4, 40), (LocalUser.Current.Diamond, Manager.weekData.weekCoin));
        Assert.Equal([9], Manager.GetPlayingTask().Select(static step => step.needCount));

        Manager.SaveUserData();
        // The constructor takes over as Instance and reads what was saved, so the box must still
        // be there.
        _ = new WeekChallengeManager();   // the next start
        Assert.True(Manager.CanGetDayBox());
        Manager.GetDailyChallengeRewrad();
        // The second call must pay nothing: 4 for the steps and 100 for the box make 104.
        Manager.GetDailyChallengeRewrad();
        Assert.Equal(104, LocalUser.Current.Diamond);
    });

    [Fact]
    public void A_sale_that_is_undone_earns_nothing() => Fresh.Game(static game =>
    {
        // Needs 1000 stars, so that the step is not reached and the bare progress can be read.
        Start(game, [Step(ChallengeType.GetStar, 1000)], [Step(ChallengeType.DoMerge, 90)]);
        MergeLogic board = MergeLogic.Instance!;
        Position place = board.GetEmptyAreaPos();
        board.SetMergeItem(place, 4, 8);
        // Repeated because a small remainder per round would add up and show at the end.
        for (int i = 0; i < 40; i++)
        {
            // Taking back doesn't replace the choice of a cell, so the item is selected again
            // before each sale.
            board.SetSelectPos(place, hideFrame: false);
            board.RemoveSelectItem();
            Assert.True(Manager.GetTodayTypeProgress(ChallengeType.GetStar) > 0);
            board.GetRemovedItemBack();
        }
        Assert.Equal(0, Manager.GetTodayTypeProgress(ChallengeType.GetStar));
    });

    [Fact]
    public void A_developer_gets_through_a_day_step_by_step() => Fresh.Game(static game =>
    {
        Start(game, [Step(ChallengeType.DoMerge, 50), Step(ChallengeType.FinishTask, 50)], [Step(ChallengeType.DoMerge, 90)]);
        // The fifth click only changes the day and pays nothing, which is why 103 stands there
        // twice.
        foreach (int diamonds in (int[])[1, 2, 102, 103, 103, 104])   // two steps, the box, the second ladder, a new day, and on
        {
            Manager.OnClickTest();
            Assert.Equal(diamonds, LocalUser.Current.Diamond);
        }
        // The sixth click has finished step 0 of the new day, and nothing of the day before is
        // left in the list.
        Assert.Equal([0], Manager.dayData.finishIndex);
    });

    [Fact]
    public void The_card_beside_the_orders_says_what_comes_next() => Fresh.Game(static game =>
    {
        Start(game, [Step(ChallengeType.DoMerge, 1), Step(ChallengeType.DoMerge, 2)], [Step(ChallengeType.DoMerge, 4, coins: 15)]);
        game.OpenBoard();
        Assert.Equal(("0/2", "FirstLadder"), Card());
        Manager.OnMergeItem();
        Assert.Equal(("1/2", "FirstLadder"), Card());
        Manager.OnMergeItem();
        game.Seconds(3);   // the board has shown the first one
        Assert.Equal(("2/2", "CollectBtn"), Card());

        game.Seconds(8);
        game.Tap("UIWeekChallengeItem/CollectBtn");
        // Two steps and the box: 2 + 100.
        Assert.Equal(102, LocalUser.Current.Diamond);
        game.AnswerAll();
        Assert.Equal(("", "SecondLadder"), Card());
        Assert.Equal(("x1", "+15"), (game.TextOf("UIWeekChallengeItem/SecondRewardCount"), game.TextOf("UIWeekChallengeItem/ScoreCount")));
        // The two merges from the first ladder still count, so two more reach the 4 that the
        // second one asks for.
        Manager.OnMergeItem();
        Manager.OnMergeItem();
        Assert.Equal(("1", "FinishLadder"), Card());

        (string, string) Card()
        {
            // Gives the card time to turn before it is read.
            game.Seconds(1.2f);
            // Lists whichever faces are active, so two faces at once would make the comparison
            // fail as well.
            return (game.TextOf("UIWeekChallengeItem/Mark"),
                string.Join(' ', new[] { "FirstLadder", "SecondLadder", "FinishLadder", "CollectBtn" }.Where(static face => SceneObject.FindActive("UIWeekChallengeItem/" + face) != null)));
        }
    });

    [Fact]
    public void What_is_done_at_the_board_is_shown_over_the_orders_one_after_another() => Fresh.Game(static game =>
    {
        // Two steps of 30 coins pass the first gift of the week at 40; the steps after them bring
        // 10 each.
        Start(game, [Step(ChallengeType.DoMerge, 1, coins: 30), Step(ChallengeType.DoMerge, 2, coins: 30), Step(ChallengeType.DoMerge, 3), Step(ChallengeType.DoMerge, 4)], []);
        game.OpenBoard();
        Manager.OnMergeItem();
        Manager.OnMergeItem();
        // The second merge has reached the second step, too, but that one is paid only when its
        // turn on the board comes.
        Assert.Equal((1, 30), (LocalUser.Current.Diamond, Manager.weekData.weekCoin));   // he has it before anybody tells him
        game.Seconds(.5f);
        Assert.Equal(("Merge 1 times", "0", "40"), Boards());
        game.RunUntil(static () => LocalUser.Current.Diamond == 2, 4);   // the second step, when the first one was seen
        game.Seconds(.5f);
        // The bar starts at the 30 coins of the first step and stops at 40, the goal of this gift,
        // although the week now has 60.
        Assert.Equal(("Merge 2 times", "30", "40"), Boards());
        game.Seconds(2);
        Assert.Equal("40", Boards().Coins);   // and the gift that this brings
        // One gift is collected, so asking for the first finds the one at 40 and asking for the
        // second finds none.
        Assert.Equal(((int?)40, null), (Manager.GetLastWeekChallenge(1)?.needCount, Manager.GetLastWeekChallenge(2)));
        game.Seconds(2);
        Assert.Null(SceneObject.FindActive("FinishTaskBoard") ?? SceneObject.FindActive("WeekTaskBoard"));

        Manager.OnMergeItem();
        Manager.OnMergeItem();
        game.Seconds(1);
        Assert.Equal(3, LocalUser.Current.Diamond);
        game.Tap("UIMergeBottom/m_buttonBack");   // he has no time for it
        // The fourth step was still waiting for its turn. Leaving the board must pay it within a
        // second, and coming back must not show it again.
        game.RunUntil(static () => LocalUser.Current.Diamond == 4, 1);
        game.AnswerAll();
        game.OpenBoard();
        Assert.Null(SceneObject.FindActive("FinishTaskBoard") ?? SceneObject.FindActive("WeekTaskBoard"));
        Assert.Empty(game.ErrorLines);

        (string Step, string Coins, string All) Boards() =>
            (game.TextOf("FinishTaskTip_0"), game.TextOf("WeekProgressTextFront"), game.TextOf("WeekProgressTextBack"));
    });

    [Fact]
    public void A_package_of_cards_opens_when_one_has_seen_which_gift_brought_it() => Fresh.Game(static game =>
    {
        // A single step of 180 coins reaches the gift with the cards at once.
        Start(game, [Step(ChallengeType.DoMerge, 1, coins: 180), Step(ChallengeType.DoMerge, 9)], []);
        CardSeasonManager.Instance!.DetectActive();
        MapState.CheckBundle(CardSeasonManager.Bundle);
        game.RunUntil(static () => GameBundleManager.HasLoaded(CardSeasonManager.Bundle));
        // Clears away windows that came on their own, so that the check for no window below speaks
        // of the card package alone.
        game.AnswerAll();
        game.OpenBoard();
        Manager.OnMergeItem();
        game.RunUntil(static () => SceneObject.FindActive("WeekTaskBoard") != null);
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
        game.RunUntil(static () => Windows.IsActive<UICardPackage>(), 8);
        // The package may open only when the board that shows the gift has gone.
        Assert.Null(SceneObject.FindActive("WeekTaskBoard"));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void What_is_done_is_seen_also_by_whoever_has_scrolled_the_orders() => Fresh.Game(static game =>
    {
        Start(game, [Step(ChallengeType.DoMerge, 1), Step(ChallengeType.DoMerge, 9)], []);
        game.OpenBoard();
        // Adds the same order six times to make the row wide enough to scroll.
        for (int i = 0; i < 6; i++)
            UIMergeTop.Current!.OnTaskAdd(MergeTaskManager.Instance!.currentTasks[0], 0);
        UIMergeTop.Current!.RefreshNewTaskItem();
        game.Seconds(2);
        // 1 is the right end, where the challenge's card lies out of view on the left.
        game.Find("UIMergeTop/Orders").Get<ScrollView>()!.Position = new(1, 0);
        Manager.OnMergeItem();
        game.RunUntil(static () => Aim.At("FinishTaskBoard").Count > 0, 2);
        game.Seconds(.8f);
        // The board has to open to the right of the card, within what the player sees.
        Assert.True(game.ScreenPoint("UIWeekChallengeItem").X < game.ScreenPoint("FinishTaskBoard").X);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void All_that_the_player_does_is_counted_and_goes_on_when_the_counting_fails() => Fresh.Game(static game =>
    {
        // 99 merges are out of reach here, so no step pays and the diamonds change only by what
        // Play spends.
        Start(game, [Step(ChallengeType.DoMerge, 99)], []);
        game.OpenBoard();
        LocalUser.Current.Diamond = 10;
        Play();
        WeekChallengeManager.DayData counts = Manager.dayData;
        // One merge, one order, its 60 stars and the 4 diamonds spent.
        Assert.Equal((1, 1, 60, 4), (counts.mergeCount, counts.taskCount, counts.starCount, counts.diamondCount));
        Assert.Empty(game.ErrorLines);

        int saved = PiggyBankManager.Instance!.CurDiamond;
        // Takes the counts away by reflection, so that counting fails from here on. The game
        // around it must go on as before.
        typeof(WeekChallengeManager).GetProperty(nameof(Manager.dayData))!.SetValue(Manager, null);
        Play();
        // Play spends 4 diamonds each time: 10, then 6, then 2.
        Assert.Equal(2, LocalUser.Current.Diamond);
        // With 0 saved the doubling below would hold even if the piggy bank had stopped working.
        Assert.NotEqual(0, saved);
        Assert.Equal(2 * saved, PiggyBankManager.Instance.CurDiamond);
        Assert.Equal(4, game.ErrorLines.Count);   // once for each thing that it counts

        static void Play()
        {
            MergeLogic board = MergeLogic.Instance!;
            Position from = new(3, 4), to = new(3, 5);
            MergeItem item = TestBoard.Put(3, 4, 400), target = TestBoard.Put(3, 5, 400);
            // Two items 400 become one 401 on the second cell.
            Assert.True(board.NoExchange(item, target, from, to, checkTask: false));
            Assert.Equal(401, board.GetMergeItem(to)!.Id);

            // An order that asks for nothing can be finished without items, and 60 stars as its
            // only reward make the star count known.
            MergeTask.TaskItem order = MergeTaskManager.Instance!.currentTasks[0];
            (order.collects, order.rewards) = ([], [new() { type = MergeReward.RewardType.Star, count = 60 }]);
            board.FinishTask(order);
            Assert.DoesNotContain(order, MergeTaskManager.Instance.currentTasks);
            Assert.True(LocalUser.Current.UseDiamond(4, "Test"));
        }
    });

    [Fact]
    public void A_day_comes_only_once_whatever_the_clock_says() => Fresh.Game(static game =>
    {
        Start(game, [Step(ChallengeType.DoMerge, 1)], []);
        int expected = 0;
        // Steps relative to the clock as it stands. Only the first pass, +1, +5 and the last +1
        // pay; a clock that stands still or goes back by 1 or 6 days brings nothing.
        foreach (int days in (int[])[0, 1, -1, 0, 5, -6, 1])
        {
            // Read before the clock is moved, so the next lines can tell whether this move made
            // the day a later one.
            int before = GameApp.Today;
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(days);
            // The first pass doesn't move the clock but still pays, as the day has not been used
            // yet; that is what the test for 0 covers.
            expected += GameApp.Today > before || expected == 0 ? 1 : 0;
            Manager.OnMergeItem();
            Assert.Equal(expected, LocalUser.Current.Diamond);
        }
        // Keeps the loop honest: if GameApp.Today never rose, expectation and result would agree
        // at 1.
        Assert.Equal(4, expected);
    });

    [Fact]
    public void Gifts_of_the_week_come_once_and_begin_anew_on_Monday() => Fresh.Game(static game =>
    {
        Start(game, [Step(ChallengeType.DoMerge, 1, coins: 60)], []);
        List<WeekItem> gifts = WeekChallengeSettingData.Instance.weekConfig.weekRewards;
        // The week begins on Monday and gains 60 coins a day, up to 420 on Sunday. After each day,
        // just the gifts whose goal is reached may be in the list.
        for (int day = 0; day < 7; day++)
        {
            Manager.OnMergeItem();
            Assert.Equal(gifts.Count(gift => gift.needCount <= 60 * (day + 1)), Manager.weekData.collectedReward.Count);
            game.Platform.Clock.Advance(Day);
        }
        Manager.OnMergeItem();
        // It is Monday again: the coins start over with this day's 60 instead of going on to 480.
        Assert.Equal(60, Manager.weekData.weekCoin);
    });

    /// <summary>
    /// The products are 30, 2.5, 237, 1050 and 12345. What is asked keeps at most two leading
    /// digits; 237 goes up to 240, while the halves 2.5 and 1050 go down to 2 and 1000.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 20, 30)]
    [InlineData(.5f, 5, 2)]
    [InlineData(2.37f, 100, 240)]
    [InlineData(10.5f, 100, 1000)]
    [InlineData(123.45f, 100, 12000)]
    public void Stars_are_asked_for_in_round_numbers(float ratio, int need, int asked) => Fresh.Game((ratio, need, asked), static (game, it) =>
    {
        game.Login(hasEvents: true);
        // Set by hand, so the result depends only on this factor and the need in the table.
        Manager.dayData.difficultyTime = it.ratio;
        Assert.Equal(it.asked, Manager.GetStarNeedCount(it.need));
    });
}
