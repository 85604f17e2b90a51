namespace Pebblewick;

/// <summary>Has one generous offer for new players. It stays until it is taken, also when its clock has run out.</summary>
public static class StartGiftManager
{
    const string ClosedKey = "StartGiftClosed", EndKey = "StartGiftInTime", PoppedFlag = "StartGiftPop";

    static StartGiftSettingData Config => StartGiftSettingData.Instance;

    /// <summary>The gift was taken. The offers of the week take its place.</summary>
    public static bool Closed { get => DB.GetBool(ClosedKey); private set => DB.SetBool(ClosedKey, value); }

    /// <summary>The gift's window was open today.</summary>
    public static bool PopedToday => PerDayLogicManager.IsTodayExcuted(PoppedFlag);

    /// <summary>Whether it waits for the player, who may have taken something else today.</summary>
    public static bool IsActive() => !Closed && LocalUser.Current.MergeLevel >= Config.openLevel;

    public static bool CanBuy() => IsActive() && GamePurchase.CanBuy(Config.purchaseId);

    public static void OnPopTipWindow() => PerDayLogicManager.SetTodayExcute(PoppedFlag);

    /// <summary>Starts its clock, once.</summary>
    public static void StartCountDown()
    {
        if (IsActive() && !DB.HasKey(EndKey))
            DB.SetLong(EndKey, GameApp.WaitTime.AddSeconds(Config.duration).Ticks);
    }

    public static string GetTimeStr() => new TimeSpan(DB.GetLong(EndKey) - GameApp.WaitTime.Ticks).GetCountdownStr();

    public static void Buy()
    {
        if (!IsActive())
            return;
        GamePurchase.Buy(Config.purchaseId, GamePurchase.Describe(Config.rewards.mergeRewards), static () =>
        {
            Closed = true;
            WeeklyGiftManager.OnPopTipWindow();   // one offer is enough for a day
            GamePurchase.Give(Config.rewards.mergeRewards, "Payment:StarterGift");
        });
    }

    /// <summary>Opens the gift, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool TryOpen(bool popSub)
    {
        if (!CanBuy())
            return false;
        Windows.Pop<UIStarterGift>(popSub);
        return true;
    }
}
