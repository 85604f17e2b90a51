namespace Pebblewick;

/// <summary>Selling items, for stars unless a board says otherwise.</summary>
partial class MergeBoard
{
    /// <summary>The source of what a player gives back to undo a sale.</summary>
    public const string Undo = "GetCellItemBack";

    /// <summary>What was sold last, until that is undone.</summary>
    MergeItem? m_removedItem;

    /// <summary>Whether there is a place for items in the way of one that comes back.</summary>
    protected virtual bool HasBox => false;

    /// <summary>Whether it may be sold. Nothing may, unless a board says so.</summary>
    public virtual bool CanRemove(MergeItem item) => false;

    protected virtual void PutIntoBox(MergeItem item) { }

    /// <summary>Gives the player the price of the selected item.</summary>
    protected virtual void PayFor(int price)
    {
        LocalUser.Current.AddStar(price, "CellItem", refresh: false);
        mergeView.PlayCollectResEffect(SelectPos, MergeReward.RewardType.Star, price, null, null);
    }

    /// <returns>False, and the player is told, when he has spent it.</returns>
    protected virtual bool TakeBack(int price)
    {
        if (!LocalUser.Current.UseStar(price, Undo))
        {
            mergeView.ShowTips("UI_NotEnoughStar");
            return false;
        }
        LocalUser.Current.RefreshUseStar(price);
        return true;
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
            PayFor(price);
        AnalyticsManager.LogEvent<AnalyticsGA>("MergeGame:SellItem:" + Catalogue.GetItemNickName(item.groupId));
    }

    /// <summary>Undoes the last sale, unless what it brought is spent. What lies in the cell by now goes into the reward box.</summary>
    public void GetRemovedItemBack()
    {
        MergeItem? other = GetMergeItem(SelectPos);
        if (m_removedItem is not { } item || (other != null && !HasBox))
            return;
        int price = Catalogue.GetSellPrice(item.groupId, item.mergeLevel);
        if (price > 0 && !TakeBack(price))
            return;
        if (other != null)
            PutIntoBox(other);
        Put(SelectPos, item);
        mergeView.RefreshItem(SelectPos);
        mergeView.PlayBlockAnimation(SelectPos.x, SelectPos.y, "Ani_ItemLands");
        AnalyticsManager.LogEvent<AnalyticsGA>("MergeGame:UndoSellItem");
        m_removedItem = null;
        SetSelectPos(Position.UnAvailablePos, hideFrame: false);
    }
}
