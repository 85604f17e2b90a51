using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>How pieces come to their places. Each step is complete in itself, so that the game can be closed after any of them.</summary>
partial class JigsawPuzzleManager
{
    /// <summary>See <see cref="TakeGift"/>.</summary>
    RewardReveal? m_gift;

    /// <summary>Where a piece is taken from: a slot of the tray or a place of the picture. The other one is -1.</summary>
    public readonly record struct Origin(int Slot, int Grid);

    /// <summary>A piece that had to make room for another, and where it went.</summary>
    public readonly record struct Displaced(int Block, Origin To);

    /// <summary>The piece of the jigsaw on the table that can be taken from there; -1 for none, or one that is in its place and stays.</summary>
    public int BlockAt(Origin origin) => GetPuzzle(m_archive.currentPuzzleId) is not { } puzzle ? -1
        : origin.Slot >= 0 ? puzzle.blockIds[origin.Slot] : puzzle.GetWrongGrid(origin.Grid)?.blockId ?? -1;

    /// <summary>Draws a piece of the jigsaw on the table into the tray.</summary>
    /// <returns>Its slot; -1 when the tray is full, or nothing is left to draw.</returns>
    public int CreateBlock()
    {
        if (m_archive.blockCount <= 0 || Current is not { } config || GetPuzzle(config.id) is not { FreeSlot: >= 0 and var slot } puzzle)
            return -1;
        int[] left = [.. Enumerable.Range(0, config.Count).Where(block => !puzzle.IsDrawn(block))];
        if (left.Length == 0)
            return -1;
        puzzle.blockIds[slot] = left[Dice.Range(0, left.Length)];
        AddBlockCount(-1, $"Puzzle_{config.id}");
        if (left.Length == config.Count)
        {
            AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Start:{config.id}");
            ReportProgress(config.id, 0);
        }
        GameApp.Instance?.SaveSoon();
        return slot;
    }

    /// <summary>Lays a piece on a place. Another one that lies there by mistake goes to where it came from.</summary>
    /// <returns>False when the place has its own piece already.</returns>
    public bool MoveToGrid(Origin from, int grid, out Displaced? displaced)
    {
        displaced = null;
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle || BlockAt(from) is not (>= 0 and var block)
            || grid < 0 || grid >= config.Count || puzzle.finishedGrids.Contains(grid))
            return false;
        Take(puzzle, from);
        if (puzzle.GetWrongGrid(grid) is { } other)
        {
            puzzle.wrongGrids.Remove(other);
            displaced = new(other.blockId, from);
            if (from.Slot >= 0)
                puzzle.blockIds[from.Slot] = other.blockId;
            else
                Lay(config, puzzle, other.blockId, from.Grid);
        }
        Lay(config, puzzle, block, grid);
        if (puzzle.finishedGrids.Count == config.Count)
            Finish(config, puzzle);
        GameApp.Instance?.SaveSoon();
        return true;
    }

    /// <summary>Puts a piece into the tray.</summary>
    /// <param name="slot">-1 takes the first free one.</param>
    /// <returns>Where it is now; -1 when there is no room, and it stays where it was.</returns>
    public int MoveToSlot(Origin from, int slot = -1)
    {
        if (BlockAt(from) is not (>= 0 and var block))
            return -1;
        PuzzleArchive puzzle = GetPuzzle(m_archive.currentPuzzleId)!;
        slot = slot >= 0 ? slot : puzzle.FreeSlot;
        if (slot < 0 || puzzle.blockIds[slot] >= 0)
            return -1;
        Take(puzzle, from);
        puzzle.blockIds[slot] = block;
        GameApp.Instance?.SaveSoon();
        return slot;
    }

    static void Take(PuzzleArchive puzzle, Origin from)
    {
        if (from.Slot >= 0)
            puzzle.blockIds[from.Slot] = -1;
        else
            puzzle.wrongGrids.RemoveAll(wrong => wrong.id == from.Grid);
    }

    static void Lay(PuzzleConfig config, PuzzleArchive puzzle, int block, int grid)
    {
        puzzle.Lay(block, grid);
        int percent = puzzle.finishedGrids.Count * 100 / config.Count;
        if (block == grid && percent % 5 == 0)
            ReportProgress(config.id, percent);
    }

    /// <summary>What the last complete picture brought, for whoever shows it. Until then no counter tells of it.</summary>
    public RewardReveal TakeGift()
    {
        RewardReveal gift = m_gift ?? new();
        m_gift = null;
        return gift;
    }

    /// <summary>The player gets the reward at once, and the window shows it.</summary>
    void Finish(PuzzleConfig config, PuzzleArchive puzzle)
    {
        m_archive.finishedPuzzles.Add(config.id);
        (puzzle.type == PuzzleType.Pet ? m_archive.petPuzzleArchives : m_archive.puzzleArchives).Remove(puzzle);
        if (puzzle.type == PuzzleType.Normal)
            BeginNext();
        else if (Begun.FirstOrDefault(IsKnown) is { } next)
            m_archive.currentPuzzleId = next.id;
        foreach (MergeReward reward in config.rewards)
            GameRewardManager.Instance!.Append(reward, $"JigsawPuzzle_{config.id}");
        m_gift = GameRewardManager.Instance!.KeepForLater();
        AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Finish:{config.id}");
        ReportProgress(config.id, 100);
    }

    static void ReportProgress(int id, int percent)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Progress:{id}:{percent}");
        ShuShuSDK.Track_Puzzle_Progress(id, percent);
    }
}
