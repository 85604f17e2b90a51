using static Pebblewick.PurchaseSetting;

namespace Pebblewick;

/// <summary>
/// Takes no money. So that what it hands out keeps its worth, each product needs some days until it is there again: one for the cheapest, a
/// month for the dearest. There is always something to take, and something to look forward to.
/// </summary>
public sealed class GiftStore : StoreAdapter
{
    const int LongestWait = 30;

    public override string GetPriceText(PurchaseItem item) => DaysUntil(item) switch
    {
        0 => LocalizationManager.GetLocalizationStr("UI_Btn_Free"),
        1 => LocalizationManager.GetLocalizationStr("UI_Btn_Tomorrow"),
        int days => string.Format(LocalizationManager.GetLocalizationStr("UI_Btn_InDays"), days),
    };

    public override int DaysUntil(PurchaseItem item) => PerDayLogicManager.DaysLeft(Flag(item));

    public override void Buy(PurchaseItem item, Action onBought)
    {
        int days = DaysUntil(item);
        if (days > 0)
        {
            Windows.Refuse(days == 1
                ? LocalizationManager.GetLocalizationStr("UIShop_TakenToday")
                : string.Format(LocalizationManager.GetLocalizationStr("UIShop_TakenForDays"), days));
            return;
        }
        PerDayLogicManager.SetExecuted(Flag(item), WaitFor(item));
        onBought();
    }

    static string Flag(PurchaseItem item) => $"Gift{item.code}";

    static int WaitFor(PurchaseItem item)
    {
        (float least, float most) = PriceRange;
        return 1 + (int)MathF.Round((LongestWait - 1) * (item.price - least) / Math.Max(most - least, float.Epsilon));
    }
}
