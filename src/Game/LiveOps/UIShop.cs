namespace Pebblewick;

/// <summary>The shop: a flash sale for diamonds, gifts of the day, packages, and diamonds.</summary>
public sealed partial class UIShop : UIWindow
{
    /// <summary>So many packages are seen at first.</summary>
    const int FewPackages = 2;

    /// <summary>The room that all but the diamonds takes from side to side.</summary>
    const float OtherGoods = 1036;

    [Child("Stall")] RectTransform m_stall = null!;
    [Child("ScrollView")] ScrollView m_scroll = null!;
    [Child("Content")] LayoutElement m_goods = null!;
    [Child("FlashSales")] FlashSalesBoard flashSaleBoard = null!;
    [Child("DailyDeals")] DailyDealBoard dailyBoard = null!;
    [Child("PackageItem")] SceneObject m_packageTemplate = null!;
    [Child("MoreOffersItem")] SceneObject moreOffersItem = null!;
    [Child("DiamondGroup")] DiamondGroup diamondGroup = null!;

    readonly List<PackageRow> packageItems = [];

    /// <summary>The day of which the shop shows the gifts.</summary>
    int m_day;

    /// <summary>Opens the shop, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool Open(bool popSub)
    {
        Windows.Pop<UIShop>(popSub);
        return true;
    }

    protected override void OnCreate()
    {
        InitShopList();
        MessageCenter.AddListener(MessageName.ON_SHOP_REFRESH, Refresh);
        MessageCenter.AddListener(MessageName.ON_FLASHSALE_REFRESH, Refresh);
    }

    protected override void OnDestroy()
    {
        MessageCenter.RemoveListener(MessageName.ON_SHOP_REFRESH, Refresh);
        MessageCenter.RemoveListener(MessageName.ON_FLASHSALE_REFRESH, Refresh);
    }

    protected override void OnPreShow() => Refresh();

    void Refresh() => Refresh(extraView: false);

    /// <param name="extraView">With all packages.</param>
    void Refresh(bool extraView)
    {
        m_day = GameApp.Today;
        flashSaleBoard.Refresh();
        dailyBoard.Refresh();
        diamondGroup.Refresh();
        int shown = 0;
        foreach (PackageRow row in packageItems)
        {
            bool isShown = (extraView || shown < FewPackages) && !row.packageItem.LimitCheck();
            row.SetActive(isShown);
            if (!isShown)
                continue;
            row.Refresh();
            shown++;
        }
        moreOffersItem.SetActive(shown > 0 && !extraView && shown < packageItems.Count(static row => !row.packageItem.LimitCheck()));
    }

    /// <summary>Makes a row for each package, where the template stands.</summary>
    void InitShopList()
    {
        m_packageTemplate.SetActive(false);
        int place = m_packageTemplate.Transform.Index;
        foreach (ShopSettingData.PackageItem package in ShopSettingData.Instance.PackageItems)
        {
            PackageRow row = MakePart<PackageRow>(m_packageTemplate.Copy());
            row.Object.Transform.Index = ++place;
            row.packageItem = package;
            packageItems.Add(row);
        }
    }

    [Click("BtnMoreOffers")]
    void ShowMoreOffers() => Refresh(extraView: true);

    protected override void OnUpdate()
    {
        if (GameApp.Today != m_day)
            Refresh();
        flashSaleBoard.Update();
        dailyBoard.Update();
        FitStall();
    }

    /// <summary>Makes the stall as high as its goods need. At first there is little to buy. In a wide window it fits those beside the diamonds.</summary>
    void FitStall()
    {
        float frame = m_stall.Height - m_scroll.Object.Rect.Height, room = m_stall.Height - m_stall.SizeDelta.Y;
        bool isWide = ScreenAdaption.Instance.IsWide, hasOthers = flashSaleBoard.Object.ActiveSelf || dailyBoard.Object.ActiveSelf;
        m_goods.MinHeight = isWide ? room - frame : -1;
        m_stall.SizeDelta = isWide ? new(hasOthers ? 0 : -OtherGoods, 0) : new(0, Math.Min(0, m_scroll.Content!.Height + frame - room));
    }

    /// <summary>Scrolls back to the flash sale.</summary>
    public void SetTop() => m_scroll.Position = new(0, 1);

    /// <summary>Lets a picture of what the player got rise from its place.</summary>
    public static void ShowTaken(SceneObject icon, Action? onComplete = null)
    {
        GameAudioManager.PlaySound("sound_buy");
        Rise(icon.Copy(), onComplete);
    }

    /// <summary>A copy that was made for it rises, and is gone.</summary>
    public static void Rise(SceneObject taken, Action? onComplete) => AgileManager.Mode2("UIBattlePass_ClaimReward", taken).OnAllComplete(() =>
    {
        onComplete?.Invoke();
        taken.Destroy();
    }).Play();

    [Click("BtnClose")]
    protected override void OnBackKey()
    {
        if (StartGiftManager.PopedToday || !StartGiftManager.TryOpen(popSub: false))
            Windows.ClosePop();
    }
}
