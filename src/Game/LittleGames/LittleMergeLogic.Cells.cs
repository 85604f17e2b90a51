using static Pebblewick.MergeLogic;

namespace Pebblewick;

/// <summary>What lies in the cells, and what changes it. Holes are no cells, and nothing ever comes there.</summary>
partial class LittleMergeLogic
{
    readonly Dictionary<int, int> m_itemCounts = [];

    /// <summary>Items in webs of which there is a free one.</summary>
    readonly HashSet<int> m_canUnlock = [];

    LittleAreaArchive Area => GameCtrl.AreaArchive;

    public override MergeItem? GetMergeItem(Position position) => Area[position] is { lockLevel: >= 0 } item ? item : null;

    public MergeItem? GetMergeItem(int x, int y) => GetMergeItem(new Position(x, y));

    /// <summary>Whether it is a cell at all.</summary>
    public bool HasGridDatas(Position position) => position.IsAvailable() && Area[position] is not { lockLevel: < 0 };

    /// <summary>Puts a new item into an empty cell, with all that it begins with, and counts it.</summary>
    public void AddMergeItem(Position position, int mergeId)
    {
        MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
        var item = new MergeItem { groupId = group, mergeLevel = level };
        StartProducer(item);
        StartGift(item);
        Area[position] = item;
        AddItemCount(mergeId, 1);
        NoteObtained(position, item);
    }

    /// <summary>Puts a new item in the place of the old one.</summary>
    public void SetMergeItem(Position position, int mergeId)
    {
        RemoveMergeItem(position);
        AddMergeItem(position, mergeId);
    }

    public void RemoveMergeItem(Position position)
    {
        if (GetMergeItem(position) is not { } old)
            return;
        Area[position] = null;
        if (old.IsCounted)
            AddItemCount(old.Id, -1);
    }

    /// <summary>The first empty cell.</summary>
    public Position GetEmptyAreaPos()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Area[cell] == null)
                return cell;
        }
        return Position.UnAvailablePos;
    }

    public Position GetNearestEmptyPos(Position target) => BoardGrid.Nearest(target, cell => Area[cell] == null);

    /// <summary>How many free ones lie there.</summary>
    public int GetAreaItemCount(int mergeId) => m_itemCounts.GetValueOrDefault(mergeId);

    /// <summary>Whether something free would tear the web of such an item.</summary>
    public bool CanUnlockGrid(int mergeId) => m_canUnlock.Contains(mergeId);

    /// <summary>Counts anew what is there.</summary>
    public void RefreshItemCount()
    {
        m_itemCounts.Clear();
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is { IsCounted: true } item)
                m_itemCounts[item.Id] = m_itemCounts.GetValueOrDefault(item.Id) + 1;
        }
        OnItemCountChange();
    }

    void AddItemCount(int mergeId, int count)
    {
        m_itemCounts[mergeId] = Math.Max(0, m_itemCounts.GetValueOrDefault(mergeId) + count);
        OnItemCountChange();
    }

    void OnItemCountChange()
    {
        m_canUnlock.Clear();
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is { } item && item.GetLockType() == UserMergeData.LockType.WeakLock && GetAreaItemCount(item.Id) > 0)
                m_canUnlock.Add(item.Id);
        }
        mergeView.RefreshBg();
    }

    /// <summary>The game hears of it first, since it asks whether the player had such an item before.</summary>
    void NoteObtained(Position position, MergeItem item)
    {
        GameCtrl.OnAddItem(position, item);
        MergeLogic.Instance?.SetUserMergedInfo(item.groupId, item.mergeLevel, Obtained);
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
        item.lockLevel = lockLevel;
        MergeLogic.Instance?.SetUserMergedInfo(item.groupId, item.mergeLevel, lockLevel == 0 ? Obtained : Seen);
        mergeView.PlayUnlockGrid(position);
    }

    /// <summary>Gives a producer its first stock, or the times at which it comes.</summary>
    static void StartProducer(MergeItem item)
    {
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return;
        if (producer.isAuto)
            (item.autoContainerCd, item.autoContainerTimes) = producer.emptyInit ? (After(producer.autoTimes * producer.autoCd), 0) : (0, producer.autoTimes);
        else if (producer.emptyInit)
            item.containerCdPart = [.. Enumerable.Repeat(After(producer.OnePartCD), producer.cdPart)];
        else if (producer.overType == MergeData.ContainerItem.OverType.CD)
            item.FillContainerByPart(0);
        else
            item.products = Catalogue.GetContainerProducts(item.groupId, item.mergeLevel, producer.times);
    }

    static void StartGift(MergeItem item)
    {
        if (Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is { } gift)
            (item.giftCd, item.giftLock, item.products) = (0, gift.lockTime > 0, GetGiftProducts(gift));
    }
}
