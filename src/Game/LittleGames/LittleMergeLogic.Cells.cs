namespace Pebblewick;

/// <summary>What lies in the cells, and what changes it. Holes are no cells, and nothing ever comes there.</summary>
partial class LittleMergeLogic
{
    LittleAreaArchive Area => GameCtrl.AreaArchive;

    protected override SerializableArray<MergeItem?> Cells => Area.mergeItems;

    /// <summary>Whether it is a cell at all.</summary>
    public bool HasGridDatas(Position position) => position.IsAvailable() && Area[position] is not { lockLevel: < 0 };

    public override void AddMergeItem(Position position, int mergeId)
    {
        MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
        var item = new MergeItem { groupId = group, mergeLevel = level };
        StartProducer(item);
        StartGift(item);
        Put(position, item);
        NoteObtained(position, item);
    }

    /// <summary>Puts a new item in the place of the old one.</summary>
    public void SetMergeItem(Position position, int mergeId)
    {
        RemoveMergeItem(position);
        AddMergeItem(position, mergeId);
    }

    /// <summary>The player has the item now. The game hears of it first, since it asks whether the player had such an item before.</summary>
    void NoteObtained(Position position, MergeItem item)
    {
        GameCtrl.OnAddItem(position, item);
        MergeLogic.Instance?.SetUserMergedInfo(item.groupId, item.mergeLevel, MergeLogic.Obtained);
        if (item.mergeLevel == Catalogue.GetGroupMaxLevel(item.groupId) && Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null)
            ShuShuSDK.Track_LittleGame_CollectItem(item.Id);
    }

    /// <summary>Opens what locks a cell, or makes it weaker.</summary>
    void SetGridLockLevel(Position position, int lockLevel)
    {
        if (GetMergeItem(position) is not { } item)
            return;
        if (Theme.GetUnlockGridSound(item.lockLevel) is not "" and var sound)
            GameAudioManager.PlaySound(sound);
        if (Theme.GetUnlockGridEffect(item.lockLevel) is not "" and var effect)
            mergeView.PlayEffect(effect, position, Vector3.One, delay: 0);
        item.lockLevel = lockLevel;
        OnItemCountChange();
        MergeLogic.Instance?.SetUserMergedInfo(item.groupId, item.mergeLevel, lockLevel == 0 ? MergeLogic.Obtained : MergeLogic.Seen);
        mergeView.RefreshItem(position);
    }

    /// <summary>Gives a producer its first stock, or the times at which it comes.</summary>
    static void StartProducer(MergeItem item)
    {
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return;
        if (producer.isAuto)
            StartCharges(item, producer);
        else if (producer.emptyInit)
            item.containerCdPart = [.. Enumerable.Repeat(After(producer.OnePartCD), producer.cdPart)];
        else if (producer.overType == MergeData.ContainerItem.OverType.CD)
            item.FillContainerByPart(0);
        else
            item.products = Catalogue.GetContainerProducts(item.groupId, item.mergeLevel, producer.times);
    }

    /// <summary>Gives a producer that works by itself its first charges, or the time at which they come.</summary>
    public static void StartCharges(MergeItem item, MergeData.ContainerItem producer) =>
        (item.autoContainerCd, item.autoContainerTimes) = producer.emptyInit ? (After(producer.autoTimes * producer.autoCd), 0) : (0, producer.autoTimes);

    static void StartGift(MergeItem item)
    {
        if (Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is { } gift)
            (item.giftCd, item.giftLock, item.products) = (0, gift.lockTime > 0, GetGiftProducts(gift));
    }
}
