/*
 * Fills the rows for refills and ads and carries out their buttons. The window calls Refresh with
 * the cost, and its m_adsResult decides whether the ad buttons can be used. Paid refills, free
 * ones and ads all end in Receive, which credits the energy, starts the icons and closes the
 * window. HeartManager is told of a refill or an ad only after its amount has been read.
 */
namespace Pebblewick;

partial class UIGetMoreHeart
{
    /// <summary>The ways to more energy, and what each of them brings.</summary>
    sealed class HeartBoard : UIPart<UIGetMoreHeart>
    {
        /// <summary>So many icons fly for a refill, and for the first ad.</summary>
        const int RefillIcons = 100, AdIcons = 25;

        /// <summary>The height of the window, and of the row in which ads are offered.</summary>
        const float FullHeight = 1104, AdsHeight = 190;

        [Child("BuyBtn")] SceneObject btnBuy = null!;
        [Child("FreeBtn")] SceneObject freeBtn = null!;
        [Child("BuyEnergyCount")] Label buyEnergyCount = null!;
        [Child("BuyEnergyCost")] Label buyEnergyCost = null!;
        [Child("BuyAim")] Transform buyAim = null!;

        [Child("AdsBoard")] SceneObject adsBoard = null!;
        [Child("AdsBtn")] SceneObject adsBtn = null!;
        [Child("AdsBtn_Disable")] SceneObject adsBtnDisable = null!;
        [Child("AdsEnergyCount")] Label adsEnergyCount = null!;
        [Child("AdsBoard/AdsAim")] Transform adsAim = null!;

        [Child("AdsDoubleBoard")] SceneObject adsDoubleBoard = null!;
        [Child("AdsDoubleBtn")] SceneObject adsDoubleBtn = null!;
        [Child("AdsDoubleBtn_Disable")] SceneObject adsDoubleBtnDisable = null!;
        [Child("DoubleAdsEnergyCount")] Label doubleAdsEnergyCount = null!;
        [Child("AdsDoubleBoard/AdsAim")] Transform adsDoubleAim = null!;

        /// <param name="cost">In diamonds.</param>
        public void Refresh(int cost)
        {
            // A cost of 0 swaps in the free button, whose click asks for no diamonds.
            // SetFreeChance relies on this by passing 0.
            btnBuy.SetActive(cost > 0);
            freeBtn.SetActive(cost == 0);
            buyEnergyCost.Text = $"{cost}";
            buyEnergyCount.Text = $"+{HeartManager.GetBuyGetCount()}";
            bool hasAds = GameApp.Ads != null;
            // Without ads the window loses their row: 1104 - 190 = 914.
            Window.m_panel.Height = hasAds ? FullHeight : FullHeight - AdsHeight;
            // IsDoubleTime picks one of the two ad rows, so they don't show together. This must
            // come before RefreshAds, which looks at whether its row is active.
            adsBoard.SetActive(hasAds && !HeartManager.IsDoubleTime());
            adsDoubleBoard.SetActive(hasAds && HeartManager.IsDoubleTime());
            RefreshAds(adsBoard, adsBtn, adsBtnDisable, adsEnergyCount, plus: false);
            RefreshAds(adsDoubleBoard, adsDoubleBtn, adsDoubleBtnDisable, doubleAdsEnergyCount, plus: true);
        }

        void RefreshAds(SceneObject board, SceneObject button, SceneObject disabled, Label count, bool plus)
        {
            // The result dates from the opening of the window, so the buttons don't follow ads
            // that come or go while it is open.
            bool canWatch = Window.m_adsResult == ShowResult.Success;
            button.SetActive(canWatch);
            disabled.SetActive(!canWatch);
            count.Text = $"{LocalizationManager.GetLocalizationStr("UIMergeItemBar_Energy")}+{HeartManager.GetAdsHeartCount(plus)}";
            // Only the row on show is tracked. It is active only when there are ads, which is why
            // Ads can't be null here.
            if (canWatch && board.ActiveSelf)
                GameApp.Ads!.TrackLogicPoint(HeartManager.GetAdsLogicPoint());
        }

        [Click("BuyBtn")]
        void OnBuyHeart()
        {
            // The price is asked for again at the click, not taken from the label. If the diamonds
            // don't suffice, nothing is credited and this window isn't closed here.
            if (LocalUser.Current.UseDiamond(HeartManager.GetBuyPrice(), "Heart"))
                Refill("Diamond:Buy");
            else
                ShopPopManager.OfferDiamonds();
        }

        [Click("FreeBtn")]
        void OnFreeBuyHeart() => Refill("Free");

        void Refill(string source)
        {
            // The amount is read before OnBuyHeart, so that it belongs to this refill and not to
            // the next.
            Receive(HeartManager.GetBuyGetCount(), source, buyAim, RefillIcons);
            HeartManager.OnBuyHeart();
        }

        [Click("AdsBtn")]
        void OnClickAds() => OnWatchAds("AddHeart", plus: false);

        [Click("AdsDoubleBtn")]
        void OnClickAdsDouble() => OnWatchAds("AddHeartDouble", plus: true);

        void OnWatchAds(string place, bool plus) => AdsAdapter.Watch(place, () =>
        {
            // Runs when Watch calls back, not at the click, and reads the amount before OnWatchAds
            // for the same reason as a refill. In the plus row as many icons fly as there is
            // energy, 60 for 60; otherwise 25, whatever the amount.
            int count = HeartManager.GetAdsHeartCount(plus);
            HeartManager.OnWatchAds();
            Receive(count, "Ads:", plus ? adsDoubleAim : adsAim, plus ? count : AdIcons);
        });

        /// <param name="icons">How many fly to the bar, which counts up when they have landed.</param>
        void Receive(int count, string source, Transform from, int icons)
        {
            // The energy is the player's before any icon flies, so the effect is only for show.
            HeartManager.AddHeart(count, source, refresh: false);
            Windows.Get<UIResPanel>().PlayCollectEffect(from, MergeReward.RewardType.Heart, icons);
            Window.Close();
        }

        /// <summary>
        /// Every result but AdsNotFill gets the text for used-up ads.
        /// </summary>
        [Click("AdsBtn_Disable"), Click("AdsDoubleBtn_Disable")]
        void OnDisableAds() => Windows.Tip(Window.m_adsResult == ShowResult.AdsNotFill ? "UIMergeItemBar_NoAds" : "UIGetMoreHeart_AdUseUp");
    }
}
