namespace Pebblewick;

/// <summary>The hearts of a little game, and how one gets more of them.</summary>
public sealed class LittleGameHeartConfig
{
    /// <summary>Up to this, hearts come back by themselves, and with this a game begins.</summary>
    public int maxCount = 100;

    /// <summary>Seconds until one is back.</summary>
    public int interval = 90;

    /// <summary>Refills that cost nothing, in the whole game.</summary>
    public int freeTimes = 2;

    /// <summary>Ads a day, and what each brings.</summary>
    public int adsTimes = 2, adsCount = 10;

    /// <summary>What the refills of a day cost, one after another. The last one stays.</summary>
    public HeartPrice[] priceGroup = [new()];

    public sealed class HeartPrice
    {
        /// <summary>The price in diamonds.</summary>
        public int price = 10;

        public int count = 100;
    }
}
