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

    const string Key = "JigsawPuzzleArchive";

    /// <summary>When the board reminds of jigsaws.</summary>
    const int ManyBlocks = 10;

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
        foreach (PuzzleArchive puzzle in Begun)
        {
            if (Config.GetPuzzleConfig(puzzle.id) is { } config)
                puzzle.Repair(config.Count);
        }
        if (!HasPuzzle)
            m_archive.needPopStart |= BeginNext();
        if (Current == null)
            m_archive.currentPuzzleId = Begun.FirstOrDefault(IsKnown)?.id ?? Config.puzzleConfigs.LastOrDefault()?.id ?? -1;
        QueueStart();
    }

    public enum PuzzleState : byte { Locked, Playing, Finished }

    public static JigsawPuzzleManager? Instance { get; private set; }

    public static bool IsActive => Instance != null && Config.puzzleConfigs.Count > 0 && LocalUser.Current.MergeLevel >= Config.openLevel && ModuleSwitch.Instance.JigsawPuzzle.IsActive();

    /// <summary>Whether its windows are there, too.</summary>
    public static bool IsOpenAble() => IsActive && GameBundleManager.HasLoaded(Bundle);

    static JigsawPuzzleSettingData Config => JigsawPuzzleSettingData.Instance;

    /// <summary>What is on the table, begun or complete.</summary>
    public PuzzleConfig? Current => Config.GetPuzzleConfig(m_archive.currentPuzzleId);

    IEnumerable<PuzzleArchive> Begun => m_archive.puzzleArchives.Concat(m_archive.petPuzzleArchives);

    /// <summary>Whether a jigsaw of the village is begun.</summary>
    bool HasPuzzle => m_archive.puzzleArchives.Exists(IsKnown);

    /// <summary>Whether the table has a jigsaw. One that it lacks may come from another version of the game.</summary>
    static bool IsKnown(PuzzleArchive puzzle) => Config.GetPuzzleConfig(puzzle.id) != null;

    /// <summary>The record of one that is begun.</summary>
    public PuzzleArchive? GetPuzzle(int id) => m_archive.GetPuzzle(id);

    public PuzzleState GetPuzzleState(int id) =>
        m_archive.finishedPuzzles.Contains(id) ? PuzzleState.Finished : GetPuzzle(id) != null ? PuzzleState.Playing : PuzzleState.Locked;

    /// <summary>How much of a jigsaw is laid, from 0 to 1.</summary>
    public float GetProgress(PuzzleConfig config) =>
        GetPuzzleState(config.id) == PuzzleState.Finished ? 1 : (GetPuzzle(config.id)?.finishedGrids.Count ?? 0) / (float)config.Count;

    public int GetFinishedCount() => m_archive.finishedPuzzles.Count;

    /// <summary>The jigsaws of pets that the player has, complete ones included.</summary>
    public List<PuzzleConfig> GetPetActiveConfigs() => Config.petPuzzleConfigs.FindAll(puzzle => GetPuzzleState(puzzle.id) != PuzzleState.Locked);

    /// <summary>Takes another jigsaw that is begun.</summary>
    public void SetCurrentPuzzleId(int id) => m_archive.currentPuzzleId = id;

    /// <summary>Pieces that the player can draw.</summary>
    public int GetBlockCount() => m_archive.blockCount;

    /// <param name="change">Below 0 when they are used.</param>
    public void AddBlockCount(int change, string source)
    {
        m_archive.blockCount = m_archive.blockCount.Plus(change);
        MessageCenter.SendMessage(MessageName.ON_PUZZLE_BLOCK_CHANGE);
        (string way, string kind, int count) = change < 0 ? ("Cost", "Use", -change) : ("Get", "Add", change);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{way}:TotalPuzzles", count);
        AnalyticsManager.LogEvent<AnalyticsGA>($"Resources:{way}:Puzzles:{(string.IsNullOrWhiteSpace(source) ? "Empty" : source)}", count);
        ShuShuSDK.Track_resource_change("Puzzle", source, kind, count, m_archive.blockCount);
    }

    /// <summary>Whether pieces of the jigsaw on the table are still to be drawn.</summary>
    public bool NeedShowTip() => Current is { } config && GetPuzzle(config.id) is { } puzzle && Enumerable.Range(0, config.Count).Any(block => !puzzle.IsDrawn(block));

    /// <summary>The player has pieces enough for a visit.</summary>
    public bool HasManyPieces() => m_archive.blockCount > ManyBlocks && NeedShowTip();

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
        if (Config.puzzleConfigs.Find(puzzle => !m_archive.finishedPuzzles.Contains(puzzle.id)) is not { } next)
            return false;
        m_archive.currentPuzzleId = next.id;
        if (GetPuzzle(next.id) == null)
            m_archive.puzzleArchives.Add(new() { id = next.id });
        return true;
    }

    /// <summary>Lets the player be invited once on each day, as long as there is something to do.</summary>
    public void PerDayLogic()
    {
        (m_archive.helpTimes, m_archive.freeHelpTimes) = (0, 0);
        m_archive.needPopStart |= HasPuzzle;
        QueueStart();
    }

    static void QueueStart() => MapPopManager.Add(nameof(UIPuzzleStart)).SetPlace(MapPopManager.PopPlace.OnlyMap)
        .SetCondition(static () => IsOpenAble() && Instance!.m_archive.needPopStart && Instance.HasPuzzle && Instance.HasAlbum())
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
        puzzle.finishedGrids = [.. Enumerable.Range(0, config.Count - 1)];
    }
}
