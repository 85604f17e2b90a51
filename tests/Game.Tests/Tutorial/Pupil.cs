using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Tutorial;

/// <summary>Somebody who knows nothing and is taught by the tutorials of the real content: he does what the finger shows, or taps anywhere.</summary>
public static class Pupil
{
    /// <summary>What happens to the game at each step.</summary>
    public enum Trouble { Resized, Minimised, LeftForADay, EscapePressed }

    /// <summary>Leads from the village to the first building and back to the board.</summary>
    const int LastOfFirstHour = 5;

    public const int FirstHour = 1, Shed = 11, OrderItem = 12, Refill = 13, Pinata = 14, Pass = 28, Cards = 30;

    /// <summary>Lessons that come one by one, when they matter.</summary>
    public static TheoryData<int> LaterLessons => [6, 7, 8, 9, 10, Shed, OrderItem, Refill, Pinata, Pass, Cards];

    public static FtueManager Tutorials => FtueManager.Instance!;

    /// <summary>The first hour is.</summary>
    public static bool IsOver => !Tutorials.IsRunning && Enumerable.Range(1, LastOfFirstHour).All(Tutorials.IsFinishedFTUE);

    /// <summary>From the start of the program to the village, where the first lesson begins.</summary>
    public static void EnterMap(TestGame game)
    {
        game.Login(learns: true);
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(GameWays.IsVillageReady);
        game.Seconds(1);
    }

    /// <summary>Begins with the first lesson, or shortly before a later one.</summary>
    public static void Start(TestGame game, int lesson)
    {
        if (lesson == FirstHour)
            EnterMap(game);
        else
            Prepare(game, lesson);
    }

