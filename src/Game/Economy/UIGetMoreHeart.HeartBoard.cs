namespace Pebblewick;

partial class UIGetMoreHeart
{
    /// <summary>The ways to more energy, and what each of them brings.</summary>
    sealed class HeartBoard
    {
        /// <summary>So many icons fly for a refill, and for the first ad.</summary>
        const int RefillIcons = 100, AdIcons = 25;

        readonly UIGetMoreHeart UI;
        readonly SceneObject btnBuy, freeBtn, adsBoard, adsDoubleBoard;
        readonly Label buyEnergyCount, buyEnergyCost;
        readonly Transform buyAim;

        public HeartBoard(UIGetMoreHeart window, SceneObject trans)
        {
            UI = window;
            btnBuy = trans.Find("BuyBtn")!;
            freeBtn = trans.Find("FreeBtn")!;
            adsBoard = trans.Find("AdsBoard")!;
            adsDoubleBoard = trans.Find("AdsDoubleBoard")!;
            buyEnergyCount = trans.Find("BuyEnergyCount")!.Get<Label>()!;
            buyEnergyCost = trans.Find("BuyEnergyCost")!.Get<Label>()!;
            buyAim = trans.Find("BuyAim")!.Transform;
            window.AddClickEvent("BuyBtn", OnBuyHeart);
            window.AddClickEvent("FreeBtn", OnFreeBuyHeart);
            window.AddClickEvent("AdsBtn", () => OnWatchAds("AddHeart", plus: false));
            window.AddClickEvent("AdsDoubleBtn", () => OnWatchAds("AddHeartDouble", plus: true));
            window.AddClickEvent("AdsBtn_Disable", OnDisableAds);
            window.AddClickEvent("AdsDoubleBtn_Disable", OnDisableAds);
        }

        /// <param name="cost">In diamonds.</param>
        public void Refresh(int cost)
        {
            btnBuy.SetActive(cost > 0);
            freeBtn.SetActive(cost == 0);
            buyEnergyCost.Text = $"{cost}";
            buyEnergyCount.Text = $"+{HeartManager.GetBuyGetCount()}";
            adsBoard.SetActive(!HeartManager.IsDoubleTime());
            adsDoubleBoard.SetActive(HeartManager.IsDoubleTime());
            RefreshAds(adsBoard, "AdsBtn", "AdsEnergyCount", plus: false);
            RefreshAds(adsDoubleBoard, "AdsDoubleBtn", "DoubleAdsEnergyCount", plus: true);
        }

        void RefreshAds(SceneObject board, string button, string count, bool plus)
        {
            bool canWatch = UI.m_adsResult == ShowResult.Success;
            board.Find(button)!.SetActive(canWatch);
            board.Find(button + "_Disable")!.SetActive(!canWatch);
            board.Find(count)!.Get<Label>()!.Text = $"+{HeartManager.GetAdsHeartCount(plus)}";
            if (canWatch && board.ActiveSelf)
                GameApp.Ads!.TrackLogicPoint(HeartManager.GetAdsLogicPoint());
        }

        void OnBuyHeart()
        {
            if (LocalUser.Current.UseDiamond(HeartManager.GetBuyPrice(), "Heart"))
                Refill("Diamond:Buy");
            else
                ShopPopManager.OfferDiamonds();
        }

        void OnFreeBuyHeart() => Refill("Free");

        void Refill(string source)
        {
            Receive(HeartManager.GetBuyGetCount(), source, buyAim, RefillIcons);
            HeartManager.OnBuyHeart();
        }

        void OnWatchAds(string place, bool plus) => AdsAdapter.Watch(place, () =>
        {
            int count = HeartManager.GetAdsHeartCount(plus);
            HeartManager.OnWatchAds();
            Receive(count, "Ads:", (plus ? adsDoubleBoard : adsBoard).Find("AdsAim")!.Transform, plus ? count : AdIcons);
        });

        /// <param name="icons">How many fly to the bar, which counts up when they have landed.</param>
        void Receive(int count, string source, Transform from, int icons)
        {
            HeartManager.AddHeart(count, source, refresh: false);
            UIWindowManager.Instance!.Get<UIResPanel>().PlayCollectEffect(from, MergeReward.RewardType.Heart, icons);
            UI.Close();
        }

        void OnDisableAds() => ShowTip(UI.m_adsResult == ShowResult.AdsNotFill ? "UIMergeItemBar_NoAds" : "UIGetMoreHeart_AdUseUp");

        static void ShowTip(string key) => UIWindowManager.Instance!.Get<UIGameTips>().ShowLocalizationTips(key);
    }
}
