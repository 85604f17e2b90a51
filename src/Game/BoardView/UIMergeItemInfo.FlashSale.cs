namespace Pebblewick;

partial class UIMergeItemInfo
{
    /// <summary>Sells the item of a row, when there is an offer for it.</summary>
    sealed class FlashSale : UIPart<UIMergeItemInfo>
    {
        const string Source = "FlashSale";

        [Child("ImageIcon")] SceneObject m_icon = null!;
        [Child("FlashSaleBtn")] SceneObject btnFlashSale = null!;
        [Child("FlashSaleBtn/ResCount")] Label resCount = null!;
        FlashSalesManager.FlashItem? m_offer;

        /// <returns>Whether it is for sale.</returns>
        public bool Refresh(int mergeId)
        {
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
            if (!LocalUser.Current.UseDiamond(offer.price, Source))
            {
                Windows.Tip("UIShopView_NoDiamondTip");
                return;
            }
            new MergeReward { type = MergeReward.RewardType.MergeItem, count = 1, mergeId = offer.itemId }.Accept(Source);
            GameRewardManager.Instance!.Finished();
            FlashSalesManager.Instance!.OnBuySuccess(offer);
            ShowBought();
            Window.Refresh();   // other rows may sell the same
            if (Board.IsPlaying)
                UIMergeTop.Current?.RefreshAllUsingTaskItem();
        }

        /// <summary>Lets a picture of the item rise; then it lies in the reward box.</summary>
        void ShowBought()
        {
            SceneObject bought = m_icon.Copy();
            AgileManager.Mode2("UIBattlePass_ClaimReward", bought).OnAllComplete(() =>
            {
                UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
                bought.Destroy();
            }).Play();
        }
    }
}
