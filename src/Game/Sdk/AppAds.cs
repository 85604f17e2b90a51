namespace Pebblewick;

/// <summary>What the ads add to the application, which itself knows no services.</summary>
public static class AppAds
{
    static AdsAdapter? s_ads;

    extension(GameApp)
    {
        /// <summary>The ad service, set by itself; null while the game shows no ads.</summary>
        public static AdsAdapter? Ads { get => s_ads; set => s_ads = value; }
    }
}
