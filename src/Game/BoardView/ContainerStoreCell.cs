/*
 * Draws one producer group of the store and carries out the clicks on it. Refresh binds the cell
 * to a group, and RefreshState redraws everything from the store's entry for that group. The click
 * handlers ask the store to act first and redraw only when it agrees, so the cell keeps no state
 * of its own beyond the group id.
 */
using static Pebblewick.ContainerStoreManager;

namespace Pebblewick;

/// <summary>The place of a retired producer in the store.</summary>
sealed class ContainerStoreCell : UIPart, IListCell
{
    const string RewardClip = "Ani_Diamond _bubble";

    [Child] Image m_imageIcon = null!, m_imageReward = null!;
    [Child] SceneObject m_imageUnknow = null!, m_imageNew = null!, m_buttonTip = null!, m_buttonIn = null!;
    [Child] ClipPlayer m_buttonReward = null!;
    int m_groupId;

    static ContainerStoreManager Store => Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>
    /// The merge id of the group's highest level, so icon and explanation show the top item
    /// whatever level the player had.
    /// </summary>
    int Best => MergeDataManager.GetMergeId(m_groupId, Catalogue.GetGroupMaxLevel(m_groupId));

    public void Refresh(int index)
    {
        // The index counts only at this moment; later clicks use the group kept here.
        m_groupId = Store.GetAllStoreGroups()[index];
        RefreshState();
    }

    void RefreshState()
    {
        StoreItem entry = Store.GetItem(m_groupId)!;
        // Relies on the order of ItemState: NewGrid and every state after it count as known, so a
        // new state must be placed with care.
        bool isKnown = entry.itemState >= ItemState.NewGrid;
        m_imageIcon.Object.SetActive(isKnown);
        m_imageIcon.SetSprite(Catalogue.GetItemIcon(Best));
        m_imageIcon.Color = entry.itemState == ItemState.InStore ? Color.White : UIItemBag.COLOR_GREY;
        m_imageUnknow.SetActive(!isKnown);
        m_buttonTip.SetActive(isKnown);
        m_imageNew.SetActive(entry.itemState == ItemState.NewGrid);
        m_buttonIn.SetActive(entry.itemState is ItemState.NewGrid or ItemState.OutStore);
        ShowReward(entry.rewardState);
    }

    /// <summary>
    /// The button is there for WaitClaim and Unlock, but only WaitClaim gives it colour and motion.
    /// The clip is stopped otherwise, since the same cell may have played it before its state or
    /// group changed.
    /// </summary>
    void ShowReward(RewardState state)
    {
        bool waits = state == RewardState.WaitClaim;
        m_buttonReward.Object.SetActive(waits || state == RewardState.Unlock);
        m_imageReward.Color = waits ? Color.White : UIItemBag.COLOR_GREY;
        if (waits)
            m_buttonReward.Play(RewardClip);
        else
            m_buttonReward.Stop();
    }

    [Click("m_buttonTip")]
    void OnClickTip() => UIItemBag.Explain(Best, popFromGame: false);

    [Click("m_buttonIn")]
    void OnClickIn()
    {
        if (Store.MoveToStore(m_groupId, -1, -1))
            RefreshState();
        else
            Windows.Tip("UI_NotFindContainer");
    }

    /// <summary>
    /// A click on the background takes the producer out. If the store refuses while the producer is
    /// still inside, the player is told that the board is full; in other states the click does
    /// nothing visible.
    /// </summary>
    [Click("m_imageBg")]
    void OnClickOut()
    {
        if (Store.MoveToArea(m_groupId))
            RefreshState();
        else if (Store.GetItemState(m_groupId) == ItemState.InStore)
            BlockTip.Show(BlockTip.BoardIsFull, Object.Transform, Window.transform);
    }

    [Click("m_buttonReward")]
    void OnClickReward()
    {
        if (!Store.ClaimReward(m_groupId))
        {
            Windows.Tip("UIContainerStoreTip_RewardCantClaim");
            return;
        }
        // Starts from the reward picture before RefreshState redraws the button it belongs to.
        Windows.Get<UIResPanel>().PlayCollectEffect(m_imageReward.Transform, MergeReward.RewardType.Diamond, ChainSettingData.Instance.inStoreReward);
        RefreshState();
    }
}
