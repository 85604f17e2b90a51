/*
 * Decides whether an item on the board may be sold and hands items to the box. CanRemove goes from
 * general refusals to the rules of single kinds, and the first kind that fits gives the answer.
 * PutIntoBox turns an item into a reward entry and has the view redraw the rewards.
 */
namespace Pebblewick;

/// <summary>What may be sold.</summary>
partial class MergeLogic
{
    public override bool CanRemove(MergeItem item)
    {
        (int groupId, int mergeLevel) = (item.groupId, item.mergeLevel);
        if (Player.MergeLevel < Settings.SellLevel || !item.IsFree || IsBasket(item) || item.giftLock || item.giftCd > 0 || item.rewardCd > 0 || item.rewardFromId != 0)
            return false;
        // A base producer needs a player level of its own, and no part of its stock may still be
        // waiting.
        if (ChainSettingData.Instance.IsBaseContainer(groupId) && (Player.MergeLevel < Settings.SellProducerLevel || item.containerCdPart.Count > 0))
            return false;
        if (IsLastWayToProducer(item))
            return false;
        if (IsContainerGroup(groupId))
            return HasBetterProducer(item) || Catalogue.GetFromGroupList(groupId).Exists(IsContainerGroup);
        if (Catalogue.GetSpecialConfig(groupId, mergeLevel) is { } special)
            return special.item == MergeData.SpecialGameItem.InfiniteHeart && mergeLevel < Catalogue.GetGroupMaxLevel(groupId) && Player.UsedInfiniteHeart;
        // Without a material manager, both material checks pass.
        return Catalogue.GetGiftConfig(groupId, mergeLevel) == null
            && Catalogue.GetCollectConfig(groupId, mergeLevel) == null
            && MaterialItemManager.Instance?.IsMaterialGroup(groupId) != true
            && MaterialItemManager.Instance?.GetMaterialBox(groupId, mergeLevel) == null;
    }

    protected override bool HasBox => true;

    protected override void PutIntoBox(MergeItem item)
    {
        // What the item holds goes along as products.
        PutIntoBox(new() { mergeId = item.Id, products = ContentsOf(item) });
        mergeView.RefreshRewardItems();
    }

    /// <summary>Whether the player has had the best of its group, and this isn't one.</summary>
    bool HasBetterProducer(MergeItem producer)
    {
        // With a top level of 8, a level 7 producer passes once GetMaxInfoLevel gives 8; a level 8
        // one never does.
        int highest = Catalogue.GetGroupMaxLevel(producer.groupId);
        return producer.mergeLevel < highest && GetMaxInfoLevel(producer.groupId) == highest;
    }
}
