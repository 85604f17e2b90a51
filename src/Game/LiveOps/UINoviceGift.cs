/*
 * Sells one package from the shop settings through the window of UIOffer, which draws the rewards
 * and the button from the two properties overridden here. TryOpen pops it only while both the
 * package's limit and GamePurchase allow a purchase.
 */
namespace Pebblewick;

/// <summary>A package for beginners.</summary>
public sealed class UINoviceGift : UIOffer
{
    static ShopSettingData.PackageItem Package => ShopSettingData.Instance.noviceGiftItem;

    protected override IReadOnlyList<MergeReward> Rewards => Package.contents.mergeRewards;
    protected override int PurchaseId => Package.purchaseCode;

    /// <summary>Whether beginners still get it.</summary>
    public static bool CanBuy() => !Package.LimitCheck() && GamePurchase.CanBuy(Package.purchaseCode);

    /// <summary>Opens the gift, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool TryOpen(bool popSub)
    {
        // False tells the caller that no window was popped.
        if (!CanBuy())
            return false;
        Windows.Pop<UINoviceGift>(popSub);
        return true;
    }

    protected override void Buy() => GamePurchase.Buy(PurchaseId, GamePurchase.Describe(Rewards), () =>
    {
        Package.CountBuy();
        GameRewardManager.Instance!.NeedPlayFlyEffect(false);
        GamePurchase.Give(Rewards, "Payment:NoviceGift");
    });
}
