/*
 * Ends the waits of items on the board and lets automatic producers work. SecondUpdate visits the
 * cells, and UpdateTimers sends each free item to the routine for its kind, then to UpdateEnd.
 * Waits are kept as end times, not as seconds left, so they run on while nobody looks, and the
 * first look after opening finds them over. Stored values change before the view is told, so that
 * it draws the new state.
 */
namespace Pebblewick;

/// <summary>What comes due on the board with time. What came due while it was closed happens when it opens.</summary>
partial class MergeLogic
{
    /// <summary>Looks at what all free items wait for. Those that are locked up wait with everything.</summary>
    void SecondUpdate()
    {
        // Update calls this at most once in 0.9 seconds, and only during play, so a wait may end
        // slightly after its time.
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { IsFree: true } item)
                UpdateTimers(cell, item);
        }
    }

    void UpdateTimers(Position cell, MergeItem item)
    {
        (int group, int level) = (item.groupId, item.mergeLevel);
        // The first kind that fits wins, and a basket is asked first because its timers belong to
        // the items inside it.
        if (IsBasket(item))
            UpdateBasket(cell, item);
        else if (Catalogue.GetContainerConfig(group, level) is { } producer)
            UpdateProducer(cell, item, producer);
        else if (Catalogue.GetFactoryConfig(group, level) is { } factory)
            ProcessFactoryItem(cell.x, cell.y, item, factory);
        else if (Catalogue.GetTranslatorConfig(group, level) is { } translator)
            ProcessTranslatorItem(cell.x, cell.y, item, translator);
        UpdateEnd(cell, item);
    }

    void UpdateBasket(Position cell, MergeItem basket)
    {
        if (userMergeData.GetContainerBag(basket.containerBagGroupId) is not { } bag)
            return;
        // The items beneath the shown one go on cooling and refilling too, though only the shown
        // one has its time drawn.
        foreach (MergeItem item in bag.mergeItemList)
        {
            if (IsOver(item.containerCd))
                item.containerCd = 0;
            if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) != null)
                RestoreParts(cell, item);
        }
        if (bag.GetItem() is { } shown)
            mergeView.UpdateBlockCd(cell.x, cell.y, NextPart(shown), default);
    }

    void UpdateProducer(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        if (item.containerCd > 0 && IsOver(item.containerCd))
        {
            item.containerCd = 0;
            mergeView.RefreshItem(cell);
            if (cell == SelectPos)
                ShowSelectFrame(cell);
        }
        // Parts are restored before the time is drawn below, so the view gets the next part that
        // still waits.
        RestoreParts(cell, item);
        if (item.autoContainerCd > 0 && IsOver(item.autoContainerCd))
        {
            (item.autoContainerCd, item.autoContainerTimes) = (0, producer.autoTimes);
            mergeView.RefreshItem(cell);
        }
        // A running cooldown hides the wait for the next part; the automatic recharge is passed
        // separately.
        mergeView.UpdateBlockCd(cell.x, cell.y, item.containerCd > 0 ? Left(item.containerCd) : NextPart(item), Left(item.autoContainerCd));
        // Charges restored above can be spent in this same look.
        if (producer is { isAuto: true, m_bCanWork: true } && item is { autoContainerTimes: > 0, containerCd: <= 0 })
            ProduceAround(cell, item, producer);
    }

    /// <summary>
    /// Zero time when no part waits.
    /// </summary>
    static TimeSpan NextPart(MergeItem producer) => producer.containerCdPart is [var next, ..] ? Left(next) : default;

    /// <summary>Refills as many parts of a stock as are due.</summary>
    void RestoreParts(Position cell, MergeItem producer)
    {
        // Each part has its own end time. If three of five are over, three entries go and the
        // stock is filled by three at once.
        int due = producer.containerCdPart.RemoveAll(static end => IsOver(end));
        if (due == 0)
            return;
        // Must be read before the filling, which would hide that the stock had run out. A producer
        // that still had stock gets no effect or new frame.
        bool wakes = IsEmpty(producer);
        producer.FillContainerByPart(due);
        if (!wakes)
            return;
        mergeView.PlayContainerCdEnd(cell.x, cell.y);
        if (cell == SelectPos && !IsDragging)
            ShowSelectFrame(cell);   // what would end the wait is offered no more
    }

    /// <summary>An automatic producer fills the empty cells around it, as long as it has charges and stays cool.</summary>
    void ProduceAround(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        bool hasGiven = false;
        foreach (Position target in EmptyCellsAround(cell))
        {
            // Checked again for each cell, so the producer can stop with empty cells left.
            if (item.autoContainerTimes <= 0 || item.containerCd > 0)
                break;
            // Products already lined up go first, and only then is one drawn. A negative result
            // ends the round without using a charge.
            int product = item.autoProducts.Count > 0 ? TakeFirst(item.autoProducts) : Draw(producer.autoProducts);
            if (product < 0)
                break;
            Give(cell, target, product);
            UseCharge(item, producer);
            // Comes after UseCharge, so isDry tells whether this product took the last charge.
            CountUse(item, isDry: item.autoContainerTimes <= 0);
            hasGiven = true;
        }
        if (!hasGiven)
            return;
        // Only after the loop, since the item is still needed while it gives.
        if (item.autoContainerTimes <= 0 && producer.overType == MergeData.ContainerItem.OverType.Destory)
            BreakUp(cell, item);
        ShowGiven(cell);
    }

    /// <summary>Gifts open, bubbles burst and hats vanish.</summary>
    void UpdateEnd(Position cell, MergeItem item)
    {
        // One end time counts, in the order gift, bubble, hat. With giftCd 0, rewardCd 500 and
        // boosterItemTime 900 it is 500; with all three at 0 there is nothing to end.
        long end = item.giftCd > 0 ? item.giftCd : item.rewardCd > 0 ? item.rewardCd : item.boosterItemTime;
        if (end <= 0)
            return;
        if (!IsOver(end))
            mergeView.UpdateBlockCd(cell.x, cell.y, Left(end), default);
        else if (item.giftCd > 0)
            OpenGift(cell);
        else
        {
            // Bubbles and hats both leave a coin in their cell; rewardCd then only picks the
            // effect.
            SetMergeItem(cell, MergeDataManager.GetMergeGroupId(Items.Coin), MergeDataManager.GetMergeLevel(Items.Coin));
            if (item.rewardCd > 0)
                ShowBubbleGone(cell, "sound_bubblebreak");
            else
            {
                mergeView.RefreshItem(cell);
                mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_Magichat_Disappear", above: true, asAnimation: true, null);
            }
        }
    }
}
