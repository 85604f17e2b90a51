namespace Pebblewick;

/// <summary>
/// The pools from which producers draw. Over a cycle of as many pools as a producer has kinds of products, each kind comes out exactly
/// as often as its value says, so luck evens out soon.
/// </summary>
public sealed class ProduceManager
{
    const string TAG = "ProduceManager", KEY_ARCHIVE = "ProduceArchive";

    ProduceArchive m_archive = new();

    public sealed class ProduceArchive
    {
        /// <summary>The pools of products by the id of the producer.</summary>
        public SerializableDictionary<int, ProducePool> pools = [];
    }

    public sealed class ProducePool
    {
        public int itemId;

        /// <summary>How many pools of this cycle were dealt.</summary>
        public int index;

        /// <summary>The order in which the pools of this cycle get what doesn't divide evenly.</summary>
        public List<int> orders = [];

        /// <summary>What is left, by product.</summary>
        public SerializableDictionary<int, int> products = [];
    }

    public ProduceManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ProduceManager");
        Init();
    }

    public static ProduceManager? Instance { get; private set; }

    public void Init() => m_archive = ArchiveLoader.Load<ProduceArchive>(KEY_ARCHIVE);
    public void SaveUserData() => ArchiveLoader.Save(KEY_ARCHIVE, m_archive);
    public void Unload() => Instance = null;

    /// <summary>Draws a product; -1 when the producer has none.</summary>
    public int Produce(int groupId, int level)
    {
        int producer = MergeDataManager.GetMergeId(groupId, level);
        if (m_archive.pools.GetValueOrDefault(producer) is not { products.Count: > 0 })
            TryRefreshPool(groupId, level);
        if (m_archive.pools.GetValueOrDefault(producer) is not { } pool)
            return -1;
        int at = Dice.Range(0, pool.products.Values.Sum());
        foreach ((int product, int left) in pool.products)
        {
            at -= left;
            if (at >= 0)
                continue;
            if (product == -1)
                return -1;
            if (left > 1)
                pool.products[product] = left - 1;
            else
                pool.products.Remove(product);
            return product;
        }
        return -1;
    }

    /// <summary>Deals the next pool that isn't empty.</summary>
    public void TryRefreshPool(int groupId, int level)
    {
        MergeData.ContainerItem? config = MergeDataManager.Instance!.GetContainerConfig(groupId, level);
        List<MergeData.ProductItem>? products = config?.isAuto == true ? config.autoProducts : config?.products;
        if (products is not { Count: > 0 and var kinds })
        {
            GameDebug.LogError(TAG, $"没有找到对应的产出配置，元素分组:{groupId},元素等级:{level}");
            return;
        }
        int producer = MergeDataManager.GetMergeId(groupId, level);
        if (!m_archive.pools.TryGetValue(producer, out ProducePool? pool))
            m_archive.pools.Add(producer, pool = new());
        for (int i = 0; i < 2 * kinds; i++)
        {
            Deal(pool, products);
            if (pool.products.Count > 0)
                return;
        }
        GameDebug.LogError(TAG, $"产出池填充失败，元素分组:{groupId},元素等级:{level}");
    }

    static void Deal(ProducePool pool, List<MergeData.ProductItem> products)
    {
        int kinds = products.Count;
        pool.products.Clear();
        if (pool.orders.Count != kinds)
            pool.orders = [.. Enumerable.Range(0, kinds)];
        if (pool.index >= kinds)
            pool.index = 0;
        if (pool.index == 0)
            pool.orders = pool.orders.Shuffle();
        int threshold = kinds - 1 - pool.orders[pool.index++];
        foreach (MergeData.ProductItem product in products)
        {
            int count = product.value / kinds + (threshold < product.value % kinds ? 1 : 0);
            if (count > 0)
                pool.products[product.mergeId] = count;
        }
    }
}
