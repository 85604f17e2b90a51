using static Pebblewick.PurchaseSetting;

namespace Pebblewick;

/// <summary>Where the products of the catalogue come from, reached through <see cref="GamePurchase"/>.</summary>
public abstract class StoreAdapter
{
    /// <summary>What the shop says of all products beside them; blank: nothing.</summary>
    public virtual string Terms => "";

    /// <summary>What the button says. Blank: the store doesn't know, and the catalogue says it.</summary>
    public abstract string GetPriceText(PurchaseItem item);

    /// <summary>In how many days it can be had; 0: now.</summary>
    public abstract int DaysUntil(PurchaseItem item);

    /// <summary>What the player is asked before he takes a product; blank: nothing, since the store itself asks, or has to refuse.</summary>
    /// <param name="contents">What he gets, in his language.</param>
    public virtual string GetQuestion(PurchaseItem item, string contents) => "";

    /// <param name="onBought">Runs once, when the product belongs to the player; never if he doesn't get it.</param>
    public abstract void Buy(PurchaseItem item, Action onBought);
}
