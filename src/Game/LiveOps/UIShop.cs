namespace Pebblewick;

/// <summary>The shop: a flash sale for diamonds, gifts of the day, and diamonds.</summary>
public sealed partial class UIShop : UIWindow
{
    [Child("Stall")] RectTransform m_stall = null!;
    [Child("ScrollView")] ScrollView m_scroll = null!;
    [Child("FlashSales")] FlashSalesBoard flashSaleBoard = null!;
    [Child("DailyDeals")] DailyDealBoard dailyBoard = null!;
    [Child("DiamondGroup")] DiamondGroup diamondGroup = null!;

    /// <summary>The day of which the shop shows the gifts.</summary>
    int m_day;

    float m_tallest;

    /// <summary>Opens the shop, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool Open(bool popSub)
    {
        Windows.Pop<UIShop>(popSub);
        return true;
    }

    protected override void OnCreate()
    {
        m_tallest = m_stall.Height;
        MessageCenter.AddListener(MessageName.ON_SHOP_REFRESH, Refresh);
        MessageCenter.AddListener(MessageName.ON_FLASHSALE_REFRESH, Refresh);
    }

    protected override void OnDestroy()
    {
        MessageCenter.RemoveListener(MessageName.ON_SHOP_REFRESH, Refresh);
        MessageCenter.RemoveListener(MessageName.ON_FLASHSALE_REFRESH, Refresh);
    }

    protected override void OnPreShow() => Refresh();

    void Refresh()
    {
        m_day = GameApp.Today;
        flashSaleBoard.Refresh();
        dailyBoard.Refresh();
        diamondGroup.Refresh();
    }

    protected override void OnUpdate()
    {
        if (GameApp.Today != m_day)
            Refresh();
        flashSaleBoard.Update();
        dailyBoard.Update();
        FitStall();
    }

    /// <summary>At first there is little to buy, and the stall is as small.</summary>
    void FitStall()
    {
        float frame = m_stall.Height - m_scroll.Object.Rect.Height, height = Math.Min(m_tallest, m_scroll.Content!.Height + frame);
        if (height != m_stall.Height)
            m_stall.Size = new(m_stall.Width, height);
    }

    /// <summary>Scrolls back to the flash sale.</summary>
    public void SetTop() => m_scroll.Position = new(0, 1);

    /// <summary>Whoever lacks diamonds finds them at the end.</summary>
    void ShowDiamonds()
    {
        Windows.Tip("UIShopView_NoDiamondTip");
        m_scroll.Position = default;
    }

    /// <summary>Lets a picture of what the player got rise from its place.</summary>
    public static void ShowTaken(SceneObject icon, Action? onComplete = null)
    {
        GameAudioManager.PlaySound("sound_buy");
        SceneObject taken = icon.Copy();
        AgileManager.Mode2("UIBattlePass_ClaimReward", taken).OnAllComplete(() =>
        {
            onComplete?.Invoke();
            taken.Destroy();
        }).Play();
    }

    [Click("BtnClose")]
    protected override void OnBackKey()
    {
        if (StartGiftManager.PopedToday || !StartGiftManager.TryOpen(popSub: false))
            Windows.ClosePop();
    }
}
