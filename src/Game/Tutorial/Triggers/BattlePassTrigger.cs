namespace Pebblewick;

/// <summary>The battle pass is on.</summary>
public sealed class BattlePassTrigger : FtueTrigger
{
    public override bool Validate() => BattlePassManager.IsActive();
}
