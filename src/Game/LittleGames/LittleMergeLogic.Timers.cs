namespace Pebblewick;

/// <summary>What comes due on the board with time, and what shortens the wait. What came due while it was closed happens when it opens.</summary>
partial class LittleMergeLogic
{
    /// <summary>Seconds from one look at the timers to the next.</summary>
    const float TimerPause = .5f;

    float m_timerTime;

    void UpdateTimers()
    {
        if (Time.Now - m_timerTime < TimerPause)
            return;
        m_timerTime = Time.Now;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is { IsFree: true } item)
                UpdateTimers(cell, item);
        }
    }

    void UpdateTimers(Position cell, MergeItem item)
    {
        TimeSpan left = default;
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { } producer)
        {
            int due = item.containerCdPart.RemoveAll(static end => IsOver(end));
            if (due > 0)
            {
                if (IsEmpty(item))
                    mergeView.PlayContainerCdEnd(cell.x, cell.y);
                item.FillContainerByPart(due);
            }
            left = item.containerCdPart is [var next, ..] ? Left(next) : default;
            if (producer.isAuto)
                UpdateAuto(cell, item, producer);
        }
        if (item.giftCd > 0)
        {
            left = Left(item.giftCd);
            if (IsOver(item.giftCd))
                OpenGift(cell);
        }
        else if (item.rewardCd > 0)
        {
            left = Left(item.rewardCd);
            if (IsOver(item.rewardCd))
                BreakBubble(cell);
        }
        mergeView.UpdateBlockCd(cell.x, cell.y, left, Left(item.autoContainerCd));
    }

    /// <summary>An automatic producer gets its charges back one by one, and fills the empty cells around it.</summary>
    void UpdateAuto(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        int charges = item.autoContainerTimes;
        if (item.autoContainerCd > 0)
        {
            int missing = IsOver(item.autoContainerCd) ? 0 : (int)Math.Ceiling(Left(item.autoContainerCd).TotalSeconds / Math.Max(1, producer.autoCd));
            item.autoContainerTimes = Math.Max(item.autoContainerTimes, producer.autoTimes - missing);
            if (missing == 0)
                item.autoContainerCd = 0;
        }
        DropAround(cell, item, producer);
        if (charges > 0 == item.autoContainerTimes > 0)
            return;
        mergeView.RefreshItem(cell);   // its clock comes or goes
        if (cell == SelectPos)
            mergeView.RefreshSelected(cell);
    }

    void DropAround(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        foreach (Position target in BoardGrid.Around(cell))
        {
            if (item.autoContainerTimes <= 0 || !producer.m_bCanWork)
                return;
            if (!HasRoom(target))
                continue;
            int product = item.autoProducts.Count > 0 ? TakeFirst(item.autoProducts) : Draw(producer.autoProducts);
            if (product < 0)
                return;
            Give(cell, target, product);
            item.autoContainerTimes--;
            item.autoContainerCd = (item.autoContainerCd > 0 ? item.autoContainerCd : After(0)) + producer.autoCd * TimeSpan.TicksPerSecond;
        }
    }

    /// <summary>What it costs to end a wait now, in diamonds.</summary>
    public static int GetTimePrice(long end) => Math.Max(0, (int)Math.Ceiling(Left(end).TotalSeconds / Settings.SkipConfig));

    /// <summary>What it costs to end the wait of an item now, in diamonds. What works by itself has a price for each charge.</summary>
    public static int GetSkipPrice(MergeItem item, long end) => Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { isAuto: true, autoTimes: > 0 } producer
        ? (producer.autoTimes - item.autoContainerTimes) * (producer.autoCdPrice / producer.autoTimes)
        : GetTimePrice(end);

    public override void SkipCd(int cost)
    {
        if (GetMergeItem(SelectPos) is not { } item || Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer
            || item is { autoContainerCd: <= 0, containerCdPart.Count: 0 } || !SpendDiamonds(cost, item.autoContainerCd > 0 ? GameCtrl.Name + "SkipAutoCd" : "SkipCd"))
            return;
        if (item.autoContainerCd > 0)
            (item.autoContainerCd, item.autoContainerTimes) = (0, producer.autoTimes);
        else
            SkipPart(item);
        mergeView.PlayContainerCdEnd(SelectPos.x, SelectPos.y);
    }
}
