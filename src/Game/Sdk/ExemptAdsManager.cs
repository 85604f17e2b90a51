namespace Pebblewick;

/// <summary>The card that replaces ads. There is none yet.</summary>
public static class ExemptAdsManager
{
    /// <summary>Whether it can be offered now.</summary>
    public static bool IsOpenAble() => false;

    /// <summary>Shows an ad at this moment of the game, if it is time for one.</summary>
    public static void TryShowInsert(ExemptAdsConfig.InsertAdsPoint point) { }
}
