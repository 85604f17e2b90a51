namespace Pebblewick;

/// <summary>The saved board, and what waits beside it.</summary>
partial class LittleGameCtrl
{
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>The board with which the game begins.</summary>
    LittleAreaArchive LoadAreaConfig()
    {
        if (GameSerialization.FromEngineJson<LittleAreaArchive>(GameBundleManager.GetAsset<TextAsset>(m_areaKey)?.Text) is { } board)
            return board;
        GameDebug.LogError(Tag, "加载游戏区数据失败，请检查游戏区数据配置文件:" + Name);
        return new();
    }

    /// <summary>Repairs a loaded board, whose items may have changed or left the catalogue since.</summary>
    void CheckAreaArchive()
    {
        AreaArchive.rewardItems.RemoveAll(static item => !Catalogue.IsAvailableItem(item));
        foreach (Position cell in BoardGrid.Cells)
        {
            if (AreaArchive[cell] is not { lockLevel: >= 0 } item)
                continue;
            if (!Catalogue.IsAvailableItem(item.rewardFromId > 0 ? item.rewardFromId : item.Id))
                AreaArchive[cell] = null;
            else if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { times: > 0, overType: MergeData.ContainerItem.OverType.CD } producer)
            {
                if (item.products.Count < producer.times && item.containerCdPart.Count == 0)
                    item.FillContainerByCount(producer.times - item.products.Count);
            }
            else if (item is { autoContainerTimes: 0, autoContainerCd: 0 } && Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { isAuto: true } worker)
                LittleMergeLogic.StartCharges(item, worker);
            else if ((item.giftLock || item.giftCd > 0) && Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) == null)
            {
                (item.giftLock, item.giftCd) = (false, 0);
                item.products.Clear();
                GameDebug.LogError(Tag, $"修正错误的宝箱:{item.groupId},{item.mergeLevel}");
            }
        }
    }

    /// <summary>Lets items wait beside the board.</summary>
    /// <param name="refresh">Shows them there now, and not when something has landed.</param>
    public void AddRewardItem(MergeReward reward, bool refresh, string source)
    {
        AreaArchive.rewardItems.AddRange(Enumerable.Repeat(reward.mergeId, reward.count));
        if (refresh)
            RefreshMenuWindow();
    }

    /// <summary>The energy and the diamonds that lie free on the board, in its items or beside it, as one reward each.</summary>
    public List<MergeReward> GetSettlementRewards()
    {
        List<MergeReward> rewards = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            if (AreaArchive[cell] is not { IsFree: true } item)
                continue;
            if (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null)
                Add(item.Id);
            else
                item.products.ForEach(Add);
        }
        AreaArchive.rewardItems.ForEach(Add);
        return MergeReward.Merged(rewards);

        void Add(int itemId)
        {
            MergeDataManager.ParseMergeId(itemId, out int group, out int level);
            if (Catalogue.GetCollectConfig(group, level) is { type: MergeData.CollectType.Energy or MergeData.CollectType.Diamond } held)
                rewards.Add(new() { type = held.type == MergeData.CollectType.Energy ? MergeReward.RewardType.Heart : MergeReward.RewardType.Diamond, count = held.count });
        }
    }
}
