namespace Pebblewick;

/// <summary>Shows an offer: what it holds, what it costs and how long it stays.</summary>
public abstract class UIOffer : UIWindow
{
    [Child("Items")] SceneObject m_items = null!;
    [Child("BuyBtn")] PurchaseButton m_buyBtn = null!;

    /// <summary>Tells how long the offer stays, if it goes by itself.</summary>
    [Child("Time")] SceneObject m_time = null!;
    [Child("TimeText")] Label m_timeText = null!;

    /// <summary>How often it can still be taken today.</summary>
    [Child("AvailableText")] Label m_availableText = null!;

    /// <summary>The discount, and the price without it.</summary>
    [Child("Tag")] SceneObject m_tag = null!;
    [Child("DiscountText")] Label m_discount = null!;
    [Child("TextFake")] Label m_fullPrice = null!;

    readonly List<UIRewardItemModule> m_cells = [];
    (int Left, int Limit) m_shownAvailable;

    protected abstract IReadOnlyList<MergeReward> Rewards { get; }
    protected abstract int PurchaseId { get; }

    /// <summary>The part of the full price that it costs; 1 shows no discount.</summary>
    protected virtual float DiscountPercent => 1;

    /// <summary>Blank: it doesn't go by itself.</summary>
    protected virtual string TimeLeft => "";

    /// <summary>How often it can still be taken today, and how often in all; 0 for an offer without a limit.</summary>
    protected virtual (int Left, int Limit) Available => default;

    protected override void OnCreate() => m_items.All(m_cells);

    protected override void OnPreShow()
    {
        UIRewardItemModule.ShowRewards(m_cells, Rewards);
        m_buyBtn.Refresh(PurchaseId);
        bool isCheaper = DiscountPercent < 1 && GamePurchase.HasPrice(PurchaseId);
        m_tag.SetActive(isCheaper);
        m_fullPrice.SetActive(isCheaper);
        if (isCheaper)
        {
            m_discount.Text = $"{MathF.Ceiling((1 - DiscountPercent) * 100)}%";
            m_fullPrice.Text = GamePurchase.GetStoreBeforeDiscountString(PurchaseId, DiscountPercent);
        }
        ShowAvailable();
        ShowTime();
    }

    protected override void OnUpdate()
    {
        if (m_shownAvailable != Available)   // a new day brings it back
            ShowAvailable();
        ShowTime();
        m_buyBtn.Update();
    }

    void ShowAvailable()
    {
        (int left, int limit) = m_shownAvailable = Available;
        m_availableText.SetActive(limit > 0);
        m_availableText.Text = string.Format(LocalizationManager.GetLocalizationStr("UIEnergyGift_Available"), $"{left}/{limit}");
    }

    void ShowTime()
    {
        m_timeText.Text = TimeLeft;
        m_time.SetActive(m_timeText.Text.Length > 0);
    }

    [Click("BuyBtn")]
    protected abstract void Buy();

    [Click("ButtonClose"), Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
