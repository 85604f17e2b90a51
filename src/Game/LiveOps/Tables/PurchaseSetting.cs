namespace Pebblewick;

/// <summary>Everything that a store may hand out. Offers name their product by its code.</summary>
public sealed class PurchaseSetting : DataSetting<PurchaseSetting>
{
    const string PackagePlace = "{Package}";

    public enum PurchaseItemType { Consumable, NonConsumable, Subscription }

    /// <summary>What a player gets for taking an offer.</summary>
    public interface IReward
    {
        void Accept(string sources);
    }

    public sealed class PurchaseItem
    {
        public int code;

        /// <summary>The product's name in the store.</summary>
        public string purchaseId = "";

        public string name = "";

        /// <summary>Shown when the store doesn't say what it costs.</summary>
        public string priceStr = "";

        public float price;
        public PurchaseItemType type;
        public string itemImgPath = "";
    }

    /// <summary>One list for each store. This build reads the first.</summary>
    public List<PurchaseItem> GooglePlay = [], AppleStore = [], WeChat = [];

    [NonSerialized] bool m_isFirest = true;

    public override Task<TextAsset?> GetTextAssetAsync(string assetName) => Engine.Assets.FindAsync<TextAsset>(assetName);

    public static List<PurchaseItem> GetPurchaseItems() => Instance.GetItems();

    /// <summary>Null for a code that the catalogue lacks.</summary>
    public static PurchaseItem? GetPurchaseItem(int purchaseCode) => GetPurchaseItems().Find(item => item.code == purchaseCode);

    /// <summary>Finds a product by its name in the store.</summary>
    public static PurchaseItem? GetPurchaseItem(string purchaseId) => GetPurchaseItems().Find(item => item.purchaseId == purchaseId);

    public static PurchaseItem? GetPurchaseItem(float price) => GetPurchaseItems().Find(item => item.price == price);

    public static bool HasPurchaseId(string purchaseId) => GetPurchaseItem(purchaseId) != null;

    List<PurchaseItem> GetItems()
    {
        if (!m_isFirest)
            return GooglePlay;
        m_isFirest = false;
        foreach (PurchaseItem item in GooglePlay)
        {
            item.purchaseId = item.purchaseId.Replace(PackagePlace, GamePluginSetting.GetPackageName());
            GameDebug.Log(nameof(PurchaseSetting), item.purchaseId);
        }
        return GooglePlay;
    }

    public override void Validate()
    {
        Require(GooglePlay.DistinctBy(static item => item.code).Count() == GooglePlay.Count, "Two products have one code.");
        Require(GooglePlay.TrueForAll(static item => item.price > 0), "Offers are compared by their price, so each needs one.");
    }
}
