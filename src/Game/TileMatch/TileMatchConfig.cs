namespace Pebblewick;

/// <summary>The numbers of the tile game.</summary>
public sealed class TileMatchConfig : DataSetting<TileMatchConfig>
{
    /// <summary>Coins of a new player.</summary>
    public int tileCoin;

    /// <summary>Coins that an order brings for its value.</summary>
    public float taskCoinRatio;

    /// <summary>From this stage on, earlier ones come again.</summary>
    public int startLoopLevel;

    /// <summary>Coins for taking a tile.</summary>
    public int clickCost;

    /// <summary>The part of them that comes back to who gives up.</summary>
    public float failedReturn;

    /// <summary>What a stage does for the pet.</summary>
    public int petExp;

    /// <summary>The rewards of each stage.</summary>
    public MergeReward[] rewards = [];

    public List<BoosterPrice> boostersPrice = [];

    /// <summary>Diamonds for going on with a full tray, time after time; the last price stands for all further ones.</summary>
    public List<int> continueCost = [];

    /// <summary>The price of a booster in diamonds.</summary>
    public int GetBoosterPrice(GameItem booster) => boostersPrice.Find(row => row.booster == booster)?.price ?? 0;

    public sealed class BoosterPrice
    {
        public GameItem booster;

        /// <summary>Diamonds.</summary>
        public int price;
    }

    public override void Validate()
    {
        Require(continueCost.Count > 0, "Going on has no price.");
        Require(failedReturn is >= 0 and <= 1, "A part of the coins comes back, not more.");
        MergeReward.Check(rewards, "A stage");
    }
}
