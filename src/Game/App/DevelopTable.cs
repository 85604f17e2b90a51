/*
 * Fills one table with named commands that change the running game, each pairing a label with an
 * action on the player, the boards, the map or a manager. The table is built once, by the static
 * initialiser, and the test lists, test groups and window types are read at that moment, whereas
 * the actions look up the player and the managers when they run. Short actions stand in the table,
 * longer ones in the helpers below it. Many managers are reached with a null check, so their
 * commands do nothing while the manager is missing. OnQuit takes back a forced ranking.
 */
using static Pebblewick.DevelopCommand;

namespace Pebblewick;

/// <summary>All that the developer panel can do. A feature adds a line here for each state into which one wants to bring it.</summary>
public static class DevelopTable
{
    /// <summary>
    /// Handed over as the origin of what is gained or spent, and as the tag of log lines, so that
    /// developer actions can be told from play.
    /// </summary>
    const string Source = "Dev";

    /// <summary>
    /// Looked up on each use; a stored user would go stale once a command puts another save in its
    /// place.
    /// </summary>
    static LocalUser Player => LocalUser.Current;

    /// <summary>The merge board on which the player is, else that of the map.</summary>
    static MergeBoard? Board => GameUtils.Playing ?? MergeLogic.Instance;

    static DebugSwitch Switches => DebugSwitch.Instance;

    /// <summary>
    /// DebugLoadMap has to sit on the same object as DebugSwitch, since the result is used without
    /// a null check.
    /// </summary>
    static DebugLoadMap MapLoader => Switches.Object.Get<DebugLoadMap>()!;

