namespace Pebblewick;

/// <summary>The way to the shop, and what is on sale there now and then.</summary>
partial class UIResPanel
{
    [Child("m_imageShopDot")] SceneObject m_imageShopDot = null!;
    [Child("m_textShopDot")] Label m_textShopDot = null!;
    [Child("m_transShopTip")] SceneObject m_transShopTip = null!;
    [Child("m_imageShopTipIcon")] Image m_imageShopTipIcon = null!;
    PassingTip m_shopTip = null!;

    [Click("ButtonShop")]
    void OnClickShop()
    {
        m_shopTip.Hide(withAnim: true);
        UIShop.Open(popSub: false);
    }

    void CreateShopTip()
    {
        m_shopTip = new(m_transShopTip, m_imageShopTipIcon, static () => FlashSalesSettingData.Instance.tipInterval, FindOffer);
        m_shopTip.Hide(withAnim: false);
    }

    /// <summary>The picture of something on sale; blank for none. Only who plays on the board thinks of items.</summary>
    static string FindOffer() => Windows.CurrentPop == null && GameScreens.Current == GameScreen.Board && FlashSalesManager.Instance is { } sale && sale.IsActive() ? sale.GetTipIcon() : "";

    /// <summary>Shows how many daily deals were not taken yet.</summary>
    void RefreshShopDot()
    {
        int count = DailyRewardManager.Instance?.GetDailyRewardCount() ?? 0;
        m_imageShopDot.SetActive(count > 0);
        m_textShopDot.Text = $"{count}";
        RefreshHeartDot();
    }
}
