/*
 * Draws one retired producer and lets the player put it into the store, take it out or claim the
 * reward for it. Refresh binds the cell to a group, and RefreshState draws it from the store's
 * entry. The click handlers ask the store to act, redraw after success and show a tip for most
 * refusals. The cell keeps only the group id, so the state is read anew each time.
 */
using static Pebblewick.ContainerStoreManager;

namespace Pebblewick;

partial class UIItemBag
{
    /// <summary>The place of a retired producer in the store.</summary>
    sealed class UIContainerCell
    {
        const string RewardClip = "Ani_Diamond _bubble";

        readonly UIItemBag m_window;
        /// <summary>
        /// m_buttonOut is the child named m_imageBg: the background of the cell is what the player
        /// taps to take the producer out.
        /// </summary>
        readonly SceneObject m_imageUnknow, m_buttonTip, m_imageNew, m_buttonIn, m_buttonOut, m_buttonReward;
        readonly Image m_imageIcon, m_imageReward;
        int m_groupId;

        public UIContainerCell(UIItemBag window, SceneObject cell)
        {
            m_window = window;
            (m_imageUnknow, m_buttonTip, m_imageNew) = (cell.Find("m_imageUnknow")!, cell.Find("m_buttonTip")!, cell.Find("m_imageNew")!);
            (m_buttonIn, m_buttonOut, m_buttonReward) = (cell.Find("m_buttonIn")!, cell.Find("m_imageBg")!, cell.Find("m_buttonReward")!);
            (m_imageIcon, m_imageReward) = (cell.Find("m_imageIcon")!.Get<Image>()!, cell.Find("m_imageReward")!.Get<Image>()!);
            window.AddClickEvent(m_buttonTip.Get<Button>(), () => Explain(Best, popFromGame: false));
            window.AddClickEvent(m_buttonIn.Get<Button>(), OnClickIn);
            window.AddClickEvent(m_buttonOut.Get<Button>(), OnClickOut);
            window.AddClickEvent(m_buttonReward.Get<Button>(), OnClickReward);
        }

        /// <summary>
        /// The id of the highest level in the chain. It is worked out from m_groupId at each use,
        /// so the tip button, wired once in the constructor, still explains the right producer
        /// after the cell is bound to another group.
        /// </summary>
        int Best => MergeDataManager.GetMergeId(m_groupId, Catalogue.GetGroupMaxLevel(m_groupId));

        public void Refresh(int index)
        {
            m_groupId = Store.GetAllStoreGroups()[index];
            RefreshState();
        }

        void RefreshState()
        {
            StoreItem entry = Store.GetItem(m_groupId)!;
            // Depends on the order of ItemState: NewGrid and each state declared with a higher
            // value count as known. A new state must be placed with this in mind.
            bool isKnown = entry.itemState >= ItemState.NewGrid;
            m_imageIcon.Object.SetActive(isKnown);
            m_imageIcon.SetSprite(Catalogue.GetItemIcon(Best));
            // Full colour only while it is in the store; a known producer that is elsewhere stays
            // grey.
            m_imageIcon.Color = entry.itemState == ItemState.InStore ? Color.White : COLOR_GREY;
            m_imageUnknow.SetActive(!isKnown);
            m_buttonTip.SetActive(isKnown);
            m_imageNew.SetActive(entry.itemState == ItemState.NewGrid);
            // A producer can be put in when it is new or has been taken out. One already in the
            // store has no such button.
            m_buttonIn.SetActive(entry.itemState is ItemState.NewGrid or ItemState.OutStore);
            ShowReward(entry.rewardState);
        }

        void ShowReward(RewardState state)
        {
            // The reward is seen in two states, but only the one that waits to be claimed is
            // coloured and animated. In Unlock it is grey and still, and a tap on it leads to the
            // tip in OnClickReward if the claim is refused.
            bool waits = state == RewardState.WaitClaim;
            m_buttonReward.SetActive(waits || state == RewardState.Unlock);
            m_imageReward.Color = waits ? Color.White : COLOR_GREY;
            ClipPlayer clips = m_buttonReward.Get<ClipPlayer>()!;
            if (waits)
                clips.Play(RewardClip);
            else
                clips.Stop();
        }

        void OnClickIn()
        {
            if (Store.MoveToStore(m_groupId, -1, -1))
                RefreshState();
            else
                ShowTip("UI_NotFindContainer");
        }

        void OnClickOut()
        {
            // If the move fails, the state tells why: one that is in the store found no room on
            // the board. In any other state there was nothing to take out, and the tap passes
            // without a word.
            if (Store.MoveToArea(m_groupId))
                RefreshState();
            else if (Store.GetItemState(m_groupId) == ItemState.InStore)
                BlockTip.Show(BlockTip.BoardIsFull, m_buttonOut.Transform, m_window.transform);
        }

        void OnClickReward()
        {
            // The claim comes before the effect, so diamonds fly only for a reward that was
            // granted.
            if (!Store.ClaimReward(m_groupId))
            {
                ShowTip("UIContainerStoreTip_RewardCantClaim");
                return;
            }
            UIWindowManager.Instance!.Get<UIResPanel>().PlayCollectEffect(m_imageReward.Transform, MergeReward.RewardType.Diamond, ChainSettingData.Instance.inStoreReward);
            RefreshState();
        }
    }
}
