namespace Pebblewick;

/// <summary>The tip board: what can be done at once with the selected item, right beside it.</summary>
partial class UIMergeBottom
{
    const float RefillFlightPace = .5f;

    [Child("BlockTipBoard")] BlockTipBoard m_tipBoard = null!;

    /// <summary>The board stays closed until the player selects something by a tap.</summary>
    bool m_isTipClosed = true;

    /// <summary>Follows what the bar offers.</summary>
    void ShowBlockTipBoard(BtnType type)
    {
        if (m_isTipClosed || m_item is not { } item || ButtonFor(type, item) is not var (group, button))
            m_tipBoard.Hide();
        else
            m_tipBoard.Show(MergeLogic.Instance!, m_selectPos, group, button, type == BtnType.Unlock ? LockTimeText(LockTime(item)) : $"{m_price}");
    }

    /// <summary>The group of the board, and the button in it; null when there is nothing to do at once.</summary>
    (string Group, string Button)? ButtonFor(BtnType type, MergeItem item) => type switch
    {
        BtnType.SkipCd or BtnType.SellAndSkipCd or BtnType.SkipCdAndWatchAd =>
            ("ContainerItem", m_price == 0 ? "ContainerFreeBtn" : CanUseRefill(item) ? "ContainerItemBtn" : "ContainerDiamondBtn"),
        BtnType.OpenNow or BtnType.OpenNowAndWatchAd => ("TreasureItem", m_price > 0 ? "TreasureDiamondBtn" : "TreasureFreeBtn"),
        BtnType.Unlock => ("LockedTreasureItem", "TreasureUnlockBtn"),
        BtnType.Cell => ("BubbleItem", m_price == 0 ? "BubbleFreeBtn" : "BubbleDiamondBtn"),
        BtnType.CellAndWatchAD => ("BubbleItem", BlockTipBoard.TwoButtons),
        BtnType.Tutorial when !IsHighest(item.Id) => null,
        BtnType.Tutorial when curNormalBoardType == NormalBoardType.CollectItem => ("ResourceItem", "ResourceAdsBtn"),
        BtnType.Tutorial when Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)?.item == MergeData.SpecialGameItem.InfiniteHeart =>
            ("InfiniteHeartItem", "InfiniteHeartBtn"),
        _ => null,
    };

    /// <summary>Whether a refill lies ready for a producer. One in the bag is of no use here.</summary>
    static bool CanUseRefill(MergeItem item) => MergeBoard.CanRefill(item) && FindRefill().IsAvailable();

    /// <summary>A free one before one in a web.</summary>
    static Position FindRefill()
    {
        MergeLogic board = MergeLogic.Instance!;
        List<Position> cells = board.GetMergeItemPos(Items.Refill);
        int free = cells.FindIndex(cell => board.GetMergeItem(cell)!.IsFree);
        return cells.Count == 0 ? Position.UnAvailablePos : cells[Math.Max(free, 0)];
    }

    [Click("ContainerItemBtn")]
    void OnClickUseItem()
    {
        AnalyticsManager.LogEvent<AnalyticsGA>("ClickUseItem");
        AnalyticsManager.LogEvent<AnalyticsFirebase>("ClickUseItem");
        Position refill = FindRefill();
        if (refill.IsAvailable())
            ProcessRefill(refill, m_selectPos, MergeDataManager.GetMergeLevel(Items.Refill));
        Redraw();
    }

    /// <summary>The producer is full at once. What is seen follows.</summary>
    static void ProcessRefill(Position itemPos, Position targetPos, int level)
    {
        MergeLogic board = MergeLogic.Instance!;
        if (!board.UseRefill(itemPos, targetPos, level))
            return;
        UIMergeTop.FlyWithTail("CollectElement", Catalogue.GetItemIcon(Items.Refill))
            .MoveFromTo(board.GetGridPos(itemPos.x, itemPos.y), board.GetGridPos(targetPos.x, targetPos.y))
            .SetTimeScale(RefillFlightPace).OnAllComplete(() => board.ShowRefilled(targetPos)).Play();
    }

    [Click("ResourceAdsBtn")]
    void OnCollectReward()
    {
        MergeLogic.Instance!.CollectItem(m_selectPos);
        Redraw();
    }

    [Click("InfiniteHeartBtn")]
    void OnUseInfiniteHeart()
    {
        MergeLogic.Instance!.ProcessInfiniteHeart(m_selectPos);
        Redraw();
    }
}
