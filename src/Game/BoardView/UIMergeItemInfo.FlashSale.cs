/*
 * Puts a buy button on a row when the flash sales offer its item. The row calls Refresh with its
 * item whenever it is drawn, and the offer kept there is the one that a later tap buys. A purchase
 * refreshes the whole window, which looks up the offers of its rows again.
 */
namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Sells the item of a row, when there is an offer for it.</summary>
    sealed class FlashSale : UIPart<UIMergeItemInfo>
    {
        [Child("ImageIcon")] SceneObject m_icon = null!;
        [Child("FlashSaleBtn")] SceneObject btnFlashSale = null!;
        [Child("FlashSaleBtn/ResCount")] Label resCount = null!;
        FlashSalesManager.FlashItem? m_offer;

        /// <returns>Whether it is for sale.</returns>
        public bool Refresh(int mergeId)
        {
            // Unless the window was opened from the board the offer stays null, so the button is
            // hidden even while a sale runs.
            m_offer = Window.popFromGame ? FlashSalesManager.Instance?.GetFlashItemById(mergeId) : null;
            btnFlashSale.SetActive(m_offer != null);
            resCount.Text = $"{m_offer?.price}";
            return m_offer != null;
        }

        [Click("FlashSaleBtn")]
        void Buy()
        {
            if (m_offer is not { } offer)
                return;
            if (!FlashSalesManager.Instance!.Buy(offer))
            {
                Windows.Tip("UIShopView_NoDiamondTip");
                return;
            }
            UIShop.ShowTaken(m_icon, static () => UIMergeTop.Current?.RefreshGiftBtn(hideImg: false));
            Window.Refresh();   // other rows may sell the same
            if (Board.IsPlaying)
                UIMergeTop.Current?.RefreshAllUsingTaskItem();
        }
    }
}
