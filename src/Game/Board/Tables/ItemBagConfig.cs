namespace Pebblewick;

/// <summary>The size and price of the bag.</summary>
public sealed class ItemBagConfig : DataSetting<ItemBagConfig>
{
    public int openLevel;

    /// <summary>Places at most, and at the beginning.</summary>
    public int capacity, freeCount;

    /// <summary>The prices for one place after another; the last one stands for all further ones.</summary>
    public List<int> priceList = [];

    public override void Validate()
    {
        Require(priceList.Count > 0 && priceList.TrueForAll(static price => price > 0), "The places of the bag need a price.");
        Require(freeCount >= 0 && freeCount <= capacity, "The bag can't begin with more places than it has.");
    }
}
