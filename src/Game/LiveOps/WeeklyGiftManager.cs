using static Pebblewick.WeeklyGiftSettingData;

namespace Pebblewick;

/// <summary>Has an offer for each day of the week, when the one for new players was taken.</summary>
public sealed class WeeklyGiftManager
{
    /// <summary>The gifts of the week, each with its own window.</summary>
    public enum WeeklyGift { RefillGift, ScissorGift, MixGift }

    const string Bundle = "ui/ui_weeklygift", PoppedFlag = "WeeklyGiftPop", BoughtFlag = "WeeklyGiftBought";

    /// <summary>The standing box in which they come.</summary>
    const int BoxId = 3;

    int m_day;

    public WeeklyGiftManager()
    {
        Instance = this;
        RefreshCurrentGift();
    }

    public static WeeklyGiftManager? Instance { get; private set; }

    /// <summary>What is offered today. Null when the table has nothing for any day until now.</summary>
    public WeeklyGiftItem? currentGift { get; private set; }

    public static bool PopedTipWindow => PerDayLogicManager.IsTodayExcuted(PoppedFlag);
    public static bool BoughtToday => PerDayLogicManager.IsTodayExcuted(BoughtFlag);

    public static void OnPopTipWindow() => PerDayLogicManager.SetTodayExcute(PoppedFlag);

    public static bool IsActive() => Instance?.currentGift != null && StartGiftManager.Closed && ModuleSwitch.Instance.WeeklyGift.IsActive() && GameBundleManager.HasLoaded(Bundle);

    public static bool CanBuy() => IsActive() && !BoughtToday && GamePurchase.CanBuy(Instance!.currentGift!.purchaseId);

    /// <summary>The picture of the way to the offer of today.</summary>
    public static string GetIcon() => $"h_scissorgift_icon{(int)Instance!.currentGift!.type}";

    public static bool NeedPopWindow() => CanBuy() && !PopedTipWindow;

    /// <summary>Takes the first gift of the table that is open today. A day without any keeps the last one.</summary>
    public void RefreshCurrentGift()
    {
        m_day = GameApp.Today;
        currentGift = WeeklyGiftSettingData.Instance.configs.Find(static gift => gift.openDay.Contains(GameApp.CalendarTime.DayOfWeek)) ?? currentGift;
    }

    /// <summary>Midnight takes an open offer away and brings the next one.</summary>
    public void OnUpdate()
    {
        if (GameApp.Today == m_day)
            return;
        if (Windows.CurrentPop is UIWeeklyGift)
            Windows.ClosePop();
        RefreshCurrentGift();
    }

    public static void PopWindow(bool popSub)
    {
        switch (Instance?.currentGift?.type)
        {
            case WeeklyGift.RefillGift:
                Windows.Pop<UIRefillGift>(popSub);
                break;
            case WeeklyGift.ScissorGift:
                Windows.Pop<UIScissorGift>(popSub);
                break;
            case WeeklyGift.MixGift:
                Windows.Pop<UIMixGift>(popSub);
                break;
        }
    }

    public void Buy()
    {
        if (!CanBuy())
            return;
        (WeeklyGiftItem gift, int day) = (currentGift!, m_day);
        GamePurchase.Buy(gift.purchaseId, GamePurchase.Describe(gift.rewards.mergeRewards), () =>
        {
            if (GameApp.Today == day)   // a payment may last over midnight
                PerDayLogicManager.SetTodayExcute(BoughtFlag);
            GameRewardManager.Instance!.BoxType(0).BoxId(BoxId);
            GamePurchase.Give(gift.rewards.mergeRewards, $"Payment:{gift.type}");
        });
    }

    /// <summary>Opens the gift of the day, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool TryOpen(bool popSub)
    {
        if (!CanBuy())
            return false;
        PopWindow(popSub);
        return true;
    }
}
