namespace Pebblewick;

/// <summary>The player has the best producer of the first chain, and a place where it can be kept.</summary>
public sealed class ContainerStoreTrigger : FtueTrigger
{
    public override bool Validate() =>
        ContainerStoreManager.Instance is { m_isActive: true } && Windows.CurrentPop == null && Board is { } board
        && ChainSettingData.Instance.chainTree is [{ containerGroupId: var group }, ..]
        && board.HasMergeItem(MergeDataManager.GetMergeId(group, MergeDataManager.Instance!.GetGroupMaxLevel(group)));
}
