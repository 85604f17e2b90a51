namespace Pebblewick;

/// <summary>A package for beginners.</summary>
public sealed class UINoviceGift : UIOffer
{
    static ShopSettingData.PackageItem Package => ShopSettingData.Instance.noviceGiftItem;

    protected override IReadOnlyList<MergeReward> Rewards => Package.contents.mergeRewards;
    protected override int PurchaseId => Package.purchaseCode;

    protected override void Buy() => GamePurchase.Buy(PurchaseId, () =>
    {
        string count = "BuyCount" + Package.localizationKey;
        DB.SetInt(count, DB.GetInt(count) + 1);
        GameRewardManager.Instance!.NeedPlayFlyEffect(false);
        GamePurchase.Give(Rewards, "Payment:NoviceGift");
    });
}
