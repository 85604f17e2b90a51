/*
 * Draws the shop's flash sale and handles its taps. UIShop calls Refresh on the board when it is
 * shown and on its refresh messages, and Update as it runs; the board hands each place the item
 * that FlashSalesManager has for it. Paid, free and ad renewals all go through RenewItems, and
 * redraw the board only if that succeeds. Each place keeps the item it was last given, and its buy
 * and info buttons act on that one.
 */
using static Pebblewick.FlashSalesManager;

namespace Pebblewick;

partial class UIShop
{
    /// <summary>Items for diamonds, for some hours.</summary>
    sealed class FlashSalesBoard : UIPart<UIShop>
    {
        const string AdPoint = "RefreshFlashSale";

        [Child("Item{1..6}")] FlashSalesUIItem[] flashSaleUIItems = null!;
        [Child("TimeText")] Label refreshTime = null!;
        [Child("RefreshAdsBtn")] SceneObject adsBtn = null!;
        [Child("RefreshBtn")] SceneObject refreshBtn = null!;
        [Child("RefreshFreeBtn")] SceneObject refreshFree = null!;
        [Child("RefreshBtn/Text")] Label refreshCost = null!;

        static FlashSalesManager? Sales => FlashSalesManager.Instance;

        /// <summary>
        /// Must run before the board is used: it hides the board when no sale is active, and the
        /// other methods rely on a shown board meaning that there is a manager.
        /// </summary>
        public void Refresh()
        {
            bool isActive = Sales?.IsActive() == true;
            SetActive(isActive);
            if (!isActive)
                return;
            for (int i = 0; i < flashSaleUIItems.Length; i++)
                flashSaleUIItems[i].Refresh(Sales!.GetFlashItem(i));
            // The price chooses the button. At 0 only the free one shows; at 20, say, the paid one
            // shows with "20" on it, and the ad button joins it if an ad is ready. A free renewal
            // is never offered for an ad.
            int price = Sales!.GetRefreshPrice();
            refreshFree.SetActive(price == 0);
            refreshBtn.SetActive(price > 0);
            refreshCost.Text = $"{price}";
            bool hasAd = price > 0 && GameApp.Ads?.IsActive(AdPoint) == true;
            adsBtn.SetActive(hasAd);
            if (hasAd)
                GameApp.Ads!.TrackLogicPoint(AdPoint);
        }

        public void Update()
        {
            // The sale may be missing while the board is hidden, so the countdown is only asked
            // for when Refresh has shown it.
            if (Object.ActiveSelf)
                refreshTime.Text = Sales!.GetCountDownStr();
        }

        [Click("RefreshBtn"), Click("RefreshFreeBtn")]
        void Renew()
        {
            // Read once, before the items change, so that the price that was checked against the
            // diamonds is also the one that is taken.
            int price = Sales!.GetRefreshPrice();
            if (LocalUser.Current.Diamond < price)
            {
                Windows.Tip("UIShopView_NoDiamondTip");
                return;
            }
            if (!RenewItems())
                return;
            // Paid only after RenewItems has succeeded, so a renewal that brings nothing costs
            // neither diamonds nor a free turn. At price 0 a free turn is used up instead.
            LocalUser.Current.UseDiamond(price, AdPoint);
            if (price == 0)
                Sales.ReduceFreeTimes();
            Refresh();
        }

        [Click("RefreshAdsBtn")]
        void WatchAd() => AdsAdapter.Watch(AdPoint, () =>
        {
            // Takes no diamonds and no free turn, as the ad was the payment.
            if (RenewItems())
                Refresh();
        });

        /// <summary>Brings other items, if it can. Without orders there is nothing else to offer, and nothing to pay.</summary>
        static bool RenewItems()
        {
            // A missing manager counts as a failed renewal and gives the same tip.
            if (Sales?.RefreshFlashItems() != true)
            {
                Windows.Tip("UIShop_NothingElse");
                return false;
            }
            GameAudioManager.PlaySound("sound_buy");
            UIMergeTop.Current?.RefreshAllUsingTaskItem();
            GameApp.Instance!.SaveSoon();
            return true;
        }
    }

    sealed class FlashSalesUIItem : UIPart<UIShop>
    {
        [Child("Img")] Image icon = null!;
        [Child("Wanted")] SceneObject m_wanted = null!;
        [Child("BuyBtn")] SceneObject buyBtn = null!;
        [Child("BuyBtn/Text")] Label cost = null!;
        [Child("Left")] SceneObject m_left = null!;
        [Child("LeftCount")] Label leftText = null!;
        [Child("SoldOut")] SceneObject soldOutTrans = null!;
        FlashItem? m_item;

        /// <param name="item">Null leaves the place empty.</param>
        public void Refresh(FlashItem? item)
        {
            // Kept even when null, so that Buy can't act on an item the place showed earlier.
            m_item = item;
            SetActive(item != null);
            if (item == null)
                return;
            icon.SetSprite(MergeDataManager.Instance!.GetItemIcon(item.itemId));
            cost.Text = $"{item.price}";
            leftText.Text = string.Format(LocalizationManager.GetLocalizationStr("Shop_Left"), item.count);
            m_wanted.SetActive(IsWanted(item));
            // The button and the sold-out mark exclude each other: a count of 1 shows the button,
            // 0 the mark. A sold-out item keeps its place.
            buyBtn.SetActive(item.count > 0);
            m_left.SetActive(item.count > 0);
            soldOutTrans.SetActive(item.count < 1);
        }

        [Click("BuyBtn")]
        void Buy()
        {
            if (m_item is not { } item)
                return;
            if (!FlashSalesManager.Instance!.Buy(item))
            {
                Windows.Tip("UIShopView_NoDiamondTip");
                return;
            }
            ShowTaken(icon.Object);
            UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
            UIMergeTop.Current?.RefreshAllUsingTaskItem();
            // Draws the same item again, so that its count and the sold-out mark follow the
            // purchase.
            Refresh(item);
        }

        [Click("InfoBtn")]
        void ShowInfo()
        {
            // Needs an item: Refresh hides a place without one, so it can't be tapped. The id is
            // split because the info window wants group and level apart.
            MergeDataManager.ParseMergeId(m_item!.itemId, out int group, out int level);
            Windows.Pop<UIMergeItemInfo>(window => window.SetItem(group, level, forceShow: true, popFromGame: false));
        }
    }
}
