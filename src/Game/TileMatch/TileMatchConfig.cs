namespace Pebblewick;

/// <summary>The numbers of the tile game.</summary>
public sealed class TileMatchConfig : DataSetting<TileMatchConfig>
{
    /// <summary>Coins that an order brings for its value.</summary>
    public float taskCoinRatio;
}
