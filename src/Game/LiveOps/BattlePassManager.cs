namespace Pebblewick;

/// <summary>The pass whose levels bring rewards. There is none yet.</summary>
public sealed class BattlePassManager
{
    public static BattlePassManager? Instance => null;

    public static bool IsActive() => false;

    /// <summary>Whether the player gets the better rewards.</summary>
    public bool IsPaidUser => false;

    /// <summary>Gives him those.</summary>
    public void Supplement() { }

    /// <summary>Whether all its levels are done.</summary>
    public bool FinishPass() => false;

    public void OnGetExp(int score) { }
}
