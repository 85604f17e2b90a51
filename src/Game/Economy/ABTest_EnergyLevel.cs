namespace Pebblewick;

/// <summary>Tries out how much energy players get.</summary>
public sealed class ABTest_EnergyLevel : ABTestManager.ABTestItem
{
    /// <summary>The <see cref="EnergyLevel"/> of group 0, and that of all others.</summary>
    public int levelA, levelB;
}
