/*
 * Lists the diamond packs of the shop settings and sells them. The group gives each item its pack
 * in Refresh, and the item draws price, extra value and cards from it. A tap goes to GamePurchase,
 * whose callback hands out the diamonds and the other rewards, and then sends a message to refresh
 * the shop.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

partial class UIShop
{
    /// <summary>Packs of diamonds.</summary>
    sealed class DiamondGroup : UIPart<UIShop>
    {
        [Child("Terms")] Label m_terms = null!;
        [Child("DiamondItem{1..6}")] DiamondItem[] diamondItems = null!;

        static List<ShopSettingData.DiamondItem> Packs => ShopSettingData.Instance.DiamondItems;

        public void Refresh()
        {
            m_terms.Text = GamePurchase.Store.Terms;
            // Places without a pack are hidden, and packs beyond the last place aren't shown.
            for (int i = 0; i < diamondItems.Length; i++)
            {
                diamondItems[i].SetActive(i < Packs.Count);
                if (i < Packs.Count)
                    diamondItems[i].Refresh(Packs[i]);
            }
        }
    }

    sealed class DiamondItem : UIPart<UIShop>
    {
        /// <summary>How much is seen of a pack that the store doesn't have now.</summary>
        const float Faded = .5f;

        [Child("Icon")] Image icon = null!;
        [Child("Count")] Label diamondCount = null!;
        [Child("BuyBtn")] PurchaseButton m_buyBtn = null!;

        /// <summary>How much more one gets for one's money than with the first pack.</summary>
        [Child("More")] SceneObject m_more = null!;
        [Child("MoreText")] Label m_moreText = null!;

        /// <summary>The cards that come with the diamonds.</summary>
        [Child] UIRewardItemModule m_panelCard = null!;
        ShopSettingData.DiamondItem m_pack = null!;

        public void Refresh(ShopSettingData.DiamondItem pack)
        {
            m_pack = pack;
            diamondCount.Text = $"{pack.diamondCount}";
            m_buyBtn.Refresh(pack.purchaseCode);
            // IsOn is read after the button's own Refresh, so that it belongs to this pack.
            icon.Color = Color.White with { A = m_buyBtn.IsOn ? 1 : Faded };
            m_panelCard.SetActive(false);
            // Looks at the first reward only: cards further back, or an empty list, leave the
            // panel hidden.
            if (pack.rewards is [{ type: RewardType.CardPackage } cards, ..])
                m_panelCard.Refresh(cards);
            m_more.SetActive(GamePurchase.HasPrice(pack.purchaseCode));
            // The share is measured against the first pack, which itself shows 100%. If that gives
            // 100 diamonds for a price of 1, a pack of 600 for 5 is worth 120 a unit and shows
            // 120%. A pack without a purchase item counts as costing 1.
            m_moreText.Text = string.Format(LocalizationManager.GetLocalizationStr("Shop_Extra"), $"{(int)(100 * Worth(pack) / Worth(ShopSettingData.Instance.DiamondItems[0]))}%");
        }

        /// <summary>Diamonds for a unit of money.</summary>
        static float Worth(ShopSettingData.DiamondItem pack) => pack.diamondCount / (PurchaseSetting.GetPurchaseItem(pack.purchaseCode)?.price ?? 1);

        [Click("BuyBtn")]
        void Buy()
        {
            // Held in a local because Refresh may give this item another pack before the callback
            // runs; the buyer must get the one he chose.
            ShopSettingData.DiamondItem pack = m_pack;
            GamePurchase.Buy(pack.purchaseCode, GamePurchase.Describe([new() { type = RewardType.Diamond, count = pack.diamondCount }, .. pack.rewards]), () =>
            {
                string source = $"Payment:Shop_Diamond{pack.diamondCount}";
                // The diamonds are appended first and the extras accepted after them, all under
                // the same source, before anything is shown or finished.
                GameRewardManager rewards = GameRewardManager.Instance!.Append(RewardType.Diamond, pack.diamondCount, source);
                foreach (MergeReward reward in pack.rewards)
                    reward.Accept(source);
                // Extras need the reveal window. Diamonds alone are finished at once and fly from
                // the icon of the pack.
                if (pack.rewards.Count > 0)
                    rewards.Show(UIWindowManager.WindowMode.PopSub);
                else
                {
                    rewards.Finished();
                    Windows.Get<UIResPanel>().PlayCollectEffect(icon.Transform, RewardType.Diamond, pack.diamondCount);
                }
                GameAudioManager.PlaySound("sound_buy");
                MessageCenter.SendMessage(MessageName.ON_SHOP_REFRESH);   // the store may have less to give now
            });
        }
    }
}
