namespace Pebblewick;

/// <summary>How far the player has come with each item.</summary>
partial class MergeLogic
{
    /// <summary>What the player has done with an item: seen it in a web, had it, and taken its reward in the item book.</summary>
    internal const int Seen = 1, Obtained = 2, Claimed = 3;

    /// <summary>How far the player has come with an item; 0 before all else.</summary>
    public int GetUserMergedInfo(int itemId) => userMergeData.mergedInfos.GetValueOrDefault(itemId);

    public int GetUserMergedInfo(int groupId, int mergeLevel) => GetUserMergedInfo(MergeDataManager.GetMergeId(groupId, mergeLevel));

    /// <summary>Notes how far the player has come with an item, if it is further than before, and tells all who wait for it.</summary>
    public void SetUserMergedInfo(int groupId, int mergeLevel, int state)
    {
        int itemId = MergeDataManager.GetMergeId(groupId, mergeLevel);
        bool isFurther = !userMergeData.mergedInfos.TryGetValue(itemId, out int before) || before < state;
        if (isFurther)
        {
            userMergeData.mergedInfos[itemId] = state;
            if (state >= Obtained)
                TellObtained(groupId, mergeLevel, itemId, state);
        }
        if (state is Seen or Obtained)
            ThinkingAnalyticsUtils.CheckUnlocks(groupId, itemId);
    }

    /// <summary>The highest level of a group that the player has had; 0 for none.</summary>
    public int GetMaxInfoLevel(int groupId)
    {
        int level = Catalogue.GetGroupMaxLevel(groupId);
        while (level > 0 && GetUserMergedInfo(groupId, level) < Obtained)
            level--;
        return level;
    }

    /// <summary>The highest level of a group that the player has had or seen; 0 for none.</summary>
    public int GetMinContainerLevel(int groupId)
    {
        int level = Catalogue.GetGroupMaxLevel(groupId);
        while (level > 0 && GetUserMergedInfo(groupId, level) < Seen)
            level--;
        return level;
    }

    /// <summary>How far he has come with the producer that is behind all others.</summary>
    public int GetMinContainerLevel() => Items.FirstProducers.Min(GetMinContainerLevel);

    /// <summary>Shows a new producer when its turn comes.</summary>
    public static void ShowNewContainerUI(int groupId, int mergeLevel)
    {
        MapPopManager.Add(nameof(ShowNewContainerUI))
            .SetPlace(MapPopManager.PopPlace.AnyWhere)
            .SetPriority(MapPopManager.PopPriority.High)
            .SetOrder(2000)
            .SetCondition(static () => true)
            .SetPop(() =>
            {
                if (Catalogue.GetContainerConfig(groupId, mergeLevel - 1) != null)
                    UINewContainer.Open(groupId, mergeLevel);
                else
                    UINewContainerFirst.Open(groupId, mergeLevel);
            });
        MapPopManager.CheckPopWindow();
    }

    void TellObtained(int groupId, int mergeLevel, int itemId, int state)
    {
        if (state == Claimed)
            ItemManualManager.Instance?.OnItemClaimed(itemId);
        else
        {
            ItemManualManager.Instance?.OnItemMerged(itemId);
            if (ChainSettingData.Instance.IsBaseContainer(groupId))
                AnalyticsManager.LogEvent<AnalyticsGA>($"ContainerMerge:{groupId}:{mergeLevel}");
        }
        foreach (Position basket in Find(item => IsBasket(item) && item.containerBagGroupId == groupId))
            mergeView.RefreshItem(basket);   // an empty one asks for the highest
        ChainManager.Instance?.CheckChainState(groupId);
        TryUnlockCoffeeMachineGrid(groupId, mergeLevel);
    }
}
