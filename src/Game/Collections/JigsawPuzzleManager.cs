namespace Pebblewick;

/// <summary>The player's puzzles. There are none yet.</summary>
public sealed class JigsawPuzzleManager
{
    public static JigsawPuzzleManager? Instance => null;

    public int GetFinishedCount() => 0;
}
