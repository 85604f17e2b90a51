namespace Pebblewick;

/// <summary>A stage that was begun, as its pet keeps it.</summary>
public sealed class StageArchive
{
    /// <summary>The pet's own number of the stage; -1 for none, as an absent record is read.</summary>
    public int stageId = -1;

    /// <summary>Coins that its tiles have cost.</summary>
    public int costCoins;

    public StageData? stageData;

    /// <summary>The colours in the tray.</summary>
    public List<int> collectColor = [];

    /// <summary>Whether the tray has one more place.</summary>
    public bool hasExtraPlace;

    /// <summary>Whether the player has paid to go on, and still has to get what he paid for.</summary>
    public bool isPaid;

    /// <summary>The tiles that were set aside.</summary>
    public PassBlocks[] passBlockList = [new(), new(), new()];

    public bool IsBegun => stageId != -1 && stageData is { stageParts.Count: > 0 };

    /// <summary>A stack of set aside tiles, from the bottom up; 0 where one was taken from below others.</summary>
    public sealed class PassBlocks
    {
        public List<int> blocks = [];
    }
}
