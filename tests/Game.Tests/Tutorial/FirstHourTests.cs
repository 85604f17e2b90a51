using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.EventStateManager;

namespace Pebblewick.Tests.Tutorial;

/// <summary>The tutorials of the real content, played by somebody who knows nothing: he does what the finger shows, or taps anywhere.</summary>
public class FirstHourTests
{
    /// <summary>Leads from the village to the first building and back to the board.</summary>
    const int LastOfFirstHour = 5;

    const string End = "the end";

    static FtueManager Tutorials => FtueManager.Instance!;

    static bool IsOver => !Tutorials.IsRunning && Enumerable.Range(1, LastOfFirstHour).All(Tutorials.IsFinishedFTUE);

    static void EnterMap(TestGame game)
    {
        game.Login(learns: true);
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameApp.Instance is { CurentState: MapState { IsComplete: true }, Flow: GameApp.AppFlow.Normal });
        game.Seconds(1);
    }

    /// <summary>One thing that such a player does.</summary>
    static void Play(TestGame game, Random dice)
    {
        if (Aim.At("UIDialog/m_buttonSkip").Count > 0)
            game.Tap("UIDialog/m_buttonSkip");
        else if (dice.Next(3) == 0)
            game.Tap(new Vector2(dice.Next(game.Platform.Device.ScreenWidth), dice.Next(game.Platform.Device.ScreenHeight)));
        else
            game.DoAsTold();
        game.Seconds(.5f);
    }

    /// <summary>Nothing that a tutorial has darkened or locked is left.</summary>
    static void ExpectFree(TestGame game, bool hasErrors = false)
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

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Somebody_who_follows_the_finger_merges_serves_builds_and_comes_back(int seed) => Fresh.Game(seed, static (game, seed) =>
    {
        var dice = new Random(seed);
        EnterMap(game);
        for (int i = 0; i < 200 && !IsOver; i++)
        {
            Play(game, dice);
            if (dice.Next(10) == 0)
                game.Resize(dice.Next(400, 2000), dice.Next(900, 2400));
        }
        Assert.True(IsOver, $"It stops at {Tutorials.getCurrentFtue()?.id} {FtueManager.GetCurrentBehaviour().DumpLogic()}.");
        ExpectFree(game);
        Assert.True(MergeLogic.Instance!.IsPlaying);
        Assert.Equal(1, GameMapLogic.Instance!.buildingManager.GetArchive(1)?.level);
    });

    /// <summary>Many more are played by <c>dotnet run -c Release --project bench learn 20</c>.</summary>
    [Fact]
    public void Somebody_who_knows_nothing_meets_all_lessons_of_the_first_hour()
    {
        List<string> met = [];
        Fresh.Game(met, static (game, met) => Newcomer.Learn(game, seed: 1, met));
        Assert.Equal(9, met.Count);
    }

    /// <summary>What happens to the game at each step.</summary>
    public enum Trouble { Resized, Minimised, LeftForADay, EscapePressed }

    static void Make(TestGame game, Trouble trouble, Random dice)
    {
        switch (trouble)
        {
            case Trouble.Resized:
                game.Resize(dice.Next(400, 2000), dice.Next(900, 2400));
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

    static void Minimise(TestGame game, int seconds)
    {
        game.Platform.Input.Add(new(InputKind.Pause));
        game.Frame();
        game.Platform.Clock.Advance(seconds);
        game.Platform.Input.Add(new(InputKind.Resume));
        game.Frame();
    }

    /// <summary>Follows the finger of the lessons that come.</summary>
    /// <param name="atStep">Runs once at each step, also at those that last a frame.</param>
    static void Follow(TestGame game, Func<bool> isOver, Action atStep)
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
            if (Aim.At("UIDialog/m_buttonSkip").Count > 0)
                game.Tap("UIDialog/m_buttonSkip");
            else if (!game.DoAsTold())
                game.Tap(new Vector2(10, 10));
            game.Seconds(.5f);
        }
        game.FrameEnded = null;
        Assert.True(isOver(), $"It stops at {Tutorials.getCurrentFtue()?.id} {FtueManager.GetCurrentBehaviour().DumpLogic()}.");
        Assert.Empty(lessons.SelectMany(lesson => lesson.Behaviours.SkipWhile(step => !met.Contains(step))).Except(met).Select(static step => step.DumpLogic()));
    }

    static void Follow(TestGame game, Trouble trouble, Func<bool> isOver)
    {
        var dice = new Random((int)trouble);
        Follow(game, isOver, () => Make(game, trouble, dice));
    }

    [Theory]
    [InlineData(Trouble.Resized)]
    [InlineData(Trouble.Minimised)]
    [InlineData(Trouble.LeftForADay)]
    [InlineData(Trouble.EscapePressed)]
    public void Trouble_at_each_step_does_not_end_the_first_hour(Trouble trouble) => Fresh.Game((int)trouble, static (game, trouble) =>
    {
        EnterMap(game);
        Follow(game, (Trouble)trouble, static () => IsOver);
        ExpectFree(game);
    });

    /// <summary>The next start shows again what was not shown to the end.</summary>
    [Fact]
    public void Closed_at_each_step_the_game_leads_on_at_the_next_start()
    {
        Dictionary<string, byte[]> disk = [];
        HashSet<string> met = [];
        for (int session = 0; session < 20 && !met.Contains(End); session++)
            Fresh.Game((disk, met), static (game, known) =>
            {
                foreach ((string name, byte[] bytes) in known.disk)
                    game.Platform.Data.Write(name, bytes);
                game.Platform.Clock.Advance(known.met.Count * 3600);
                EnterMap(game);
                var dice = new Random(known.met.Count);
                bool isNew = false;
                for (int i = 0; i < 200 && !isNew && !IsOver; i++)
                {
                    if (FtueManager.GetCurrentBehaviour() is WaitingStep and not Sys_DelayTime and var step)
                        isNew = known.met.Add($"{Tutorials.getCurrentFtue()!.id} {Tutorials.getCurrentFtue()!.Behaviours.IndexOf(step)}");
                    if (!isNew)
                        Play(game, dice);
                }
                if (!isNew)
                {
                    ExpectFree(game);
                    known.met.Add(End);
                }
                game.Platform.Input.Add(new(InputKind.Close));
                game.Frame();
                Assert.Empty(game.ErrorLines);
                foreach (string name in game.Platform.Data.List(""))
                    known.disk[name] = game.Platform.Data.Read(name);
            });
        Assert.Contains(End, met);
        Assert.Equal(8, met.Count);   // the seven steps that wait for the player, and the end
    }

    const int FirstHour = 1, Shed = 11, Pass = 28, Cards = 30;

    /// <summary>Those that come one by one, when they matter.</summary>
    public static TheoryData<int> LaterLessons => [6, 7, 8, 9, 10, Shed, Pass, Cards];

    static void Start(TestGame game, int lesson)
    {
        if (lesson == FirstHour)
            EnterMap(game);
        else
            Prepare(game, lesson);
    }

    /// <summary>Brings a player to what a lesson waits for, who has met all others.</summary>
    static void Prepare(TestGame game, int lesson)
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
            case Cards:
                board.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 5400 }, refresh: true, "Test");   // the first package doesn't wait behind it
                CardSettingData.Instance.openLevel = LocalUser.Current.MergeLevel;
                game.RunUntil(static () => Windows.CurrentPop is UICardSeasonUnlock { State: UIWindowManager.UIWindowState.Show });
                game.Back();
                break;
        }
    }

    /// <summary>What each lesson waits for, and that following it brings the player through, whatever happens meanwhile.</summary>
    [Theory]
    [InlineData(6, Trouble.Resized)]
    [InlineData(7, Trouble.EscapePressed)]
    [InlineData(7, Trouble.LeftForADay)]
    [InlineData(8, Trouble.Minimised)]
    [InlineData(8, Trouble.EscapePressed)]
    [InlineData(9, Trouble.Resized)]
    [InlineData(9, Trouble.Minimised)]
    [InlineData(10, Trouble.LeftForADay)]
    [InlineData(Shed, Trouble.Resized)]
    [InlineData(Shed, Trouble.EscapePressed)]
    [InlineData(Cards, Trouble.Minimised)]
    [InlineData(Pass, Trouble.EscapePressed)]
    [InlineData(Pass, Trouble.Resized)]
    public void Later_lessons_come_when_they_matter(int lesson, Trouble trouble) => Fresh.Game((lesson, (int)trouble), static (game, it) =>
    {
        (int lesson, int trouble) = it;
        Prepare(game, lesson);
        game.RunUntil(() => Tutorials.IsFinishedFTUE(lesson));
        Follow(game, (Trouble)trouble, static () => !Tutorials.IsRunning);
        ExpectFree(game);
        Assert.Equal(lesson == 8, HeartManager.heartCount >= 100 && HeartManager.BuyTimes > 0);
        Type? left = lesson switch { 10 => typeof(UIContainerBagInfo), Shed => typeof(UIItemBag), Pass => typeof(UIBattlePass), Cards => typeof(UICardPackage), _ => null };
        if ((Trouble)trouble != Trouble.EscapePressed)   // which may close it at the last step
            Assert.Equal(left, Windows.CurrentPop?.GetType());
    });

    /// <summary>Killed or closed at any step, the game is free at the next start, and the lesson still to come.</summary>
    [Theory]
    [InlineData(FirstHour)]
    [MemberData(nameof(LaterLessons))]
    public void Ended_at_any_step_the_game_starts_free_and_tells_the_lesson_again(int first)
    {
        Dictionary<string, (int Lesson, Dictionary<string, byte[]> Files)> disks = [];
        Fresh.Game((first, disks), static (game, it) =>
        {
            Start(game, it.first);
            Follow(game, it.first == FirstHour ? static () => IsOver : static () => !Tutorials.IsRunning, () =>
            {
                Keep();
                Minimise(game, 0);   // saves as closing does
                Keep();
            });

            void Keep()
            {
                if (Tutorials.getCurrentFtue() is { id: var lesson })
                    it.disks.TryAdd($"{lesson} {Convert.ToHexString(game.Platform.Data.Read("save"))}", (lesson, game.Platform.Data.List("").ToDictionary(static name => name, game.Platform.Data.Read)));
            }
        });
        foreach ((int lesson, Dictionary<string, byte[]> files) in disks.Values)
            Fresh.Game((first, lesson, files), static (game, it) =>
            {
                foreach ((string name, byte[] bytes) in it.files)
                    game.Platform.Data.Write(name, bytes);
                Start(game, it.first);
                Assert.True(!Tutorials.IsFinishedFTUE(it.lesson) || Tutorials.getCurrentFtue()?.id == it.lesson);
                game.RunUntil(() => Tutorials.IsRunning);
                Follow(game, it.first == FirstHour ? static () => IsOver : static () => !Tutorials.IsRunning, static () => { });
                ExpectFree(game);
            });
    }

    /// <summary>Steps whose thing isn't there lead on, or end the lesson after a while.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [MemberData(nameof(LaterLessons))]
    public void A_lesson_that_finds_nothing_to_point_at_ends(int lesson) => Fresh.Game(lesson, static (game, lesson) =>
    {
        game.Login();
        game.EnterVillage();
        if (lesson is not (1 or 5))
            game.OpenBoard();
        FtueManager.Ftue blind = FtueSettingData.Instance.ftueSettings.SelectMany(static group => group.Ftues).Single(ftue => ftue.id == lesson);
        Position nowhere = new(0, 0);
        MergeLogic.Instance?.userMergeData[nowhere] = null;
        foreach (FtueManager.IFtueBehaviour step in blind.Behaviours)
        {
            if (step is UpdateMask mask)
                (mask.itemPosList, mask.uiItemPahtList) = (mask.itemPosList.ConvertAll(_ => nowhere), mask.uiItemPahtList.ConvertAll(static _ => "gone"));
            else if (step is ShowClickFinger click)
                (click.pos, click.aimObjPath) = (nowhere, "gone");
            else if (step is ShowDragFinger drag)
                (drag.from, drag.to) = (nowhere, nowhere);
            else if (step is WaitingTap tap)
                tap.objectPath = "gone";
            else if (step is WaitingMerge merge)
                (merge.from, merge.to) = (nowhere, nowhere);
            else if (step is WaittingGenerate producer)
                producer.pos = nowhere;
        }
        Tutorials.Play(blind);
        for (int i = 0; i < 100 && Tutorials.IsRunning; i++)
        {
            game.Tap(new Vector2(10, 10));
            game.Seconds(1);
        }
        ExpectFree(game, hasErrors: true);
    });

    /// <summary>His save is older than the lessons, all of which would come now: about the village, the board, the reward box, the bag and the producers.</summary>
    [Fact]
    public void A_player_of_the_twelfth_level_is_not_taught_what_he_knows() => Fresh.Game(static game =>
    {
        DB.SetInt("MergeLevel", 12);
        game.Login(learns: true);
        game.EnterVillage();
        while (MergeLogic.Instance is not { IsPlaying: true })
        {
            game.Back();   // new zones and offers come first
            game.Seconds(2);
            Assert.Null(Tutorials.getCurrentFtue());
            if (GameApp.Instance!.CanControl())
                game.Tap("m_buttonMerge");
            game.Seconds(1);
        }
        MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 400 }, refresh: true, "Test");
        for (int i = 0; i < 20; i++)
        {
            game.Seconds(1);
            Assert.Null(Tutorials.getCurrentFtue());
        }
        Assert.False(Tutorials.IsFinishedFTUE(Shed));
    });

    [Fact]
    public void In_a_window_of_another_size_the_finger_stays_on_what_is_lifted() => Fresh.Game(static game =>
    {
        EnterMap(game);
        game.RunUntil(static () => Aim.At("UIDialog/m_buttonSkip").Count > 0);
        game.Tap("UIDialog/m_buttonSkip");
        game.RunUntil(static () => FtueManager.GetCurrentBehaviour() is WaitingClick);
        foreach ((int width, int height) in (ReadOnlySpan<(int, int)>)[(400, 890), (2000, 1300), (540, 1200), (1080, 2400)])
        {
            game.Resize(width, height);
            game.Seconds(2);
            Vector2 button = game.ScreenPoint("LightPanel/m_buttonMerge"), corner = new(width, 0);
            float pixel = Math.Min(width / 1080f, height / 2400f);
            Assert.InRange(Vector2.Distance(button, corner + new Vector2(-185, 201) * pixel), 0, 3);
            Assert.InRange(Vector2.Distance(button, Aim.PointOf(game.Find("UIFtue/FingerClick"))), 0, 3);
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Sentences_have_room_for_longer_languages() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        UIFtue lesson = Windows.Get<UIFtue>();
        Windows.Show(lesson);
        Label words = lesson.transform.FindComponent<Label>("Content")!;
        List<string> tight = [];
        foreach (ShowFtueDialog step in FtueSettingData.Instance.ftueSettings.SelectMany(static group => group.Ftues).SelectMany(static ftue => ftue.Behaviours).OfType<ShowFtueDialog>())
        {
            lesson.ShowDialog(step.content, step.anchor, default);
            game.Seconds(.5f);
            string text = LocalizationManager.GetLocalizationStr(step.content);
            words.Text = $"{text} {text[..(text.Length * 2 / 5)]}";
            game.Frame();
            if (!words.HasRoom || text == step.content)
                tight.Add(words.Text);
        }
        Assert.Empty(tight);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_lifted_button_is_in_its_place_when_the_lesson_goes_on_while_the_window_changes() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        Windows.Show<UIFtue>();
        game.Seconds(1);
        SceneObject button = game.Find("UIHud/m_buttonMerge");
        Transform? place = button.Transform.Parent;
        Windows.Get<UIFtue>().RefreshHighLightUIItem(["m_buttonMerge"], resetOther: true);
        Assert.NotSame(place, button.Transform.Parent);
        game.Resize(800, 1700);
        Windows.Get<UIFtue>().RefreshHighLightUIItem([], resetOther: true);
        game.Seconds(1);
        Assert.Same(place, button.Transform.Parent);
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void Nobody_has_to_make_something_without_energy(int energy, bool waits) => Fresh.Game((energy, waits), static (game, test) =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        HeartManager.UseHeart("Test", HeartManager.heartCount - test.energy, refresh: true);
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new WaittingGenerate { pos = new(3, 5) }, new EndFtue()] });
        game.Seconds(2);
        Assert.Equal(test.waits, Tutorials.IsRunning);
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_step_that_fails_or_never_ends_leaves_nothing_dark_or_locked(bool fails) => Fresh.Game(fails, static (game, fails) =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        Tutorials.Play(new()
        {
            id = 100,
            Behaviours =
            [
                new StartFtue(), new ShowMask { mask = ShowMask.MaskType.GameArea, itemPosList = [new(3, 5)] }, new ShowDragFinger { from = new(3, 5), to = new(3, 5) },
                new ShowFtueDialog { content = "Ftue_nell_merge" }, new Sys_SetWindowUserActionState { lockAction = true },
                fails ? new Sys_EmptyBehaviour() : new WaitingMerge { timeOut = 2 }, new EndFtue(),
            ],
        });
        game.Seconds(1);
        Assert.Equal(!fails, Tutorials.IsRunning);
        game.Seconds(3);
        Assert.Equal(fails ? 1 : 0, game.ErrorLines.Count);
        if (!fails)
            ExpectFree(game);
        Assert.False(Tutorials.IsRunning || Windows.IsActive<UIFtue>() || HasEvent(EventType.Ftue) || UIWindowManager.EventLock);
        Assert.Equal((int)BlockView.BlockOrder.Normal, MergeLogic.Instance!.GetMergeBlockView(new Position(3, 5))!.GetSortingOrder());
    });

    [Fact]
    public void A_step_that_ends_while_the_screen_changes_returns_the_button_that_it_showed() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        Transform button = game.Find("m_buttonMerge").Transform, place = button.Parent!;
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new UpdateMask { uiItemPahtList = ["m_buttonMerge"] }, new WaitingMerge { timeOut = 60 }, new EndFtue()] });
        game.RunUntil(() => button.Parent != place);
        game.Resize(800, 1400);
        Windows.Get<UIFtue>().RefreshHighLightUIItem([], resetOther: true);
        game.Seconds(1);
        Assert.Same(place, button.Parent);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>A window below a lesson can't be closed, nor can the lesson be followed then.</summary>
    [Fact]
    public void Nothing_opens_or_closes_in_the_frame_before_the_first_step() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        game.OpenBoard();
        Vector2 button = game.ScreenPoint("UIResPanel/ButtonLevel");
        Tutorials.Play(new() { id = 100, Behaviours = [new StartFtue(), new WaitingMerge { timeOut = 60 }, new EndFtue()] });
        game.Platform.Input.Add(new(InputKind.FingerDown, Position: button));
        game.Platform.Input.Add(new(InputKind.FingerUp, Position: button));
        game.Back();
        game.Seconds(1);
        Assert.True(Windows.CurrentPop == null && MergeLogic.Instance!.IsPlaying);
    });
}
