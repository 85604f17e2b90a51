/*
 * Turns touches into taps, merges, moves and storing. BeginTouch notes the starting cell in
 * TouchBeginPos, the drag methods show hints meanwhile, and EndTouch compares that cell with the
 * one under the finger. The same cell means Tap or TapLocked, another one Drop, and a release over
 * the bag button DropOnBag. The tutorial or lesson is asked before a touch, drag or drop takes
 * effect.
 */
namespace Pebblewick;

/// <summary>What fingers do on the board.</summary>
partial class MergeLogic
{
    /// <summary>
    /// False refuses the drag before any booster effect has started.
    /// </summary>
    protected override bool BeginDrag(MergeItem item)
    {
        if (!TutorialLetsDrag(TouchBeginPos))
            return false;
        OnDragBoosterStart(item);
        return true;
    }

    protected override void OnDrag(MergeItem item, Finger finger)
    {
        if (CanMergeItem(item, finger))
            mergeView.PlayMergeTipEffect(finger);
        else
            mergeView.StopMergeTipEffect();
    }

    /// <summary>Whether the item would merge where the finger is.</summary>
    public bool CanMergeItem(MergeItem item, Finger finger) =>
        !finger.OverUI && item.mergeLevel != Catalogue.GetGroupMaxLevel(item.groupId) && CanMergeItem(item, GetBlockByTouch(finger.ScreenPosition));

    /// <summary>Feeds a material to a translator.</summary>
    public bool TranslateItem(MergeItem material, MergeItem translator, Position materialPos, Position translatorPos)
    {
        // Both items must still be the very ones the call began with. If not, both cells are
        // redrawn, as either may have changed.
        if (GetMergeItem(materialPos) != material || GetMergeItem(translatorPos) != translator)
        {
            // It was on its way while the player went on.
            mergeView.RefreshItem(materialPos);
            mergeView.RefreshItem(translatorPos);
            return false;
        }
        // The translator must have uses left and have given out its earlier products, and the
        // material must match in group and level through its Id. Nothing has changed yet, so after
        // false the caller can try something else.
        if (translator is not { IsFree: true, translateTimes: > 0, products.Count: 0 }
            || Catalogue.GetTranslatorConfig(translator.groupId, translator.mergeLevel) is not { } config || material.Id != config.material.mergeId)
            return false;
        RemoveMergeItem(materialPos);
        mergeView.RefreshItem(materialPos);
        SetSelectPos(translatorPos, hideFrame: false);
        translator.translateTimes--;
        translator.products.AddRange(Catalogue.GetProducts(config.products, config.count));
        mergeView.RefreshItem(translatorPos);
        // Starts handing out at once instead of waiting for the next look at the timers.
        ProcessTranslatorItem(translatorPos.x, translatorPos.y, translator, config);
        return true;
    }

    protected override void BeginTouch(Position cell)
    {
        // The hold hears of every touch, even one outside the board or refused by the tutorial.
        BeginHold(cell);
        if (!cell.IsAvailable() || !TutorialLetsBegin(cell))
            return;
        mergeView.ResetHelpTime();
        mergeView.HideHelp();
        TouchBeginPos = cell;
    }

    protected override void OnDragEnd()
    {
        mergeView.StopMergeTipEffect();
        OnDragBoosterEnd();
    }

    protected override void EndTouch(Finger finger)
    {
        Position begin = TouchBeginPos, target = GetBlockByTouch(finger.ScreenPosition);
        // A touch that began on no item only moves the selection: to a cell with a lock icon,
        // otherwise to nothing. The availability check comes first, so the icon is looked up only
        // for a cell on the board.
        if (GetMergeItem(begin) is not { } item)
        {
            bool isLocked = begin.IsAvailable() && Catalogue.GetBagLockIcon(begin.x, begin.y).Length > 0;
            SetSelectPos(isLocked ? begin : Position.UnAvailablePos, hideFrame: true);
            return;
        }
        if (finger.OverUI || !target.IsAvailable())
        {
            // The picture returns to its cell first, whatever happens next; DropOnBag counts on
            // that.
            mergeView.ResetSelectBlock(begin, refresh: true);
            // Without a lesson the comparison with false holds, so the drop is allowed.
            if (finger.OverUI && item.IsFree && mergeView.IsInBagBtnArea(finger.ScreenPosition) && Lesson?.LetsDrop(begin, Position.UnAvailablePos, isAtBag: true) != false)
            {
                DropOnBag(begin, item);
                // The bag may have refused. Only an item that has left its cell is shown flying
                // in.
                if (GetMergeItem(begin) != item)
                    mergeView.PlayIntoBag(Catalogue.GetItemIcon(item.Id), finger.ScreenPosition);
            }
            return;
        }
        if (!TutorialLetsEnd(finger, begin, target))
            return;
        if (target == begin)
        {
            // A locked item can be tapped but not dropped: released over another cell, it does
            // nothing.
            if (item.IsFree)
                Tap(begin, item);
            else
                TapLocked(begin);
        }
        else if (item.IsFree)
            Drop(begin, item, target);
    }

