/*
 * Checks what decides whether the player may act and what comes up next: events that lock the map
 * or the interface, presentations that play one after another, windows that wait for their turn,
 * and gates that open again after some time. Without a login the tests call Update, CheckPopWindow
 * and PopWindow themselves; after EnterVillage the running frames do that work. A listener, action
 * or condition that throws must become an error line and not stop the others.
 */
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick.Tests;

public class QueueTests
{
    [Fact]
    public void Locks_follow_what_runs_and_are_told_once() => Fresh.Game(static game =>
    {
        var told = new List<string>();
        // Throws ahead of the next listener, which must still hear of the lock. The exception
        // becomes the single error line counted further down.
        AddStateBeginListener(static state =>
        {
            if (state == EventState.LockMapEvent)
                throw new InvalidOperationException("oops");
        });
        AddStateBeginListener(state => told.Add($"+{state}"));
        AddStateEndListener(state => told.Add($"-{state}"));
        BeginEvent(EventType.Ftue);
        // Begins of the same event are counted: after two begins and one end the map is still
        // locked, the second end fits, and the third, at the close of the test, is an error.
        BeginEvent(EventType.Ftue);
        EndEvent(EventType.Ftue);
        Assert.True(HasState(EventState.LockMapEvent));
        EventStateManager.Update();
        BeginEvent(EventType.WaitingClick);
        Assert.False(HasState(EventState.LockUIEvent));
        EventStateManager.Update();
        EndEvent(EventType.WaitingClick);
        EndEvent(EventType.Ftue);
        BeginEvent(EventType.UpgradeBuilding);
        EndEvent(EventType.UpgradeBuilding);
        EventStateManager.Update();
        // Each lock is told once when it begins and once when it ends, although Ftue began twice
        // and the upgrade came and went between two updates.
        Assert.Equal(["+LockMapEvent", "+LockUIEvent", "-LockMapEvent", "-LockUIEvent"], told);

        Assert.Single(game.ErrorLines);
        EndEvent(EventType.Ftue);
        Assert.Equal(2, game.ErrorLines.Count);
        Assert.False(HasEvent(EventType.Ftue));
    });

    [Fact]
    public void Presentations_play_one_by_one_and_a_broken_one_holds_up_nobody() => Fresh.Game(static game =>
    {
        var played = new List<string>();
        int done = 0;
        MessageCenter.AddListener(MessageName.ON_PERFORMANCE_DONE, () => done++);
        // The move is added before the dialog but plays after it, so the order doesn't follow the
        // time of adding.
        PerformanceItem move = AddPerformance(PerformanceType.MoveToZone);
        move.SetAction(() => played.Add("move"));
        PerformanceItem dialog = AddPerformance(PerformanceType.UIDialog);
        dialog.SetAction(() => played.Add("dialog"));
        AddPerformance(PerformanceType.UnlockZone);                                    // without an action
        AddPerformance(PerformanceType.BuildingUpgrade).SetAction(() => throw new InvalidOperationException("oops"));
        PerformanceItem lost = AddPerformance(PerformanceType.BuildingProgress);
        // The action would finish the item at once, but the condition throws first, so only the
        // queue itself can get rid of it.
        lost.SetCondition(() => throw new InvalidOperationException("oops")).SetAction(lost.Finish);
        Run();
        // Ten updates play the dialog alone: the move waits until Finish is called for it.
        Assert.Equal(["dialog"], played);
        Assert.True(HasEvent(EventType.Performance));
        dialog.Finish();
        Run();
        Assert.Equal(["dialog", "move"], played);
        move.Finish();
        Run();
        // ON_PERFORMANCE_DONE comes once, for the emptied queue and not for each item. The three
        // error lines match the three broken items, so none is logged again by a later update.
        Assert.Equal((1, false, false), (done, HasPerformance(), HasEvent(EventType.Performance)));
        Assert.Equal(3, game.ErrorLines.Count);

        static void Run()
        {
            for (int i = 0; i < 10; i++)
                PerformanceManager.Update();
        }
    });

