namespace Pebblewick;

/// <summary>Pictures that the player puts together. There are none yet.</summary>
public sealed class JigsawPuzzleManager
{
    public static JigsawPuzzleManager? Instance => null;

    /// <summary>How many are complete.</summary>
    public int GetFinishedCount() => 0;

    /// <summary>Gives the player pieces.</summary>
    public void AddBlockCount(int count, string source) { }

    public void AddPetPuzzle(int puzzleId) { }
}
