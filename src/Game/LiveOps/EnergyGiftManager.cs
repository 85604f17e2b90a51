namespace Pebblewick;

/// <summary>Offers energy some times a day.</summary>
public static class EnergyGiftManager
{
    const string CountKey = "EnergyGiftCount";

    static EnergyGiftSettingData Config => EnergyGiftSettingData.Instance;

    /// <summary>How often it was taken today.</summary>
    public static int BuyCount { get => DB.GetInt(CountKey); private set => DB.SetInt(CountKey, value); }

    public static bool CanBuy() => LocalUser.Current.MergeLevel >= Config.openLevel && BuyCount < Config.perdayLimit && GamePurchase.CanBuy(Config.purchaseId);

    public static void PredayLogic() => BuyCount = 0;

    public static void Buy()
    {
        if (BuyCount >= Config.perdayLimit)
            return;
        GamePurchase.Buy(Config.purchaseId, GamePurchase.Describe(Config.rewards), static () =>
        {
            BuyCount++;
            GamePurchase.Give(Config.rewards, "Payment:EnergyGift");
        });
    }

    /// <summary>Opens the gift, for <see cref="ShopPopManager.SetOffer"/>. It always takes the place of the window that is open.</summary>
    public static bool TryOpen(bool popSub)
    {
        if (!CanBuy())
            return false;
        Windows.Pop<UIEnergyGift>();
        return true;
    }
}
