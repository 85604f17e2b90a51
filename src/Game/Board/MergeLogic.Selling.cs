namespace Pebblewick;

/// <summary>Selling items for stars.</summary>
partial class MergeLogic
{
    /// <summary>What was sold last, until that is undone.</summary>
    MergeItem? m_removedItem;

    /// <summary>Whether it may be sold.</summary>
    public bool CanRemove(MergeItem item)
    {
        (int groupId, int mergeLevel) = (item.groupId, item.mergeLevel);
        if (Player.MergeLevel < Settings.SellLevel || !item.IsFree || IsBasket(item) || item.giftLock || item.giftCd > 0 || item.rewardCd > 0 || item.rewardFromId != 0)
            return false;
        if (ChainSettingData.Instance.IsBaseContainer(groupId) && (Player.MergeLevel < Settings.SellProducerLevel || item.containerCdPart.Count > 0))
            return false;
        if (IsLastWayToProducer(item))
            return false;
        if (IsContainerGroup(groupId))
            return HasBetterProducer(item) || Catalogue.GetFromGroupList(groupId).Exists(IsContainerGroup);
        if (Catalogue.GetSpecialConfig(groupId, mergeLevel) is { } special)
            return special.item == MergeData.SpecialGameItem.InfiniteHeart && mergeLevel < Catalogue.GetGroupMaxLevel(groupId) && Player.UsedInfiniteHeart;
        return Catalogue.GetGiftConfig(groupId, mergeLevel) == null
            && Catalogue.GetCollectConfig(groupId, mergeLevel) == null
            && MaterialItemManager.Instance?.IsMaterialGroup(groupId) != true
            && MaterialItemManager.Instance?.GetMaterialBox(groupId, mergeLevel) == null;
    }

    /// <summary>Sells the selected item.</summary>
    public void RemoveSelectItem()
    {
        if (GetMergeItem(SelectPos) is not { } item)
            return;
        m_removedItem = item;
        RemoveMergeItem(SelectPos);
        mergeView.RefreshItem(SelectPos);
        int price = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
        if (price > 0)
        {
            Player.AddStar(price, "CellItem", refresh: false);
            mergeView.PlayCollectResEffect(SelectPos, MergeReward.RewardType.Star, price, null, null);
        }
        AnalyticsManager.LogEvent<AnalyticsGA>("MergeGame:SellItem:" + Catalogue.GetItemNickName(item.groupId));
    }

    /// <summary>Undoes the last sale, unless its stars are spent. What lies in the cell by now goes into the reward box.</summary>
    public void GetRemovedItemBack()
    {
        if (m_removedItem is not { } item)
            return;
        int price = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
        if (price > 0)
        {
            if (!Player.UseStar(price, "GetCellItemBack"))
            {
                mergeView.ShowTips("UI_NotEnoughStar");
                return;
            }
            Player.RefreshUseStar(price);
        }
        if (GetMergeItem(SelectPos) is { } other)
        {
            PutIntoBox(new() { mergeId = other.Id, products = ContentsOf(other) });
            mergeView.RefreshRewardItems();
        }
        SetMergeItem(SelectPos, item);
        mergeView.RefreshItem(SelectPos);
        AnalyticsManager.LogEvent<AnalyticsGA>("MergeGame:UndoSellItem");
        m_removedItem = null;
        SetSelectPos(Position.UnAvailablePos, hideFrame: false);
    }

    /// <summary>Whether its higher items produce. A producer that is used up on its first level is no such group.</summary>
    static bool IsContainerGroup(int groupId)
    {
        for (int level = Catalogue.GetGroupMaxLevel(groupId); level > 0; level--)
        {
            if (Catalogue.GetContainerConfig(groupId, level) != null)
                return true;
        }
        return false;
    }

    /// <summary>Whether the player has had the best of its group, and this isn't one.</summary>
    bool HasBetterProducer(MergeItem producer)
    {
        int highest = Catalogue.GetGroupMaxLevel(producer.groupId);
        return producer.mergeLevel < highest && GetMaxInfoLevel(producer.groupId) == highest;
    }
}
