using static Pebblewick.PurchaseSetting;

namespace Pebblewick;

/// <summary>Takes no money, and hands out each product once a day, so that what it gives keeps its worth.</summary>
public sealed class GiftStore : StoreAdapter
{
    public override string GetPriceText(PurchaseItem item) => LocalizationManager.GetLocalizationStr(CanBuy(item) ? "UI_Btn_Free" : "UI_Btn_Tomorrow");

    public override bool CanBuy(PurchaseItem item) => !PerDayLogicManager.IsTodayExcuted(Flag(item));

    public override void Buy(PurchaseItem item, Action onBought)
    {
        if (!CanBuy(item))
        {
            Windows.Tip("UIShop_TakenToday");
            return;
        }
        PerDayLogicManager.SetTodayExcute(Flag(item));
        onBought();
    }

    static string Flag(PurchaseItem item) => $"Gift{item.code}";
}