    [Fact]
    public void A_presentation_whose_end_got_lost_holds_the_game_only_for_a_while() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        // The player has to be in control first, or the lack of control further down would say
        // nothing about the presentation.
        game.RunUntil(GameApp.Instance!.CanControl);
        // The action returns and nobody calls Finish, which is how an end gets lost.
        AddPerformance(PerformanceType.BuildingUpgrade).SetAction(static () => { });
        Windows.Pop<UISetting>();
        // The minute under an open window doesn't count towards the limit: 20 seconds after it
        // closes the game is still held without an error, and after 40 it is free.
        game.Seconds(60);
        Windows.ClosePop();
        // The test doesn't end this event either, yet the interface must be unlocked along with
        // the rest.
        EventStateManager.BeginEvent(EventStateManager.EventType.UpgradeBuilding);
        game.Seconds(20);
        Assert.False(GameApp.Instance.CanControl());
        Assert.Empty(game.ErrorLines);
        game.Seconds(20);
        Assert.True(GameApp.Instance.CanControl());
        Assert.False(EventStateManager.HasState(EventStateManager.EventState.LockUIEvent));
        Assert.Contains("BuildingUpgrade", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_window_that_cannot_tell_whether_it_is_due_keeps_no_other_away() => Fresh.Game(static game =>
    {
        bool isOpen = false;
        // A condition that throws counts as not due and costs one error line; the other window
        // still opens with the same call of PopWindow.
        MapPopManager.Add("Broken").SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => throw new InvalidOperationException("oops")).SetPop(static () => { });
        MapPopManager.Add("Whole").SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => true).SetPop(() => isOpen = true);
        MapPopManager.CheckPopWindow();
        MapPopManager.PopWindow();
        Assert.True(isOpen);
        Assert.Single(game.ErrorLines);
    });

    [Fact]
    public void A_day_ends_at_midnight_and_does_not_come_back() => Fresh.Game(static game =>
    {
        game.Platform.Clock.UtcNow = new DateTime(2027, 1, 4, 23, 59, 0, DateTimeKind.Utc);
        Assert.False(PerDayLogicManager.IsTodayExcuted("gift"));
        PerDayLogicManager.SetTodayExcute("gift");
        Assert.True(PerDayLogicManager.IsTodayExcuted("gift"));
        // Setting the clock back to 2 January doesn't open the gate again. One minute after the
        // marking, at 00:00 on the 5th, it is open.
        game.Platform.Clock.UtcNow -= TimeSpan.FromDays(2);
        Assert.True(PerDayLogicManager.IsTodayExcuted("gift"));
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(2) + TimeSpan.FromMinutes(1);
        Assert.False(PerDayLogicManager.IsTodayExcuted("gift"));
    });

    [Fact]
    public void A_window_is_reported_once_a_day_and_15_are_kept_in_mind() => Fresh.Game(static game =>
    {
        // The result tells whether the window was already reported that day, so the first call for
        // a name gives false and the second true.
        Assert.Equal((false, true, false), (MapPopManager.LogEventToday("UIShop"), MapPopManager.LogEventToday("UIShop"), MapPopManager.LogEventToday("UIOffer")));
        game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
        Assert.False(MapPopManager.LogEventToday("UIShop"));

        Assert.Equal(15, Enumerable.Range(0, 20).Count(static i => GamePopManager.AddWindow($"{i}")));
        GamePopManager.RemoveWindow("3");
        // Evaluated from left to right: 3 is gone, 4 is refused because it is still there, and 19
        // gets the place that 3 has left, so that HasWindow then finds it.
        Assert.Equal((false, false, true, true), (GamePopManager.HasWindow("3"), GamePopManager.AddWindow("4"), GamePopManager.AddWindow("19"), GamePopManager.HasWindow("19")));
        GamePopManager.ClearWindow();
        Assert.False(GamePopManager.HasWindow("19"));
    });

    /// <summary>From a Sunday on: which of the gates are open again after so many hours.</summary>
    [Theory]
    [InlineData("2027-01-03T11:30", .25, "")]
    [InlineData("2027-01-03T11:30", 1, "half")]
    [InlineData("2027-01-03T17:30", 1, "fixed")]
    [InlineData("2027-01-03T20:00", 5, "half day week")]
    [InlineData("2027-01-03T20:00", 11, "half day week fixed")]
    [InlineData("2027-01-04T20:00", 5, "half day")]
    public void Each_gate_opens_at_its_time(string from, double hours, string open) => Fresh.Game((from, hours, open), static (game, it) =>
    {
        game.Platform.Clock.UtcNow = DateTime.SpecifyKind(DateTime.Parse(it.from, System.Globalization.CultureInfo.InvariantCulture), DateTimeKind.Utc);
        PerHalfDayLogicManager.SetExecuted("gift");
        PerDayLogicManager.SetTodayExcute("gift");
        PerWeekLogicManager.SetExecuted("gift");
        PerFixedTimeLogicManager.SetExecuted("gift", 6 * 3600, 18 * 3600);
        // Half days change at noon and midnight, weeks in the night to Monday, the fixed times at
        // 6:00 and 18:00. Sunday 20:00 plus 5 hours is Monday 01:00, which opens all but the fixed
        // gate; plus 11 hours it is 07:00, and that one opens too. 17:30 plus one hour crosses
        // 18:00 only.
        game.Platform.Clock.UtcNow += TimeSpan.FromHours(it.hours);
        // The words are gathered in the order in which the data rows name them, since the joined
        // text is compared.
        List<string> open = [];
        if (!PerHalfDayLogicManager.IsExecuted("gift"))
            open.Add("half");
        if (!PerDayLogicManager.IsTodayExcuted("gift"))
            open.Add("day");
        if (!PerWeekLogicManager.IsExecuted("gift"))
            open.Add("week");
        if (!PerFixedTimeLogicManager.IsExecuted("gift", 6 * 3600, 18 * 3600))
            open.Add("fixed");
        Assert.Equal(it.open, string.Join(' ', open));
        // Clearing opens the gate at once, also in the rows where the day hasn't ended yet.
        PerDayLogicManager.ClearTodayExcute("gift");
        Assert.False(PerDayLogicManager.IsTodayExcuted("gift"));
    });

    [Fact]
    public void Windows_open_by_rank_and_those_no_longer_due_are_dropped() => Fresh.Game(static game =>
    {
        var popped = new List<string>();
        bool due = true;
        Add("normal", MapPopManager.PopPriority.Normal, 5);
        // Within a priority the larger order goes first, so this one would come before "high". It
        // is due when CheckPopWindow looks, but PopWindow asks again, drops it and opens "high" in
        // the same call.
        Add("late", MapPopManager.PopPriority.High, 100).SetCondition(() => due);
        Add("high", MapPopManager.PopPriority.High, 0);
        Add("board", MapPopManager.PopPriority.High, 900).SetPlace(MapPopManager.PopPlace.OnlyMerge);
        // A name that is already there keeps its first action, so "twice" doesn't show up in the
        // list.
        Add("high", MapPopManager.PopPriority.High, 0).SetPop(() => popped.Add("twice"));

        MapPopManager.CheckPopWindow();
        due = false;
        MapPopManager.PopWindow();
        Assert.Equal(["high"], popped);
        MapPopManager.PopWindow();
        MapPopManager.PopWindow();
        Assert.Equal(["high", "normal"], popped);

        // The time is given in minutes: nothing opens at first, and 60 seconds later this window
        // does. The one with an ads point stays away both times.
        Add("after a minute", MapPopManager.PopPriority.High, 0).SetTimeUp(1);
        Add("with an ad", MapPopManager.PopPriority.High, 0).SetAdsPoint("None");
        MapPopManager.CheckPopWindow();
        MapPopManager.PopWindow();
        Assert.Equal(2, popped.Count);
        game.Seconds(60);
        MapPopManager.CheckPopWindow();
        MapPopManager.PopWindow();
        Assert.Equal(["high", "normal", "after a minute"], popped);

        MapPopManager.PopItem Add(string name, MapPopManager.PopPriority priority, int order) => MapPopManager.Add(name)
            .SetPriority(priority).SetOrder(order).SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => true).SetPop(() => popped.Add(name));
    });

    [Fact]
    public void Each_window_opens_as_soon_as_the_one_before_has_gone_and_its_place_is_reached() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        var popped = new List<string>();
        Add("a", MapPopManager.PopPlace.AnyWhere);
        Add("b", MapPopManager.PopPlace.OnlyMap);
        Add("c", MapPopManager.PopPlace.OnlyMap);
        Add("on the board", MapPopManager.PopPlace.OnlyMerge);
        game.Seconds(1);
        // The window of "a" is still open, and that keeps "b" waiting although it is due as well.
        Assert.Equal(["a"], popped);
        foreach (string next in (string[])["b", "c"])
        {
            Windows.ClosePop();
            game.RunUntil(() => popped[^1] == next, 2);
            game.Seconds(.5f);
        }
        Windows.ClosePop();
        game.Seconds(2);
        // Nothing is open any more, yet the last window waits, since its place is the board.
        Assert.Equal(["a", "b", "c"], popped);
        game.OpenBoard();
        game.RunUntil(() => popped.Count == 4, 2);
        Assert.Empty(game.ErrorLines);

        // The order is the negated first letter, -97 for "a" and -98 for "b", so the larger value,
        // and with it the earlier letter, goes first.
        void Add(string name, MapPopManager.PopPlace place) => MapPopManager.Add(name).SetOrder(-name[0]).SetPlace(place).SetCondition(static () => true).SetPop(() =>
        {
            popped.Add(name);
            Windows.Pop<UISetting>();
        });
    });
}
