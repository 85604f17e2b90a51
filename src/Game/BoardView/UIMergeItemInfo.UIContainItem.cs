/*
 * Draws one product of the item with its chance. ShowProducts calls Refresh, which keeps the id so
 * that a tap on the info button can lead the window on to that product, and asks the cell's
 * FlashSale whether it is on offer.
 */
namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Something that comes out of the item.</summary>
    sealed class UIContainItem : UIPart<UIMergeItemInfo>
    {
        [Child(".")] FlashSale m_sale = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("ImageBg")] Image imageBg = null!;
        [Child("TextPercent")] Label m_textPercent = null!;
        int mergeId;

        [Click("ButtonInfo")]
        void OnClickInfo() => Window.PopItemInfo(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId));

        /// <param name="share">Of all that comes, from 0 to 1.</param>
        public void Refresh(int mergeId, float share)
        {
            this.mergeId = mergeId;
            SetActive(true);
            int state = Board.GetUserMergedInfo(mergeId);
            imageIcon.SetSprite(Catalogue.GetItemIcon(mergeId));
            imageIcon.Color = state > 1 ? Color.White : ColorGrey;
            bool isForSale = m_sale.Refresh(mergeId);
            // An offer goes before what the player has met, and its cell shows no percentage.
            imageBg.SetSprite(isForSale ? "c_upgrade_bg_pink" : state > 0 ? "c_upgrade_bg" : "c_menupock");
            // Rounded to whole percent: .254 gives 25%, and .004 gives 0%.
            m_textPercent.Text = $"{share * 100:F0}%";
            m_textPercent.SetActive(!isForSale);
        }
    }
}
