/*
 * Plays the game over several starts and checks the save between them. Play writes a script into
 * the test's own folder, runs the game on it and returns when the game has ended; Change then
 * edits the save for the next start, and Stored and Board read it. SkipAhead and Visit use Change
 * to reach places that would take long to play to. The long test carries one save from the
 * tutorial through jigsaw, cards and little games, so a part relies on what those before it left.
 * The other makes its own first start and jumps to level 8.
 */
using Newtonsoft.Json;
using Pebblewick.Engine;
using MergeItem = Pebblewick.UserMergeData.MergeItem;

namespace Pebblewick.Window.Tests;

/// <summary>
/// Plays the game in its window as a player would, from the first start on. Each step waits for what a player would see, and fails when
/// it doesn't come. The pictures lie in artifacts/journey.
/// </summary>
public sealed class JourneyTests : IDisposable
{
    /// <summary>
    /// Item id and lock level, as Board gives them: what dairy_1 is once merged and free.
    /// </summary>
    static readonly (int, int) s_milk = (501, 0);

    static readonly string s_pictures = Directory.CreateDirectory(Path.Combine(Checkout(), "artifacts", "journey")).FullName;

    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own folder and begins without a
    /// save.
    /// </summary>
    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    readonly FolderFiles m_files;

    public JourneyTests() => m_files = new(m_folder);

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [WindowFact]
    public void A_player_gets_on_and_finds_everything_again()
    {
        Play($"""
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIDialog/m_textNameLeft Nell
            wait 1
            shot 0-welcome.png
            tap UIDialog/m_buttonSkip
            until no UIDialog

            until UIFtue/FingerClick
            wait 1
            shot 0-village.png
            tap m_buttonMerge
            until UIMergeBottom
            until FingerDrag
            wait 1
            shot 1-told.png
            drag fruit_0 fruit_0
            until UIMergeBottom/TextItemName Strawberry
            until UIFtue/FingerClick
            shot 1-merged.png
            tap ButtonCollect
            until no fruit_1
            until UIResPanel/TextStarCount 5
            shot 2-served.png
            until UIFtue/FingerDoubleClick
            tap basket_3
            tap basket_3
            until UIResPanel/TextHeartCount {Energy - 1}

            until UIFtue/FingerClick
            tap BuildItem
            until MapUI_Mask
            until UIFtue/FingerClick
            shot 2-offered.png
            tap MapUI_BuildingInfo/m_buttonUpgrade
            until UIResPanel/TextStarCount 2
            until UIDialog
            wait 1
            shot 2-built.png
            tap UIDialog/m_buttonSkip
            until UIFtue/FingerClick
            tap m_buttonMerge
            until UIMergeBottom
            until no UIFtue
            wait 1

            drag dairy_0 dairy_0
            until dairy_1
            shot 3-alone.png
            """);
        // The save must agree with the screen: one energy spent, and 2 of the 5 stars left after
        // the building took 3.
        Assert.Equal((Energy - 1, 2, 4), (Stored("HeartCount"), Stored("UserStar"), Stored("MergeExp")));
        List<(int, int)> board = Board();
        Assert.Contains(s_milk, board);

        int refill = SkipAhead();
        // SkipAhead left one energy. Two taps on basket_3 use it up, the next one brings up
        // UIGetMoreHeart, FreeBtn makes it 100, and the fifth level adds the refill on top, say
        // 100 + 20 = 120.
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            until UIStarterGift
            wait 1
            tap UIStarterGift/ButtonClose
            until no UIStarterGift
            wait 1
            tap m_buttonMerge
            until dairy_1
            until UIResPanel/TextHeartCount 1
            shot 4-again.png

            tap basket_3
            tap basket_3
            until UIResPanel/TextHeartCount 0
            tap basket_3
            until UIGetMoreHeart/TextTitle
            wait 1
            shot 5-tired.png
            tap UIGetMoreHeart/FreeBtn
            until UIResPanel/TextHeartCount 100
            until no UIGetMoreHeart

            tap dairy_1
            tap UIMergeBottom/ButtonInfo
            until UIMergeItemInfo/Title
            wait 1
            shot 6-looked-up.png
            tap UIMergeItemInfo/ButtonClose
            until no UIMergeItemInfo

            tap UIMergeBottom/ButtonSell
            until no dairy_1
            shot 7-sold.png
            tap UIMergeBottom/ButtonUndo
            until dairy_1

            drag dairy_1 m_buttonBag
            until no dairy_1
            tap m_buttonBag
            wait 1
            shot 8-bag.png
            tap UIItemBag/m_imageIcon
            until dairy_1
            tap UIItemBag/m_buttonClose
            until no UIItemBag

            tap UIMergeTop/ButtonCollect
            until UILevelUp/LevelText 5
            wait 1
            shot 9-level.png
            tap UILevelUp/Board
            until no UILevelUp
            until UIMergeTop/GiftItems
            until UIResPanel/TextLevel 5
            until UIResPanel/TextHeartCount {100 + refill}
            shot 10-rewarded.png
            """);
        Assert.Equal(5, Stored("MergeLevel"));
        List<(int, int)> after = Board();
        Assert.DoesNotContain(s_milk, after);
        // Compares cell by cell. Cells empty at first are left out, as basket_3 may have filled
        // them, and so is the milk, which is gone; the others must hold the same item with the
        // same lock.
        Assert.All(board.Index().Where(static cell => cell.Item != default && cell.Item != s_milk), cell => Assert.Equal(cell.Item, after[cell.Index]));

        Change(static () => DB.SetInt("MergeLevel", 14));
        Play("""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap m_buttonPuzzle
            until UIJigsawPuzzle
            tap UIJigsawPuzzle/m_buttonCreate
            drag UIJigsawPuzzle/BlockGrid_0 540 1300
            wait 1
            shot 11-jigsaw.png
            tap UIJigsawPuzzle/m_buttonTip       # unless it lies where it belongs by chance
            until UIJigsawPuzzle/m_textProgress 6%
            wait 1
            tap UIJigsawPuzzle/m_buttonClose
            until no UIJigsawPuzzle
            """);
        JigsawPuzzleArchive jigsaws = GameSerialization.FromEngineJson<JigsawPuzzleArchive>(Stored(nameof(JigsawPuzzleArchive), ""))!;
        Assert.Equal((1, 19), (jigsaws.puzzleArchives[0].finishedGrids.Count, jigsaws.blockCount));

        CardSeasonArchive cards = GameSerialization.FromEngineJson<CardSeasonArchive>(Stored(nameof(CardSeasonArchive), ""))!;
        // With a package waiting in the save, UICardPackage comes up after the login, and the
        // script needs no tap to open it.
        cards.cardPackages = [4];
        Change(() => ArchiveLoader.Save(nameof(CardSeasonArchive), cards));
        Play("""
            tap UILogin/BtnLogin
            until UICardPackage/m_textOpen
            wait 1
            tap UICardPackage/m_buttonMask
            until UICardPackage/m_textContinue
            shot 12-cards.png
            tap UICardPackage/m_buttonMask
            until no UICardPackage
            """);
        cards = GameSerialization.FromEngineJson<CardSeasonArchive>(Stored(nameof(CardSeasonArchive), ""))!;
        Assert.Empty(cards.cardPackages);
        // Sums copies: three single cards and one drawn twice also make 5, so the check doesn't
        // depend on which cards come.
        Assert.Equal(5, cards.cardGroups.Sum(static group => group.cards.Sum(static card => card.count)));

        // The number in snow_8 is the mergeLevel of the items laid out; bait_5 and pass_2 below go
        // by the same rule. Change names here and there together, or the script finds nothing to
        // tap.
        Visit("SnowFestival", new LittleGameArchive_MergeChain(), """
            drag snow_8 snow_8
            until UINewItem
            wait 1
            shot 13-snow.png
            answer all
            """, new() { groupId = 201, mergeLevel = 8 }, new() { groupId = 201, mergeLevel = 8 });
        Visit("Fishing", new LittleGameArchive_CollectItem(), """
            tap bait_5
            tap bait_5
            until UICollectItemGenerate/m_textWeight
            wait 1
            shot 14-catch.png
            tap UICollectItemGenerate/m_buttonCollect
            until UINewItem
            answer all
            until UICollectItemMenu/m_textLevel 2
            """, new MergeItem { groupId = 212, mergeLevel = 5, products = [21309, 21308] });
        Visit("Football", new LittleGameArchive_Ball { goalStep = 3 }, """
            tap pass_2
            tap pass_2
            until UIBallMenu/TextGoals 1
            shot 15-goal.png
            until UINewItem
            answer all
            until UIBallMenu/m_textLevel 2
            """, new MergeItem { groupId = 220, mergeLevel = 2, products = [22100] });
    }

    [WindowFact]
    public void A_level_opens_the_next_part_of_the_village_and_people_ask_and_thank()
    {
        Play("""
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIDialog/m_textNameLeft Nell
            tap UIDialog/m_buttonSkip
            until no UIDialog
            wait 1
            """);
        // Must come before the Change below, which raises the level over the 4 set here. The
        // finished tutorials and the low energy stay.
        SkipAhead();
        // Constants, because the static lambda below can't capture local variables.
        const int clues = 101, biscuits = 201;
        Change(static () =>
        {
            DB.SetInt("MergeLevel", 8);
            // One point short of level 9, so that the upgrade in the script brings UILevelUp.
            DB.SetInt("MergeExp", Level(8).exp - 1);
            DB.SetInt("UserStar", 100);
            ArchiveLoader.Save("MapBuildingArchive_1", new MapBuildingArchive { buildings = new() { [1] = new() { id = 1, level = 3 } } });
            ArchiveLoader.Save("MissionArchive_Collect", new MissionArchive_Collect { currentMission = new() { missionId = clues, score = 15 } });
        });
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap MapUI_BuildingTip_2/m_buttonUpgrade
            until MapUI_BuildingInfo
            wait 1
            tap MapUI_BuildingInfo/m_buttonUpgrade
            until UIDialog
            tap UIDialog/m_buttonSkip
            until UILevelUp/LevelText 9
            wait 1
            tap UILevelUp/Board
            wait 1
            shot 16-clouds.png
            until MapUI_BuildingTip_8
            answer all
            tap MapUI_MissionTip_{biscuits}/m_buttonMission
            until MapUI_MissionInfo_Task
            wait 1
            shot 17-asked.png
            tap MapUI_MissionInfo_Task/m_buttonMission
            until UIDialog
            tap UIDialog/m_buttonSkip
            until no UIDialog
            tap MapUI_MissionInfo_Task/m_buttonClose
            until no MapUI_MissionInfo_Task
            wait 1
            tap MapUI_MissionTip_{clues}/m_buttonMission
            until MapUI_MissionInfo_Collect
            wait 1
            tap MapUI_MissionInfo_Collect/m_buttonMission
            until no MapUI_MissionTip_{clues}
            """);
        // Only the mission handed in through MapUI_MissionInfo_Collect belongs in this list; the
        // other one is met in MapUI_MissionInfo_Task.
        Assert.Equal([clues], GameSerialization.FromEngineJson<MissionArchive_Collect>(Stored(nameof(MissionArchive_Collect), ""))!.finishMissions);
    }

    /// <summary>Plays a little game shortly before something great happens there.</summary>
    void Visit(string game, LittleGameArchive archive, string script, params MergeItem[] items)
    {
        LittleAreaArchive area = new();
        // The first item goes to (2, 4) and a second to (4, 4), so they don't lie on one cell.
        foreach ((int column, MergeItem item) in items.Index())
            area[new(2 + column * 2, 4)] = item;
        Change(() =>
        {
            (archive.endTicks, archive.popupToday) = (DateTime.UtcNow.AddDays(1).Ticks, true);
            // The same name ends both keys below, which ties the archive and the area to the
            // active game.
            DB.SetString("ActiveLittleGame", game);
            ArchiveLoader.Save("LittleGameArchive_" + game, archive);
            ArchiveLoader.Save("LittleGameArea_" + game, area);
        });
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap m_buttonLittleGame
            until UIMergeItemBarLittleGame
            {script}
            """);
    }

    /// <summary>To where others get in a day: shortly before the fifth level, and with almost no energy left.</summary>
    /// <returns>The energy that the fifth level brings.</returns>
    int SkipAhead()
    {
        Change(() =>
        {
            DB.SetIntArray("FtueFinishedList", [.. Enumerable.Range(1, 30)]);   // all tutorials are behind him
            DB.SetInt("MergeLevel", 4);
            // One point short of the fifth level: if level 4 asked for 50, this would store 49,
            // and the next points gained bring the level-up.
            DB.SetInt("MergeExp", Level(4).exp - 1);
            DB.SetInt("HeartCount", 1);
            // Energy - 1 points are missing, and each takes interval seconds. With 100 and 120 the
            // time would be 99 * 120 - 10 = 11870 seconds from now. The interval is the default of
            // the class, not the one in the table.
            DateTime full = DateTime.Now.AddSeconds((Energy - 1) * new HeartConfig().interval - 10);
            ArchiveLoader.Save("CountDownString", new JsonTemplate<CountDownManager.CountDownItem> { values = [new() { key = "HeartFullCountdown", endTime = full.Ticks }] });
        });
        // The rewards for reaching level 5 stand in the entry of level 4, the level being left.
        // Other kinds of reward are skipped, and without a heart reward the sum is 0.
        return Level(4).rewards.Where(static reward => reward.type == MergeReward.RewardType.Heart).Sum(static reward => reward.count);
    }

    /// <summary>With which a player begins.</summary>
    static int Energy => Table<HeartConfig>("heartconfig").maxCount;

    /// <summary>
    /// Levels count from 1 and the list from 0, so Level(4) reads entry 3.
    /// </summary>
    static MergeLevel.LevelConfig Level(int level) => Table<MergeLevel>("mergelevel").levelConfigs[level - 1];

    /// <summary>
    /// Reads the tables of the checkout, so that the expected numbers follow the content instead of
    /// being written into the tests.
    /// </summary>
    static T Table<T>(string name) => JsonConvert.DeserializeObject<T>(File.ReadAllText(Path.Combine(Checkout(), "content", "datas", "gamedatas", name + ".json")))!;

    /// <summary>Changes the save between two starts.</summary>
    void Change(Action change)
    {
        // The setters of DB work on values held in this process, so the save is brought in from
        // the file first and written back last. Without the first step the edit wouldn't start
        // from what the game left, and without the last the next start wouldn't see it. Call it
        // only between plays.
        DB.AppendRaw(SafeFile.Read(m_files, "save", static bytes => bytes)!);
        change();
        SafeFile.Write(m_files, "save", DB.LoadRawBytes());
    }

    void Play(string script)
    {
        string file = Path.Combine(m_folder, "script.txt");
        // Turns "shot 7-sold.png" into the same command with the full path of the picture folder.
        // The replacement hits "shot " anywhere in the script, even in a remark.
        File.WriteAllText(file, script.Replace("shot ", $"shot {s_pictures}/"));
        // The same folder is given at every start, which is how one play finds the save of the one
        // before.
        GameProcess.Play("--size", "540x1200", "--data", m_folder, "--play", file);
    }

    /// <summary>
    /// The 0 is boxed because the generic method takes only classes. The cast then unboxes, so a
    /// value of another type, even a long, throws.
    /// </summary>
    int Stored(string key) => (int)Stored<object>(key, 0);

    /// <summary>The item in each cell, and how it is locked.</summary>
    List<(int, int)> Board()
    {
        UserMergeData stored = GameSerialization.FromEngineJson<UserMergeData>(Stored(UserMergeData.TAG, ""))!;
        // Empty cells become (0, 0) instead of being left out, so an index means the same cell in
        // two boards.
        return [.. BoardGrid.Cells.Select(cell => stored[cell] is { } item ? (item.Id, item.lockLevel) : default)];
    }

    /// <summary>
    /// Reads the file, not what DB holds in this process, since the game ran in another one.
    /// </summary>
    T Stored<T>(string key, T fallback) where T : class => SafeFile.Read(m_files, "save", bytes => DB.ReadFromRaw(bytes, key, fallback))!;

    static string Checkout()
    {
        string folder = AppContext.BaseDirectory;
        // Climbs from the folder of the test program until the solution file lies there.
        // GetDirectoryName gives null above the root, which ends the search with the exception.
        while (!File.Exists(Path.Combine(folder, "Pebblewick.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests don't run in a checkout.");
        return folder;
    }
}