    /// <summary>
    /// The static lambdas capture nothing, so they see the managers of the moment at which they
    /// run. The commands for tests and windows are made in queries and each keep their own test
    /// name or type.
    /// </summary>
    public static readonly DevelopCommand[] All =
    [
        .. Closing(
            Number("Diamonds: add, or spend below 0", 1000, static count => Change(count, AddDiamonds, static n => Player.UseDiamond(n, Source))),
            Number("Stars: add, or spend below 0", 500, static count => Change(count, AddStars, static n => Player.UseStar(n, Source))),
            Number("Energy: add, or spend below 0", 100, static count => Change(count, static n => HeartManager.AddHeart(n, Source, refresh: true), static n => HeartManager.UseHeart(Source, n, refresh: true))),
            Number("Tile coins: add", 100, static count => Player.AddTileCoin(count, Source)),
            new("Energy: infinite for a while", static _ => HeartManager.StartInfiniteEnergy()),
            new("Diamonds: none", static _ =>
            {
                Player.Diamond = 0;   // not spent, or events would count them
                Player.RefreshUseDiamond(0);
            }),
            new("Stars: none", static _ =>
            {
                // Written directly and not through UseStar, for the same reason as the diamonds
                // above; the refresh is told that 0 were used.
                Player.Star = 0;
                Player.RefreshUseStar(0);
            })),
        Number("Experience: add", 100, static count => Player.AddMergeExp(Math.Max(0, count), Source, refresh: true)),
        Number("Level: rise to", 10, RiseTo),
        new("Level: its window, as after a new one", static _ => UIMergeLevel.Open(isFull: true)),

        Number("Item: into the reward box, by its number", 100, AddItem),
        .. Closing(
            new("Reward box: empty", static _ =>
            {
                // Empties the very list that GetRewardItems hands out, then refreshes the button
                // if the top bar exists.
                MergeLogic.Instance?.GetRewardItems().Clear();
                UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
            }),
            Number("Building materials: add of each", 100, static count => MaterialItemManager.Instance?.AddMaterialByDev(count))),
        Number("Order: add, by its number", 1, static id => MergeTaskManager.Instance?.AddCurrentTasks(id, Player.FinishMainChapter ? MergeTask.TaskType.Infinite : MergeTask.TaskType.Main)),
        Number("Order: complete, by its place among them, without its things", 1, CompleteOrder),
        Number("Order: let a car bring one, for so many things", 5, SubTaskManager.Send),
        new("Story orders: finish", static _ =>
        {
            // Set before the refresh, so that the automatic orders are renewed with the chapter
            // already finished. From then on the command that adds an order also asks for the type
            // Infinite instead of Main.
            Player.FinishMainChapter = true;
            MergeTaskManager.Instance?.autoTask?.RefreshAutoTask();
        }),
        Switch("Board: merges by itself", static () => Switches.AutoMergeOpen, static on => Switches.AutoMergeOpen = on),
        new("Board: merge one pair", static _ => Board?.DoMergeOne()),
        new("Board: log what lies in its cells", static _ => Board?.DumpBlock()),
        new("Board: build it anew", static _ => ChangeBoard(static _ => { })),
        new("Board: the first one again", static _ => ChangeBoard(static board => board.LoadAreaData())),
        new("Board: empty, and the reward box too", static _ => ChangeBoard(static board => board.ClearAreaData())),
        new("Board: all producers are full", static _ => ChangeBoard(static board => board.userMergeData.RefeshAllContainer())),
        Switch("Board: each merge brings a bubble", static () => Switches.OpenBubbleTest, static on => Switches.OpenBubbleTest = on)
            with { State = static () => Switches.OpenBubbleTest ? "已开启泡泡测试" : "已关闭泡泡测试" },

        Switch("Board: log what many draws of bubbles give", static () => Switches.TestRepeatBubble, static on => Switches.TestRepeatBubble = on),

        Number("Map: go to", 2, GoToMap),
        new("Map: finish all buildings but one", static _ =>
        {
            // Does nothing while no map is loaded, since both the buildings and the id for the
            // reload come from it.
            if (GameMapLogic.Instance is not { } map)
                return;
            map.buildingManager.DevFinishAllBuilding();
            // Loads the same map once more, after its buildings were changed. GoToMap can't serve
            // here, as it returns at once when the id is that of the present map.
            GameApp.Instance!.ReloadState(new MapState(map.MapId, MapState.LoadingType.SwitchMap));
        }) { Closes = true },
        Number("Map: all talks at a building, by its number", 4, static id => DialogManager.Instance?.ShowWholeBuildingDialog(id)) with { Closes = true },
        new("Map: the end of its story", static _ =>
        {
            // Opens the picture only if the manager has finish data; the empty callback means that
            // nothing follows when it is done.
            if (DialogManager.Instance?.GetMapFinishData() is { } finish)
                Windows.Get<UIDialog>().ShowFinishImage(finish, static () => { });
        }),
        Switch("Map: all are open", static () => Switches.openAllMap, static on => Switches.openAllMap = on),
        Switch("Map: nobody talks", static () => Switches.skipDialog, static on => Switches.skipDialog = on),
        Switch("Map: buildings are there at once", static () => Switches.skipBuildingAnim, static on => Switches.skipBuildingAnim = on),

        Switch("Map: one looks everywhere and touches nothing", static () => EventStateManager.HasEvent(EventStateManager.EventType.MapEditorMode), static on =>
        {
            // The mode is held as an event and not as a flag in DebugSwitch: the getter asks for
            // the same event that is begun or ended here, so the two can't drift apart.
            if (on)
                EventStateManager.BeginEvent(EventStateManager.EventType.MapEditorMode);
            else
                EventStateManager.EndEvent(EventStateManager.EventType.MapEditorMode);
        }),
        new("Map: no clouds, until a zone opens", static _ => ShowClouds(false)),
        new("Map: clouds over all zones, until one opens", static _ => ShowClouds(true)),
        Switch("Map: its ground", static () => MapLoader.IsShowTile, static on => DebugLoadMap.ShowTile(MapLoader.IsShowTile = on)),
        Number("Map: build another one in its place, only to look at it", 2, static id =>
        {
            // The id has to be in the field before the call, because LoadMap takes no argument.
            // The load isn't awaited.
            MapLoader.mapId = id;
            MapLoader.LoadMap().Forget(Source);
        }) with { Closes = true },
        new("Map: put a thing where the camera looks, by its template, until the map is left", PutOnMap) { Input = "Building_market" },

        .. Closing(
            new("Week challenge: one is missing everywhere", static _ => WeekChallengeManager.Instance?.OnDev()),
            new("Week challenge: go on by a step", static _ => WeekChallengeManager.Instance?.OnClickTest()),
            new("Week challenge: begin the day and the week anew", static _ => WeekChallengeManager.Instance?.DevReset())),
        new("Tide: ads in place of offers, until the game is closed", static _ =>
        {
            InfiniteRewardSettingData tide = InfiniteRewardSettingData.Instance;
            // Flattens the lists of all offers into the common one: two offers with 3 and 2
            // entries add 5. The offers are cleared only after this copy, and a second run
            // therefore finds none and adds nothing.
            tide.configs.AddRange(tide.purchaseConfigs.SelectMany(static offer => offer.config));
            tide.purchaseConfigs.Clear();
        }),
        .. Closing(
            new("Order bonus: a new one", static _ => TaskDailyRewardManager.Instance?.ResetDataByDev()),
            new("Calendar: days signed until yesterday, as those in a row-all", SignDays) { Input = "6-6" }),

        new("Cards: open packages, as number-count", OpenPackages) { Input = "1-1" },
        Number("Cards: each package completes groups, so many", 1, static count => Switches.CardPackageFinishGroup = count)
            with { Current = static () => $"{Switches.CardPackageFinishGroup}" },
        new("Cards: begin the season anew", static _ => CardSeasonManager.Instance?.RestartSeason()),
        Switch("Cards: boxes cost no stars", static () => Switches.CardPackageFree, static on => Switches.CardPackageFree = on),

        Number("Pass: add experience", 100, static count => BattlePassManager.Instance?.OnGetExp(Math.Max(0, count))),
        .. Closing(
            new("Pig: a new one", static _ => PiggyBankManager.Instance?.ResetData()),
            new("Pig: the next one", static _ => PiggyBankManager.Instance?.Supplement()),
            Number("Pig: add diamonds", 50, static count => PiggyBankManager.Instance?.AddDiamonds(Math.Max(0, count)))),
        new("Little games: build the board anew", static _ => LittleMergeLogic.Instance?.RestartGame(showView: true)),
        Switch("Little games: producers bring what is collected, one after another", static () => Switches.littleGameForceTarget, static on => Switches.littleGameForceTarget = on),

        .. Closing(
            Number("Jigsaws: add pieces", 100, static count => JigsawPuzzleManager.Instance?.AddBlockCount(count, Source)),
            Number("Jigsaws: add hints", 100, static count => JigsawPuzzleManager.Instance?.AddHelpCount(count))),
        Number("Jigsaws: add that of a pet, by its number", 101, static id => JigsawPuzzleManager.Instance?.AddPetPuzzle(id)),
        new("Jigsaws: all but one piece are in their places", static _ =>
        {
            // The data changes first, then a window that is open is told to load the puzzle again.
            // A closed one is left alone.
            JigsawPuzzleManager.Instance?.FinishPuzzleByDev();
            if (Windows.IsActive<UIJigsawPuzzle>())
                Windows.Get<UIJigsawPuzzle>().ReloadPuzzle();
        }) { Closes = true },

        new("Tiles: the stage is won", static _ =>
        {
            // The pattern fails both without a stage logic and when no stage is being played, so
            // the flow is only ended from within a running stage.
            if (TavroLogic.Instance is { IsPlaying: true } stage)
                stage.SetGameFlow(TavroLogic.TGameFlow.EGameState_End);
        }),

        Number("Tiles: play the stage of this number", 10, static stage => TavroLogic.Instance?.ChangeStage(stage)),
        Number("Tiles: boosters of each kind, until the game is closed", 1, static count =>
        {
            // The cast gives the list its type, which foreach can't infer by itself. Each of the
            // three kinds gets the full count, so 2 brings 6 boosters in all.
            foreach (GameItem item in (GameItem[])[GameItem.ItemInGame_UnDo, GameItem.ItemInGame_Match3, GameItem.ItemInGame_Resort])
                GameUserItemManager.Instance?.AddTemporaryItem(item, count);
        }),

        new("Tiles: no boosters", static _ =>
        {
            // Lasting and temporary boosters are cleared by separate calls, so both are needed to
            // leave the player with none.
            GameUserItemManager.Instance?.ClearUserItem();
            GameUserItemManager.Instance?.ClearTemporaryItem();
        }),

        .. Closing(
            new("Ranking: only this one opens, whatever the day; nothing for the calendar", OpenRanking) { Input = "A1_Lighthouse" },
            Number("Ranking: add points", 10, static count => FirstRanking(static ranking => ranking.CanAddScore)?.AddScore(count)),
            Number("Ranking: the round ends in seconds", 0, static seconds => FirstRanking()?.SetFinishOneRoundTime(seconds)),
            Number("Ranking: all ends in seconds", 0, static seconds => FirstRanking()?.SetFinishTime(seconds)),
            new("Ranking: one of the others finishes", static _ => FirstRanking()?.DebugRobotWin())),
        new("Ranking: the open window is dressed as another one", DressRanking) { Input = "B2_Derby" },

        Switch("Tutorials: none begins", static () => Player.CloseFTUE, static on => Player.CloseFTUE = on),
        Number("Tutorial: begin again, by its number", 1, static id => FtueManager.Instance?.Restart(id)),
        new("Tutorials: pass a point for which some wait", static point => FtueManager.Instance?.PassLogicPoint(point)) { Input = "" },

        Number("Time: skip minutes", 60, static minutes => Time.Skipped += TimeSpan.FromMinutes(Math.Max(0, minutes))),
        Number("Time: skip days", 1, static days => Time.Skipped += TimeSpan.FromDays(Math.Max(0, days))),

        Switch("Frame rate", static () => FPSLogger.ShowFPS, static on => FPSLogger.ShowFPS = on) with { Closes = true },
        new("Content: look for newer on the server", static _ => GameBundleManager.DetectVersion().Forget(nameof(GameBundleManager))),
        new("Content: log what comes from servers, and what went wrong", static _ => GameBundleManager.DumpInfo(Source)),
        new("Content: delete what was downloaded", static _ => GameBundleManager.ClearCache()),
        new("Content: log which servers answer", static _ => GameBundleManager.Ping(static (server, outcome, seconds) =>
            GameDebug.Log(Source, $"Content server {server}: {outcome} in {seconds:0.00} s")).Forget(nameof(GameBundleManager))),
        new("Notice: one that must be read", static text => Windows.Pop<UIGameNotice>(notice => notice.SetData(text, null))) { Input = "A storm is coming. Bring your boats in before the evening!" },
        new("Locks: log what holds them", static _ => GameDebug.Log(Source, EventStateManager.GetEventLog())),
        new("Locks: open all", static _ => EventStateManager.ClearAllEvents()),
        new("Sequences: log what they wait for", static _ => GameApp.Instance!.GlobalFlowManager.Dump()),
        new("Link: come back from the page of the team", static link => Host.Current.OpenLink(link)) { Input = "qvgamesupport-default://" },
        new("Notification: in 30 seconds", static _ => NotificationTool.SendTestNotification()),
        Number("Notification: energy is full, in minutes", 1, NotificationTool.SendHeartNotification),
        Number("Notification: a reward waits, in minutes", 1, NotificationTool.SendRewardNotification),
        new("Ad: video", static _ => AdsAdapter.Watch("VideoTest", static () => { })),
        new("Ad: insert", static _ => AdsAdapter.Watch("InsertTest", static () => { })),
        new("Ads: log what holds at each place", static _ => AdsPlaySetting.Instance?.logicUnits.ForEach(static unit =>
            GameDebug.Log(Source, GameSerialization.ToEngineJson(AdsPlaySetting.Instance.GetUnit(unit.logicPoint)!, prettyPrint: false)))),
        new("Ads: log what was watched so far, and what it brought", static _ =>
            GameDebug.Log(Source, $"{AdsAdapter.GetTotalVideoWatchCount()} videos, {AdsAdapter.GetTotalInsertWatchCount()} inserts, {AdsAdapter.GetTotalAdsRevenue()}")),
        Switch("Reports: log each event", static () => Switches.ShowThinkAnalyticsLog, static on => Switches.ShowThinkAnalyticsLog = on),
        new("Flags from afar: forget them until the next start", static _ => FireBaseFlag.ClearCache()),
        new("Copy the advertising id, which only phones have", static _ => Host.Current.Platform.CopyText(GlobalVars.GetIDFA())),
        new("Copy the number of this machine", static _ => Host.Current.Platform.CopyText(GameApp.GetDeviceId())),
        Choice("Ads and reports from the next start on", static () => StandIns.Mode, static mode => StandIns.Mode = mode),
        Switch("Ads: those between the moments of the game", static () => ExemptAdsManager.DevForceOpen, static on => ExemptAdsManager.DevForceOpen = on) with { Closes = true },
        Choice("Content server, and close the game", static () => GameApp.BundleServerType, static server =>
        {
            // Set before the game quits. ConnectedApp reads this value when it connects its cloud,
            // so another server needs a new start.
            GameApp.BundleServerType = server;
            Host.Current.Quit();
        }),
        new("Login elsewhere: begin with a stand-in", static _ => (SocialLoginManager.Instance ?? new()).Login(null, null, (int)SocialPlatform.Facebook)),
        new("Save of another player: account and password, with a blank between", static typed => PlayAs(typed, GameCloud.Instance!.UseOtherUserSavesByAccount)) { Input = "", IsSecret = true },
        new("Save of another player: user id and token, with a blank between", static typed => PlayAs(typed, GameCloud.Instance!.UseOtherUserSaves)) { Input = "", IsSecret = true },
        .. ABTestManager.GetUserTestList().Concat(ABTestManager.GetFuncTestList())
            .Select(static test => Number($"Test {test}: into group, and close the game", ABTestManager.GetABTestGroup(test), group => JoinTest(test, group))),
        new("Test group A or B: change, and close the game", static _ =>
        {
            // Subtracting from 1 swaps the two groups: 0 becomes 1 and 1 becomes 0. The State text
            // names the group to which the command leads, not the one that is active now.
            DB.SetInt("UserAB", 1 - DB.GetInt("UserAB"));
            Host.Current.Quit();
        }) { State = static () => GameApp.AB == GameApp.ABUser.B ? "切换为A用户" : "切换为B用户" },
        new("Delete the save and the account", static _ => GameMapUtils.ClearUserData()),
        new("Delete the save", static _ => GameMapUtils.ClearLocalData()),
        .. LeaveDevelopMode(),

        .. AllWindows(),
    ];

