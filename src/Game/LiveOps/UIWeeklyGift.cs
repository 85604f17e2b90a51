using static Pebblewick.WeeklyGiftSettingData;

namespace Pebblewick;

/// <summary>The offer of today. Each kind has a window, which looks its own way and does the same.</summary>
public abstract class UIWeeklyGift : UIOffer
{
    static WeeklyGiftManager Manager => WeeklyGiftManager.Instance!;
    static WeeklyGiftItem Gift => Manager.currentGift!;

    protected override IReadOnlyList<MergeReward> Rewards => Gift.rewards.mergeRewards;
    protected override int PurchaseId => Gift.purchaseId;
    protected override float DiscountPercent => Gift.showDiscount ? Gift.discountPercent : 1;
    protected override (int Left, int Limit) Available => (1, 1);
    protected override string TimeLeft => GamePurchase.TimeOfDayLeft();

    protected override void OnPreShow()
    {
        WeeklyGiftManager.OnPopTipWindow();
        base.OnPreShow();
    }

    protected override void Buy() => Manager.Buy();
}
