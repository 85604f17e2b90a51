namespace Pebblewick;

/// <summary>Energy for players who take part in a test of it. Nobody does yet, so all have the usual one.</summary>
public sealed class EnergyABTestConfig : DataSetting<EnergyABTestConfig>
{
    /// <summary>The gift that the test fills otherwise.</summary>
    public int energyItemId;

    /// <summary>Null outside the test.</summary>
    public MergeData.GiftItem? GetEnergyItem() => null;
}
