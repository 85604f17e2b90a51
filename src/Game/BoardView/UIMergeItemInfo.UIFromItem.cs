/*
 * Draws one source of the item. ShowSources calls Refresh with the id and its place in the sorted
 * list, and from that and the player's record follows whether the cell shows a picture or a lock.
 * A tap leads the window on to the kept id.
 */
namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Something out of which the item comes.</summary>
    sealed class UIFromItem : UIPart<UIMergeItemInfo>
    {
        [Child(".")] FlashSale m_sale = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("ImageBg")] Image imageBg = null!;
        [Child("ButtonInfo")] SceneObject buttonInfo = null!;
        int mergeId;

        [Click("ButtonInfo")]
        void OnClickInfo() => Window.PopItemInfo(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId));

        /// <summary>Shows an item. Of what the player hasn't met only the first is shown.</summary>
        public void Refresh(int mergeId, int position)
        {
            this.mergeId = mergeId;
            SetActive(true);
            bool isKnown = Board.GetUserMergedInfo(mergeId) > 0, isShown = isKnown || position == 0;
            buttonInfo.SetActive(isShown);
            imageIcon.SetSprite(isShown ? Catalogue.GetItemIcon(mergeId) : "c_lock_1");
            // Grey is left to a first source that the player hasn't met; the lock in later cells
            // keeps its full colour.
            imageIcon.Color = isShown && !isKnown ? ColorGrey : Color.White;
            imageBg.SetSprite(isKnown ? "c_upgrade_bg" : "c_menupock");
            m_sale.Refresh(mergeId);
        }
    }
}
