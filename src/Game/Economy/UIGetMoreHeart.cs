namespace Pebblewick;

/// <summary>Offers energy when there is too little. There is no offer yet, so the player is only told.</summary>
public static class UIGetMoreHeart
{
    const float TipSeconds = 2;

    public static void Open() => UIWindowManager.Instance?.Get<UIGameTips>().ShowLocalizationTips("UIGetMoreHeart_Title", TipSeconds);
}
