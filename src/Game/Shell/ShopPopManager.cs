namespace Pebblewick;

/// <summary>Opens the offer of the moment. There are none yet.</summary>
public static class ShopPopManager
{
    /// <param name="popSub">Comes back to the window that is open now.</param>
    /// <param name="skipShop">Doesn't fall back to the shop.</param>
    /// <returns>Whether an offer opened.</returns>
    public static bool PopWindow(bool popSub, bool skipShop) => false;
}
