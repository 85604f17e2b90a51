namespace Pebblewick;

/// <summary>The player has the bag with room in it, and something to put there, which a bubble is not.</summary>
public sealed class UnlockBagTrigger : FtueTrigger
{
    public override bool Validate() =>
        Windows.CurrentPop == null && ItemBagManager.Instance is { } bag && bag.IsItemBagOpen() && bag.GetEmptyGrid() != null
        && Board is { } board && board.GetMergeItem(board.GetAvalibleBlockPos()) is { groupId: > 0 };
}
