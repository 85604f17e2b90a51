/*
 * Covers little games from their schedule to their settlement, mostly in a hosted game opened by
 * Fresh.Game. Enter logs in, stores an archive with a known end and goes to the board by way of
 * the invitation; CloseUntil answers windows until a condition holds, Play makes one turn, and
 * Leave returns to the village. Tests combine these steps and move the clock by hand where time
 * matters. The schedule test needs no running game, only a table and a time.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class LittleGameTests
{
    /// <summary>Of a game that was entered.</summary>
    const int HoursLeft = 5;

    /// <summary>
    /// Matches startYear, startMonth and startDay of the table, so the hours of the test data count
    /// from the start of the first turn.
    /// </summary>
    static readonly DateTime s_first = new(2026, 1, 5);

    static LittleMergeLogic Board => LittleMergeLogic.Instance!;
    static LittleGameCtrl Game => LittleGameManager.Instance!.GameCtrl!;

    /// <summary>
    /// The cycle lasts 72 hours of First, 24 of rest and 48 of Second, together 144. Hour 71 leaves
    /// 72 - 71 = 1, hour 72 falls into the rest, hour 96 begins Second, and hour 144 is hour 0 of
    /// the next cycle. Before the start there is no game.
    /// </summary>
    [Theory]
    [InlineData(-1, null, 0)]
    [InlineData(0, "First", 72)]
    [InlineData(71, "First", 1)]
    [InlineData(72, null, 0)]
    [InlineData(96, "Second", 48)]
    [InlineData(144, "First", 72)]
    public void Little_games_take_turns(int hour, string? name, int left)
    {
        // Off lacks the active flag and Late asks for level 9 while the call passes 8; neither may
        // take up time in the cycle.
        var table = new LittleGameSettingData
        {
            startYear = 2026, startMonth = 1, startDay = 5,
            configs =
            [
                new LittleGameConfig_MergeChain { name = "First", active = true, duration = 72, interval = 24 },
                new LittleGameConfig_MergeChain { name = "Off", duration = 9 },
                new LittleGameConfig_MergeChain { name = "Late", active = true, openLevel = 9, duration = 9 },
                new LittleGameConfig_MergeChain { name = "Second", active = true, duration = 48 },
            ],
        };
        (LittleGameConfig? config, TimeSpan time) = LittleGameManager.GetActiveConfig(table, 8, s_first.AddHours(hour));
        Assert.Equal((name, TimeSpan.FromHours(left)), (config?.name, time));
    }

    /// <summary>To the board of a certain game, as a player comes there.</summary>
    internal static void Enter(TestGame game, string name, int mergeLevel = 8)
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = mergeLevel;
        // The name picks the game, and the archive gives it an end five hours from now. Both must
        // be stored before TryCreateGameCtrl is called.
        DB.SetString("ActiveLittleGame", name);
        DB.SetString("LittleGameArchive_" + name, $$"""{"endTicks":{{GameApp.WaitTime.AddHours(HoursLeft).Ticks}}}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        // Creation may take several frames, so the village is entered only when the game is
        // active.
        game.RunUntil(static () => LittleGameManager.Instance.IsActive);
        game.EnterVillage();
        GoOn(game);
    }

    /// <summary>From the invitation, which comes by itself, to the board.</summary>
    static void GoOn(TestGame game)
    {
        CloseUntil(game, Windows.IsActive<UILittleGameStart>);
        game.Seconds(1);
        game.Tap("UILittleGameStart/m_buttonOk");
        game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
        game.Seconds(2);
    }

    /// <summary>Answers all that opens by itself. Some of it waits for two minutes when enough has come.</summary>
    static void CloseUntil(TestGame game, Func<bool> done)
    {
        // Two hundred turns at most, so a condition that never comes true ends in the assertion,
        // whose message names the window in the way and the logged errors.
        for (int i = 0; i < 200 && !done(); i++)
        {
            game.AnswerPop();
            // At Time.Scale 8 this asks for 1 / 8 = 0.125 seconds, which times 8 is one second of
            // game time again.
            game.Seconds(1 / Time.Scale);
        }
        Assert.True(done(), $"{Windows.CurrentPop?.Name}\n{string.Join('\n', game.ErrorLines)}");
    }

    static void Leave(TestGame game)
    {
        // The menu is found by its type and its own name then begins the path; Single throws
        // unless exactly one such window is in the list.
        game.Tap(UIWindowManager.Instance!.GetUIWindows().OfType<LittleGameMenu>().Single().Name + "/m_buttonBack");
        game.Seconds(3);
    }

    /// <summary>Merges what can be merged, and makes new things when nothing can.</summary>
    internal static void Play(TestGame game)
    {
        // The finish window ends the wait too, so that PlayToTheEnd can see it; otherwise a turn
        // begins only with no window open and no show running.
        CloseUntil(game, static () => Windows.IsActive<UILittleGameFinish>() || Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        if (LittleGamePlayer.Act())
            return;
        game.Platform.Clock.Advance(60);   // the producer rests
        game.Seconds(1);
    }

    /// <summary>Plays with so many hearts that only the rules can stop him.</summary>
    /// <returns>The hearts that it took.</returns>
    static int PlayToTheEnd(TestGame game, string name)
    {
        int spent = 0;
        Enter(game, name);
        // Set after Enter, so the way to the board runs at normal speed, and put back to 1 before
        // the assertions, because Time is static and the later steps count on it.
        Time.Scale = 8;
        Game.Heart.AddHeart(5000, "Test", refresh: true);
        for (int i = 0; i < 5000 && !Windows.IsActive<UILittleGameFinish>(); i++)
        {
            int before = Game.Heart.HeartCount;
            Play(game);
            // Compares the count around a single turn: 4990 to 4987 adds 3, while a turn that wins
            // hearts on balance adds 0 instead of lowering the sum.
            spent += Math.Max(0, before - Game.Heart.HeartCount);
        }
        Time.Scale = 1;
        Assert.True(Windows.IsActive<UILittleGameFinish>());
        Assert.All(Game.GetCollectables(), static item => Assert.True(item.IsCollected));
        return spent;
    }

    [Theory]
    [InlineData("SnowFestival")]
    [InlineData("Forest")]
    [InlineData("Sandbeach")]
    [InlineData("FarmApple")]
    [InlineData("FarmGrape")]
    [InlineData("Fishing")]
    [InlineData("Mining")]
    [InlineData("Football")]
    [InlineData("Basketball")]
    public void Each_game_can_be_played_to_its_end_and_is_settled(string name) => Fresh.Game(name, static (game, name) =>
    {
        Assert.InRange(PlayToTheEnd(game, name), 150, 1000);   // more than a player begins with, and less than three days bring
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Leave(game);

        LittleGameCtrl played = Game;
        game.Platform.Clock.Advance((float)TimeSpan.FromHours(6).TotalSeconds);
        CloseUntil(game, Windows.IsActive<UILittleGameSettlement>);
        game.Seconds(1);
        game.Tap("UILittleGameSettlement/m_buttonOk");
        game.Seconds(3);
        Assert.NotSame(played, LittleGameManager.Instance!.GameCtrl);
        // Settling must remove both the board and the archive, or the old state would be found
        // when the game's turn comes again.
        Assert.False(DB.HasKey("LittleGameArea_" + name) || DB.HasKey("LittleGameArchive_" + name));
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>All that the player has there, on the board and beside it.</summary>
    static IEnumerable<int> Items() =>
        [.. BoardGrid.Cells.Select(static cell => Game.AreaArchive[cell] is { } item ? item.Id * 10 + item.lockLevel : 0).Where(static item => item != 0), .. Game.AreaArchive.rewardItems];

    [Theory]
    [InlineData("SnowFestival", 0)]
    [InlineData("Fishing", 0)]
    [InlineData("Football", 0)]
    [InlineData("Football", HoursLeft - 1)]
    [InlineData("Fishing", -40)]
    [InlineData("SnowFestival", HoursLeft + 1)]
    [InlineData("Fishing", 24 * 40)]
    [InlineData("Basketball", HoursLeft + 1)]
    public void A_game_that_is_closed_while_it_shows_something_goes_on_or_is_settled(string name, int hoursLater)
    {
        Dictionary<string, byte[]> disk = [];
        List<int> items = [];
        Fresh.Game((name, disk, items), static (game, closed) =>
        {
            Enter(game, closed.name);
            Game.Heart.AddHeart(500, "Test", refresh: true);
            while (!PerformanceManager.HasPerformance())
                Play(game);
            game.Seconds(.3f);
            // An item on the board is written as Id * 10 + lockLevel, so 2404 with lock level 1
            // becomes 24041 and a changed lock shows too; empty cells drop out as 0. Reward items
            // follow by their bare number. Sorting makes the comparison independent of the cell.
            closed.items.AddRange(Items().Order());
            game.Platform.Input.Add(new(InputKind.Close));
            game.Frame();
            // Copied after the closing frame, so that the data includes what the game writes on
            // the way out.
            foreach (string file in game.Platform.Data.List(""))
                closed.disk[file] = game.Platform.Data.Read(file);
        });
        Fresh.Game((name, hoursLater, disk, items), static (game, closed) =>
        {
            foreach ((string file, byte[] bytes) in closed.disk)
                game.Platform.Data.Write(file, bytes);
            game.Platform.Clock.Advance(closed.hoursLater * 3600);
            game.Login(hasOffers: true);
            game.EnterVillage();
            // A settlement is expected only past the five hours; 4, 0 and -40 lead back to the
            // board, so a clock that was set back costs the player nothing.
            if (closed.hoursLater > HoursLeft)
            {
                CloseUntil(game, Windows.IsActive<UILittleGameSettlement>);
                Assert.Equal(closed.name, Game.Name);
                game.Seconds(1);
                game.Back();
                game.Seconds(3);
                Assert.False(DB.HasKey("LittleGameArea_" + closed.name));
            }
            else
            {
                Game.SetPopupToday(false);
                Game.EnterGame();
                game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
                game.Seconds(2);
                Assert.Equal(closed.name, Game.Name);
                Assert.Equal(closed.items, Items().Order());
                for (int i = 0; i < 20; i++)
                    Play(game);
            }
            Assert.Empty(game.ErrorLines);
        });
    }

    [Fact]
    public void The_end_of_a_chain_is_celebrated_also_when_its_rewards_came_with_others() => Fresh.Game(static game =>
    {
        Enter(game, "SnowFestival");
        // The last two of the chain are laid down together, so that their rewards come close upon
        // each other. The empty cell is looked up again for each, as the first item has taken one.
        foreach (LittleGameConfig_MergeChain.CollectItem item in ((LittleGameCtrl_MergeChain)Game).Chain.TakeLast(2))
            Board.AddMergeItem(Board.GetEmptyAreaPos(), item.itemId);
        CloseUntil(game, Windows.IsActive<UILittleGameFinish>);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_back_key_closes_a_window_over_the_board_and_then_leaves_the_board() => Fresh.Game(static game =>
    {
        Enter(game, "Football");
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Windows.Pop<UILittleGameHelp>();
        game.Seconds(2);
        game.Back();
        game.Seconds(2);
        Assert.Null(Windows.CurrentPop);
        Assert.True(Board.IsPlaying);
        game.Back();
        game.Seconds(3);
        Assert.False(Board.IsPlaying);
        game.OpenBoard();
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("Forest")]
    [InlineData("Mining")]
    [InlineData("Football")]
    public void A_game_whose_time_ends_while_one_plays_is_settled_in_the_village(string name) => Fresh.Game(name, static (game, name) =>
    {
        Enter(game, name);
        Game.Heart.AddHeart(500, "Test", refresh: true);
        while (!Game.GetCollectables().Any(static item => item.IsCollected))
            Play(game);
        // Moves on 25 hours where at most five were left. The board stays open all the same, and
        // the countdown stops at zero and does not go negative.
        game.Platform.Clock.Advance((HoursLeft + 20) * 3600);
        game.Seconds(2);
        Assert.True(Board.IsPlaying);
        Assert.Equal("00:00:00", Game.GetCountdownStr());
        Play(game);
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Leave(game);
        CloseUntil(game, Windows.IsActive<UILittleGameSettlement>);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_game_that_was_never_played_goes_without_a_word() => Fresh.Game(static game =>
    {
        Enter(game, "Football");
        LittleGameCtrl over = Game;
        game.Platform.Clock.Advance(HoursLeft * 3600);
        Leave(game);
        // Either result ends the wait, so that a settlement is caught by the next line and not as
        // a timeout.
        CloseUntil(game, () => Windows.IsActive<UILittleGameSettlement>() || LittleGameManager.Instance!.GameCtrl != over);
        Assert.False(Windows.IsActive<UILittleGameSettlement>());
        Assert.False(DB.HasKey("LittleGameArchive_Football"));
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("ui/ui_football")]
    [InlineData("ui/ui_littlegame")]
    public void A_game_whose_pictures_are_damaged_comes_when_they_are_whole_again_with_all_that_the_player_had(string bundle) => Fresh.Game(bundle, static (game, bundle) =>
    {
        const string name = "Football";
        string file = "bundles/" + bundle;
        // Kept in memory to be put back later; the three bytes written in its place cannot be read
        // as a bundle.
        byte[] whole = game.Platform.Package.Read(file);
        game.Platform.Package.Write(file, [1, 2, 3]);
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 8;
        DB.SetString("ActiveLittleGame", name);
        // Hearts and level are stored by hand before the controller is asked for; they must
        // survive the time in which the pictures fail to load.
        DB.SetInt("LittleGameHeartCount" + name, 130);
        DB.SetString("LittleGameArchive_" + name, $$"""{"endTicks":{{GameApp.WaitTime.AddHours(HoursLeft).Ticks}},"level":3}""");
        LittleGameManager.Instance!.TryCreateGameCtrl();
        game.EnterVillage();
        for (int i = 0; i < 20; i++)
        {
            game.AnswerPop();
            game.Seconds(1);
        }
        Assert.Empty(Aim.At("UIHud/m_buttonLittleGame"));
        game.Platform.Package.Write(file, whole);
        MapState.TryLoadBundle();   // as for each new level
        game.RunUntil(static () => Aim.At("UIHud/m_buttonLittleGame").Count > 0 || Windows.IsActive<UILittleGameStart>(), 130);
        // The stored level 3 is shown as 4, since the player's count begins at one.
        Assert.Equal((130, "4"), (Game.Heart.HeartCount, ((LittleGameCtrl_Levels)Game).GetLevelStr()));
        GoOn(game);
        Play(game);
    });

    [Fact]
    public void A_game_that_arrives_late_hears_of_the_day_and_has_its_full_time() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 8;
        LittleGameManager games = LittleGameManager.Instance!;
        for (int i = 0; i < 3; i++)
            games.TryCreateGameCtrl();
        Assert.False(games.IsActive);
        // Two ads are entered as already watched, then the day changes before the game is active.
        // With AdsNotFill expected below, the old count must no longer be what stands in the way.
        DB.SetInt("LittleGameHeartAdsTimes" + LittleGameManager.GetActiveConfig().Config!.name, 2);
        games.PerDayLogic();
        game.RunUntil(static () => LittleGameManager.Instance!.IsActive);
        Assert.Equal(ShowResult.AdsNotFill, Game.Heart.GetAdsResult());
        Assert.Equal(LittleGameManager.GetActiveConfig().Config, Game.Config);
        game.EnterVillage();
        CloseUntil(game, Windows.IsActive<UILittleGameStart>);
    });

    /// <summary>Such as a catch that is still told while a ball clears the board.</summary>
    [Fact]
    public void The_board_takes_no_touches_until_the_last_of_its_shows_has_ended() => Fresh.Game(static game =>
    {
        Enter(game, "Forest");
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Position cell = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) is { IsFree: true });
        // Two locks at once, each with its own release; touches come back when both are released.
        Action endFirst = Board.LockTouch(), endSecond = Board.LockTouch();
        endFirst();
        // A second call of the same release must not count for the other lock.
        endFirst();
        Assert.False(IsSelectedByTap());
        endSecond();
        Assert.True(IsSelectedByTap());

        // Taken before the player leaves and released only after he has returned: a release from
        // the earlier visit must not open the lock of the new one.
        Action endLate = Board.LockTouch();
        Leave(game);
        Game.EnterGame();
        game.Seconds(3);
        Action end = Board.LockTouch();
        endLate();
        Assert.False(IsSelectedByTap());
        end();
        Assert.True(IsSelectedByTap());

        bool IsSelectedByTap()
        {
            // Clears the selection first, so that only the tap can have set it.
            Board.SetSelectPos(Position.UnAvailablePos, hideFrame: true);
            Vector3 point = GlobalVars.cameraGame!.WorldToScreen(Board.GetGridPos(cell.x, cell.y));
            game.Tap(new Vector2(point.X, point.Y));
            return Board.SelectPos == cell;
        }
    });

    [Fact]
    public void The_board_of_the_village_leads_there_when_it_has_little_to_do() => Fresh.Game(static game =>
    {
        Enter(game, "Forest", mergeLevel: 15);   // from there on one has pets
        Assert.False(new LevelTrigger().Validate());   // lessons of the map wait
        Leave(game);
        Assert.True(new LevelTrigger().Validate());
        PetManager.Instance!.DetectActive();
        CloseUntil(game, Windows.IsActive<UINewPet>);
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        LocalUser.Current.TileCoin = 100;
        game.OpenBoard();
        game.Seconds(2);
        Assert.Equal((0, 0), Suggestions());
        // Leaves five hearts in the village, and the next line takes 90 from the little game; with
        // both low, the pet's suggestion appears.
        HeartManager.UseHeart("Test", HeartManager.heartCount - 5, refresh: true);
        Game.Heart.UseHeart("Test", 90, refresh: true);
        game.Seconds(2);
        Assert.Equal((0, 1), Suggestions());
        // With its hearts back, the little game takes the place of the pet; the two are not shown
        // together.
        Game.Heart.AddHeart(90, "Test", refresh: true);
        game.Seconds(2);
        Assert.Equal((1, 0), Suggestions());
        Assert.Equal($"{Game.Heart.HeartCount}", game.TextOf("UIMergeTop/LittleItem/Mark"));
        game.Tap("UIMergeTop/LittleItem");
        game.RunUntil(static () => LittleMergeLogic.Instance is { IsPlaying: true });
        game.Seconds(2);
        Leave(game);
        Assert.True(HudManager.Instance!.IsShowOver);
        Assert.Empty(game.ErrorLines);

        static (int LittleGame, int Pet) Suggestions() => (Aim.At("UIMergeTop/LittleItem").Count, Aim.At("UIPetTaskItem/Tip").Count);
    });

    [Theory]
    [InlineData(2404, "ResourceAdsBtn")]
    [InlineData(2301, "TreasureUnlockBtn")]
    [InlineData(20100, "")]
    public void What_can_be_done_at_once_stands_beside_the_cell(int item, string button) => Fresh.Game((item, button), static (game, offer) =>
    {
        Enter(game, "SnowFestival");
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, offer.item);
        Board.SetSelectPos(cell, hideFrame: false);
        game.Seconds(1);
        // An empty button name stands for an item with nothing to offer, so the tip board must be
        // missing.
        Assert.Equal(offer.button.Length > 0, Aim.At("UIMergeItemBarLittleGame/BlockTipBoard").Count > 0);
        if (offer.button.Length == 0)
            return;
        game.Tap($"BlockTipBoard/{offer.button}");
        // Either the item is used up, or it is unlocked and its cooldown runs.
        Assert.True(Board.GetMergeItem(cell) is null or { giftLock: false, giftCd: > 0 });
    });

    [Theory]
    [InlineData(0, 21)]
    [InlineData(61, 0)]   // it burst while the ad ran
    public void What_a_merge_leaves_in_a_bubble_can_be_had_for_diamonds_or_an_ad(float adSeconds, int cost) => Fresh.Game((adSeconds, cost), static (game, way) =>
    {
        const int sled = 20105;

        Enter(game, "SnowFestival");
        // With the chances at 100 the bubble does not depend on luck.
        BubbleSettingData.Instance.config_b.normalUser.configs[0].genProbability.ForEach(static chance => chance.probability = 100);
        Position merged = Board.GetEmptyAreaPos();
        Board.AddMergeItem(merged, sled - 1);
        Position other = Board.GetEmptyAreaPos();
        Board.AddMergeItem(other, sled - 1);
        Board.MergeItem(other, merged);
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        LocalUser.Current.Diamond = 100;
        // Single also makes sure that there is exactly one bubble for the new item.
        Position bubble = BoardGrid.Cells.Single(static cell => Board.GetMergeItem(cell)?.rewardFromId == sled);
        var ads = new ReadyAds { Waits = true };
        GameApp.Ads = ads;
        Board.SetSelectPos(bubble, hideFrame: false);
        game.Seconds(1);
        game.Tap(way.cost > 0 ? "ButtonGroup/ButtonCell" : "BlockTipBoard/BubbleAdsBtn");
        // The clock moves while the ad is open; with 61 seconds the bubble's time is over before
        // End is called, and the item must be had all the same.
        game.Platform.Clock.Advance(way.adSeconds);
        game.Seconds(1);
        ads.End?.Invoke();
        // Paying 21 leaves 79 of 100 diamonds; the ad leaves all 100.
        Assert.Equal((sled, 100 - way.cost), (Board.GetMergeItem(bubble)!.Id, LocalUser.Current.Diamond));
    });

    /// <summary>An ad brings the next part of a stock. Producers that work by themselves have none.</summary>
    [Fact]
    public void No_ad_is_offered_that_would_bring_nothing() => Fresh.Game(static game =>
    {
        Enter(game, "SnowFestival");
        GameApp.Ads = new ReadyAds();
        Position cell = Board.GetEmptyAreaPos();
        Board.AddMergeItem(cell, 2404);
        MergeItem item = Board.GetMergeItem(cell)!;
        long end = GameApp.WaitTime.AddHours(5).Ticks;

        // One part of the stock is still to come in five hours, so an ad has something to bring.
        item.containerCdPart = [end];
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Single(Aim.At("ButtonGroup/ButtonWatchAD"));

        (item.containerCdPart, item.autoContainerCd) = ([], end);
        // Selecting the cell again brings up the buttons for the changed item. Now only the
        // automatic cooldown runs: it can be skipped, but no stock is waiting for an ad.
        Board.SetSelectPos(cell, hideFrame: false);
        Assert.Single(Aim.At("ButtonGroup/ButtonSkipCd"));
        Assert.Empty(Aim.At("ButtonGroup/ButtonWatchAD"));
    });

    [Fact]
    public void For_developers_it_merges_by_itself_until_they_leave() => Fresh.Game(static game =>
    {
        Enter(game, "SnowFestival");
        int before = Items().Count();
        (GameApp.DevelopMode, DebugSwitch.Instance.AutoMergeOpen) = (true, true);
        game.Seconds(20);
        // A merge makes one item of two, so losing more than three takes several merges within the
        // twenty seconds.
        Assert.True(Items().Count() < before - 3);
        CloseUntil(game, static () => Windows.CurrentPop == null && !PerformanceManager.HasPerformance());
        Leave(game);
        // Leaving has to turn the switch off by itself; the test does not.
        Assert.False(DebugSwitch.Instance.AutoMergeOpen);
    });

    [Fact]
    public void Hearts_come_back_while_the_game_is_closed_and_refills_get_dearer() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        var config = new LittleGameConfig_MergeChain
        {
            name = "Test",
            heartConfig = new() { freeTimes = 1, priceGroup = [new() { price = 5, count = 10 }, new() { price = 9, count = 20 }] },
        };
        var heart = new LittleGameHeart_Local(config);
        heart.LoadHeart();
        Assert.Equal(100, heart.HeartCount);
        heart.UseHeart("Test", 60, refresh: true);
        // Saving, moving the clock and loading stand for a closed game; the second heart object
        // then reads the state that was stored under the name Test.
        CountDownManager.Instance!.Save();
        // Ten spans of 90 seconds plus one second: 40 hearts are left of 100, ten return, and 50
        // result.
        game.Platform.Clock.Advance(10 * 90 + 1);
        CountDownManager.Instance.Load();
        var later = new LittleGameHeart_Local(config);
        later.LoadHeart();
        Assert.Equal(50, later.HeartCount);

        List<int> prices = [];
        // The price is asked before each purchase, as buying moves it on: free, 5, 9, then 9 again
        // because the list has ended.
        for (int i = 0; i < 4; i++)
        {
            prices.Add(later.GetBuyPrice());
            later.OnBuyHeart();
        }
        // The day change starts the prices again at 5, not at the free refill.
        later.PerDayLogic();
        prices.Add(later.GetBuyPrice());
        Assert.Equal([0, 5, 9, 9, 5], prices);
        later.Clear();
        later.LoadHeart();
        Assert.Equal(100, later.HeartCount);
    });
}
