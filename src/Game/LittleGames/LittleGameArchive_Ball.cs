namespace Pebblewick;

public sealed class LittleGameArchive_Ball : LittleGameArchive_Levels
{
    public int goalTimes;

    /// <summary>How often there was what the ball comes out of.</summary>
    public int mergeTimes;

    /// <summary>The producer beside the board.</summary>
    public MergeItem? container;

    /// <summary>How far the ball is on its way to the goal; 0 while there is none.</summary>
    public int goalStep;

    /// <summary>What the player has had of the chain.</summary>
    public List<int> collectItems = [];
}
