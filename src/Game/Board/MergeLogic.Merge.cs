/*
 * Carries out the drop of one item on another. NoExchange sorts out the cases: changing places,
 * using a special item, filling a basket, or merging with its like. A merge goes through
 * CanMergeNow, perhaps a question to the player, and then MergeDropped, which opens the target's
 * web, calls MergeItem and drops the extras. MergeItem raises the target, the object that stays,
 * and lets StartMerged fill it before the other cell is emptied.
 */
namespace Pebblewick;

/// <summary>Two items become one.</summary>
partial class MergeLogic
{
    /// <summary>Does what follows when an item is dropped on another one; false when they shall only change places.</summary>
    /// <param name="checkTask">Asks before something that an order needs is merged away.</param>
    public bool NoExchange(MergeItem item, MergeItem targetItem, Position beginPos, Position targetPos, bool checkTask)
    {
        bool hasBubble = item.rewardCd > 0 || targetItem.rewardCd > 0;
        if (IsBasket(item) || (hasBubble && targetItem.IsFree) || IsPlant(item.Id))
            return false;
        // Unlike items never merge. A special item is used first, then a basket is tried; if
        // neither takes the drop, false lets the two change places.
        if (item.Id != targetItem.Id)
            return UseOn(item, beginPos, targetPos) || PutIntoBasket(item, targetItem, beginPos, targetPos);
        if (CanMergeNow(item, targetItem, beginPos, targetPos))
        {
            // With a free target nothing is asked. If orders need 2 and GetAreaItemCount gives 2,
            // the question comes; with 3 the merge goes ahead.
            if (checkTask && !targetItem.IsFree && Player.MergeLevel < Settings.closeTaskTipLevel && IsLastForOrders(item.Id))
                AskBeforeMerge(item, targetItem, beginPos, targetPos);
            else
                MergeDropped(item, targetItem, beginPos, targetPos);
        }
        // True also after a refusal or while the question is open: the drop has been dealt with,
        // and the items mustn't change places.
        return true;
    }

    public override bool CanMergeItem(MergeItem item, Position targetPosition) =>
        targetPosition != TouchBeginPos
        && GetMergeItem(targetPosition) is { } target && target.Id == item.Id
        && GetGridLockLevel(targetPosition) <= 1
        && !IsBasket(item) && !IsPlant(item.Id) && item.rewardCd <= 0
        && (!TakesTimeToOpen(item) || (IsClosed(item) && IsClosed(target)));

    protected override bool MergeByItself(Position from, Position to) =>
        GetMergeItem(from) is { } item && GetMergeItem(to) is { } target && NoExchange(item, target, from, to, checkTask: false);

    public void MergeItem(Position selectPosition, Position targetPosition)
    {
        MergeItem gone = GetMergeItem(selectPosition)!, item = GetMergeItem(targetPosition)!;
        // Rise comes first, since StartMerged looks up its tables by the level that the item now
        // has.
        item.Rise();
        StartMerged(item, gone);
        mergeView.MergeItem(targetPosition, item);
        mergeView.OnAreaNotFull();
        if (Catalogue.GetTranslatorConfig(item.groupId, item.mergeLevel) is { } translator)
            mergeView.ShowTranslatorTip(targetPosition, translator.material.mergeId);
        NoteObtained(item, targetPosition);
        OpenBoxesBeside(targetPosition);
        Put(selectPosition, null);
        NoteItem(item.Id);
        Features.TellMerged(item);
        mergeView.RefreshItem(selectPosition);
        ShuShuSDK.Track_first_merge();
        // Looks one level further: an item now at level 3 brings the tip when an order needs level
        // 4.
        if (IsTaskNeedItem(item.groupId, item.mergeLevel + 1, containsLowLevel: false))
            mergeView.ShowBlockTips("tip_almostthere", targetPosition, null, null);
    }

