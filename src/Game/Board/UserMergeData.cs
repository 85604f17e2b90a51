namespace Pebblewick;

/// <summary>The board as it is saved.</summary>
public sealed partial class UserMergeData : IStored
{
    public const string TAG = "UserMergeData";

    public enum MergeItemType { Normal, Container, Booster, Gift, Bubble, ContainerBag }

    public enum LockType { EmptyGrid = -1, Normal, WeakLock, Lock, LevelLock }

    /// <summary>The items on the board by column and row; null in an empty cell.</summary>
    public SerializableArray<MergeItem?> mergeItems = new(BoardGrid.BlockCountX, BoardGrid.BlockCountY);

    /// <summary>How far the player has come with each item; see <see cref="MergeLogic.SetUserMergedInfo"/>.</summary>
    public SerializableDictionary<int, int> mergedInfos = [];

    /// <summary>What waits for room on the board, the next one first.</summary>
    public List<RewardItem> rewardItems = [];

    public List<ContainerBag> containerBag = [];

    /// <summary>Null in an empty cell and off the board. An open board writes through <see cref="MergeBoard"/>, so that the view hears of it.</summary>
    public MergeItem? this[Position cell]
    {
        get => cell.IsAvailable() ? mergeItems[cell.x, cell.y] : null;
        set => mergeItems[cell.x, cell.y] = value;
    }

    /// <summary>The saved board, or the first one.</summary>
    public static UserMergeData LoadUserData()
    {
        UserMergeData data = ArchiveLoader.Load(TAG, ReadFirst);
        data.CheckUserData();
        return data;
    }

    /// <summary>The board with which a player begins.</summary>
    public static UserMergeData LoadAreaData()
    {
        UserMergeData data = ReadFirst();
        data.CheckUserData();
        return data;
    }

    public static void SaveUserData(UserMergeData? data)
    {
        if (data == null)
        {
            AnalyticsManager.LogEvent<AnalyticsGA>("PerhapLossData");
            throw new InvalidOperationException("There is no board that could be saved.");
        }
        ArchiveLoader.Save(TAG, data);
    }

    /// <summary>Gives all producers a new and full stock, also those in baskets.</summary>
    public void RefeshAllContainer()
    {
        foreach (MergeItem item in BoardGrid.Cells.Select(cell => this[cell]).OfType<MergeItem>().Concat(containerBag.SelectMany(static bag => bag.mergeItemList)))
        {
            if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
                continue;
            item.products.Clear();
            item.containerCdPart.Clear();
            item.FillContainerByCount(producer.times);
        }
    }

    public ContainerBag? GetContainerBag(int bagGroupId) => containerBag.Find(bag => bag.bagGroupId == bagGroupId);

    static UserMergeData ReadFirst() =>
        GameSerialization.FromEngineJson<UserMergeData>(GameBundleManager.GetAsset<TextAsset>("MergeAreaData")?.Text)
        ?? throw new InvalidDataException("加载游戏区数据失败，请检查游戏区数据配置文件");

    void IStored.BeforeWrite() { }

    /// <summary>Empty cells are stored as items without a group.</summary>
    void IStored.AfterRead()
    {
        if (mergeItems.row != BoardGrid.BlockCountX || mergeItems.col != BoardGrid.BlockCountY)
            throw new FormatException($"The board has {mergeItems.row} × {mergeItems.col} cells.");
        foreach (Position cell in BoardGrid.Cells)
            this[cell] = MergeItem.OrNone(this[cell]);
    }
}
