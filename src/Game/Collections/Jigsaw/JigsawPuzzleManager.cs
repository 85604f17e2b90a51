using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>
/// Jigsaws of the village, one after another, and those that pets bring. Pieces come as rewards from all over the game; the player draws them by
/// chance and lays them.
/// </summary>
public sealed partial class JigsawPuzzleManager
{
    public const string Bundle = "ui/ui_jigsawpuzzle";

    const string Key = nameof(JigsawPuzzleArchive);

    readonly JigsawPuzzleArchive m_archive = ArchiveLoader.Load<JigsawPuzzleArchive>(Key);

    public JigsawPuzzleManager()
    {
        Instance = this;
        if (m_archive.blockCount < 0)
        {
            m_archive.blockCount = 0;
            AddBlockCount(Config.defaultBlockCount, "Default");
        }
        if (m_archive.helpCount < 0)
            m_archive.helpCount = Config.defaultHelpCount;
        foreach (PuzzleArchive puzzle in m_archive.puzzleArchives.Concat(m_archive.petPuzzleArchives))
        {
            if (Config.GetPuzzleConfig(puzzle.id) is { } config)
                puzzle.Repair(config.row * config.col);
        }
        if (m_archive.puzzleArchives.Count == 0)
            m_archive.needPopStart |= BeginNext();
        if (Config.GetPuzzleConfig(m_archive.currentPuzzleId) == null)
            m_archive.currentPuzzleId = Config.puzzleConfigs.FirstOrDefault()?.id ?? -1;
        QueueStart();
    }

    public enum PuzzleState : byte { Locked, Playing, Finished }

    public static JigsawPuzzleManager? Instance { get; private set; }

    /// <summary>Whether the player has it before him.</summary>
    public static bool IsPlaying { get; set; }

    static JigsawPuzzleSettingData Config => JigsawPuzzleSettingData.Instance;

    public static bool IsActive => ModuleSwitch.Instance.JigsawPuzzle.IsActive() && LocalUser.Current.MergeLevel >= Config.openLevel && Config.puzzleConfigs.Count > 0;

    /// <summary>What is on the table: complete, or with its record.</summary>
    public PuzzleConfig? Current => Config.GetPuzzleConfig(m_archive.currentPuzzleId);

    public PuzzleArchive? GetPuzzle(int id) => m_archive.GetPuzzle(id);

    public PuzzleState GetPuzzleState(int id) =>
        m_archive.finishedPuzzles.Contains(id) ? PuzzleState.Finished : GetPuzzle(id) != null ? PuzzleState.Playing : PuzzleState.Locked;

    public int GetFinishedCount() => m_archive.finishedPuzzles.Count;

    /// <summary>Those of pets that the player has, complete ones included.</summary>
    public List<PuzzleConfig> GetPetActiveConfigs() => Config.petPuzzleConfigs.FindAll(puzzle => GetPuzzleState(puzzle.id) != PuzzleState.Locked);

    public void SetCurrentPuzzleId(int id) => m_archive.currentPuzzleId = id;

    /// <summary>From 0 to 1.</summary>
    public float GetProgress(PuzzleConfig config) => GetPuzzleState(config.id) switch
    {
        PuzzleState.Finished => 1,
        PuzzleState.Playing => GetPuzzle(config.id)!.finishedGrids.Count / (float)(config.row * config.col),
        _ => 0,
    };

    /// <summary>Pieces that the player can draw.</summary>
    public int GetBlockCount() => m_archive.blockCount;

    public void AddBlockCount(int count, string source) => ChangeBlockCount(count, source, "Get", "Add");

    void UseBlockCount(int count, string source) => ChangeBlockCount(-count, source, "Cost", "Use");

    void ChangeBlockCount(int change, string source, string way, string kind)
    {
        m_archive.blockCount += change;
        int count = Math.Abs(change);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{way}:TotalPuzzles", count);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{way}:Puzzles:{(string.IsNullOrWhiteSpace(source) ? "Empty" : source)}", count);
        ShuShuSDK.Track_resource_change("Puzzle", source, kind, count, m_archive.blockCount);
    }

    /// <summary>Whether pieces of the jigsaw on the table are still to be drawn.</summary>
    public bool NeedShowTip() => Current is { } config && GetPuzzle(config.id) is { } puzzle && Enumerable.Range(0, config.row * config.col).Any(block => !puzzle.IsDrawn(block));

    /// <summary>A reward brings a jigsaw of a pet. Who has it already gets nothing.</summary>
    public void AddPetPuzzle(int id)
    {
        if (Config.petPuzzleConfigs.Exists(puzzle => puzzle.id == id) && GetPuzzleState(id) == PuzzleState.Locked)
            m_archive.petPuzzleArchives.Add(new() { id = id, type = PuzzleType.Pet });
        else
            GameDebug.Log(nameof(JigsawPuzzleManager), $"The player has the pet puzzle {id} already, or nobody has it.");
    }

    /// <summary>Begins the first one that isn't complete. False when all are.</summary>
    bool BeginNext()
    {
        if (Config.puzzleConfigs.Find(puzzle => GetPuzzleState(puzzle.id) == PuzzleState.Locked) is not { } next)
            return false;
        m_archive.currentPuzzleId = next.id;
        m_archive.puzzleArchives.Add(new() { id = next.id });
        return true;
    }

    /// <summary>On each day the player is invited once as long as there is something to do.</summary>
    public void PerDayLogic()
    {
        (m_archive.helpTimes, m_archive.freeHelpTimes) = (0, 0);
        m_archive.needPopStart |= m_archive.puzzleArchives.Count > 0;
        QueueStart();
    }

    static void QueueStart() => MapPopManager.Add(nameof(UIPuzzleStart)).SetPlace(MapPopManager.PopPlace.OnlyMap)
        .SetCondition(static () => IsActive && Instance!.m_archive.needPopStart && GameBundleManager.HasLoaded(Bundle))
        .SetPop(static () =>
        {
            Instance!.m_archive.needPopStart = false;
            Windows.Pop<UIPuzzleStart>();
        });

    public void SaveUserData() => ArchiveLoader.Save(Key, m_archive);

    /// <summary>For developers: all pieces but one are in their places.</summary>
    public void FinishPuzzleByDev()
    {
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle)
            return;
        puzzle.wrongGrids.Clear();
        Array.Fill(puzzle.blockIds, -1);
        puzzle.finishedGrids = [.. Enumerable.Range(0, config.row * config.col - 1)];
    }
}
