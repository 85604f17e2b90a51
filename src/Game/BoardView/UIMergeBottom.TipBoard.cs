namespace Pebblewick;

/// <summary>The tip board: what can be done at once with the selected item, right beside it.</summary>
partial class UIMergeBottom
{
    /// <summary>The item that fills up a producer from here.</summary>
    const int RefillItem = 3202;

    /// <summary>The size of the board for one button and for two, and how much nearer the larger one stands to its cell.</summary>
    const float TipWidth = 247, TipHeight = 211, LongTipHeight = 314.6f, LongTipShift = 31;

    /// <summary>How far its pointer lies below its middle.</summary>
    const float ArrowPlace = 102, LongArrowPlace = 153.8f;

    /// <summary>Beside the edges of the screen the board moves inwards by this, and its pointer back.</summary>
    const float EdgeShift = 20;

    const float RefillFlightPace = .5f;

    [Child("BlockTipBoard")] CanvasGroup m_blockTipBoard = null!;
    [Child("RotationItem")] Transform m_rotationItem = null!;
    [Child("BlockTipArrow")] RectTransform m_tipArrow = null!;
    Position m_curTipPosition = Position.UnAvailablePos;

    /// <summary>It stays closed until the player selects something by a tap.</summary>
    bool m_isTipClosed = true;

    /// <summary>Follows what the bar offers. For each cell it opens anew.</summary>
    void ShowBlockTipBoard(BtnType type)
    {
        if (m_isTipClosed || m_item is not { } item || ButtonFor(type, item) is not var (group, button))
        {
            HideBlockTipBoard();
            return;
        }
        Transform shown = ShowOnly(button, ShowOnly(group, m_rotationItem).Object.Find("Buttons")!.Transform);
        if (GetChildComponent<Label>("DiamondCost", shown) is { } cost)
            cost.Text = $"{m_price}";
        if (type == BtnType.Unlock)
            GetChildComponent<Label>("TreasureText", shown)!.Text = LockTimeText(LockTime(item));
        SetPosition(m_selectPos, longBoard: type == BtnType.CellAndWatchAD);
        if (m_blockTipBoard.BlocksFingers && m_curTipPosition == m_selectPos)
            return;
        (m_blockTipBoard.BlocksFingers, m_curTipPosition) = (true, m_selectPos);
        AgileManager.Mode2("UIMergeMenu_ShowTips", m_blockTipBoard.Object).EnableRepeat().Play();
    }

    void HideBlockTipBoard()
    {
        if (!m_blockTipBoard.BlocksFingers)
            return;
        m_blockTipBoard.BlocksFingers = false;   // on its way out it is no longer of use
        SceneObject board = m_blockTipBoard.Object;
        AgileManager.Mode2("UIMergeMenu_HideTips", board).EnableRepeat().OnAllComplete(() => board.SetActive(false)).Play();
    }

    /// <summary>The group of the board, and the button in it; null when there is nothing to do at once.</summary>
    (string Group, string Button)? ButtonFor(BtnType type, MergeItem item) => type switch
    {
        BtnType.SkipCd or BtnType.SellAndSkipCd or BtnType.SkipCdAndWatchAd =>
            ("ContainerItem", m_price == 0 ? "ContainerFreeBtn" : CanUseRefill(item) ? "ContainerItemBtn" : "ContainerDiamondBtn"),
        BtnType.OpenNow or BtnType.OpenNowAndWatchAd => ("TreasureItem", m_price > 0 ? "TreasureDiamondBtn" : "TreasureFreeBtn"),
        BtnType.Unlock => ("LockedTreasureItem", "TreasureUnlockBtn"),
        BtnType.Cell => ("BubbleItem", m_price == 0 ? "BubbleFreeBtn" : "BubbleDiamondBtn"),
        BtnType.CellAndWatchAD => ("BubbleItem", "BubbleAdsAndDiamond"),
        BtnType.Tutorial when !IsHighest(item.Id) => null,
        BtnType.Tutorial when curNormalBoardType == NormalBoardType.CollectItem => ("ResourceItem", "ResourceAdsBtn"),
        BtnType.Tutorial when Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)?.item == MergeData.SpecialGameItem.InfiniteHeart =>
            ("InfiniteHeartItem", "InfiniteHeartBtn"),
        _ => null,
    };

    static Transform ShowOnly(string name, Transform among)
    {
        for (int i = 0; i < among.Count; i++)
            among[i].Object.SetActive(among[i].Object.Name == name);
        return among.Object.Find(name)!.Transform;
    }

    /// <summary>Above the cell, or below it in the two top rows.</summary>
    /// <param name="longBoard">Has room for two buttons.</param>
    void SetPosition(Position cell, bool longBoard)
    {
        int edge = cell.x == 0 ? -1 : cell.x == MergeLogic.BlockCountX - 1 ? 1 : 0, up = cell.y > 1 ? 1 : -1;
        RectTransform board = m_blockTipBoard.Object.Rect;
        Vector3 place = GlobalVars.cameraUI!.ScreenToWorld(GlobalVars.cameraGame!.WorldToScreen(MergeLogic.Instance!.GetGridPos(cell.x, cell.y)));
        board.Position = place with { Z = board.Position.Z };
        board.AnchoredPosition += new Vector2(-edge * EdgeShift, longBoard ? -up * LongTipShift : 0);
        board.Size = new(TipWidth, longBoard ? LongTipHeight : TipHeight);
        board.LocalAngles = m_rotationItem.LocalAngles = new(0, 0, up > 0 ? 0 : 180);   // what stands on it stays upright
        m_tipArrow.AnchoredPosition = new(edge * up * EdgeShift, longBoard ? -LongArrowPlace : -ArrowPlace);
    }

    /// <summary>Whether a refill lies ready for a producer. One in the bag is of no use here.</summary>
    static bool CanUseRefill(MergeItem item) => MergeLogic.Instance!.CanRefill(item) && FindRefill().IsAvailable();

    /// <summary>A free one before one in a web.</summary>
    static Position FindRefill()
    {
        MergeLogic board = MergeLogic.Instance!;
        List<Position> cells = board.GetMergeItemPos(RefillItem);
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
            ProcessRefill(refill, m_selectPos, MergeDataManager.GetMergeLevel(RefillItem));
        Redraw();
    }

    /// <summary>The producer is full at once. What is seen follows.</summary>
    static void ProcessRefill(Position itemPos, Position targetPos, int level)
    {
        MergeLogic board = MergeLogic.Instance!;
        if (!board.UseRefill(itemPos, targetPos, level))
            return;
        AgileManager.Mode1("CollectElement").Image(Catalogue.GetItemIcon(RefillItem))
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
