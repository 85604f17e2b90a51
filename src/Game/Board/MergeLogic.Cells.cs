namespace Pebblewick;

/// <summary>What lies in the cells, and what changes it.</summary>
partial class MergeLogic
{
    protected override SerializableArray<MergeItem?> Cells => userMergeData.mergeItems;

    public override void AddMergeItem(Position position, int mergeId) =>
        AddMergeItem(position, MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId));

    /// <summary>Puts a new item into a cell, with all that it begins with. Group -1 only empties the cell.</summary>
    public void AddMergeItem(Position position, int groupId, int mergeLevel)
    {
        if (groupId == -1)
        {
            Put(position, null);
            return;
        }
        var item = new MergeItem { groupId = groupId, mergeLevel = mergeLevel };
        StartProducer(item, isMerged: false);
        StartWork(item);
        if (IsBasket(item))
            StartBasket(item);
        if (Catalogue.GetTranslatorConfig(groupId, mergeLevel) is { } translator)
        {
            item.translateTimes = translator.times;
            mergeView.ShowTranslatorTip(position, translator.material.mergeId);
        }
        Put(position, item);
        NoteItem(item.Id);
        NoteObtained(item, position);
        if (position == SelectPos)
            ShowSelectFrame(position);
    }

    /// <summary>Puts a new item in the place of the old one; off the board, into the reward box.</summary>
    public void SetMergeItem(Position position, int groupId, int mergeLevel)
    {
        if (!position.IsAvailable())
        {
            AddRewardItem(MergeDataManager.GetMergeId(groupId, mergeLevel));
            return;
        }
        AddMergeItem(position, groupId, mergeLevel);
    }

    /// <summary>Puts an item as it is into a cell, or empties it. Off the board one of its kind goes into the reward box.</summary>
    public void SetMergeItem(Position position, MergeItem? item)
    {
        if (!position.IsAvailable())
        {
            if (item != null)
                AddRewardItem(item.Id);
            return;
        }
        Put(position, item);
        if (item is { IsCounted: true })
            NoteItem(item.Id);
    }

    /// <summary>Cells that the player can use: empty ones and those with a free item.</summary>
    public int GetGameSpace()
    {
        int count = 0;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is null or { IsFree: true })
                count++;
        }
        return count;
    }

    /// <summary>Gives a producer its first stock, or the times at which it comes.</summary>
    /// <param name="isMerged">Of two others; it can have some stock already.</param>
    static void StartProducer(MergeItem item, bool isMerged)
    {
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return;
        if (producer.emptyInit && (isMerged || !producer.isAuto))
            item.containerCdPart.AddRange(Enumerable.Repeat(After(producer.OnePartCD), producer.cdPart));
        if (producer.isAuto)
            (item.autoContainerCd, item.autoContainerTimes) = producer.emptyInit ? (After(producer.autoCd), 0) : (0, producer.autoTimes);
        else if (!producer.emptyInit)
            FillProducer(item, producer);
    }

    static void FillProducer(MergeItem item, MergeData.ContainerItem producer)
    {
        if (producer.overType != MergeData.ContainerItem.OverType.CD)
        {
            item.products = Catalogue.GetContainerProducts(item.groupId, item.mergeLevel, producer.times);
            return;
        }
        item.products.Clear();
        item.FillContainerByPart(0);
    }

    /// <summary>Fills a gift or a factory, and lets the time of a factory or a hat begin.</summary>
    static void StartWork(MergeItem item)
    {
        (int groupId, int mergeLevel) = (item.groupId, item.mergeLevel);
        if (Catalogue.GetGiftConfig(groupId, mergeLevel) is { } gift)
            (item.giftLock, item.products) = (gift.lockTime > 0, GetGiftProducts(gift));
        if (item.boosterItemTime == 0 && Catalogue.GetSpecialConfig(groupId, mergeLevel) is { item: MergeData.SpecialGameItem.MagicHat })
            item.boosterItemTime = After(Settings.magicHatDuration);
        if (Catalogue.GetFactoryConfig(groupId, mergeLevel) is { } factory)
            (item.factoryDelay, item.products) = (After(factory.delay), Catalogue.GetProducts(factory.products, factory.count));
    }

    /// <summary>The player has the item now, perhaps for the first time.</summary>
    void NoteObtained(MergeItem item, Position position)
    {
        if (GetUserMergedInfo(item.Id) > Seen)
            return;
        if (ModuleSwitch.Instance.ManualReward.IsActive())
            mergeView.ShowBlockTips("tip_new_item", position, "ContainerNotGenerate", null);
        SetUserMergedInfo(item.groupId, item.mergeLevel, Obtained);
    }

    /// <summary>Puts one item into the reward box and shows it there.</summary>
    void AddRewardItem(int mergeId) => AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = mergeId }, refresh: true, "");
}
