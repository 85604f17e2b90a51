namespace Pebblewick;

/// <summary>The reward box, the way into the bag and out of it, and selling.</summary>
partial class MergeLogic
{
    public List<UserMergeData.RewardItem> GetRewardItems() => userMergeData.rewardItems;
    public int GetRewardItemCount() => userMergeData.rewardItems.Count;
    public bool HasRewardItem(int id) => userMergeData.rewardItems.Exists(reward => reward.mergeId == id);

    /// <summary>Puts items into the box; the newest comes out first.</summary>
    /// <param name="refresh">Shows it on the button.</param>
    /// <param name="source">For analytics; may be blank.</param>
    public void AddRewardItem(MergeReward reward, bool refresh, string source) => throw new NotImplementedException();

    /// <summary>Puts items on the board at once, also in the place of others.</summary>
    public void ForceAddRewardItem(MergeReward reward, string source) => throw new NotImplementedException();

    /// <summary>Takes the next out of the box; false when there is no room.</summary>
    public bool AddRewardToArea() => throw new NotImplementedException();

    /// <summary>Whether the player has boxes of building materials enough.</summary>
    public bool IsMaterialBoxEnough() => throw new NotImplementedException();

    /// <summary>The cell whose item can best be spared.</summary>
    public Position GetMinValueNoTaskPos() => throw new NotImplementedException();

    public void PushToBag(Position cell, ItemBagArchive.BagGrid grid) => throw new NotImplementedException();
    public void PushToArea(ItemBagArchive.BagGrid grid) => throw new NotImplementedException();

    /// <summary>Whether it may be sold.</summary>
    public bool CanRemove(MergeItem item) => throw new NotImplementedException();

    /// <summary>Sells the selected item.</summary>
    public void RemoveSelectItem() => throw new NotImplementedException();

    /// <summary>Undoes the last sale.</summary>
    public void GetRemovedItemBack() => throw new NotImplementedException();
}
