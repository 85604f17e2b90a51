namespace Pebblewick;

/// <summary>The size and price of the bag.</summary>
public sealed class ItemBagConfig : DataSetting<ItemBagConfig>
{
    public int openLevel;

    /// <summary>Places at most, and at the beginning.</summary>
    public int capacity, freeCount;

    /// <summary>For one place after another; the last price stands for all further ones.</summary>
    public List<int> priceList = [];

    public override void Validate()
    {
        if (priceList.Count == 0)
            throw new InvalidDataException("The places of the bag have no price.");
    }
}
