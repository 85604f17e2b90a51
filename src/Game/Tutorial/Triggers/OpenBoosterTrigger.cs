namespace Pebblewick;

/// <summary>The player has the energy booster.</summary>
public sealed class OpenBoosterTrigger : FtueTrigger
{
    public override bool Validate() => Board != null && EnergyBoosterManager.IsActive();
}
