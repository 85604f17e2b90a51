namespace Pebblewick;

/// <summary>Lets producers take more energy for higher items. There is none yet.</summary>
public sealed class EnergyBoosterManager
{
    public static EnergyBoosterManager? Instance => null;

    /// <summary>Whether the player can switch it on.</summary>
    public static bool IsActive() => false;

    public bool IsBoosterOpen => false;

    /// <summary>The factor on the energy.</summary>
    public int GetEnergy() => 1;

    /// <summary>The level that a product gets.</summary>
    public int GetMergeLevel(int groupId, int level) => level;
}
