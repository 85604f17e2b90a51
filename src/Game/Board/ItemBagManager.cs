/*
 * Keeps the bag's places in one archive, which Init loads and SaveUserData writes back; changes in
 * between live only in memory. The grids handed out are the archive's own objects, so setting an
 * item on one changes the bag directly.
 */
namespace Pebblewick;

/// <summary>The bag, in which items wait that need no room on the board.</summary>
public sealed class ItemBagManager
{
    const string PATH_ARCHIVE = "ItemBagArchive";

    ItemBagArchive m_archive = new();

    public ItemBagManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MergeBagManager");
        Init();
    }

    public static ItemBagManager? Instance { get; private set; }

    static ItemBagConfig Config => ItemBagConfig.Instance;

    public void Init()
    {
        m_archive = ArchiveLoader.Load<ItemBagArchive>(PATH_ARCHIVE);
        // Places already stored stay as they are, so a changed freeCount reaches only a bag that
        // has none.
        if (m_archive.grids.Count > 0)
            return;
        for (int i = 0; i < Config.freeCount; i++)
            m_archive.grids.Add(new());
    }

    public bool IsItemBagOpen() => LocalUser.Current.MergeLevel >= Config.openLevel;
    public int GetGridCount() => m_archive.grids.Count;
    public bool IsUnlockAllGrid() => m_archive.grids.Count >= Config.capacity;

    /// <summary>The price of the next place.</summary>
    public int GetGridPrice() => Config.priceList[Math.Min(m_archive.unlockTimes, Config.priceList.Count - 1)];

    public string GetGridPriceStr() => GetGridPrice().ToString();
    /// <summary>
    /// The index counts from 0: with 5 places, 5 gives null, while a negative one throws.
    /// </summary>
    public ItemBagArchive.BagGrid? GetBagGrid(int index) => index < m_archive.grids.Count ? m_archive.grids[index] : null;

    /// <summary>The places themselves, which may be written to.</summary>
    public List<ItemBagArchive.BagGrid> GetGrids() => m_archive.grids;

    public ItemBagArchive.BagGrid? GetEmptyGrid() => m_archive.grids.Find(static grid => grid.item == null);

    /// <summary>Adds a place that the player has bought.</summary>
    public void UnlockGrid()
    {
        if (IsUnlockAllGrid())
            return;
        m_archive.grids.Add(new());
        // Moves GetGridPrice on to the next entry. Free places don't count, so the first one
        // bought costs priceList[0].
        m_archive.unlockTimes++;
        ShuShuSDK.Track_Unlock_storage_space(m_archive.grids.Count);
    }

    public void SaveUserData() => ArchiveLoader.Save(PATH_ARCHIVE, m_archive);
    /// <summary>
    /// Without this, constructing another manager would throw. It doesn't save.
    /// </summary>
    public void Unload() => Instance = null;
}
