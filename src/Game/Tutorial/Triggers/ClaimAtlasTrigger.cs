namespace Pebblewick;

/// <summary>The player has no energy, and the item book has rewards for him.</summary>
public sealed class ClaimAtlasTrigger : FtueTrigger
{
    public override bool Validate() =>
        Board != null && HeartManager.heartCount < 1 && HeartManager.BuyTimes > 1 && LocalUser.Current.MergeLevel - MergeItemSortSettingData.Instance.openLevel is 0 or 1
        && ItemManualManager.Instance?.TotalCount > 0 && Windows.CurrentPop == null;
}
