/*
 * Plays the whole game through TestGame and checks the two cards beside the orders of the merge
 * board, that of the battle pass and that of the piggy bank. Each test starts in Enter, which logs
 * in, opens the board and waits until both cards stand there. The tests then feed the managers
 * directly, with OnGetExp or AddDiamonds, let simulated time pass and read labels, sliders and
 * windows. Settings, managers and the current user are reached through static members, so a test
 * that wants another flag must set it after Enter.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.BoardView;

public class EntryCardTests
{
    /// <summary>
    /// Leaves the player on the board with both cards in sight. Developer mode is set just before
    /// the board opens, after login and village have run in the normal way.
    /// </summary>
    static void Enter(TestGame game, bool isDeveloper = false)
    {
        game.Login(hasEvents: true);
        RewardCalenderSettingData.Instance.openLevel = TaskDailyRewardSettingData.Instance.openLevel = 999;   // their windows would come, too
        // As long as this is true, a first medal opens no pass window; the tests about that window
        // set it back to false.
        BattlePassManager.PopedTipWindow = true;
        // The higher of the two opening levels, as one card alone would let the wait below time
        // out.
        LocalUser.Current.MergeLevel = Math.Max(BattlePassSettingData.Instance.OpenLevelB, PiggyBankSettingData.Instance.OpenLevel);
        game.EnterVillage();
        MapState.CheckBundle("ui/ui_battlepass");
        MapState.CheckBundle("ui/ui_piggybank");
        GameApp.DevelopMode = isDeveloper;
        game.OpenBoard();
        game.RunUntil(static () => SceneObject.FindActive(UIMergeTop.PassEntry) != null && SceneObject.FindActive(UIMergeTop.PiggyEntry) != null, 5);
    }

    [Fact]
    public void The_pass_tells_a_new_level_only_when_its_bar_has_run() => Fresh.Game(static game =>
    {
        Enter(game);
        BattlePassManager pass = BattlePassManager.Instance!;
        Label level = game.Find("PassEntry/LVText").Get<Label>()!;
        Slider bar = game.Find("PassEntry/Progress").Get<Slider>()!;
        (string before, string after) = ("1", "3");
        Position cell = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { IsFree: true });
        UIMergeTop.Current!.PlayCollectMedal(cell, null);
        // The needs of levels 1 and 2 together lift the pass from 1 to 3, and the one point left
        // over gives the bar a small value above empty to end on.
        pass.OnGetExp(BattlePassData.GetNextLevelExp(1) + BattlePassData.GetNextLevelExp(2) + 1);   // two levels at once
        bool wasFull = false;
        // The condition is also the probe: while the game runs it notes whether the bar came near
        // its end, and it fails on any text but "1" and "3", so a "2" in between or an early "3"
        // with an unfilled bar is caught.
        game.RunUntil(() =>
        {
            wasFull |= bar.Value > .9f;
            Assert.True(level.Text == after || level.Text == before);
            return level.Text == after;
        }, 8);
        Assert.True(wasFull);
        Assert.Equal(pass.GetLevelProgress(), bar.Value, .01f);
        game.Seconds(2);
        Assert.Equal((1, 1), (level.Color.A, level.Object.Transform.LocalScale.X));   // it stays to be read
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_last_level_of_the_pass_shows_itself_at_once() => Fresh.Game(static game =>
    {
        Enter(game);
        BattlePassManager.Instance!.OnGetExp(10_000);
        // Checked without a frame in between, so the window has to open within OnGetExp itself. It
        // isn't the window of the day's first medal, since Enter has switched that off.
        Assert.IsType<UIBattlePass>(Windows.CurrentPop);
        game.RunUntil(() => game.TextOf("UIBattlePass/LvText") == "Max", 15);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_first_medal_of_a_day_opens_the_pass_when_its_bar_has_run() => Fresh.Game(static game =>
    {
        Enter(game);
        // Other windows have to be gone first, or the check for no current window would fail
        // because of them.
        game.RunUntil(static () => !MapPopManager.IsAnythingOpen());
        BattlePassManager.PopedTipWindow = false;
        Position cell = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { IsFree: true });
        UIMergeTop.Current!.PlayCollectMedal(cell, null);
        BattlePassManager.Instance!.OnGetExp(1);
        // The window must still be absent after 0.7 seconds and then has 1.5 more, so it has to
        // come between 0.7 and 2.2 seconds after the medal.
        game.Seconds(.7f);
        Assert.Null(Windows.CurrentPop);
        game.RunUntil(static () => Windows.CurrentPop is UIBattlePass, 1.5f);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Nobody could close it there, nor do on the board what the lesson waits for.</summary>
    [Fact]
    public void A_medal_that_lands_during_a_lesson_opens_no_pass() => Fresh.Game(static game =>
    {
        Enter(game);
        game.RunUntil(static () => !MapPopManager.IsAnythingOpen());
        BattlePassManager.PopedTipWindow = false;
        UIMergeTop.Current!.PlayCollectMedal(BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { IsFree: true }), null);
        BattlePassManager.Instance!.OnGetExp(1);
        // Starts while the medal is on its way. Nobody clicks in this test, so the lesson stays at
        // WaitingClick and never reaches EndFtue.
        FtueManager.Instance!.Play(new() { id = 99, Behaviours = [new StartFtue(), new WaitingClick(), new EndFtue()] });
        game.Seconds(4);
        // Without a lesson still running, the missing window would prove nothing.
        Assert.True(FtueManager.Instance.IsRunning);
        Assert.Null(Windows.CurrentPop);
    });

    [Fact]
    public void Medals_that_follow_one_another_fill_one_bar() => Fresh.Game(static game =>
    {
        Enter(game);
        BattlePassManager pass = BattlePassManager.Instance!;
        Slider bar = game.Find("PassEntry/Progress").Get<Slider>()!;
        Position cell = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { IsFree: true });
        List<float> falls = [];
        float last = bar.Value;
        // Keeps the value from which the bar fell, frame by frame. A bar that started again for
        // the second medal would leave a second entry.
        game.FrameEnded = () =>
        {
            if (bar.Value < last)
                falls.Add(last);
            last = bar.Value;
        };
        // Half the need and then the whole make one and a half: with a need of 20, 10 and 20
        // points pass the level once and leave 10. The second medal follows after 0.4 seconds,
        // before the first must have finished.
        int need = BattlePassData.GetNextLevelExp(pass.CurrentData!.level);
        foreach (int medals in (int[])[need / 2, need])
        {
            UIMergeTop.Current!.PlayCollectMedal(cell, null);
            pass.OnGetExp(medals);
            game.Seconds(.4f);
        }
        game.RunUntil(() => game.TextOf("PassEntry/LVText") == $"{pass.CurrentData.level}", 8);
        Assert.Equal(1, Assert.Single(falls), .01f);   // for the new level
        Assert.Equal(pass.GetLevelProgress(), bar.Value, .01f);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_full_pig_can_be_taken_beside_the_orders() => Fresh.Game(static game =>
    {
        Enter(game);
        PiggyBankManager.OnPopFullWindow();
        PiggyBankManager bank = PiggyBankManager.Instance!;
        // One diamond short of full is the last amount at which the button stays hidden; the next
        // one brings it.
        bank.AddDiamonds(bank.CurMaxDiamond - 1);
        game.Seconds(1.5f);
        Assert.False(game.Find("PiggyEntry").Find("CollectBtn")!.ActiveSelf);
        bank.AddDiamonds(1);
        game.Seconds(1.5f);
        Assert.Equal(("100%", "Claim"), (game.TextOf("PiggyEntry/Mark"), game.TextOf("PiggyEntry/CollectBtn/Text")));
        // With the gift of the day marked as done, the button puts the claim off to tomorrow, yet
        // a tap on it still opens the window.
        PerDayLogicManager.SetTodayExcute("GiftOfTheDay");
        game.Seconds(1.5f);
        Assert.Equal("Tomorrow", game.TextOf("PiggyEntry/CollectBtn/Text"));
        game.Tap("PiggyEntry/CollectBtn");
        game.RunUntil(Windows.IsActive<UIPiggyBank>, 3);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_full_pig_comes_into_sight_before_its_window_tells() => Fresh.Game(static game =>
    {
        Enter(game);
        PiggyBankManager bank = PiggyBankManager.Instance!;
        bank.AddDiamonds(bank.CurMaxDiamond - 1);
        // More orders make the list long enough to be scrolled away from the piggy card.
        MergeTaskManager.Instance!.AddCurrentTasks([101, 102, 103, 104], MergeTask.TaskType.Main);
        UIMergeTop.Current!.RefreshNewTaskItem();
        game.Seconds(2);
        UIMergeTop.UITaskItem card = UIMergeTop.Current.taskItems[^1];
        MergeLogic board = MergeLogic.Instance!;
        // Lays one item for each need on the board, so that the last order can be handed in.
        foreach (MergeTask.CollectItem need in card.taskItem.collects)
            board.SetMergeItem(board.GetEmptyAreaPos(), MergeDataManager.GetMergeGroupId(need.mergeId), MergeDataManager.GetMergeLevel(need.mergeId));
        // So many stars that handing in the order has to bring the one missing diamond.
        card.taskItem.rewards = [new() { type = MergeReward.RewardType.Star, count = 99999 }];
        game.Seconds(1);
        ScrollView list = game.Find("UIMergeTop/Orders").Get<ScrollView>()!;
        list.Position = new(1, 0);
        game.Seconds(.2f);
        Assert.Equal(1, list.Position.X, .01f);
        Assert.NotEqual("100%", game.TextOf("PiggyEntry/Mark"));
        card.OnClickCollect();
        game.RunUntil(Windows.IsActive<UIPiggyBankFull>, 8);
        // Read at the moment the window becomes active: the list must already be back at its
        // start, where the card is.
        Assert.Equal(0, list.Position.X);
        game.RunUntil(() => game.TextOf("PiggyEntry/Mark") == "100%", 1);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Developers_serve_an_order_with_nothing_and_get_what_it_brings() => Fresh.Game(static game =>
    {
        Enter(game, isDeveloper: true);
        UIMergeTop.UITaskItem card = UIMergeTop.Current!.taskItems[0];
        int stars = LocalUser.Current.Star, items = MergeLogic.Instance!.GetEmptyAreaCount();
        // None of the needed items was given, so only developer mode lets this tap serve the
        // order.
        game.Tap("IDTrans");
        game.RunUntil(() => !UIMergeTop.Current!.taskItems.Contains(card), 5);
        Assert.Equal(stars + card.taskItem.rewards.Where(static reward => reward.type == MergeReward.RewardType.Star).Sum(static reward => reward.count), LocalUser.Current.Star);
        Assert.DoesNotContain(card.taskItem, MergeTaskManager.Instance!.currentTasks);
        // The same number of empty cells as before shows that serving took nothing from the board.
        Assert.Equal(items, MergeLogic.Instance.GetEmptyAreaCount());
        Assert.Empty(game.ErrorLines);
    });
}
