namespace Pebblewick;

/// <summary>The puzzles, and help with them.</summary>
public sealed class JigsawPuzzleSettingData : DataSetting<JigsawPuzzleSettingData>
{
    public int openLevel;

    /// <summary>Pieces and hints of a new player.</summary>
    public int defaultBlockCount = 20, defaultHelpCount = 3;

    /// <summary>So many ads a day bring so many hints each.</summary>
    public int freeHelpTimes, freeHelpCount;

    /// <summary>The prices for hints of a day, one after another; the last one stands for all further ones.</summary>
    public List<HelpCost> helpCost = [];

    /// <summary>The jigsaws, in the order in which they are played.</summary>
    public List<PuzzleConfig> puzzleConfigs = [];

    /// <summary>The jigsaws that pets bring.</summary>
    public List<PuzzleConfig> petPuzzleConfigs = [];

    public sealed class HelpCost
    {
        /// <summary>Diamonds.</summary>
        public int price;

        public int count;
    }

    public sealed class PuzzleConfig
    {
        public int id;
        [Names("key")] public string name = "";

        /// <summary>The picture.</summary>
        [Names("sprite")] public string source = "";

        public int row, col;

        /// <summary>How many pieces the jigsaw has.</summary>
        public int Count => row * col;

        public List<MergeReward> rewards = [];

        /// <summary>What is said at the end.</summary>
        public List<DialogConfigData.DialogItem> dialogs = [];
    }

    /// <summary>The jigsaw with an id; null for none. It takes no memory, since it is asked in every frame.</summary>
    public PuzzleConfig? GetPuzzleConfig(int puzzleId) => Find(puzzleConfigs, puzzleId) ?? Find(petPuzzleConfigs, puzzleId);

    static PuzzleConfig? Find(List<PuzzleConfig> puzzles, int id)
    {
        foreach (PuzzleConfig puzzle in puzzles)
        {
            if (puzzle.id == id)
                return puzzle;
        }
        return null;
    }

    public override void Validate()
    {
        Require(helpCost.Count > 0 && helpCost.TrueForAll(static step => step is { price: > 0, count: > 0 }), "Hints need a price.");
        HashSet<int> ids = [];
        foreach (PuzzleConfig puzzle in puzzleConfigs.Concat(petPuzzleConfigs))
        {
            Require(ids.Add(puzzle.id), $"There are two puzzles {puzzle.id}.");
            Require(puzzle is { row: > 0, col: > 0 }, $"Puzzle {puzzle.id} has no pieces.");
        }
    }
}
