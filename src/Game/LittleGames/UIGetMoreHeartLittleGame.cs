/*
 * Sells or gives hearts for the running little game: for diamonds, for nothing while the price is
 * 0, or for an ad. OnPreShow sets up the buttons from the game's Heart, and the three ways meet in
 * Receive, which adds the hearts, flies the icons and closes the window. Heart is looked up again
 * with each click, so a click does nothing once the game is gone.
 */
namespace Pebblewick;

/// <summary>Offers hearts for the little game: for diamonds, for an ad, and the first ones for nothing.</summary>
public sealed class UIGetMoreHeartLittleGame : UIWindow
{
    /// <summary>So many icons fly for a refill, and for an ad.</summary>
    const int RefillIcons = 100, AdIcons = 25;

    /// <summary>The height of the window, and of the row in which an ad is offered.</summary>
    const float FullHeight = 1104, AdsHeight = 190;

    [Child("Panel")] readonly RectTransform m_panel = null!;

    [Child("BuyBtn")] readonly SceneObject btnBuy = null!;
    [Child("FreeBtn")] readonly SceneObject freeBtn = null!;
    [Child("BuyEnergyCount")] readonly Label buyEnergyCount = null!;
    [Child("BuyEnergyCost")] readonly Label buyEnergyCost = null!;
    [Child("BuyAim")] readonly Transform buyAim = null!;
    [Child("AdsBoard")] readonly SceneObject adsBoard = null!;
    [Child("AdsBtn")] readonly SceneObject btnAds = null!;
    [Child("AdsBtn_Disable")] readonly SceneObject btnAdsDisable = null!;
    [Child("AdsEnergyCount")] readonly Label adsEnergyCount = null!;
    [Child("AdsBoard/AdsAim")] readonly Transform adsAim = null!;

    /// <summary>For ads that bring more. No little game has them now.</summary>
    [Child("AdsDoubleBoard")] readonly SceneObject adsDoubleBoard = null!;

    [Child("DoubleAdsEnergyCount")] readonly Label doubleEnergyCount = null!;
    [Child("AdsDoubleBoard/AdsAim")] readonly Transform adsDoubleAim = null!;

    /// <summary>Whether there was an ad when the window opened, or why not.</summary>
    ShowResult m_adsResult;

    static LittleGameHeart? Heart => LittleGameManager.Instance?.GameCtrl?.Heart;

    protected override void OnPreShow()
    {
        if (Heart is not { } heart)
            return;
        // Kept for OnDisableAds, which tells from it why there is no ad.
        m_adsResult = heart.GetAdsResult();
        bool canWatch = m_adsResult == ShowResult.Success;
        int cost = heart.GetBuyPrice();
        // A price above 0 shows the buy button, exactly 0 the free one, so the two never show
        // together.
        btnBuy.SetActive(cost > 0);
        freeBtn.SetActive(cost == 0);
        buyEnergyCost.Text = $"{cost}";
        buyEnergyCount.Text = $"+{heart.GetBuyGetCount()}";
        adsBoard.SetActive(GameApp.Ads != null);
        // Without ads their row is hidden and the window shrinks by it, from 1104 to 914.
        m_panel.Height = GameApp.Ads != null ? FullHeight : FullHeight - AdsHeight;
        btnAds.SetActive(canWatch);
        btnAdsDisable.SetActive(!canWatch);
        adsDoubleBoard.SetActive(false);
        adsEnergyCount.Text = doubleEnergyCount.Text = $"+{heart.GetAdsHeartCount()}";
        if (canWatch)
            GameApp.Ads!.TrackLogicPoint(heart.GetAdsLogicPoint());
    }

    [Click("BuyBtn")]
    void OnBuyHeart()
    {
        if (Heart is not { } heart)
            return;
        // The price is read anew and paid first; hearts come only if the payment went through,
        // otherwise diamonds are offered.
        if (LocalUser.Current.UseDiamond(heart.GetBuyPrice(), "LittleGameHeart"))
            Refill(heart, "Buy");
        else
            ShopPopManager.OfferDiamonds();
    }

    [Click("FreeBtn")]
    void OnFreeBuyHeart()
    {
        // Checked again, as the price may have changed since the button was shown.
        if (Heart is { } heart && heart.GetBuyPrice() == 0)
            Refill(heart, "Free");
    }

    [Click("AdsBtn")]
    void OnClickAds()
    {
        if (Heart is { } heart)
            Watch(heart, heart.GetAdsLogicPoint(), adsAim, AdIcons);
    }

    [Click("AdsDoubleBtn")]
    void OnClickAdsDouble()
    {
        if (Heart is { } heart)
            Watch(heart, "AddHeartDouble", adsDoubleAim, heart.GetAdsHeartCount());
    }

    static void Watch(LittleGameHeart heart, string place, Transform from, int icons) => AdsAdapter.Watch(place, () =>
    {
        // Read before the ad is booked, so that what OnWatchAds changes cannot alter the hearts
        // for this ad.
        int count = heart.GetAdsHeartCount();
        heart.OnWatchAds();
        Receive(heart, count, "Ads", from, icons);
    });

    [Click("AdsBtn_Disable"), Click("AdsDoubleBtn_Disable")]
    void OnDisableAds() => Windows.Tip(m_adsResult == ShowResult.AdsNotFill ? "UIMergeItemBar_NoAds" : "UIGetMoreHeart_AdUseUp");

    void Refill(LittleGameHeart heart, string source)
    {
        // The same order as with ads: count and hearts first, then the booking, which may change
        // what the next refill gives.
        Receive(heart, heart.GetBuyGetCount(), source, buyAim, RefillIcons);
        heart.OnBuyHeart();
    }

    static void Receive(LittleGameHeart heart, int count, string source, Transform from, int icons)
    {
        heart.AddHeart(count, source, refresh: false);
        Windows.Get<UIResPanel>().PlayCollectEffect(from, MergeReward.RewardType.LittleGameHeart, icons);
        // If another window has taken its place by then, ClosePop would close that one.
        if (Windows.CurrentPop is UIGetMoreHeartLittleGame)   // an ad takes a while
            Windows.ClosePop();
    }

    [Click("ButtonClose"), Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
