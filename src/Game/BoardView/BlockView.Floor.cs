/*
 * Chooses the floor colour of an item and, on the way, whether it may stir. RefreshBg sorts out
 * bubbles and covered cells, then FloorOf hands over to a method for baskets, producers or other
 * items. These also set needPlayContainerIdle, the idle clip, the idle effect and the finish mark,
 * so they do more than return a colour. Refresh calls RefreshBg after Reset has cleared that
 * state, and Land calls it again when a flight ends.
 */
namespace Pebblewick;

/// <summary>The floor below an item, and what draws the eye to it.</summary>
partial class BlockView
{
    public void RefreshBg()
    {
        m_finishIcon.Object.SetActive(false);
        if (mergeItem is not { } item)
            return;
        // FloorOf isn't asked for a bubble or a covered cell, so its side effects don't happen
        // there either.
        BgColor color = item.rewardFromId > 0 || item.GetLockType() is UserMergeData.LockType.Lock or UserMergeData.LockType.EmptyGrid
            ? BgColor.None
            : FloorOf(item);
        SetBgColor(color);
        if (color != BgColor.Blue)
            HideWeakLockEffect();
        else if (item.GetLockType() == UserMergeData.LockType.WeakLock)
        {
            PlayWeakLockEffect();
            SetEffectOrder(BlockOrder.High);
        }
        PlayIdleAnimation();
    }

    BgColor FloorOf(MergeItem item)
    {
        if (item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag)
            return FloorOfBasket(item);
        // A producer with times 0 and no autoProducts is handled like an item that isn't one.
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer || producer is { times: < 1, autoProducts.Count: 0 })
            return FloorOfOther(item);
        needPlayContainerIdle = item.IsFree && item.containerCd == 0 && (HasStock(item) || item.autoContainerTimes > 0);
        return FloorByBoard(item);
    }

    BgColor FloorOfBasket(MergeItem item)
    {
        // An empty basket may stir; a filled one needs a shown item that doesn't rest and has
        // stock.
        if (MergeLogic.Instance?.userMergeData.GetContainerBag(item.containerBagGroupId) is { } bag)
            needPlayContainerIdle = bag.GetItem() is not { } shown || shown.containerCd == 0 && HasStock(shown);
        return Board?.GetItemPosByGroup(item.containerBagGroupId).Count > 0 ? BgColor.Orange : BgColor.None;
    }

    BgColor FloorOfOther(MergeItem item)
    {
        if (item.autoContainerTimes > 0)
        {
            m_idleClip = "ContainerIdleLoop";
            return BgColor.None;
        }
        if (item.autoContainerCd > 0)
            return BgColor.None;
        (int group, int level) = (item.groupId, item.mergeLevel);
        bool isGift = item.products.Count > 0 && Catalogue.GetGiftConfig(group, level) != null;
        // Read as two cases: a gift that is locked or still counting, or something else whose
        // reward is still waiting.
        if (isGift && (item.giftLock || item.giftCd != 0) || !isGift && item.rewardCd > 0)
            return BgColor.None;
        if (isGift || MaterialItemManager.Instance?.GetMaterialBox(group, level) != null)
        {
            SetEffectOrder(BlockOrder.Low);
            PlayIdleEffect("Effect_Emphasis_1");
            return BgColor.None;
        }
        bool isReady = item is { products.Count: > 0, factoryDelay: 0 } && (Catalogue.GetTranslatorConfig(group, level) != null || Catalogue.GetFactoryConfig(group, level) != null);
        needPlayContainerIdle = isReady || Catalogue.GetGrowConfig(group, level) != null;
        // What the board can't collect, or what isn't free, gets no finish mark and falls back to
        // the common rule.
        if (!item.IsFree || Board is not { } board || !board.CanCollect(item.Id))
            return FloorByBoard(item);
        m_finishIcon.Object.SetActive(true);
        return board.CanFinishTask(item.Id) ? BgColor.Green : CanUnlockGrid ? BgColor.Blue : BgColor.None;
    }

    /// <summary>
    /// Blue goes before orange: an item that can unlock a cell is shown so even if a basket would
    /// take it.
    /// </summary>
    BgColor FloorByBoard(MergeItem item) => CanUnlockGrid ? BgColor.Blue : HasBasket(item.groupId) ? BgColor.Orange : BgColor.None;

    /// <summary>Whether a basket on the board takes items of the group.</summary>
    static bool HasBasket(int groupId)
    {
        if (Board is not { } board)
            return false;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (board.GetMergeItem(cell)?.containerBagGroupId == groupId)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Both lists count, so 0 products and 2 refillProducts are still stock.
    /// </summary>
    static bool HasStock(MergeItem item) => item.products.Count + item.refillProducts.Count > 0;
}
