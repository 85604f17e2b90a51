namespace Pebblewick;

/// <summary>The card that replaces ads. There is none yet.</summary>
public static class ExemptAdsManager
{
    /// <summary>Whether it can be offered now.</summary>
    public static bool IsOpenAble() => false;
}
