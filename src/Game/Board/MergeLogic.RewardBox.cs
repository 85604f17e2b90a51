namespace Pebblewick;

/// <summary>The reward box, in which items wait for room on the board, and the way into the bag and out of it.</summary>
partial class MergeLogic
{
    public List<UserMergeData.RewardItem> GetRewardItems() => userMergeData.rewardItems;
    public int GetRewardItemCount() => userMergeData.rewardItems.Count;
    public bool HasRewardItem(int id) => userMergeData.rewardItems.Exists(reward => reward.mergeId == id);

    /// <summary>Puts items into the box; the newest comes out first.</summary>
    /// <param name="refresh">Shows it on the button.</param>
    /// <param name="source">For analytics; may be blank.</param>
    public void AddRewardItem(MergeReward reward, bool refresh, string source)
    {
        if (GameUtils.IsForceAddMergeItem(reward.mergeId))
        {
            ForceAddRewardItem(reward, source);
            return;
        }
        for (int i = 0; i < reward.count; i++)
            PutIntoBox(Unpack(reward, source));
        if (refresh)
            mergeView.RefreshRewardItems();
    }

    /// <summary>Puts items on the board at once, also in the place of others. Those for which no other can go wait in the box.</summary>
    public void ForceAddRewardItem(MergeReward reward, string source)
    {
        for (int i = 0; i < reward.count; i++)
        {
            UserMergeData.RewardItem entry = Unpack(reward, source);
            Position cell = GetEmptyAreaPos();
            if (!cell.IsAvailable())
                cell = GetMinValueNoTaskPos();
            if (!cell.IsAvailable())
            {
                PutIntoBox(entry);
                continue;
            }
            if (GetMergeItem(cell) is { } displaced)
                PutIntoBox(new() { mergeId = displaced.Id });
            Place(entry, cell);
            if (IsPlaying)
                mergeView.AddItemToMergeArea(entry.mergeId, cell);
        }
        mergeView.RefreshRewardItems();
    }

    /// <summary>Takes the next out of the box; false when there is no room.</summary>
    public bool AddRewardToArea()
    {
        if (userMergeData.rewardItems is not [var next, ..])
            return true;
        MergeDataManager.ParseMergeId(next.mergeId, out int groupId, out int mergeLevel);
        if (Catalogue.GetSpecialConfig(groupId, mergeLevel) is { item: MergeData.SpecialGameItem.CardPackage })
        {
            userMergeData.rewardItems.RemoveAt(0);
            CardSeasonManager.Instance?.SendCardPackage(next, mergeLevel);
            mergeView.RefreshRewardItems();
            return true;
        }
        Position cell = GetEmptyAreaPos();
        if (!cell.IsAvailable())
            return false;
        userMergeData.rewardItems.RemoveAt(0);
        Place(next, cell);
        mergeView.AddItemToMergeArea(next.mergeId, cell);
        return true;
    }

    /// <summary>Whether the player has boxes of building materials enough.</summary>
    public bool IsMaterialBoxEnough() =>
        userMergeData.rewardItems.Count(static reward => reward.mergeId == Items.SmallCrate)
        + Find(static item => item.Id == Items.SmallCrate).Count
        + (ItemBagManager.Instance?.GetGrids().Count(static grid => grid.item?.Id == Items.SmallCrate) ?? 0) >= MaterialItemConfig.Instance.enoughBoxes;

    /// <summary>The cell whose item can best be spared: the cheapest, and if possible of a group that no order needs.</summary>
    public Position GetMinValueNoTaskPos()
    {
        List<Position> sellable = Find(item => item.GetMergeItemType() == UserMergeData.MergeItemType.Normal && CanRemove(item));
        if (sellable.Count == 0)
            return Position.UnAvailablePos;
        List<Position> unneeded = sellable.FindAll(cell => !IsTaskNeedItem(GetMergeItem(cell)!.groupId, 0, containsLowLevel: true));
        return (unneeded.Count > 0 ? unneeded : sellable).MinBy(cell => Catalogue.GetItemSellValue(GetMergeItem(cell)!.Id));
    }

    public void PushToBag(Position cell, ItemBagArchive.BagGrid grid)
    {
        grid.item = GetMergeItem(cell);
        Put(cell, null);
        mergeView.RefreshItem(cell);
        GameAudioManager.PlaySound("sound_bag");
    }

    public void PushToArea(ItemBagArchive.BagGrid grid)
    {
        Position cell = GetEmptyAreaPos();
        if (cell.IsAvailable())
        {
            Put(cell, grid.item);
            grid.item = null;
            mergeView.RefreshItem(cell);
            GameAudioManager.PlaySound("sound_bag");
        }
        mergeView.OnPushToBag(cell.IsAvailable());
    }

    protected override void PutAside(Position from, int product) => AddRewardItem(product);

    /// <summary>Makes one item of a reward, with all that it will hold.</summary>
    static UserMergeData.RewardItem Unpack(MergeReward reward, string source)
    {
        UserMergeData.RewardItem entry = new()
        {
            mergeId = reward.mergeId,
            products = CardSeasonManager.Instance?.IsFtuePackage(reward) == true
                ? [reward.products[0].mergeId]
                : Catalogue.GetMergeRewardProducts(reward.products, reward.fixedOrder),
        };
        if (source != "")
        {
            LogAddRewardEvent(entry.mergeId, source);
            LogAddGiftEvent(entry.mergeId, source);
            foreach (int product in entry.products)
                LogAddRewardEvent(product, source);
        }
        return entry;
    }

    void PutIntoBox(UserMergeData.RewardItem entry) => userMergeData.rewardItems.Insert(0, entry);

    void Place(UserMergeData.RewardItem entry, Position cell)
    {
        MergeDataManager.ParseMergeId(entry.mergeId, out int groupId, out int mergeLevel);
        SetMergeItem(cell, groupId, mergeLevel);
        if (entry.products.Count > 0)
            SetItemProducts(cell, entry.products);
    }

    /// <summary>Tells of an item that can be used up, by what it is worth in items of level 0.</summary>
    static void LogAddRewardEvent(int mergeId, string source)
    {
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int mergeLevel);
        if (Catalogue.GetSpecialConfig(groupId, mergeLevel) is { } special)
            AnalyticsManager.LogEvent<AnalyticsGA>($"SpecialItem:Get:{special.item}:{source}", 1L << mergeLevel);
        if (Catalogue.GetCollectConfig(groupId, mergeLevel) is { } resource)
            AnalyticsManager.LogEvent<AnalyticsGA>($"ResourceItem:Get:{resource.type}:{source}", 1L << mergeLevel);
    }

    static void LogAddGiftEvent(int mergeId, string source)
    {
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int mergeLevel);
        if (Catalogue.GetGiftConfig(groupId, mergeLevel) is not { } gift)
            return;
        foreach (int product in GetGiftProducts(gift))
            LogAddRewardEvent(product, source);
    }
}
