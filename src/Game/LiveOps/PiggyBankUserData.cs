namespace Pebblewick;

public sealed class PiggyBankUserData
{
    /// <summary>Which pig it is.</summary>
    public int currentLevel;

    /// <summary>When the pig goes, in ticks of <see cref="GameApp.WaitTime"/>.</summary>
    public long endTick;

    public int currentDiamond;
}
