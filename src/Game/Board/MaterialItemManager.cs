namespace Pebblewick;

/// <summary>Building materials: which come out of boxes, and how many the player has. It lives from one map to the next.</summary>
public sealed partial class MaterialItemManager
{
    const string PATH_ARCHIVE = "MaterialItemArchive";

    MaterialItemArchive m_archive = new();

    public MaterialItemManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MaterialItemManager");
        Init();
    }

    public static MaterialItemManager? Instance { get; private set; }

    static MaterialItemConfig Config => MaterialItemConfig.Instance;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    public void Init()
    {
        m_archive = ArchiveLoader.Load<MaterialItemArchive>(PATH_ARCHIVE);
        // The table may have lost some since.
        m_archive.allMaterials.RemoveAll(group => !IsMaterialGroup(group));
        m_archive.usingMaterials.RemoveAll(group => !IsMaterialGroup(group));
        if (!m_archive.usingMaterials.Contains(m_archive.priorityMaterial))
            SetPriority(0);
    }

    /// <summary>How many of an item are in the bag of materials; -1 when there never was one.</summary>
    public int GetMaterialCount(int itemId) => m_archive.bagMaterials.GetValueOrDefault(itemId, -1);

    public IReadOnlyDictionary<int, int> GetMaterialBag() => m_archive.bagMaterials;

    public void AddMaterial(int groupId, int level, int count)
    {
        int itemId = MergeDataManager.GetMergeId(groupId, level);
        SetMaterial(itemId, m_archive.bagMaterials.GetValueOrDefault(itemId).Plus(count));
    }

    /// <summary>Adds so many of the highest item of each material.</summary>
    public void AddMaterialByDev(int count)
    {
        foreach (int group in Config.materials)
            AddMaterial(group, Catalogue.GetGroupMaxLevel(group), count);
    }

    public void UseMaterial(int itemId, int count)
    {
        if (m_archive.bagMaterials.TryGetValue(itemId, out int before))
            SetMaterial(itemId, Math.Max(0, before - count));
    }

    /// <summary>Puts an item of the board into the bag of materials.</summary>
    public void MoveToStore(MergeItem item, Position cell)
    {
        Board.RemoveMergeItem(cell);
        Board.mergeView.RefreshItem(cell);
        AddMaterial(item.groupId, item.mergeLevel, 1);
    }

    /// <summary>Null when the item is no such box.</summary>
    public MaterialItemConfig.MaterialBox? GetMaterialBox(int groupId, int level) =>
        Array.Find(Config.materialBoxes, box => box.itemId == MergeDataManager.GetMergeId(groupId, level));

    public bool IsMaterialGroup(int groupId) => Config.materials.Contains(groupId);

    /// <summary>Whether it can go into the bag of materials.</summary>
    public bool IsMaterialItem(MergeItem item) => IsMaterialGroup(item.groupId) && item.mergeLevel == Catalogue.GetGroupMaxLevel(item.groupId);

    public bool IsMaterialBagOpen() => LocalUser.Current.MergeLevel >= Config.openBagLevel;
    public int GetMaterialsCount() => Config.materials.Length;

    /// <summary>The highest item of a material; -1 past the last.</summary>
    public int GetMaterialIdByIndex(int index) =>
        index < Config.materials.Length ? MergeDataManager.GetMergeId(Config.materials[index], Catalogue.GetGroupMaxLevel(Config.materials[index])) : -1;

    public void SaveUserData() => ArchiveLoader.Save(PATH_ARCHIVE, m_archive);
    public void Unload() => Instance = null;

    void SetMaterial(int itemId, int count)
    {
        m_archive.bagMaterials[itemId] = count;
        MessageCenter.SendMessage(MessageName.ON_MATERIAL_CHANGE);
    }
}
