/*
 * Common base for windows that sell an offer with a free part behind it. A derived class supplies
 * the Offer, and OnPreShow draws it by IsTaken: before the purchase the buy button and the lock
 * show, afterwards the grey button takes over and the lock goes. OnUpdate keeps the countdown and
 * the buy button current.
 */
namespace Pebblewick;

/// <summary>What an offer of a little game holds, and below it what comes for nothing to those who took it.</summary>
public abstract class UILittleGameOffer : UIWindow
{
    [Child] readonly PurchaseButton m_buttonBuy = null!;
    [Child] readonly SceneObject m_buttonGrey = null!;
    [Child] readonly Label m_textPriceGrey = null!;
    [Child] readonly Button m_buttonFree = null!;
    [Child] readonly SceneObject m_imageLocked = null!;
    [Child] readonly Label m_textCountdown = null!;
    [Child("PanelBuy/Item_{1..3}")] readonly UIRewardItemModule[] m_buyRewards = null!;
    [Child("PanelFree/Item_{1..3}")] readonly UIRewardItemModule[] m_freeRewards = null!;

    protected static LittleGameCtrl? Game => LittleGameManager.Instance?.GameCtrl;

    /// <summary>Null without a game.</summary>
    protected abstract LittleGameOffer? Offer { get; }

    protected override void OnPreShow()
    {
        if (Offer is not { } offer)
            return;
        m_buttonBuy.Refresh(offer.Code);
        m_buttonBuy.SetActive(!offer.IsTaken);
        m_buttonGrey.SetActive(offer.IsTaken);
        // The grey button shows the price if the store knows one for this code, and otherwise says
        // that it was claimed.
        m_textPriceGrey.Text = GamePurchase.HasPrice(offer.Code) ? GamePurchase.GetStorePurchaseString(offer.Code) : LocalizationManager.GetLocalizationStr("UI_Btn_Claimed");
        m_buttonFree.Look(offer.IsTaken);
        m_imageLocked.SetActive(!offer.IsTaken);
        UIRewardItemModule.ShowRewards(m_buyRewards, offer.Rewards);
        UIRewardItemModule.ShowRewards(m_freeRewards, offer.FreeRewards);
    }

    protected override void OnUpdate()
    {
        // If the game ends while the window is open, the last countdown stays, but the button is
        // still updated.
        if (Game is { } game)
            m_textCountdown.Text = game.GetCountdownStr();
        m_buttonBuy.Update();
    }

    [Click("m_buttonBuy")]
    void OnClickBuy() => Offer?.Take();

    [Click("m_buttonGrey")]
    static void OnClickTaken() => Windows.Tip("UI_CollectItemGift_HasBuy");

    [Click("m_buttonFree")]
    void OnClickFree()
    {
        // The pattern also fails on a null offer, so a missing game gets the same tip as an offer
        // not yet bought. Once the free part is taken, the button just closes the window.
        if (Offer is not { IsTaken: true } offer)
            Windows.Tip("UI_CollectItemGift_NotBuy");
        else if (offer.IsFreeTaken)
            OnBackKey();
        else
            offer.TakeFree();
    }

    [Click("m_buttonClose"), Click("m_buttonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
