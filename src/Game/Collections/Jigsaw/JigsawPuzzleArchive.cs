namespace Pebblewick;

/// <summary>The player's jigsaws, and his stock of pieces and hints.</summary>
public sealed class JigsawPuzzleArchive
{
    /// <summary>The jigsaw on the table.</summary>
    public int currentPuzzleId = -1;

    /// <summary>Pieces that are still to be drawn, and hints; -1 for a player who has yet to get the first ones.</summary>
    public int blockCount = -1, helpCount = -1;

    /// <summary>Hints bought and watched today.</summary>
    public int helpTimes, freeHelpTimes;

    /// <summary>The player is to be invited.</summary>
    public bool needPopStart;

    /// <summary>All that are complete, in the order in which they were.</summary>
    public List<int> finishedPuzzles = [];

    /// <summary>The jigsaws that are begun: of the village, and of pets.</summary>
    public List<PuzzleArchive> puzzleArchives = [], petPuzzleArchives = [];

    public enum PuzzleType { Normal, Pet }

    /// <summary>A piece that lies on the place of another.</summary>
    public sealed class GridInfo
    {
        /// <summary>The place.</summary>
        public int id;

        public int blockId;
    }

    /// <summary>
    /// A jigsaw on the way. Pieces and places have the same numbers, column by column from the lower left. Every piece is still to be drawn, in the
    /// tray, on a wrong place or on its own.
    /// </summary>
    public sealed class PuzzleArchive
    {
        public const int Slots = 14;

        public int id;
        public PuzzleType type;

        /// <summary>Places that have their piece.</summary>
        public List<int> finishedGrids = [];

        /// <summary>What older saves had in place of the tray.</summary>
        public List<int> blocks = [];

        public List<GridInfo> wrongGrids = [];

        /// <summary>The tray: a piece in each slot, or -1.</summary>
        public int[] blockIds = [.. Enumerable.Repeat(-1, Slots)];

        public int FreeSlot => Array.IndexOf(blockIds, -1);

        public GridInfo? GetWrongGrid(int grid) => wrongGrids.Find(wrong => wrong.id == grid);

        /// <summary>Whether the player has drawn it.</summary>
        public bool IsDrawn(int block) => finishedGrids.Contains(block) || Array.IndexOf(blockIds, block) >= 0 || wrongGrids.Exists(wrong => wrong.blockId == block);

        /// <summary>Puts a piece on a free place, its own or another.</summary>
        public void Lay(int block, int grid)
        {
            if (block == grid)
                finishedGrids.Add(grid);
            else
                wrongGrids.Add(new() { id = grid, blockId = block });
        }

        /// <summary>Mends what older saves and faults may hold, so that each piece is in one place only, and each place has one piece.</summary>
        /// <param name="count">The pieces of the jigsaw.</param>
        public void Repair(int count)
        {
            HashSet<int> seen = [], taken = [];
            finishedGrids = finishedGrids.FindAll(grid => IsNew(grid) && taken.Add(grid));
            wrongGrids = wrongGrids.FindAll(wrong => wrong is { id: >= 0 } && wrong.id < count && wrong.id != wrong.blockId && !taken.Contains(wrong.id) && IsNew(wrong.blockId) && taken.Add(wrong.id));
            int[] held = blockIds;
            blockIds = [.. Enumerable.Range(0, Slots).Select(slot => slot < held.Length && IsNew(held[slot]) ? held[slot] : -1)];
            foreach (int block in held.Skip(Slots).Concat(blocks).Where(IsNew))
            {
                if (FreeSlot is >= 0 and var slot)
                    blockIds[slot] = block;
                else
                    Lay(block, Enumerable.Range(0, count).First(taken.Add));
            }
            blocks = [];
            if (finishedGrids.Count < count)
                return;
            blockIds[0] = finishedGrids[^1];   // the last piece is the player's to lay, since that brings the reward
            finishedGrids.RemoveAt(count - 1);

            bool IsNew(int block) => block >= 0 && block < count && seen.Add(block);
        }
    }

    public PuzzleArchive? GetPuzzle(int id) => puzzleArchives.Find(puzzle => puzzle.id == id) ?? petPuzzleArchives.Find(puzzle => puzzle.id == id);
}
