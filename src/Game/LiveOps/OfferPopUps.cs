using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>The offers that come by themselves, each once a day, the one for new players before the live events.</summary>
public static class OfferPopUps
{
    /// <summary>Lets the offers come, for each map and each new day.</summary>
    public static void Register()
    {
        Add("PopStarterGift").SetOrder(1).SetCondition(static () => !StartGiftManager.PopedToday && StartGiftManager.CanBuy()).SetPop(static () => StartGiftManager.TryOpen(popSub: false));
        Add("PopWeeklyGift").SetCondition(WeeklyGiftManager.NeedPopWindow).SetPop(static () => WeeklyGiftManager.PopWindow(popSub: false));
        CheckPopWindow();
    }
}