    /// <summary>Brings a player to what a lesson waits for, who has met all others.</summary>
    public static void Prepare(TestGame game, int lesson)
    {
        if (!game.Platform.Data.List("").Contains("save"))
            DB.SetIntArray("FtueFinishedList", [.. Enumerable.Range(1, 40).Where(id => id != lesson)]);
        game.Login(learns: true);
        if (lesson == Cards)
            CardSettingData.Instance.openLevel = LocalUser.Current.MergeLevel + 1;   // the windows are loaded before the first season
        if (lesson == Pass)
            BattlePassSettingData.Instance.OpenLevelB = LocalUser.Current.MergeLevel;
        game.EnterVillage();
        if (lesson == Pass)
            return;
        game.OpenBoard();
        MergeLogic board = MergeLogic.Instance!;
        switch (lesson)
        {
            case 6 or 10:
                board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = lesson == 6 ? 400 : 5400 }, refresh: true, "Test");
                break;
            case 7:
                LocalUser.Current.MergeLevel = 3;
                break;
            case 8:
                HeartManager.UseHeart("Test", HeartManager.heartCount, refresh: true);
                UIGetMoreHeart.Open();
                break;
            case 9:
                LocalUser.Current.MergeLevel = 5;
                break;
            case Shed:
                LocalUser.Current.MergeLevel = 30;
                int group = ChainSettingData.Instance.chainTree[0].containerGroupId;
                board.SetMergeItem(new(3, 4), group, MergeDataManager.Instance!.GetGroupMaxLevel(group));
                board.mergeView.RefreshItem(new(3, 4));
                ContainerStoreManager.Instance!.SetItemState(group, ContainerStoreManager.ItemState.NewGrid);
                break;
            case OrderItem:
                LocalUser.Current.MergeLevel = 2;
                break;
            case Refill:
                LocalUser.Current.MergeLevel = 4;
                LocalUser.Current.AddDiamond(100, "Test");
                HeartManager.OnBuyHeart();
                HeartManager.UseHeart("Test", HeartManager.heartCount, refresh: true);
                UIGetMoreHeart.Open();
                break;
            case Pinata:
                board.SetMergeItem(new(3, 4), 56, 0);
                board.mergeView.RefreshItem(new(3, 4));
                break;
            case Cards:
                CardSettingData.Instance.openLevel = LocalUser.Current.MergeLevel;
                game.RunUntil(static () => Windows.CurrentPop is UICardSeasonUnlock { State: UIWindowManager.UIWindowState.Show });
                game.Back();
                game.RunUntil(static () => Windows.CurrentPop is UICardSeasonStart { State: UIWindowManager.UIWindowState.Show });
                game.Back();
                break;
        }
    }

    /// <summary>One thing that such a player does.</summary>
    public static void Play(TestGame game, Random dice)
    {
        if (game.EndStory())
            return;
        if (dice.Next(3) == 0)
            game.Tap(new Vector2(dice.Next(game.Platform.Device.ScreenWidth), dice.Next(game.Platform.Device.ScreenHeight)));
        else
            game.DoAsTold();
        game.Seconds(.5f);
    }

    /// <summary>Lays the game aside for a while.</summary>
    public static void Minimise(TestGame game, int seconds)
    {
        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        game.Platform.Clock.Advance(seconds);
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Frame();
    }

    /// <summary>Gives the window another shape. Every other one is wide, so that all stands elsewhere.</summary>
    public static void Reshape(TestGame game, Random dice)
    {
        if (dice.Next(2) == 0)
            game.Resize(dice.Next(1300, 2600), dice.Next(700, 860));
        else
            game.Resize(dice.Next(400, 2000), dice.Next(900, 2400));
    }

    static void Make(TestGame game, Trouble trouble, Random dice)
    {
        switch (trouble)
        {
            case Trouble.Resized:
                Reshape(game, dice);
                break;
            case Trouble.Minimised:
                Minimise(game, 600);
                break;
            case Trouble.LeftForADay:
                game.Platform.Clock.Advance(24 * 3600);
                break;
            default:
                game.Back();
                break;
        }
    }

    /// <summary>Follows the finger of the lessons that come.</summary>
    /// <param name="atStep">Runs once at each step, also at those that last a frame.</param>
    public static void Follow(TestGame game, Func<bool> isOver, Action atStep)
    {
        HashSet<FtueManager.IFtueBehaviour> met = [];
        HashSet<FtueManager.Ftue> lessons = [];
        game.FrameEnded = () =>
        {
            if (!Tutorials.IsRunning || FtueManager.GetCurrentBehaviour() is not (not Sys_EmptyBehaviour and var step) || !met.Add(step))
                return;
            lessons.Add(Tutorials.getCurrentFtue()!);
            atStep();
        };
        for (int i = 0; i < 200 && !isOver(); i++)
        {
            if (!game.EndStory() && !game.DoAsTold())
                game.Tap(new Vector2(10, 10));
            game.Seconds(.5f);
        }
        game.FrameEnded = null;
        Assert.True(isOver(), $"It stops at {Tutorials.getCurrentFtue()?.id} {FtueManager.GetCurrentBehaviour().DumpLogic()}.");
        Assert.Empty(lessons.SelectMany(lesson => lesson.Behaviours.SkipWhile(step => !met.Contains(step))).Except(met).Select(static step => step.DumpLogic()));
    }

    /// <summary>The same with some trouble at each step.</summary>
    public static void Follow(TestGame game, Trouble trouble, Func<bool> isOver)
    {
        var dice = new Random((int)trouble);
        Follow(game, isOver, () => Make(game, trouble, dice));
    }

    /// <summary>Nothing that a tutorial has darkened or locked is left.</summary>
    public static void ExpectFree(TestGame game, bool hasErrors = false)
    {
        game.Seconds(2);
        Assert.False(Tutorials.IsRunning);
        Assert.False(Windows.IsActive<UIFtue>());
        Assert.False(HasEvent(EventType.Ftue) || HasEvent(EventType.WaitingClick) || UIWindowManager.EventLock || HudManager.Instance!.m_lockFtueEvent);
        Assert.Empty(Aim.At("MergeMask"));
        Assert.Empty(Aim.At("MapUI_Mask"));
        if (!hasErrors)
            Assert.Empty(game.ErrorLines);
    }
}
