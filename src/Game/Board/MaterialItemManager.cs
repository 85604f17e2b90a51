namespace Pebblewick;

/// <summary>Building materials: which come out of boxes, and how many the player has.</summary>
public sealed class MaterialItemManager
{
    public MaterialItemManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MaterialItemManager");

    public static MaterialItemManager? Instance { get; private set; }

    /// <summary>What a box gives next; -1 for nothing.</summary>
    public int ProductItemId() => throw new NotImplementedException();

    /// <summary>In the bag of materials; -1 when there never was one.</summary>
    public int GetMaterialCount(int itemId) => throw new NotImplementedException();

    public void AddMaterial(int groupId, int level, int count) => throw new NotImplementedException();
    public void UseMaterial(int itemId, int count) => throw new NotImplementedException();

    /// <summary>Puts an item of the board into the bag of materials.</summary>
    public void MoveToStore(MergeItem item, Position cell) => throw new NotImplementedException();

    /// <summary>Null when the item is no such box.</summary>
    public MaterialItemConfig.MaterialBox? GetMaterialBox(int groupId, int level) =>
        Array.Find(MaterialItemConfig.Instance.materialBoxes, box => box.itemId == MergeDataManager.GetMergeId(groupId, level));

    public bool IsMaterialGroup(int groupId) => MaterialItemConfig.Instance.materials.Contains(groupId);

    /// <summary>Whether it can go into the bag of materials.</summary>
    public bool IsMaterialItem(MergeItem item) => throw new NotImplementedException();

    public bool IsMaterialBagOpen() => throw new NotImplementedException();
    public int GetMaterialsCount() => throw new NotImplementedException();

    /// <summary>The highest item of a material; -1 past the last.</summary>
    public int GetMaterialIdByIndex(int index) => throw new NotImplementedException();

    public void SaveUserData() => throw new NotImplementedException();
    public void Unload() => Instance = null;
}
