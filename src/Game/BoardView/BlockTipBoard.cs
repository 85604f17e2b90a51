namespace Pebblewick;

/// <summary>What can be done at once with the selected item of a board, right beside it. The clicks belong to its window.</summary>
public sealed class BlockTipBoard : UIPart
{
    /// <summary>The only place with two buttons.</summary>
    public const string TwoButtons = "BubbleAdsAndDiamond";

    /// <summary>The size of the board for one button and for two, and how much nearer the larger one stands to its cell.</summary>
    const float TipWidth = 247, TipHeight = 211, LongTipHeight = 314.6f, LongTipShift = 31;

    /// <summary>How far its pointer lies below its middle.</summary>
    const float ArrowPlace = 102, LongArrowPlace = 153.8f;

    /// <summary>Beside the edges of the screen the board moves inwards by this, and its pointer back.</summary>
    const float EdgeShift = 20;

    /// <summary>What buttons say.</summary>
    static readonly string[] s_texts = ["DiamondCost", "TreasureText", "AdText"];

    [Child("RotationItem")] readonly Transform m_rotationItem = null!;
    [Child("BlockTipArrow")] readonly RectTransform m_tipArrow = null!;
    Position m_cell = Position.UnAvailablePos;

    CanvasGroup Fingers => Object.Get<CanvasGroup>()!;

    /// <summary>For each cell it opens anew.</summary>
    /// <param name="text">What the button costs or brings.</param>
    public void Show(MergeBoard board, Position cell, string group, string button, string text)
    {
        Transform shown = ShowOnly(button, ShowOnly(group, m_rotationItem).Object.Find("Buttons")!.Transform);
        foreach (string name in s_texts)
        {
            if (shown.Object.Find(name)?.Get<Label>() is { } label)
                label.Text = text;
        }
        SetPosition(board, cell, isLong: button == TwoButtons);
        if (Fingers.BlocksFingers && m_cell == cell)
            return;
        (Fingers.BlocksFingers, m_cell) = (true, cell);
        AgileManager.Mode2("UIMergeMenu_ShowTips", Object).EnableRepeat().Play();
    }

    public void Hide()
    {
        if (!Fingers.BlocksFingers)
            return;
        Fingers.BlocksFingers = false;   // on its way out it is no longer of use
        AgileManager.Mode2("UIMergeMenu_HideTips", Object).EnableRepeat().OnAllComplete(() => SetActive(false)).Play();
    }

    static Transform ShowOnly(string name, Transform among)
    {
        for (int i = 0; i < among.Count; i++)
            among[i].Object.SetActive(among[i].Object.Name == name);
        return among.Object.Find(name)!.Transform;
    }

    /// <summary>Puts the board above the cell, or below it in the two top rows.</summary>
    void SetPosition(MergeBoard board, Position cell, bool isLong)
    {
        int edge = cell.x == 0 ? -1 : cell.x == BoardGrid.BlockCountX - 1 ? 1 : 0, up = cell.y > 1 ? 1 : -1;
        RectTransform rect = Object.Rect;
        Vector3 place = GlobalVars.cameraUI!.ScreenToWorld(GlobalVars.cameraGame!.WorldToScreen(board.GetGridPos(cell.x, cell.y)));
        rect.Position = place with { Z = rect.Position.Z };
        rect.AnchoredPosition += new Vector2(-edge * EdgeShift, isLong ? -up * LongTipShift : 0);
        rect.Size = new(TipWidth, isLong ? LongTipHeight : TipHeight);
        rect.LocalAngles = m_rotationItem.LocalAngles = new(0, 0, up > 0 ? 0 : 180);   // what stands on it stays upright
        m_tipArrow.AnchoredPosition = new(edge * up * EdgeShift, isLong ? -LongArrowPlace : -ArrowPlace);
    }
}
