namespace Pebblewick;

/// <summary>Bubbles that point at something: an item in the bag that could merge, and what a translator waits for.</summary>
partial class UIMergeBottom
{
    const float m_showTipInterval = 5, m_transInterval = 3;

    [Child("BagTip")] SceneObject m_bagTip = null!;
    [Child("BagTipItem")] Image m_bagTipImg = null!;
    [Child] SceneObject m_panelTranslatorTip = null!;
    [Child] Image m_imageMaterialIcon = null!;
    PassingTip m_tip = null!;

    /// <summary>The translator at which the tip points; null while there is none.</summary>
    BlockView? m_transBlockView;

    float m_transTime;

    /// <summary>The first item that lies on the board and in the bag, and that no order wants.</summary>
    static string FindPairInBag()
    {
        if (ItemBagManager.Instance?.IsItemBagOpen() != true)
            return "";
        foreach (Position cell in BoardGrid.Cells)
        {
            // What is in a box can't be merged yet.
            if (MergeLogic.Instance!.GetMergeItem(cell) is { openLevel: 0, lockLevel: <= 1, rewardCd: <= 0, groupId: > 0 } item
                && !IsHighest(item.Id) && !MergeLogic.IsPlant(item.Id)
                && ItemBagManager.Instance.GetGrids().Exists(grid => grid.item?.Id == item.Id)
                && !MergeLogic.Instance.IsTaskItem(item.groupId, item.mergeLevel))
                return Catalogue.GetItemIcon(item.Id);
        }
        return "";
    }

    /// <summary>Shows for a moment what a translator waits for.</summary>
    /// <param name="blockView">Null only hides the last tip.</param>
    public virtual void ShowTranslatorTip(BlockView? blockView, int materialId)
    {
        (m_transBlockView, m_transTime) = (blockView, Time.Now);
        m_panelTranslatorTip.SetActive(blockView != null);
        if (blockView == null)
            return;
        m_imageMaterialIcon.SetSprite(Catalogue.GetItemIcon(materialId));
        PlaceTranslatorTip(blockView);
    }

    void ProcessTranslatorTip()
    {
        if (m_transBlockView == null)
            return;
        if (Time.Now - m_transTime < m_transInterval)
            PlaceTranslatorTip(m_transBlockView);
        else
            ShowTranslatorTip(null, -1);
    }

    void PlaceTranslatorTip(BlockView blockView)
    {
        Vector3 screen = GlobalVars.cameraGame!.WorldToScreen(blockView.transform.Position);
        m_panelTranslatorTip.Transform.LocalPosition = new(((RectTransform)transform).FromScreen(new(screen.X, screen.Y)), 0);
    }
}
