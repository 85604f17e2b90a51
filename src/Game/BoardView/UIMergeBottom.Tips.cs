namespace Pebblewick;

/// <summary>Bubbles that point at something: an item in the bag that could merge, and what a translator waits for.</summary>
partial class UIMergeBottom
{
    /// <summary>Seconds for which the tip of the bag is seen, and those until the next one.</summary>
    const float m_showTipDuration = 3, m_showTipInterval = 5;

    const float m_transInterval = 3;

    [Child("BagTip")] SceneObject m_bagTip = null!;
    [Child("BagTipItem")] Image m_bagTipImg = null!;
    [Child] SceneObject m_panelTranslatorTip = null!;
    [Child] Image m_imageMaterialIcon = null!;
    bool m_showingTips;
    double m_showTipTime;

    /// <summary>The translator at which the tip points; null while there is none.</summary>
    BlockView? m_transBlockView;

    float m_transTime;

    void UpdateTips()
    {
        if (FtueManager.Instance is { IsRunning: true })
        {
            if (m_showingTips)
                HideTips(withAnim: false);   // the tutorial says something else
            return;
        }
        if (Time.Real - m_showTipTime < (m_showingTips ? m_showTipDuration : m_showTipInterval))
            return;
        m_showTipTime = Time.Real;
        if (m_showingTips)
            HideTips(withAnim: true);
        else
            ShowTips();
    }

    void ShowTips()
    {
        m_showingTips = true;
        int mergeId = ItemBagManager.Instance?.IsItemBagOpen() == true ? GetBagCanMergeID() : -1;
        if (mergeId < 0)
            return;
        m_bagTipImg.SetSprite(Catalogue.GetItemIcon(mergeId));
        m_bagTip.SetActive(true);
        AgileManager.Mode2("UIMergeMenu_ShowTips", m_bagTip).EnableRepeat().Play();
    }

    void HideTips(bool withAnim)
    {
        m_showingTips = false;
        if (withAnim && m_bagTip.ActiveSelf)
            AgileManager.Mode2("UIMergeMenu_HideTips", m_bagTip).EnableRepeat().OnAllComplete(() => m_bagTip.SetActive(false)).Play();
        else
            m_bagTip.SetActive(false);
    }

    /// <summary>The first item that lies on the board and in the bag, and that no order wants; -1 when there is none.</summary>
    static int GetBagCanMergeID()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            // What is in a box can't be merged yet.
            if (MergeLogic.Instance!.GetMergeItem(cell) is { openLevel: 0, lockLevel: <= 1, rewardCd: <= 0, groupId: > 0 } item
                && !IsHighest(item.Id) && !MergeLogic.IsPlant(item.Id)
                && ItemBagManager.Instance!.GetGrids().Exists(grid => grid.item?.Id == item.Id)
                && !MergeLogic.Instance.IsTaskItem(item.groupId, item.mergeLevel))
                return item.Id;
        }
        return -1;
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
