namespace Pebblewick;

/// <summary>The battle pass is on, and its window can come.</summary>
public sealed class BattlePassTrigger : FtueTrigger
{
    public override bool Validate() => BattlePassManager.IsActive() && GameBundleManager.HasLoaded("ui/ui_battlepass");
}