    void TapLocked(Position cell)
    {
        int lockLevel = GetGridLockLevel(cell);
        if (lockLevel == 1)
            SetSelectPos(cell, hideFrame: false);
        else
            mergeView.ExplainLock(GetMergeItem(cell)!.openLevel);
        // The animation knows levels up to 2 here, so a lock level of 3 plays as 2.
        mergeView.GetMergeTransform(cell)?.PlayLockAnimation(Math.Min(lockLevel, 2));
        GameAudioManager.PlaySound(lockLevel == 1 ? "sound_tapblockbag" : "sound_tapblockbox");
    }

    /// <summary>Selects the item, or uses it when it is selected.</summary>
    void Tap(Position cell, MergeItem item)
    {
        mergeView.ResetSelectBlock(cell, refresh: false);
        // An item dragged away and back to its own cell is selected again, not used.
        if (cell == SelectPos && !Draged)
        {
            DoDoubleClickLogic(cell, item);
            return;
        }
        SetSelectPos(cell, hideFrame: false);
        mergeView.RefreshItem(cell);
        mergeView.PlayBlockClickAnim(cell.x, cell.y);
        PlaySelectSound(item);
        mergeView.PlayTrigger(item.groupId, item.mergeLevel);
    }

    void Drop(Position begin, MergeItem item, Position target)
    {
        // Lock level 2 or more refuses everything. An item at level 1 can still be tried as a
        // partner below, but not exchanged.
        if (GetGridLockLevel(target) > 1)
        {
            mergeView.ShowBlockTips("tip_unlock", target, null, "sound_mergefail");
            PutBack(begin);
            return;
        }
        MergeItem? other = GetMergeItem(target);
        // Order matters: feeding a translator comes before the other outcomes, and a true from
        // either call ends the drop.
        if (other != null && (TranslateItem(item, other, begin, target) || NoExchange(item, other, begin, target, checkTask: true)))
            return;
        // With an empty target the exchange is a plain move.
        if (other is null or { IsFree: true })
        {
            ExchangeMergeItem(begin, target);
            SetSelectPos(target, hideFrame: false);
            mergeView.ResetHelpPos();
            return;
        }
        RefuseDrop("tip_unlock", begin, target);
    }

    /// <summary>Puts the item away where its kind belongs. Its picture is back in its cell already.</summary>
    void DropOnBag(Position cell, MergeItem item)
    {
        // The cases run from special to general, and the first that fits decides. With a top level
        // of 8, a level 8 producer goes to the store if that has a place for its group; a level 7
        // one, or one without a place, goes on to the material and bag cases.
        ItemBagManager bag = ItemBagManager.Instance!;
        if (!bag.IsItemBagOpen())
        {
            mergeView.OnPushToBag(false);
            mergeView.ShowTips("UI_BagNotUnlock");
        }
        else if (item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag)
            MoveToStore(item.containerBagGroupId, new(-1, -1));
        else if (item.groupId < 0)
            mergeView.ShowTips("UI_BubbleNotInBag");
        else if (Catalogue.IsContainerItem(item.groupId) && item.mergeLevel == Catalogue.GetGroupMaxLevel(item.groupId) && HasPlaceInStore(item.groupId))
            MoveToStore(item.groupId, cell);
        else if (MaterialItemManager.Instance is { } materials && materials.IsMaterialItem(item))
            materials.MoveToStore(item, cell);
        else if (bag.GetEmptyGrid() is not { } grid)
            mergeView.OnPushToBag(false);
        else
        {
            // Only this way into an ordinary bag cell tells the lesson that something was bagged.
            PushToBag(cell, grid);
            mergeView.OnPushToBag(true);
            mergeView.ResetHelpPos();
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
            Lesson?.OnBagged();
        }
    }

    void MoveToStore(int groupId, Position cell)
    {
        // HasPlaceInStore is false without a store manager, so the manager can be used without a
        // null check from here on. If the move fails, the selection stays as it was.
        if (!HasPlaceInStore(groupId) || !ContainerStoreManager.Instance!.MoveToStore(groupId, cell.x, cell.y))
            return;
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        if (!InTutorial && ContainerStoreManager.Instance.GetItem(groupId) is { rewardState: ContainerStoreManager.RewardState.WaitClaim })
            mergeView.ShowStore();   // where the player is paid for it
    }

    /// <summary>
    /// A missing manager gives null, which matches neither state.
    /// </summary>
    static bool HasPlaceInStore(int groupId) =>
        ContainerStoreManager.Instance?.GetItemState(groupId) is ContainerStoreManager.ItemState.NewGrid or ContainerStoreManager.ItemState.OutStore;
}
