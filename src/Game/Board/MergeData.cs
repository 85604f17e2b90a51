namespace Pebblewick;

/// <summary>The table of all items: what each group is, and what each item (by its id) can do besides merging.</summary>
public sealed partial class MergeData
{
    public SerializableDictionary<int, MergeGroup> groupConfig = [];
    public SerializableDictionary<int, ContainerItem> containerConfig = [];
    public SerializableDictionary<int, CollectItem> collectConfig = [];
    public SerializableDictionary<int, GiftItem> giftConfig = [];
    public SerializableDictionary<int, SpecialItem> specialConfig = [];
    public SerializableDictionary<int, int> valueConfig = [];
    public SerializableDictionary<int, FactoryItem> factoryConfig = [];
    public SerializableDictionary<int, TranslatorItem> translatorConfig = [];
    public SerializableDictionary<int, GrowItem> growConfig = [];

    public enum CollectType { Coin, Diamond, Exp, Energy, BP, Star, MissionScore, Material, BallExp, Gold, Silver, Copper }

    /// <summary>How a gift is filled.</summary>
    public enum ProductType : byte
    {
        /// <summary>By draws, each product with its weight.</summary>
        ByWeight,

        /// <summary>With every product as often as it says.</summary>
        ByCount,
    }

    public enum SpecialGameItem { Refill, Scissor, CopyCam, InfiniteHeart, MagicHat, UniversalCard, CardPackage }

    /// <summary>Items that merge into each other.</summary>
    public sealed class MergeGroup
    {
        public int maxLevel;

        /// <summary>What the keys of its names begin with, and the names of its pictures; the level follows.</summary>
        public string name = "", resName = "";

        /// <summary>Heard when a producer, gift or box of the group is used up; "" for most.</summary>
        public string breakSound = "";

        /// <summary>The order value of an item is 2 to its level, times <see cref="time"/>, plus <see cref="add"/>.</summary>
        public float time = 1, add;
    }

    public sealed class ProductItem
    {
        [Names("item")] public int mergeId;

        /// <summary>A weight or a number of items.</summary>
        public int value;
    }

    /// <summary>Gives something to the player when it is tapped.</summary>
    public sealed class CollectItem
    {
        public CollectType type;
        public int count;
    }

    public sealed class GiftItem
    {
        public ProductType type;

        /// <summary>How many are drawn by weight.</summary>
        public int times;

        /// <summary>Seconds that it takes to open; 0: it stands open.</summary>
        public int lockTime;

        public int unlockPrice;
        public List<ProductItem> products = [];

        /// <summary>The group is not in the item book.</summary>
        public bool noPoke;

        /// <summary>The group is never named as a source of items.</summary>
        public bool noComeFrom;
    }

    public sealed class SpecialItem
    {
        public SpecialGameItem item;

        /// <summary>The level of the item from which it works.</summary>
        public int unlockLevel;
    }

    /// <summary>Works for a time and then gives all it has made.</summary>
    public sealed class FactoryItem
    {
        public int delay, count;
        public List<ProductItem> products = [];

        /// <summary>What it turns into when empty, if the value is 1.</summary>
        public ProductItem becomeItem = new();
    }

    /// <summary>Turns a material into other items.</summary>
    public sealed class TranslatorItem
    {
        public int times;
        public ProductItem material = new();
        public int count;
        public List<ProductItem> products = [];

        /// <summary>What it turns into when used up, if the value is 1.</summary>
        public ProductItem becomeItem = new();
    }

    /// <summary>Rises by one level in its cell, for energy.</summary>
    public sealed class GrowItem
    {
        public int energy;
    }
}
