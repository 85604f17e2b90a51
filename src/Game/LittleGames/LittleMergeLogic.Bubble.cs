namespace Pebblewick;

/// <summary>What waits beside the board, in the bubble of some games: rewards, and what had to make room for a ball.</summary>
partial class LittleMergeLogic
{
    /// <summary>Seconds until a coin lies where a bubble was.</summary>
    const float BreakSeconds = .5f;

    /// <summary>Puts the last item that waits into the first empty cell. False when there is no room.</summary>
    public bool AddBubbleToArea()
    {
        List<int> waiting = Area.rewardItems;
        if (waiting.Count == 0)
            return true;
        Position cell = GetEmptyAreaPos();
        if (!cell.IsAvailable())
            return false;
        int item = waiting[^1];
        waiting.RemoveAt(waiting.Count - 1);
        FlyIn(cell, item);
        return true;
    }

    /// <summary>Puts back all that waits, as far as there is room, or lets a producer beside the board make something.</summary>
    /// <returns>False when there was no room for something.</returns>
    public bool OpenBallBubble(MergeItem? producer)
    {
        if (Area.rewardItems.Count == 0)
            return ProduceBeside(producer);
        while (Area.rewardItems.Count > 0)
        {
            if (!AddBubbleToArea())
                return false;
        }
        return true;
    }

    bool ProduceBeside(MergeItem? producer)
    {
        if (producer is not { products.Count: > 0 } || Catalogue.GetContainerConfig(producer.groupId, producer.mergeLevel) is not { } config)
            return true;
        Position cell = GetEmptyAreaPos();
        if (!cell.IsAvailable())
            return false;
        if (!HasHearts(config.energy))
            return true;
        PayHearts(config.energy);
        FlyIn(cell, TakeFirst(producer.products));
        return true;
    }

    void FlyIn(Position cell, int item)
    {
        AddMergeItem(cell, item);
        mergeView.AddItemToMergeArea(item, cell);
    }

    /// <summary>Clears the board for a ball. What is locked stays, and what lies in a bubble becomes a coin first.</summary>
    /// <param name="ball">It stays, too.</param>
    public async Task SweepIntoBubble(MergeItem ball)
    {
        Action unlock = LockTouch();
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        bool hasBroken = false;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { IsFree: true, rewardCd: > 0 })
                continue;
            BreakBubble(cell);
            hasBroken = true;
        }
        await (hasBroken ? Wait.Seconds(BreakSeconds) : Wait.Frame());
        if (Instance != this)
            return;
        int flying = 1;
        foreach (Position cell in BoardGrid.Cells)
        {
            if (GetMergeItem(cell) is not { IsCounted: true } item || item == ball)
                continue;
            flying++;
            Area.rewardItems.Add(item.Id);
            RemoveMergeItem(cell);
            mergeView.RefreshItem(cell);
            GameCtrl.OnAddReward(Catalogue.GetItemIcon(item.Id), GetGridPos(cell.x, cell.y), Land);
        }
        Land();

        void Land()
        {
            if (--flying == 0)
                unlock();
        }
    }
}
