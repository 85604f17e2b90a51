namespace Pebblewick;

/// <summary>
/// Opens the offer of the moment when the player lacks something. Each time it is the turn of the next one, so that he doesn't see
/// the same again and again.
/// </summary>
public static class ShopPopManager
{
    public enum PopPriority { StarterGift, NoviceGift, EnergyGift, BattlePass, WeeklyGift, PiggyBank, EndLessGift, Shop }

    /// <summary>On which days of the player's life with the game the offers change.</summary>
    const int FirstLongDay = 3, LastEndLessDay = 4;

    static readonly Dictionary<PopPriority, Func<bool, bool>> s_offers = [];

    /// <summary>Whose turn comes next; every offer has one, available or not.</summary>
    static readonly Queue<PopPriority> m_popPrioritys = [];

    /// <summary>Lets the shop, or a live feature, take part.</summary>
    /// <param name="open">
    /// Opens its window, over the one that is open now if it is told so, and says whether it did: an offer that can't be bought now
    /// doesn't open.
    /// </param>
    public static void SetOffer(PopPriority offer, Func<bool, bool> open) => s_offers[offer] = open;

    /// <param name="popSub">Comes back to the window that is open now.</param>
    /// <param name="skipShop">Doesn't fall back to the shop.</param>
    /// <returns>Whether an offer opened; the shop is none.</returns>
    public static bool PopWindow(bool popSub, bool skipShop)
    {
        if (LittleMergeLogic.Instance is { IsPlaying: true } game)
            return game.PopGift(popSub) || PopOffer(PopPriority.Shop, popSub);
        if (m_popPrioritys.Count == 0)
            GetPopPriorities().ForEach(m_popPrioritys.Enqueue);
        while (m_popPrioritys.TryDequeue(out PopPriority next))
        {
            if (PopOffer(next, popSub))
                return true;
        }
        if (!skipShop)
            PopOffer(PopPriority.Shop, popSub);
        return false;
    }

    /// <summary>Whoever has too few diamonds sees an offer or the shop, or else at least why nothing happens.</summary>
    public static void OfferDiamonds()
    {
        UIWindowManager.UIWindow? open = Windows.CurrentPop;
        if (!PopWindow(popSub: true, skipShop: false) && Windows.CurrentPop == open)
            Windows.Tip("UI_NotEnoughDiamond");
    }

    static List<PopPriority> GetPopPriorities() => GameApp.LT < FirstLongDay
        ? [PopPriority.StarterGift, PopPriority.WeeklyGift, PopPriority.EnergyGift, PopPriority.EndLessGift]
        : [PopPriority.StarterGift, PopPriority.NoviceGift, PopPriority.WeeklyGift, PopPriority.EnergyGift, PopPriority.PiggyBank, PopPriority.EndLessGift];

    /// <summary>Opens one certain offer if it can be bought now.</summary>
    public static bool PopOffer(PopPriority offer, bool popSub) =>
        (offer != PopPriority.EndLessGift || GameApp.LT <= LastEndLessDay)
        && s_offers.TryGetValue(offer, out Func<bool, bool>? open)
        && open(popSub);
}
