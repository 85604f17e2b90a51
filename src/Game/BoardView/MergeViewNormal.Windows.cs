/*
 * Opens the windows for what the board asks, offers and sells; the answers come back through the
 * callbacks that are passed in.
 */
namespace Pebblewick;

/// <summary>Windows for what the board asks and offers.</summary>
partial class MergeViewNormal
{
    public override void AskToMerge(Action yes, Action no) => Windows.Get<UIMessageBox>()
        .SetTitle("")
        .SetTips(LocalizationManager.GetLocalizationStr("UI_TaskItemTip"))
        .SetLeftButton(no)
        .SetRightButton(yes)
        .ShowMessage();

    public override void AskToRaise(int cardId, int mergeId, Action yes) => UIUniversalCard.Open(cardId, mergeId, yes);

    public override void OfferEnergy()
    {
        // A price of 0 can be paid without any diamonds. If the player can't pay but an ad can be
        // opened, the window opens with endsWithAd true; if neither holds, a shop pop-up is tried
        // first.
        bool canPay = LocalUser.Current.Diamond >= HeartConfig.Instance.leastDiamonds || HeartManager.GetBuyPrice() == 0;
        if (canPay || ExemptAdsManager.IsOpenAble())
            UIGetMoreHeart.Open(endsWithAd: !canPay);
        else if (!ShopPopManager.PopWindow(popSub: true, skipShop: false) && Windows.CurrentPop == null)
            UIGetMoreHeart.Open();   // it tells at least when there is more
    }

    public override void OfferRefill() => UIGetMoreHeart.Open();
    public override void ShowStore() => Windows.Pop<UIContainerStore>();
}
