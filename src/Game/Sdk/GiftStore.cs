using static Pebblewick.PurchaseSetting;

namespace Pebblewick;

/// <summary>
/// Takes no money. It gives one product a day, whichever the player chooses. So there is always something to take and something to look forward
/// to, and what it hands out keeps its worth.
/// </summary>
public sealed class GiftStore : StoreAdapter
{
    const string TakenFlag = "GiftOfTheDay";

    public override string Terms => LocalizationManager.GetLocalizationStr("UIShop_OneADay");

    public override string GetPriceText(PurchaseItem item) => LocalizationManager.GetLocalizationStr(DaysUntil(item) == 0 ? "UI_Btn_Free" : "UI_Btn_Tomorrow");

    public override int DaysUntil(PurchaseItem item) => PerDayLogicManager.IsTodayExcuted(TakenFlag) ? 1 : 0;

    public override string GetQuestion(PurchaseItem item, string contents) =>
        DaysUntil(item) > 0 ? "" : string.Format(LocalizationManager.GetLocalizationStr("UIShop_AskToday"), contents);

    public override void Buy(PurchaseItem item, Action onBought)
    {
        if (DaysUntil(item) > 0)
        {
            Windows.Tip("UIShop_TakenToday");
            return;
        }
        PerDayLogicManager.SetTodayExcute(TakenFlag);
        onBought();
    }
}
