namespace Pebblewick;

/// <summary>A package for beginners.</summary>
public sealed class UINoviceGift : UIOffer
{
    static ShopSettingData.PackageItem Package => ShopSettingData.Instance.noviceGiftItem;

    protected override IReadOnlyList<MergeReward> Rewards => Package.contents.mergeRewards;
    protected override int PurchaseId => Package.purchaseCode;

    protected override void Buy() => GamePurchase.Buy(PurchaseId, () =>
    {
        Package.CountBuy();
        GameRewardManager.Instance!.NeedPlayFlyEffect(false);
        GamePurchase.Give(Rewards, "Payment:NoviceGift");
    });
}
