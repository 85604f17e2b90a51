namespace Pebblewick;

/// <summary>Offers energy for diamonds, for an ad, or for a little patience.</summary>
public sealed partial class UIGetMoreHeart : UIWindow
{
    /// <summary>With less energy than this, an offer with some in it is worth a look.</summary>
    const int FewHearts = 2;

    [Child("Panel")] RectTransform m_panel = null!;
    [Child("Board")] HeartBoard m_board = null!;
    [Child("TextTitle")] Label m_title = null!;
    [Child("Next")] SceneObject m_next = null!;
    [Child("TextNextTime")] Label m_nextTime = null!;

    /// <summary>Whether there was an ad when the window opened, or why not.</summary>
    ShowResult m_adsResult;

    /// <summary>An ad follows when the player leaves without energy.</summary>
    bool m_endsWithAd;

    /// <summary>The offer of the pass below the window; null until there was one.</summary>
    SceneObject? battlePassBoard;

    /// <param name="endsWithAd">Shows an ad when the player leaves without energy.</param>
    public static void Open(bool endsWithAd = false) => Windows.Pop<UIGetMoreHeart>(window => window.m_endsWithAd = endsWithAd);

    /// <summary>Where the buttons of a refill are, for tutorials.</summary>
    public const string Refill = "BoardBuy";

    protected override void OnPreShow()
    {
        m_adsResult = HeartManager.GetAdsResult();
        m_board.Refresh(HeartManager.GetBuyPrice());
        m_title.Text = LocalizationManager.GetLocalizationStr(HeartManager.heartCount > 0 ? "UIGetMoreHeart_More" : "UIGetMoreHeart_Title");
        if (HeartManager.heartCount == 0)
            AnalyticsManager.LogEvent<AnalyticsGA>("Heart:UseUp");
        ShowNextTime();
        ShowPass();
    }

    protected override void OnUpdate() => ShowNextTime();

    /// <summary>Makes the next refill cost nothing, while the window is open.</summary>
    public void SetFreeChance() => m_board.Refresh(cost: 0);

    /// <summary>Reminds of the better ticket as long as it can be had.</summary>
    void ShowPass()
    {
        bool isForSale = BattlePassManager.IsActive() && BattlePassManager.Instance is { IsSuperVip: false };
        if (isForSale && battlePassBoard == null && GameBundleManager.HasLoaded("ui/ui_battlepass"))   // it may still be on its way
            battlePassBoard = MakePassBoard();
        battlePassBoard?.SetActive(isForSale);
    }

    SceneObject? MakePassBoard()
    {
        if (GameApp.Instance!.CurentState!.Pool.CreateTemplate("BattlePassGetMoreHeartItem", transform, SceneObjectPool.CacheLevel.NoRelease) is not { } board)
            return null;
        AddClickEvent(board.Find("BuyBtn")!.Get<Button>(), static () =>
        {
            if (BattlePassManager.Instance is { IsPaidUser: true })
                Windows.PopSub<UIBattlePassUpgrade>();
            else
                Windows.PopSub<UIBattlePassSuperTicket>();
        });
        if (Array.Find(BattlePassSettingData.Instance.superRewards, static reward => reward.type == MergeReward.RewardType.Heart) is { } energy)
            board.Find("TextHeart")!.Get<Label>()!.Text = energy.GetCountStr();
        return board;
    }

    void ShowNextTime()
    {
        m_next.SetActive(!HeartManager.IsFullHeart() && !HeartManager.HasInfiniteEnergy());
        if (m_next.ActiveSelf)
            m_nextTime.Text = HeartManager.GetHeartTimeStr();
    }

    [Click("ButtonClose"), Click("UnderBtn")]
    protected override void OnBackKey()
    {
        if (m_endsWithAd)
        {
            Close();
            ExemptAdsManager.TryShowInsert(ExemptAdsConfig.InsertAdsPoint.CloseHeartUI);
            return;
        }
        bool hasOffer = HeartManager.heartCount < FewHearts
            ? ShopPopManager.PopOffer(ShopPopManager.PopPriority.StarterGift, popSub: false) || ShopPopManager.PopOffer(ShopPopManager.PopPriority.EnergyGift, popSub: false)
            : ShopPopManager.PopWindow(popSub: false, skipShop: true);
        if (!hasOffer)
            Close();
    }

    /// <summary>Closes this window only. An ad may end when another one is open already, which stays.</summary>
    void Close()
    {
        if (Windows.CurrentPop == this)
            Windows.ClosePop();
    }
}
