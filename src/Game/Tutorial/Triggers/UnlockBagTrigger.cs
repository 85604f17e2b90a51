namespace Pebblewick;

/// <summary>The player has the bag, and something to put into it.</summary>
public sealed class UnlockBagTrigger : FtueTrigger
{
    public override bool Validate() =>
        Windows.CurrentPop == null && ItemBagManager.Instance!.IsItemBagOpen() && Board?.GetAvalibleBlockPos().IsAvailable() == true;
}
