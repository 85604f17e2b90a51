using static Pebblewick.JigsawPuzzleArchive;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>How pieces come to their places. Each step is complete in itself, so that the game can be closed after any of them.</summary>
partial class JigsawPuzzleManager
{
    /// <summary>Where a piece is taken from: a slot of the tray or a place of the picture. The other one is -1.</summary>
    public readonly record struct Origin(int Slot, int Grid);

    /// <summary>A piece that had to make room for another.</summary>
    public readonly record struct Displaced(int Block, int From, Origin To);

    /// <summary>The piece that lies there; -1 for none, or one that is in its place and stays there.</summary>
    public static int BlockAt(PuzzleArchive puzzle, Origin origin) =>
        origin.Slot >= 0 ? puzzle.blockIds.ElementAtOrDefault(origin.Slot) : puzzle.GetWrongGrid(origin.Grid)?.blockId ?? -1;

    /// <summary>Draws a piece of the jigsaw on the table into the tray.</summary>
    /// <returns>Its slot; -1 when the tray is full, or nothing is left to draw.</returns>
    public int CreateBlock()
    {
        if (m_archive.blockCount <= 0 || Current is not { } config || GetPuzzle(config.id) is not { FreeSlot: >= 0 and var slot } puzzle)
            return -1;
        int all = config.row * config.col;
        int[] left = [.. Enumerable.Range(0, all).Where(block => !puzzle.IsDrawn(block))];
        if (left.Length == 0)
            return -1;
        puzzle.blockIds[slot] = left[Dice.Range(0, left.Length)];
        UseBlockCount(1, $"Puzzle_{config.id}");
        if (left.Length == all)
        {
            AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Start:{config.id}");
            ReportProgress(config.id, 0);
        }
        return slot;
    }

    /// <summary>Lays a piece on a place. Another one that lies there by mistake goes to where it came from.</summary>
    /// <param name="displaced">That other one.</param>
    /// <returns>False when the place has its own piece already.</returns>
    public bool MoveToGrid(Origin from, int grid, out Displaced? displaced)
    {
        displaced = null;
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle || BlockAt(puzzle, from) is not (>= 0 and var block)
            || grid < 0 || grid >= config.row * config.col || puzzle.IsFinished(grid))
            return false;
        Take(puzzle, from);
        if (puzzle.GetWrongGrid(grid) is { } other)
        {
            puzzle.wrongGrids.Remove(other);
            displaced = new(other.blockId, grid, from);
            if (from.Slot >= 0)
                puzzle.blockIds[from.Slot] = other.blockId;
            else
                puzzle.Lay(other.blockId, from.Grid);
        }
        puzzle.Lay(block, grid);
        if (block == grid || displaced is { To.Grid: >= 0 })
            OnFinishGrid(config, puzzle);
        return true;
    }

    /// <summary>Puts a piece back into the tray.</summary>
    /// <param name="slot">-1 takes the first free one.</param>
    /// <returns>Where it is now; -1 when there is no room, and it stays where it was.</returns>
    public int MoveToSlot(Origin from, int slot = -1)
    {
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle || BlockAt(puzzle, from) is not (>= 0 and var block))
            return -1;
        slot = slot >= 0 ? slot : puzzle.FreeSlot;
        if (slot < 0 || slot >= puzzle.blockIds.Length || puzzle.blockIds[slot] >= 0)
            return -1;
        Take(puzzle, from);
        puzzle.blockIds[slot] = block;
        return slot;
    }

    static void Take(PuzzleArchive puzzle, Origin from)
    {
        if (from.Slot >= 0)
            puzzle.blockIds[from.Slot] = -1;
        else
            puzzle.wrongGrids.RemoveAll(wrong => wrong.id == from.Grid);
    }

    /// <summary>The piece that a hint would put into its place: first those that lie on a wrong one. Null when the player has none.</summary>
    public Origin? GetHelpOrigin()
    {
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle)
            return null;
        if (puzzle.wrongGrids is [var wrong, ..])
            return new(-1, wrong.id);
        int slot = Array.FindIndex(puzzle.blockIds, static block => block >= 0);
        return slot < 0 ? null : new(slot, -1);
    }

    void OnFinishGrid(PuzzleConfig config, PuzzleArchive puzzle)
    {
        int all = config.row * config.col, percent = puzzle.finishedGrids.Count * 100 / all;
        if (percent % 5 == 0)
            ReportProgress(config.id, percent);
        if (puzzle.finishedGrids.Count >= all)
            Finish(config, puzzle);
        GameApp.Instance?.SaveSoon();
    }

    /// <summary>The player gets the reward at once; the window shows it when he has seen the picture.</summary>
    void Finish(PuzzleConfig config, PuzzleArchive puzzle)
    {
        foreach (MergeReward reward in config.rewards)
            GameRewardManager.Credit(reward, $"JigsawPuzzle_{config.id}");
        m_archive.finishedPuzzles.Add(config.id);
        (puzzle.type == PuzzleType.Pet ? m_archive.petPuzzleArchives : m_archive.puzzleArchives).Remove(puzzle);
        if (puzzle.type == PuzzleType.Normal)
            BeginNext();
        else if (m_archive.puzzleArchives.Concat(m_archive.petPuzzleArchives).FirstOrDefault() is { } next)
            m_archive.currentPuzzleId = next.id;
        AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Finish:{config.id}");
    }

    static void ReportProgress(int id, int percent)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>($"Puzzle:Progress:{id}:{percent}");
        ShuShuSDK.Track_Puzzle_Progress(id, percent);
    }
}
