/*
 * Supplies UIOffer with the rewards, purchase id, discount and remaining time of the energy gift,
 * and passes the purchase to EnergyGiftManager.
 */
namespace Pebblewick;

/// <summary>Energy for today.</summary>
public sealed class UIEnergyGift : UIOffer
{
    static EnergyGiftSettingData Config => EnergyGiftSettingData.Instance;

    protected override IReadOnlyList<MergeReward> Rewards => Config.rewards;
    protected override int PurchaseId => Config.purchaseId;
    protected override float DiscountPercent => Config.showDiscount ? Config.discountPercent : 1;
    /// <summary>
    /// With a daily limit of 3 and 1 bought, this gives (2, 3).
    /// </summary>
    protected override (int Left, int Limit) Available => (Config.perdayLimit - EnergyGiftManager.BuyCount, Config.perdayLimit);
    protected override string TimeLeft => GamePurchase.TimeOfDayLeft();

    protected override void Buy() => EnergyGiftManager.Buy();
}
