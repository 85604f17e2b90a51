/*
 * Tries out kinds of steps and triggers one at a time, without a lesson from the settings. Teach
 * wraps a step into a small lesson, plays it, and checks that it ends and leaves no lock behind;
 * Comes checks that a trigger is false before an event and true after it. Each test uses one game
 * for its whole list, so the cases depend on what earlier ones have left open, and Leave clears
 * windows away between them.
 */
using System.Numerics;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>The steps and triggers that no lesson has yet, for whoever writes the next one.</summary>
public class LessonKindTests
{
    const string Shop = nameof(UIShop);

    /// <summary>What isn't there ends a lesson by its time-out, if by nothing else.</summary>
    const float Patience = 2;

    /// <summary>
    /// Without an answer the step has to end by itself. With one, it must still be waiting when the
    /// answer is given, which shows that the answer and not mere time has ended it.
    /// </summary>
    static void Teach(TestGame game, FtueManager.IFtueBehaviour step, Action? answer = null)
    {
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), step, new EndFtue()] });
        // A step that is done at once may be gone before it is seen, so the end of the lesson
        // stops this wait too.
        game.RunUntil(() => FtueManager.GetCurrentBehaviour() == step || !Tutorials.IsRunning);
        game.Frame(2);
        if (answer != null)
        {
            Assert.True(Tutorials.IsRunning, $"{step.GetType().Name} doesn't wait.");
            answer();
        }
        // Allows 20 * 0.25 = 5 seconds. That is longer than Patience, so a step with that time-out
        // can end by it, but shorter than the time-out of 20 that some answered steps have, so
        // those can't pass by waiting.
        for (int i = 0; i < 20 && Tutorials.IsRunning; i++)
            game.Seconds(.25f);
        Assert.False(Tutorials.IsRunning, $"{step.GetType().Name} never ends.");
        // A lesson can hold the player in three ways: by its own window, by its event and by the
        // lock on window input. One of them left over would also spoil the next step of the same
        // test.
        Assert.False(Windows.IsActive<UIFtue>() || EventStateManager.HasEvent(EventStateManager.EventType.Ftue) || UIWindowManager.EventLock, $"{step.GetType().Name} leaves the game locked.");
        Windows.Get<UIFtue>().Clear();
    }

    /// <summary>
    /// Waits before the first look, so that a window that is just opening is closed as well, and
    /// then closes one after another until none is left.
    /// </summary>
    static void Leave(TestGame game)
    {
        game.Seconds(.5f);
        while (Windows.CurrentPop != null)
        {
            Windows.ClosePop();
            game.Seconds(.5f);
        }
    }

    [Theory]
    [InlineData(UIWindowManager.WindowMode.Pop)]
    [InlineData(UIWindowManager.WindowMode.Normal)]
    public void A_lesson_closes_a_window_that_came_back_before_it_was_gone(UIWindowManager.WindowMode mode) => Fresh.Game(mode, static (game, mode) =>
    {
        game.Login();
        game.EnterVillage();
        bool isPop = mode == UIWindowManager.WindowMode.Pop;
        // The first round opens the shop and begins to close it, and the second opens it again
        // while it is still hiding. The break leaves it open for the lesson.
        for (int i = 0; i < 2; i++)
        {
            if (isPop)
                Windows.Pop<UIShop>();
            else
                Windows.Show<UIShop>();
            game.Seconds(1);
            if (i > 0)
                break;
            if (isPop)
                Windows.ClosePop();
            else
                Windows.Hide<UIShop>();
            // Two frames are enough to begin the closing but not to finish it. The check below
            // makes sure of that, as the test would otherwise miss the case it is about.
            game.Frame(2);
            Assert.Equal(UIWindowManager.UIWindowState.Hiding, Windows.Get<UIShop>().State);
        }
        Teach(game, new Sys_WindowView { WindowName = Shop, action = Sys_WindowView.ActionMode.Hide, timeOut = Patience });
        Assert.False(Windows.IsActive<UIShop>());
    });

    [Fact]
    public void Each_step_on_the_board_ends() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        void Tap() => game.Tap(new Vector2(10, 10));
        void TapBasket() => game.Tap(BoardHand.Over(3, 5));

        foreach (FtueManager.IFtueBehaviour step in (FtueManager.IFtueBehaviour[])
            [
                new FTUESeparator(), new SortUIMergeTask(), new DelayFrame(), new DelayFrame { frameCount = 30 }, new WaitIfGlobalFlowRunning(),
                new ShowFtueDialogAB { content = "Ftue_nell_merge" }, new UpdateMask { uiItemPahtList = ["m_buttonBag"] },
                new HideObject { path = "UIMergeTop/Foot" }, new ShowObject { path = "UIMergeTop/Foot" }, new OpenShopView(),
                new Sys_SameFrameLogic { logics = [new HideFinger(), new HideMask()] }, new Sys_SetWindowUserActionState(),
                new Sys_FtueView { ftueView = [new() { viewName = nameof(UIFtue) }], timeOut = Patience },
                new Sys_FtueView { ftueView = [new() { viewName = nameof(UIFtue), mode = Sys_FtueView.Mode.Hide }], timeOut = Patience },
                new Sys_WindowView { WindowName = Shop, timeOut = Patience }, new Sys_WindowView { WindowName = Shop, action = Sys_WindowView.ActionMode.Hide, timeOut = Patience },
                new WaitingSelectBagGrid(),   // the bag is closed
            ])
            Teach(game, step);
        // These steps end at once and leave their window open, so it is looked for after the
        // lesson and closed before the next.
        foreach (FtueManager.IFtueBehaviour step in (FtueManager.IFtueBehaviour[])[new PopTutorial { itemId = 303 }, new PopUIMaterialHelp()])
        {
            Teach(game, step);
            Assert.True(Windows.CurrentPop != null, $"{step.GetType().Name} opens nothing.");
            Leave(game);
        }
        Teach(game, new Sys_WaitingClick(), Tap);
        Teach(game, new WaitingSelectMergeItem { id = 303 }, TapBasket);
        // The taps are 0.3 seconds apart, close enough to count as a double click.
        Teach(game, new WaitingDoubleClickItem { id = [303], timeOut = 20 }, () =>
        {
            TapBasket();
            game.Seconds(.3f);
            TapBasket();
        });
        // The first round has the step press the close button itself, the second has it wait for
        // the player's tap. Either way the shop must be gone afterwards, so each round opens it
        // anew.
        foreach (bool waits in (ReadOnlySpan<bool>)[false, true])
        {
            Windows.Pop<UIShop>();
            game.Seconds(1);
            if (waits)
                Teach(game, new Sys_WaittingWindowAction { WindowName = Shop, buttonName = "BtnClose", timeOut = Patience }, Tap);
            else
                Teach(game, new Sys_WindowAction { WindowName = Shop, buttonName = "BtnClose", timeOut = Patience });
            game.Seconds(1);
            Assert.Null(Windows.CurrentPop);
        }
        // Two different items are put into the bag before it opens, so that a wrong choice can be
        // told from the right one.
        List<ItemBagArchive.BagGrid> bag = ItemBagManager.Instance!.GetGrids();
        (bag[0].item, bag[1].item) = (new() { groupId = 1, mergeLevel = 1 }, new() { groupId = 2, mergeLevel = 1 });
        Windows.Pop<UIItemBag>();
        game.Seconds(1);
        // Position (1, 0) is the second cell. The tap on the first must change nothing and leave
        // the lesson waiting, and the tap on the second takes its item out of the bag.
        Teach(game, new WaitingSelectBagGrid { pos = new(1, 0), timeOut = 20 }, () =>
        {
            game.Tap("ItemCell_0/m_imageIcon");
            game.Seconds(.5f);
            Assert.True(bag[0].item != null && Tutorials.IsRunning, "The other item was meant.");
            game.Tap("ItemCell_1/m_imageIcon");
            Assert.Null(bag[1].item);
        });
        Leave(game);
        // Checked before the last group, which asks for windows that don't exist and is only
        // required to end.
        Assert.Empty(game.ErrorLines);

        foreach (FtueManager.IFtueBehaviour step in (FtueManager.IFtueBehaviour[])
            [
                new ChangeBoosterMode(), new PopBoosterInfo(), new Sys_WindowView { WindowName = "gone", timeOut = Patience }, new Sys_WindowAction { WindowName = "gone", timeOut = Patience },
                new Sys_AgilePlay { windowName = "gone", timeOut = Patience }, new Sys_FtueView { ftueView = [new() { viewName = "gone" }], timeOut = Patience },
            ])
            Teach(game, step);
    });

    [Fact]
    public void Each_step_on_the_map_ends() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        foreach (FtueManager.IFtueBehaviour step in (FtueManager.IFtueBehaviour[])
            [
                new MoveCamera { point = new(100, 100), duration = 0 }, new ZoomCamera { zoom = 1200 }, new MoveZoomCamera { fromPoint = new(50, 50), toZoom = 1100, zoomDuration = 1 },
                new UpdateMapMask(), new PopUIHowToPlay(),
            ])
            Teach(game, step);
        // The lesson can be over before the help window is the current one, so it is awaited here.
        // Leave would otherwise find nothing to close, and the window would get in the way of the
        // dialog.
        game.RunUntil(static () => Windows.CurrentPop is UIBuildingHelp);
        Leave(game);
        Teach(game, new ShowFirstDialog(), () =>
        {
            game.RunUntil(static () => Windows.IsActive<UIDialog>());
            game.Seconds(1);
            game.Tap("UIDialog/m_buttonSkip");
        });
        Teach(game, new SwitchMap { mapId = 2 });
        // The step only has to start the switch for its lesson to end; the other map is there some
        // time later.
        game.RunUntil(static () => GameMapLogic.Instance is { MapId: 2 });
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The order counts. The triggers about buildings come first, while the village is open, and
    /// those about the board, the windows and the level follow once the board is there. What one
    /// case sets stays set for the next, and each trigger must still be false when its turn comes.
    /// </summary>
    [Fact]
    public void Each_trigger_holds_when_its_time_has_come() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        GameMapLogic map = GameMapLogic.Instance!;
        BuildingManager buildings = map.buildingManager;
        Comes(game, new UpgradeBuildingTrigger { mapId = 1, buildingId = 2, buildingLevel = 1 }, () => buildings.SetLevel(2, 1, 0));
        // Building 2 has its first level by now, which must not be enough to finish the map.
        Comes(game, new FinishMapTrigger { mapId = 1 }, () =>
        {
            // Ids run from 1 without a gap, and the first one without a config ends the loop. Each
            // building gets as many levels as its config lists.
            for (int id = 1; buildings.GetConfig(id) is { } building; id++)
                buildings.SetLevel(id, building.levels.Count, 0);
        });

        game.OpenBoard();
        LocalUser player = LocalUser.Current;
        Comes(game, new GameChapterTrigger { id = 400 }, static () => MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 400 }, refresh: true, "Test"));
        Comes(game, new Sys_AfterLogicPoint { LogicPointName = "Test" }, static () => Tutorials.PassLogicPoint("Test"));
        // Looked at without letting a second pass, unlike the others, as this trigger is about the
        // opening of the window.
        Comes(game, new UITrigger { WindowName = Shop }, static () => Windows.Pop<UIShop>(), seconds: 0);
        // Nothing needs to happen here, because the shop is still open from the case before. It
        // must not be closed until this has been checked.
        Comes(game, new Sys_WhenUI { WindowName = Shop }, static () => { });
        Leave(game);
        Comes(game, new EnterBagTrigger(), static () => Windows.Pop<UIItemBag>());
        Leave(game);
        Comes(game, new DailyRewardTrigger(), () => player.MergeLevel = ShopSettingData.Instance.dailyReward.openLevel);
        // Takes three things together: the level, two purchases of hearts, and then the use of all
        // hearts at once.
        Comes(game, new ClaimAtlasTrigger(), () =>
        {
            player.MergeLevel = MergeItemSortSettingData.Instance.openLevel;
            HeartManager.OnBuyHeart();
            HeartManager.OnBuyHeart();
            HeartManager.UseHeart("Test", HeartManager.heartCount, refresh: true);
        });
        Comes(game, new OpenBoosterTrigger(), () =>
        {
            player.MergeLevel = EnergyBoosterSettingData.Instance.openLevel;
            EnergyBoosterManager.DetectActive();
        });

        Assert.True(new Sys_IsState { StateName = nameof(MapState) }.Validate());
        Assert.False(new Sys_IsState { StateName = "StartState" }.Validate());
        // The two groups must give different answers, so the player is in exactly one of them,
        // whichever it is.
        Assert.NotEqual(new Sys_ABTest { abUser = GameApp.ABUser.A }.Validate(), new Sys_ABTest { abUser = GameApp.ABUser.B }.Validate());
        // Compares with the state the game reports, so the test holds on a machine with or without
        // a network.
        Assert.Equal(GameApp.Instance!.Net is GameApp.NetState.Mobile or GameApp.NetState.Wifi, new Sys_NetSuccess().Validate());
        Assert.False(new CloseTrigger().Validate());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// The check before the event shows that the event makes the difference. Sys_WhenUI is left out
    /// of it, since its window is open already when its turn comes.
    /// </summary>
    static void Comes(TestGame game, FtueManager.IFtueTrigger trigger, Action when, float seconds = 1)
    {
        if (trigger is not Sys_WhenUI)
            Assert.False(trigger.Validate(), $"{trigger.GetType().Name} holds too early.");
        when();
        game.Seconds(seconds);
        Assert.True(trigger.Validate(), $"{trigger.GetType().Name} doesn't hold.");
    }
}