    /// <summary>Plants rise by themselves, for energy, and can't be merged.</summary>
    public static bool IsPlant(int mergeId) => Catalogue.GetGrowConfig(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)) != null;

    /// <summary>Whether an item can be merged with its like. If it can't, it goes back.</summary>
    bool CanMergeNow(MergeItem item, MergeItem targetItem, Position beginPos, Position targetPos)
    {
        bool isHighest = item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId);
        if (!isHighest && (!TakesTimeToOpen(item) || (IsClosed(item) && IsClosed(targetItem))))
            return true;
        if (isHighest)
            RefuseDrop("tip_maxlevel", beginPos, targetPos);
        else
            PutBack(beginPos);
        return false;
    }

    /// <summary>Whether the orders would lack one if a free one went.</summary>
    bool IsLastForOrders(int mergeId) => (Orders?.Sum(order => CountNeeds(order, mergeId)) ?? 0) is > 0 and var needed && GetAreaItemCount(mergeId) <= needed;

    void AskBeforeMerge(MergeItem item, MergeItem targetItem, Position beginPos, Position targetPos)
    {
        mergeView.RefreshItem(beginPos);
        mergeView.AskToMerge(no: () => PutBack(beginPos), yes: () =>
        {
            // Merges only if both cells still hold the items that the player was asked about. The
            // check for orders is off, or the same question would come again.
            if (GetMergeItem(beginPos) == item && GetMergeItem(targetPos) == targetItem)   // time has passed
                NoExchange(item, targetItem, beginPos, targetPos, checkTask: false);
            else
                PutBack(beginPos);
        });
    }

    void MergeDropped(MergeItem item, MergeItem targetItem, Position beginPos, Position targetPos)
    {
        // A countdown in either item isn't carried on. The values go to the target, because that
        // object lives on as the merged item.
        if (TakesTimeToOpen(item) && (item.giftCd > 0 || targetItem.giftCd > 0))
        {
            (targetItem.giftCd, targetItem.giftLock) = (0, true);
        }
        // Has to come before the merge: SetGridLockLevel records the item's current level as
        // obtained. After the rise it would record the new level instead.
        if (targetItem.GetLockType() == UserMergeData.LockType.WeakLock && SetGridLockLevel(targetPos, 0))
            mergeView.PlayUnlockGrid(targetPos);
        MergeItem(beginPos, targetPos);
        Lesson?.OnMerged();
        // Needs the merged item in its cell. The cell it was dragged from is empty by now, so a
        // drop can land there.
        GenMergedRewards(targetPos);
        SetSelectPos(targetPos, hideFrame: false);
        mergeView.ResetHelpPos();
    }

    /// <summary>Gives an item what its new level begins with. What it can't get there it keeps.</summary>
    /// <param name="gone">The other one.</param>
    void StartMerged(MergeItem item, MergeItem gone)
    {
        (int groupId, int mergeLevel) = (item.groupId, item.mergeLevel);
        StartProducer(item, isMerged: true);
        item.refillProducts.AddRange(gone.refillProducts);
        // The window for a new producer comes only if nothing is recorded for this item yet and
        // its level isn't below GetMaxInfoLevel of the group.
        if (Catalogue.GetContainerConfig(groupId, mergeLevel) != null && GetUserMergedInfo(item.Id) == 0 && mergeLevel >= GetMaxInfoLevel(groupId))
        {
            ChainManager.Instance?.OnContainerLevelUp(groupId);
            ShowNewContainerUI(groupId, mergeLevel);
        }
        MergeData.GiftItem? gift = Catalogue.GetGiftConfig(groupId, mergeLevel);
        if (groupId == Items.Groups.Chest && gift != null)   // filled anew, while other gifts keep what both had
            item.products = GetGiftProducts(gift).Concat(ProducerPartsIn(gone)).Concat(ProducerPartsIn(item)).Shuffle();
        else
        {
            if (item.products.Count == 0)
                StartWork(item);
            // A merged gift takes all that the other one held. Anything else saves only the parts
            // that lead to producers, and as it is no gift, KeepProducerParts sends them to the
            // reward box.
            if (gift != null)
                item.products.AddRange(ContentsOf(gone));
            else
                KeepProducerParts(ProducerPartsIn(gone), item);
        }
        if (Catalogue.GetTranslatorConfig(groupId, mergeLevel) is { } translator)
            item.translateTimes = translator.times;
    }

    /// <summary>Turns the boxes around a merge into webs.</summary>
    void OpenBoxesBeside(Position merged)
    {
        foreach (Position cell in BoardGrid.Beside(merged))
        {
            // SetGridLockLevel gives false for a cell that waits for the player's level, and then
            // no effect plays.
            if (GetMergeItem(cell)?.GetLockType() == UserMergeData.LockType.Lock && SetGridLockLevel(cell, 1))
                mergeView.PlayUnlockGrid(cell);
        }
    }

    /// <summary>Uses a special item on what it was dropped on. Infinite energy is used by a tap.</summary>
    bool UseOn(MergeItem item, Position itemPos, Position targetPos) =>
        Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) is { item: not MergeData.SpecialGameItem.InfiniteHeart } special
        && item.mergeLevel >= special.unlockLevel
        && ProcessSpecialItem(itemPos, targetPos, special.item, item.mergeLevel);
}
