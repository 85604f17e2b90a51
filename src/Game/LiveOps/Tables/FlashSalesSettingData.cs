namespace Pebblewick;

/// <summary>Items that are for sale for a short time.</summary>
public sealed class FlashSalesSettingData : DataSetting<FlashSalesSettingData>
{
    public int openLevel;

    /// <summary>Diamonds for other offers, when the free changes are used up.</summary>
    public int refreshPrice;

    public int freeRefreshTimes = 2;

    /// <summary>Minutes until others come by themselves.</summary>
    public int duration;

    /// <summary>Diamonds for a unit of value.</summary>
    public float flashRatio;

    /// <summary>Items on the way to what orders ask for.</summary>
    public List<MaterialGrid> materialGrids = [];

    public List<BoosterGrid> boosterGrids = [];

    /// <summary>Seconds between two hints at the sale.</summary>
    public float tipInterval = 5;

    /// <summary>An item so many levels below the one that an order asks for.</summary>
    public sealed class MaterialGrid
    {
        public int minOffset, maxOffset, count;
    }

    /// <summary>One of these items.</summary>
    public sealed class BoosterGrid
    {
        public int count;
        public List<BoosterItem> items = [];
    }

    public sealed class BoosterItem
    {
        [Names("item")] public int itemId;

        /// <summary>Diamonds.</summary>
        public int price;
    }

    public override void Validate()
    {
        Require(duration > 0, "The offers must stay for a time.");
        Require(materialGrids.TrueForAll(static grid => grid.count > 0 && grid.minOffset <= grid.maxOffset), "An offer must hold something, from its lower to its upper offset.");
        Require(boosterGrids.TrueForAll(static grid => grid.count > 0 && grid.items.Count > 0), "An offer of boosters is empty.");
    }
}
