using System.Globalization;
using System.Text.RegularExpressions;
using static Pebblewick.PurchaseSetting;

namespace Pebblewick;

/// <summary>Takes offers and says what they cost. All products come through <see cref="Buy"/>.</summary>
public static partial class GamePurchase
{
    /// <summary>The store. One that takes money would stand here.</summary>
    public static StoreAdapter Store { get; set; } = new GiftStore();

    /// <summary>Whether the player can have the product now; the store may have handed it out already.</summary>
    public static bool CanBuy(int purchaseCode) => DaysUntil(purchaseCode) == 0;

    /// <summary>In how many days the player can have the product: 0 for now, and without end for one that the catalogue lacks.</summary>
    public static int DaysUntil(int purchaseCode) => GetPurchaseItem(purchaseCode) is { } item ? Store.DaysUntil(item) : int.MaxValue;

    /// <summary>Answers the tap on any button that takes an offer. Why nothing comes is told to the player.</summary>
    /// <param name="contents">What he gets, in his language.</param>
    /// <param name="grant">
    /// Gives the product, once, and shows it. The game is saved right after, so that neither the product nor that it was taken can be lost alone.
    /// </param>
    public static void Buy(int purchaseCode, string contents, Action grant)
    {
        if (GetPurchaseItem(purchaseCode) is not { } item)
        {
            GameDebug.LogError(nameof(GamePurchase), $"The catalogue has no product {purchaseCode}.");
            Windows.Tip("UIShop_NoProduct");
            return;
        }
        if (Store.GetQuestion(item, contents) is { Length: > 0 } question)
            Ask(question, Take);
        else
            Take();

        void Take() => Store.Buy(item, () =>
        {
            grant();
            HudManager.Instance?.RefreshData();
            GameApp.Instance!.SaveGame(syncToCloud: true);
        });
    }

    /// <summary>An offer whose window has gone while the question stood, as at midnight, is over.</summary>
    static void Ask(string question, Action yes)
    {
        UIWindowManager.UIWindow? offer = Windows.CurrentPop;
        Windows.Get<UIMessageBox>().SetTitle("").SetTips(question).SetLeftButton(null).SetRightButton(() =>
        {
            if (Windows.CurrentPop == offer)
                yes();
            else
                Windows.Tip("UIShop_NoProduct");
        }, LocalizationManager.GetLocalizationStr("UI_Btn_Claim")).ShowMessage();
    }

    /// <summary>What the button of an offer says.</summary>
    public static string GetStorePurchaseString(int purchaseCode)
    {
        if (GetPurchaseItem(purchaseCode) is not { } item)
            return "not found";
        string text = Store.GetPriceText(item);
        return string.IsNullOrWhiteSpace(text) ? item.priceStr : text;
    }

    /// <summary>Whether it costs something. Only then it makes sense to show a discount.</summary>
    public static bool HasPrice(int purchaseCode) => CanBuy(purchaseCode) && Numbers().IsMatch(GetStorePurchaseString(purchaseCode));

    /// <summary>The price that is crossed out.</summary>
    /// <param name="discount">The part of it that the offer costs.</param>
    public static string GetStoreBeforeDiscountString(int purchaseCode, float discount) =>
        BeforeDiscount(GetStorePurchaseString(purchaseCode), GetPurchaseItem(purchaseCode)?.price ?? 0, discount);

    /// <summary>The price that is crossed out, for an offer at half of it.</summary>
    public static string GetStoreBeforeDiscountString(int purchaseCode) => GetStoreBeforeDiscountString(purchaseCode, .5f);

    /// <summary>Keeps the currency where it stands, and ends with .99 as prices do.</summary>
    /// <param name="price">Stands in when the label has no number, or one with a comma.</param>
    internal static string BeforeDiscount(string label, float price, float discount)
    {
        string digits = string.Concat(Numbers().Matches(label).Select(static match => match.Value)), grouped = FormatMoney(digits);
        string shown = label.Contains(grouped, StringComparison.Ordinal) ? grouped : digits;
        if (!(discount > 0) || !label.Contains(shown, StringComparison.Ordinal) || !decimal.TryParse(digits, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out decimal now))
            return (discount > 0 ? price / discount : price).ToString("F2", CultureInfo.InvariantCulture);
        string before = (MathF.Truncate((float)Math.Ceiling(now) / discount) - .01f).ToString("G7", CultureInfo.InvariantCulture);
        return label.Replace(shown, shown == grouped ? FormatMoney(before) : before);
    }

    /// <summary>Groups the digits before the point by three.</summary>
    public static string FormatMoney(string money)
    {
        string sign = money.Contains('-') ? "-" : "";
        string number = money[sign.Length..];
        int point = number.IndexOf('.');
        string whole = point < 0 ? number : number[..point], fraction = number[whole.Length..];
        for (int i = whole.Length - 3; i > 0; i -= 3)
            whole = whole.Insert(i, ",");
        return sign + whole + fraction;
    }

    [GeneratedRegex(@"\d+\.?\d*")]
    private static partial Regex Numbers();
}
