/*
 * Feeds the starter gift's settings and remaining time to the UIOffer window it extends, and
 * leaves buying to StartGiftManager, which is also told of each showing before the base class
 * prepares the window.
 */
namespace Pebblewick;

/// <summary>The one offer for new players.</summary>
public sealed class UIStarterGift : UIOffer
{
    static StartGiftSettingData Config => StartGiftSettingData.Instance;

    protected override IReadOnlyList<MergeReward> Rewards => Config.rewards.mergeRewards;
    protected override int PurchaseId => Config.purchaseId;
    protected override float DiscountPercent => Config.discountPercent;
    protected override string TimeLeft => StartGiftManager.GetTimeStr();

    protected override void OnPreShow()
    {
        StartGiftManager.OnPopTipWindow();
        base.OnPreShow();
    }

    protected override void Buy() => StartGiftManager.Buy();
}