    /// <summary>Commands for all windows, each with a name of its own, so that one finds it by typing.</summary>
    static IEnumerable<DevelopCommand> AllWindows() =>
        from type in typeof(DevelopTable).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(UIWindow)) && !type.IsAbstract && type != typeof(UIDevelop) && type != typeof(UILogin) && type.GetConstructor(Type.EmptyTypes) != null
        orderby type.Name
        select new DevelopCommand($"Open {type.Name}", _ => WithAllBundles(typeof(DevelopTable).GetMethod(nameof(Open))!.MakeGenericMethod(type).CreateDelegate<Action>()).Forget(type.Name));

    /// <summary>Fetches the windows of features that the player doesn't have yet.</summary>
    static async Task WithAllBundles(Action open)
    {
        // A set, because each bundle of the structure is looked up in it below. Going through the
        // structure also means that a feature's bundle which isn't listed there is left out and
        // not requested. Bundles whose names start with the common prefix of the rankings are
        // added to those of the features.
        HashSet<string> features = [.. Features.Bundles().Select(static bundle => bundle.Name)];
        string[] bundles =
        [
            .. BundleStructure.Instance.Bunldes.Select(static bundle => bundle.name)
                .Where(name => features.Contains(name) || name.StartsWith(LocalRankingManager.CommonBundle, StringComparison.Ordinal)),
        ];
        // All bundles are opened side by side, and the window only after the last of them. If one
        // fails, the await throws and the window isn't opened.
        await Task.WhenAll(bundles.Select(MapState.OpenBundle));
        open();
    }

    /// <summary>Opens a window in the way in which it closes itself: as a pop, or beside all others.</summary>
    public static void Open<T>() where T : UIWindow, new()
    {
        // AllWindows finds this method by its name through reflection, which by default sees
        // public methods only. It must therefore stay public and have no overload, or the commands
        // for windows fail when they are run. The constraints here are also why that query leaves
        // out abstract types and those without a public empty constructor.
        T window = Windows.Get<T>();
        // All three flags must be false for a pop. A single true one leads to the other way, where
        // the current pop is closed first and the window shows itself.
        if (window is { IsHud: false, OutlivesState: false, KeepsOthersOut: false })
        {
            Windows.Pop(window);
            return;
        }
        Windows.ClosePop();
        window.Show();
    }

    /// <summary>
    /// Splits one signed number into two actions, so that both get a positive amount: 1000 calls
    /// add(1000), -50 calls use(50), and 0 calls neither.
    /// </summary>
    static void Change(int count, Action<int> add, Action<int> use)
    {
        if (count > 0)
            add(count);
        else if (count < 0)
            use(-count);
    }

    /// <summary>
    /// Diamonds take two calls, one to add and one to refresh, where AddStar does both when told to
    /// by its refresh argument. Both calls need the same count.
    /// </summary>
    static void AddDiamonds(int count)
    {
        Player.AddDiamond(count, Source);
        Player.RefreshAddDiamond(count);
    }

    static void AddStars(int count) => Player.AddStar(count, Source, refresh: true);

    /// <summary>
    /// Turns a level into the experience that is still missing, so that the rise goes through
    /// AddMergeExp like any other gain and the level is never written directly.
    /// </summary>
    static void RiseTo(int level)
    {
        // Starts below zero by what the player already has towards the next level. At level 3 with
        // 40 points, and 100 and 150 needed for levels 3 and 4, rising to 5 gives -40 + 100 + 150
        // = 210.
        int missing = -Player.MergeExp;
        // The target level itself isn't counted, as its points would lead to the one after it. A
        // missing manager adds 0 for each level.
        for (int i = Player.MergeLevel; i < level; i++)
            missing += MergeLevelManager.Instance?.GetLevelExp(i) ?? 0;
        // A target at or below the present level skips the loop and leaves nothing above 0, so a
        // player can't be lowered this way.
        if (missing > 0)
            Player.AddMergeExp(missing, Source, refresh: true);
    }

    static void AddItem(int id)
    {
        // The reward manager is needed here, unlike the managers that are reached with a null
        // check. The typed number becomes the mergeId as it is; whether such an item exists isn't
        // checked here.
        GameRewardManager.Instance!.Append(new MergeReward { type = MergeReward.RewardType.MergeItem, count = 1, mergeId = id }, Source);
        // Closes the batch after its only reward. The button is refreshed last, when the item has
        // been handed over.
        GameRewardManager.Instance.Finished();
        UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
    }

    /// <summary>
    /// Frames the commands that alter the board of the map. They pass only the change itself; an
    /// empty one just builds the board again.
    /// </summary>
    static void ChangeBoard(Action<MergeLogic> change)
    {
        if (MergeLogic.Instance is not { } board)
            return;
        change(board);
        // Restarts after the change, so that the board is built from the altered data. Its view is
        // shown only if the board is being played, so a command given elsewhere doesn't bring it
        // up.
        board.RestartGame(showView: board.IsPlaying);
    }

    /// <summary>
    /// Takes the place as people count it, from 1.
    /// </summary>
    static void CompleteOrder(int place)
    {
        // Place 1 becomes index 0. Place 0 or one past the end gives null from ElementAtOrDefault
        // rather than an exception, and the command ends without effect.
        if (MergeLogic.Instance is not { } board || MergeTaskManager.Instance?.currentTasks.ElementAtOrDefault(place - 1) is not { } order)
            return;
        // The rewards are sent by a call of their own, while the order hasn't been finished yet.
        board.SendTaskRewards(order);
        board.ForceFinishTask(order);
    }

    /// <summary>
    /// Makes copies that close the panel and leaves the given commands as they were. Wrapping a
    /// group saves writing the flag on each line.
    /// </summary>
    static DevelopCommand[] Closing(params DevelopCommand[] commands) => [.. commands.Select(static command => command with { Closes = true })];

    /// <summary>A package for developers has no other mode.</summary>
    static DevelopCommand[] LeaveDevelopMode() => GameApp.IsDevelopPackage ? [] :
    [
        new("Leave develop mode, and close the game", static _ =>
        {
            // The key of the content server is deleted along with the mode, so that a choice
            // stored under it doesn't outlast develop mode. Quitting comes last, after both
            // changes.
            GameApp.DevelopMode = false;
            DB.DeleteKey(GameApp.BundleServerKey);
            Host.Current.Quit();
        }),
    ];

    /// <summary>What a developer has forced upon the game ends with it.</summary>
    public static void OnQuit()
    {
        // An empty id stands for no forced ranking. In that case the rankings aren't asked to
        // check themselves again on the way out.
        if (Switches.ForcedRanking.Length > 0)
            OpenRanking("");
    }

    static void OpenRanking(string id)
    {
        // Has to be set before the loop, because DebugDetectActive gets no id. With an empty id
        // the same loop lets the rankings decide without a forced one.
        Switches.ForcedRanking = id;
        // Every ranking is asked, not just the named one, since the others have to notice the
        // change as well. Without a manager only the switch is set.
        foreach (LocalRankingManager ranking in AllLocalRankingManager.Instance?.Managers ?? [])
            ranking.DebugDetectActive();
    }

    static void DressRanking(string id)
    {
        // Needs the current pop to be a ranking window that already has its ranking; with any
        // other window, or none, nothing happens.
        if (Windows.CurrentPop is not LocalRankingWindow { Ranking: { } ranking } window)
            return;
        // A second run on the same window finds the component of the first and only gives it
        // another id.
        UIChangeSkinDebug skin = window.transform.Object.GetOrAdd<UIChangeSkinDebug>();
        skin.skinId = id;
        skin.SetUIManager(ranking);
        // Takes no arguments, so the id and the ranking must both be in place before it.
        skin.ChangeSkin();
    }

    /// <summary>The first one that runs, and of which that holds; null without one.</summary>
    static LocalRankingManager? FirstRanking(Func<LocalRankingManager, bool>? holds = null) =>
        AllLocalRankingManager.Instance?.Managers.FirstOrDefault(ranking => ranking.IsActive && holds?.Invoke(ranking) != false);

    /// <summary>
    /// Closes the game only if the group was accepted. Otherwise a tip is shown and play goes on
    /// with the group as it was.
    /// </summary>
    static void JoinTest(string test, int group)
    {
        if (ABTestManager.SetABTestGroup(test, group))
            Host.Current.Quit();
        else
            Windows.Get<UIGameTips>().ShowTextTips("Error Set Group!");
    }

    /// <param name="use">Takes who it is, and what proves it.</param>
    static void PlayAs(string typed, Action<string, string> use)
    {
        // Splits at the first blank only, so what follows may contain blanks itself: "anna b c"
        // gives "anna" and "b c". Without a blank there is just one part, and with a leading one
        // the name is empty; neither calls use.
        if (typed.Split(' ', 2) is [{ Length: > 0 } who, var proof])
            use(who, proof);
    }

    static void OpenPackages(string typed)
    {
        // "2-3" opens package number 2 three times over. As the "-" is the separator, negative
        // numbers can't be typed: "-1-2" falls into three parts and gives null. A count of 0 is
        // stopped here.
        if (ReadTwo(typed) is (var package, var packages) && packages > 0)
            CardSeasonManager.Instance?.TestCardPackage(package, packages);
    }

    static void SignDays(string typed)
    {
        // Both the two numbers and the calendar must be there before any day is signed.
        if (ReadTwo(typed) is not (var sustain, var total) || RewardCalenderManager.Instance is not { } calendar)
            return;
        calendar.DevAddSign(sustain, total);
        // The days are signed in any case; the window follows only if the calendar is active and
        // its bundle is loaded, as this command fetches none.
        if (RewardCalenderManager.IsActive() && GameBundleManager.HasLoaded("ui/ui_rewardcalender"))
            Windows.Pop<UIRewardCalender>();
    }

    /// <summary>Two numbers with a "-" between; null for anything else.</summary>
    static (int, int)? ReadTwo(string typed) =>
        typed.Split('-') is [var one, var other] && int.TryParse(one, out int first) && int.TryParse(other, out int second) ? (first, second) : null;

    static void PutOnMap(string template)
    {
        // The template is looked up first, so a mistyped name adds nothing to the map.
        if (GameMapLogic.Instance is not { } map || Assets.Find<Template>(template) == null)
            return;
        // Takes the spot from the camera's own position and drops its depth. The new entry of the
        // map manager is passed on to the view, which shows it.
        Vector3 at = map.mapView.GameCamera.Transform.LocalPosition;
        map.mapView.ShowDeco(map.mapManager.AddDeco(new(at.X, at.Y), template));
    }

    static void ShowClouds(bool show)
    {
        // Set first, since ShowCloud takes no argument.
        MapLoader.IsShowCloud = show;
        MapLoader.ShowCloud();
    }

    static void GoToMap(int id)
    {
        // Without a map the right side is null, which equals no id, so the method goes on.
        if (id == GameMapLogic.Instance?.MapId)
            return;
        // Stops an id that isn't among the active maps before any window is closed or any map
        // opened.
        if (!GameMapSettingData.Instance.activeMaps.Contains(id))
        {
            Windows.Get<UIGameTips>().ShowTextTips("Error Room Index !");
            return;
        }
        Windows.ClosePop();
        // Comes before the check for local content, so the map is marked open even if the message
        // below is shown.
        GameMapLogic.Instance?.mapManager.SetMapOpen(id);
        // Switches only to a map whose bundle is already on the device. Otherwise the player stays
        // on the present map and reads the download message, as nothing is fetched here.
        if (GameBundleManager.ExistInLocal(MapState.BundleOf(id)))
            GameApp.Instance!.ReloadState(new MapState(id, MapState.LoadingType.SwitchMap));
        else
            Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_DownloadErrorTip")).SetCenterButton(null).ShowMessage();
    }
}
