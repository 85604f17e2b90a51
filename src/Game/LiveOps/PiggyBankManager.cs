namespace Pebblewick;

/// <summary>Turns stars into diamonds to be bought. There is none yet.</summary>
public sealed class PiggyBankManager
{
    public static PiggyBankManager? Instance => null;

    /// <summary>Lets it tell once more that it is full.</summary>
    public static void ResetPopFull() { }

    public bool IsActive() => false;
    public void OnGetStar(int count) { }
}
