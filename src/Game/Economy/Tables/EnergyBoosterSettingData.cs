namespace Pebblewick;

/// <summary>The booster with which producers take more energy for higher items.</summary>
public sealed class EnergyBoosterSettingData : DataSetting<EnergyBoosterSettingData>
{
    public int openLevel = 22;

    /// <summary>The factor on the energy.</summary>
    public int energy = 2;

    /// <summary>How many levels higher the items are.</summary>
    public int level = 1;

    public override void Validate() => Require(energy > 0 && level >= 0, "The booster must take energy and may not lower items.");
}
