namespace Pebblewick;

/// <summary>How much energy there is, how it comes back, and what more of it costs.</summary>
public sealed class HeartConfig : DataSetting<HeartConfig>
{
    /// <summary>So many refills cost nothing, ever.</summary>
    public int freeTimes = 2;

    /// <summary>Up to this, energy comes back by itself.</summary>
    public int maxCount = 100;

    /// <summary>How much more that is for those with a ticket of the battle pass.</summary>
    public int battlePassBonus = 50;

    /// <summary>Seconds until there is one more.</summary>
    public int interval = 90;

    /// <summary>The prices for one refill of a day after another; the last one stands for all further ones.</summary>
    public HeartPrice[] priceGroup = [];

    /// <summary>Who has fewer diamonds can't pay for a refill, and is offered it with an ad.</summary>
    public int leastDiamonds = 15;

    /// <summary>What an ad brings, and the better one.</summary>
    public int adsGetCount = 40, adsPlusGetCount = 60;

    /// <summary>What each ad of a day brings after the first two.</summary>
    public int adsFurtherGetCount = 10;

    public sealed class HeartPrice
    {
        /// <summary>Diamonds.</summary>
        public int price;

        /// <summary>Energy.</summary>
        public int count;
    }

    public override Importance GetImportance() => Importance.Vital;

    public override void Validate()
    {
        Require(maxCount > 0 && interval > 0, "Energy must come back.");
        Require(battlePassBonus >= 0, "A ticket can't take energy away.");
        Require(adsGetCount > 0 && adsPlusGetCount > 0 && adsFurtherGetCount > 0, "An ad must bring energy.");
        Require(priceGroup.Length > 0 && Array.TrueForAll(priceGroup, static step => step is { price: > 0, count: > 0 }), "Each refill needs a price and its energy.");
    }
}
