/*
 * Decides after a merge which extras appear near the merged item. GenMergedRewards tries a bubble,
 * a pass item, a coin and a mission item in turn, each under its own conditions. Each looks for
 * the nearest empty cell, so an earlier one can take the last room from a later one. Without room
 * a pass item goes to the reward box, while the others are not given.
 */
namespace Pebblewick;

/// <summary>What a merge brings besides the merged item.</summary>
partial class MergeLogic
{
    /// <summary>Beyond this the bubbles of a day need no counting.</summary>
    const int MostCountedBubbles = 9999;

    /// <summary>Drops what a merge brings besides.</summary>
    public void GenMergedRewards(Position position)
    {
        // Producers bring nothing besides, nor do items with a collect entry.
        if (GetMergeItem(position) is not { } item || item.GetMergeItemType() == UserMergeData.MergeItemType.Container
            || Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null)
            return;
        DropBubble(item, position);
        // The level is that after the merge: two items of level 0 make one of level 1, which
        // brings no pass item yet.
        if (item.mergeLevel > 1)
            DropPassItem(item, position);
        if (MergeCoinSettingData.Instance.CanPopCoin(item.groupId, item.mergeLevel))
            Drop(Items.Coin, position);
        DropMissionItem(item, position);
    }

    /// <summary>Puts an item into the nearest empty cell, if there is one.</summary>
    bool Drop(int mergeId, Position merged)
    {
        Position cell = GetNearestEmptyPos(merged);
        if (!cell.IsAvailable())
            return false;
        AddMergeItem(cell, mergeId);
        mergeView.MergeReward(merged, cell);
        return true;
    }

    void DropBubble(MergeItem item, Position merged)
    {
        BubbleSettingData.ConfigGroup config = BubbleSettingData.Instance.config;
        if (!config.canGenBubbleGroup.CanGen(item.groupId))
            return;
        // Room is looked for before the type is chosen, so FillBubble doesn't count an energy
        // bubble that has no cell.
        Position cell = GetNearestEmptyPos(merged);
        if (!cell.IsAvailable())
        {
            AnalyticsManager.LogEvent<AnalyticsGA>("Bubble:Gen:AreaFull");
            return;
        }
        int value = DifficultyOf(item.Id);
        if (!config.NeedGenBubble(value, item.mergeLevel, test: false))
            return;
        BubbleSettingData.ConfigGroup.BubbleType type = config.GetBubbleType(value, test: false);
        if (FillBubble(type, item) is not { } content)
            return;
        AnalyticsManager.LogEvent<AnalyticsGA>($"Bubble:Gen:GenSuccessType:{type}");
        // The bubble is an item of its own that holds its content only as an id. A rewardCd above
        // 0 is what NoExchange, CanMergeItem and ContainerProduce know it by.
        Put(cell, new() { rewardCd = After(config.bubbleExistTime), rewardFromId = content });
        mergeView.MergeReward(merged, cell);
        ShuShuSDK.Track_AddBubble(content, Catalogue.GetItemIcon(content));
    }

    /// <returns>The item in the bubble; null when there is to be none.</returns>
    int? FillBubble(BubbleSettingData.ConfigGroup.BubbleType type, MergeItem item)
    {
        switch (type)
        {
            case BubbleSettingData.ConfigGroup.BubbleType.BattlePass:
                return Items.BubbleMedal;
            case BubbleSettingData.ConfigGroup.BubbleType.Energy:
                Player.EnergyBubbleGenTimes = Math.Min(Player.EnergyBubbleGenTimes + 1, MostCountedBubbles);
                return Items.BubbleEnergy;
        }
        // Types other than the two above hold a copy of the merged item, and only if
        // IsTaskNeedItem finds a need for it; otherwise no bubble comes.
        if (!IsTaskNeedItem(item.groupId, item.mergeLevel, containsLowLevel: true))
            return null;
        if (GameUtils.IsBaseContainerMainItem(item.groupId))
        {
            AnalyticsManager.LogEvent<AnalyticsGA>($"Bubble:GenType:MergeObject:{item.groupId}:{item.mergeLevel}");
            // The event says "NoAds" once the price is above the limit: with a limit of 10, a
            // price of 11 gives "NoAds" and 10 gives "Ads".
            string ads = GetCanWatchBubbleAdsCost() < GetBuyBubblePrice(item.groupId, item.mergeLevel) ? "NoAds" : "Ads";
            AnalyticsManager.LogEvent<AnalyticsGA>($"Bubble:{ads}:Generate:{item.mergeLevel}");
        }
        return item.Id;
    }

    void DropPassItem(MergeItem item, Position merged)
    {
        // A missing manager counts like a finished pass, because null is not false either.
        if (!BattlePassManager.IsActive() || BattlePassManager.Instance?.FinishPass() != false)
            return;
        BattlePassSettingData pass = BattlePassSettingData.Instance;
        int value = DifficultyOf(item.Id);
        if (!pass.NeedGen(value))
            return;
        int passItem = pass.GetGenItem(value);
        if (Catalogue.IsAvailableItem(passItem) && !Drop(passItem, merged))
            AddRewardItem(passItem);
    }

    void DropMissionItem(MergeItem item, Position merged)
    {
        if (GameMapLogic.Instance?.missionCollect is not { } mission || mission.GetCurrentMission() == null)
            return;
        int group = MergeDataManager.GetMergeGroupId(mission.GetMissionTarget());
        // A merge within the mission's own group brings none. On a full board the test stops
        // before NeedGenMissionItem is asked. What drops is the group's item of level 0.
        if (group != item.groupId && HasEmptyPos() && mission.NeedGenMissionItem(Catalogue.GetItemTaskValue(item.Id)))
            Drop(MergeDataManager.GetMergeId(group, 0), merged);
    }
}
