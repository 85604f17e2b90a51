/*
 * Shows what the next hints cost and, while an ad is to be had, a second button with the number
 * that it gives. A purchase and a watched ad both end in Close, which brings the hint count on the
 * jigsaw table up to date. A purchase that fails opens the shop instead.
 */
namespace Pebblewick;

/// <summary>Sells hints, or gives them for an ad.</summary>
public sealed class UIGetPuzzleHelp : UIWindow
{
    [Child("m_textPrice")] Label m_textPrice = null!;
    [Child("m_textCount")] Label m_textCount = null!;
    [Child("m_buttonAds")] SceneObject m_buttonAds = null!;
    [Child("m_textFreeCount")] Label m_textFreeCount = null!;

    static JigsawPuzzleManager Manager => JigsawPuzzleManager.Instance!;

    protected override void OnPreShow()
    {
        JigsawPuzzleSettingData.HelpCost cost = Manager.GetHelpCost();
        (m_textPrice.Text, m_textCount.Text) = ($"{cost.price}", $"+{cost.count}");
        bool hasAd = Manager.CanGetAdsHelp();
        m_buttonAds.SetActive(hasAd);
        if (!hasAd)
            return;
        JigsawPuzzleManager.OfferAdsHelp();
        m_textFreeCount.Text = $"+{JigsawPuzzleManager.GetAdsHelpCount()}";
    }

    [Click("m_buttonBuy")]
    static void OnClickBuy()
    {
        if (Manager.TryBuyHelp())
            Close();
        else
            UIShop.Open(popSub: true);
    }

    [Click("m_buttonAds")]
    static void OnClickAds() => Manager.WatchAdsHelp(Close);

    static void Close()
    {
        // Another pop may be in front by now, and ClosePop must not hit that one. The count on the
        // table is refreshed either way.
        if (Windows.CurrentPop is UIGetPuzzleHelp)   // an ad takes a while
            Windows.ClosePop();
        Windows.Get<UIJigsawPuzzle>().RefreshHelp();
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
