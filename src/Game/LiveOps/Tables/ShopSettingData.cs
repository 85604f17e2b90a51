namespace Pebblewick;

/// <summary>What the shop has.</summary>
public sealed class ShopSettingData : DataSetting<ShopSettingData>
{
    /// <summary>The picture of a package.</summary>
    public enum PackageIcon { level1, level2, level3 }

    /// <summary>What its corner says.</summary>
    public enum PackageTagType { None, BestValue, Sale, MostPopular }

    public enum PackageTitleColor { pink, blue }

    public List<DiamondItem> DiamondItems = [];

    /// <summary>The packages, from above to below. At first the shop shows two.</summary>
    public List<PackageItem> PackageItems = [];

    public PackageItem noviceGiftItem = new();
    public DailyReward dailyReward = new();

    public sealed class PackageItem
    {
        [Names("key")] public string localizationKey = "";

        /// <summary>The offer, in the catalogue of the shop.</summary>
        public int purchaseCode;

        /// <summary>How often each player could have it while packages were for sale.</summary>
        public int buyCount;

        public PackageIcon packageIcon;
        public PackageTagType tagType;
        public PackageTitleColor titleColor;
        public MergeRewards contents = new();

        string CountKey => "BuyCount" + localizationKey;

        /// <summary>How often the player has bought it.</summary>
        public int GetBuyCount() => DB.GetInt(CountKey);
        public void CountBuy() => DB.SetInt(CountKey, GetBuyCount() + 1);

        public string GetItemName() => LocalizationManager.GetLocalizationStr(localizationKey);

        /// <summary>Whether the player has had it as often as can be. No package is for sale now, and that counts as well.</summary>
        public bool LimitCheck() => true;
    }

    public sealed class DiamondItem
    {
        public int diamondCount;
        public int purchaseCode;

        /// <summary>What comes with them.</summary>
        public List<MergeReward> rewards = [];
    }

    /// <summary>Gifts, one after another, for nothing.</summary>
    public sealed class DailyReward
    {
        public int openLevel;
        public List<MergeReward> rewards = [];
    }

    public override void Validate()
    {
        foreach (DiamondItem offer in DiamondItems)
        {
            Require(offer.diamondCount > 0, "An offer of diamonds has none.");
            if (offer.rewards.Count > 0)
                MergeReward.Check(offer.rewards, "An offer of diamonds");
        }
        foreach (PackageItem package in PackageItems)
            MergeReward.Check(package.contents.mergeRewards, "A package of the shop");
        MergeReward.Check(dailyReward.rewards, "The reward of the day");
    }
}
