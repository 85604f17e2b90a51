namespace Pebblewick;

/// <summary>Ads that come by themselves, at most one a day, and the card that ends them for good.</summary>
public static class ExemptAdsManager
{
    const string LoseTimeKey = "ExemptAdsLoseTime", ShownKey = "PopInsertToday";

    /// <summary>The end of the time for which the card was sold, in ticks; 0 when the player has none. The card stays good after it.</summary>
    public static long loseTick { get => DB.GetLong(LoseTimeKey); private set => DB.SetLong(LoseTimeKey, value); }

    /// <summary>An ad that comes in between was shown on this login day.</summary>
    public static bool PopInsertToday { get => DB.GetBool(ShownKey); private set => DB.SetBool(ShownKey, value); }

    /// <summary>For developers: the card is always there.</summary>
    public static bool DevForceOpen { get; set; }

    static bool HasReachedLevel => LocalUser.Current.MergeLevel >= ExemptAdsConfig.Instance.openLevel;

    /// <summary>Whether the card can be offered now. In a game without ads there is nothing to end.</summary>
    public static bool IsOpenAble()
    {
        if (GameApp.Ads == null || ExemptAdsConfig.Instance == null)
            return false;
        return GameApp.DevelopMode && DevForceOpen || loseTick == 0 && HasReachedLevel && !PopInsertToday;
    }

    public static bool CanShowInsert(ExemptAdsConfig.InsertAdsPoint point) => IsOpenAble() && ExemptAdsConfig.Instance.adsPoints.Exists(shown => shown.point == point);

    /// <summary>Shows an ad at this moment of the game, if it is time for one, and then offers the card.</summary>
    public static void TryShowInsert(ExemptAdsConfig.InsertAdsPoint point)
    {
        if (!CanShowInsert(point) || GetLogicPoint(point) is not { } place)
            return;
        GameApp.Ads!.TrackLogicPoint(place);
        GameApp.Ads!.ShowAds(place, static () =>
        {
            PopInsertToday = true;
            MapPopManager.Add(nameof(UIExemptAdsCard)).SetPlace(MapPopManager.PopPlace.AnyWhere).SetCondition(static () => loseTick == 0).SetPop<UIExemptAdsCard>();
        });
    }

    static string? GetLogicPoint(ExemptAdsConfig.InsertAdsPoint point) => point switch
    {
        ExemptAdsConfig.InsertAdsPoint.FinishRoom => "RoomComplete",
        ExemptAdsConfig.InsertAdsPoint.LevelUp => "LevelUpgrade",
        ExemptAdsConfig.InsertAdsPoint.FinishTile => "FinishTile",
        ExemptAdsConfig.InsertAdsPoint.CloseHeartUI => "CloseHeartUI",
        _ => null,
    };

    /// <summary>The player has taken the card.</summary>
    public static void Supplement() => loseTick = GameApp.ProtectLocalTime.Date.AddDays(ExemptAdsConfig.Instance.duration).Ticks;

    /// <summary>Begins a new day, on which an ad may come in between once more.</summary>
    public static void PerDayLogic() => PopInsertToday = false;
}
