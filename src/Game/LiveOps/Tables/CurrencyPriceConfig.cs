namespace Pebblewick;

/// <summary>What prices are worth in the countries of the player. The labels don't use it: a store tells its prices in the player's own currency.</summary>
public sealed class CurrencyPriceConfig : DataSetting<CurrencyPriceConfig>
{
    /// <summary>One list for each store. This build reads the first.</summary>
    public List<CurrencyPriceItem> CurrencyPrice = [], CurrencyPriceIOS = [];

    public List<CurrencyPriceItem> Config => CurrencyPrice ?? [];

    public sealed class CurrencyPriceItem
    {
        public string countryCode = "";
        public float ratio;
    }

    public override Importance GetImportance() => Importance.LoadedApart;
    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => Engine.Assets.FindAsync<TextAsset>(assetName);
}
