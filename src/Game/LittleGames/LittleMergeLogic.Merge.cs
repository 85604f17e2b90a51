/*
 * Merges two equal items: the one in the target cell rises a level and the other is removed. Drop
 * and MergeByItself ask CanMergeItem before they call MergeItem, which doesn't check again.
 * MergeItem then gives the risen item its stock, notes it as obtained, weakens locked neighbours
 * and may drop a bubble and a coin nearby. The order matters, since some steps read a level or a
 * record that later ones change.
 */
namespace Pebblewick;

/// <summary>Two items become one.</summary>
partial class LittleMergeLogic
{
    /// <summary>Producers up to this level keep what they had; better ones begin with a new stock.</summary>
    const int LastKeptStock = 4;

    /// <summary>
    /// The target may be weakly locked, but neither item may be a bubble. What takes time to open
    /// merges only while both are closed.
    /// </summary>
    public override bool CanMergeItem(MergeItem item, Position targetPosition) =>
        targetPosition != TouchBeginPos && item.rewardCd <= 0
        && GetMergeItem(targetPosition) is { rewardCd: <= 0 } target && target.Id == item.Id && target.GetLockType() <= UserMergeData.LockType.WeakLock
        && (!TakesTimeToOpen(item) || (IsClosed(item) && IsClosed(target)));

    protected override bool MergeByItself(Position from, Position to)
    {
        if (GetMergeItem(from) is not { } item || !CanMergeItem(item, to))
            return false;
        MergeItem(from, to);
        return true;
    }

    /// <summary>The item in the target cell rises, and the other one is gone.</summary>
    public void MergeItem(Position begin, Position target)
    {
        MergeItem gone = GetMergeItem(begin)!, item = GetMergeItem(target)!;
        if (TakesTimeToOpen(item))
            (item.giftCd, item.giftLock) = (0, true);
        // Comes before Rise, so that the old level is noted as obtained too; NoteObtained below
        // notes the new one.
        if (!item.IsFree)
            SetGridLockLevel(target, 0);
        RemoveMergeItem(begin);
        item.Rise();
        StartMerged(item, gone);
        // Must come before NoteObtained, whose record would make a new producer look known.
        ShowNewProducer(item);
        mergeView.MergeItem(target, item);
        mergeView.RefreshItem(begin);
        NoteObtained(target, item);
        foreach (Position beside in BoardGrid.Beside(target))
        {
            if (GetMergeItem(beside)?.GetLockType() == UserMergeData.LockType.Lock)
                SetGridLockLevel(beside, 1);
        }
        if (GetMergeItem(target) == item)
            GenMergedRewards(target, item);
        SetSelectPos(target, hideFrame: false);
    }

    /// <summary>Tells of a producer that the player has never seen.</summary>
    static void ShowNewProducer(MergeItem item)
    {
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { products.Count: > 0 } && MergeLogic.Instance?.GetUserMergedInfo(item.Id) == 0)
            MergeLogic.ShowNewContainerUI(item.groupId, item.mergeLevel);
    }

    /// <summary>Gives an item what its new level begins with.</summary>
    static void StartMerged(MergeItem item, MergeItem gone)
    {
        // Producers that aren't of the CD type, work by themselves or begin empty start like new
        // items. StartProducer does nothing for items that are no producers.
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { overType: MergeData.ContainerItem.OverType.CD, isAuto: false, emptyInit: false } producer)
            StartProducer(item);
        else if (item.mergeLevel > LastKeptStock)
            item.products = Catalogue.GetContainerProducts(item.groupId, item.mergeLevel, producer.times);
        else
        {
            // The larger stock is kept, not the sum: 2 and 5 products leave 5. The refills of both
            // are joined below.
            if (gone.products.Count > item.products.Count)
                item.products = gone.products;
            item.containerCdPart.Clear();
            item.FillContainerByCount(producer.times);
            item.refillProducts.AddRange(gone.refillProducts);
        }
        StartGift(item);
    }

    /// <summary>Drops what a merge brings besides.</summary>
    void GenMergedRewards(Position merged, MergeItem item)
    {
        BubbleSettingData.ConfigGroup bubbles = BubbleSettingData.Instance.config_b;
        Position cell = GetNearestEmptyPos(merged);
        if (cell.IsAvailable() && bubbles.canGenBubbleGroup.CanGen(item.groupId) && bubbles.NeedGenBubble(DifficultyOf(item.Id), item.mergeLevel, test: false))
        {
            Put(cell, new() { rewardCd = After(bubbles.bubbleExistTime), rewardFromId = item.Id });
            mergeView.MergeReward(merged, cell);
            // The bubble has just taken the cell found before, so the coin needs a new search.
            cell = GetNearestEmptyPos(merged);
        }
        if (!cell.IsAvailable() || !MergeCoinSettingData.Instance.CanPopCoin(item.groupId, item.mergeLevel))
            return;
        AddMergeItem(cell, Items.Coin);
        mergeView.MergeReward(merged, cell);
    }
}
