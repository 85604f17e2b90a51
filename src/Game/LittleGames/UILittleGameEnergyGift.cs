namespace Pebblewick;

/// <summary>The offer of hearts of a little game. Whoever takes it gets more for nothing.</summary>
public sealed class UILittleGameEnergyGift : UIWindow
{
    [Child] readonly PurchaseButton m_buttonBuy = null!;
    [Child] readonly SceneObject m_imageLocked = null!;
    [Child] readonly Label m_textCountdown = null!;
    [Child("PanelBuy/Item_{1..2}")] readonly UIRewardItemModule[] m_buyRewards = null!;
    [Child("PanelFree/Item_{1..2}")] readonly UIRewardItemModule[] m_freeRewards = null!;

    static LittleGameCtrl? Game => LittleGameManager.Instance?.GameCtrl;

    protected override void OnPreShow()
    {
        if (Game is not { } game)
            return;
        LittleGameSettingData table = LittleGameSettingData.Instance;
        m_buttonBuy.Refresh(table.energyGiftCode);
        m_buttonBuy.SetActive(!game.HasBuyEnergyGift);
        m_imageLocked.SetActive(!game.HasBuyEnergyGift);
        UIRewardItemModule.ShowRewards(m_buyRewards, table.energyBuyRewards);
        UIRewardItemModule.ShowRewards(m_freeRewards, table.energyFreeRewards);
    }

    protected override void OnUpdate()
    {
        if (Game is { } game)
            m_textCountdown.Text = game.GetCountdownStr();
    }

    [Click("m_buttonBuy")]
    static void OnClickBuy() => Game?.BuyEnergyGift();

    [Click("m_buttonFree")]
    void OnClickFree()
    {
        if (Game is not { HasBuyEnergyGift: true } game)
            Windows.Tip("UI_CollectItemGift_NotBuy");
        else if (game.HasClaimFreeEnergyGift)
            OnBackKey();
        else
            game.ClaimFreeEnergyGift();
    }

    [Click("m_buttonClose"), Click("m_buttonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
