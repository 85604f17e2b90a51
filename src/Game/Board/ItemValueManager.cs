namespace Pebblewick;

/// <summary>
/// What items are worth. While its switch is off, a level is worth two to its power; else tables tell it, by how far the player has come
/// with the chain that an item belongs to.
/// </summary>
public sealed class ItemValueManager
{
    const string TAG = "ItemValueManager";

    /// <summary>What a star is worth at the beginning.</summary>
    const float ValueOfStar = 30;

    readonly Dictionary<int, DifficultyValue> m_difficultyValues = [];
    readonly Dictionary<int, float> m_transactionValues = [];
    readonly OrderedDictionary<int, int> m_coverTaskConfigs = [];

    public ItemValueManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：ItemValueManager");
        Init();
    }

    /// <param name="rootGroup">The group whose highest item so far chooses one of the values.</param>
    /// <param name="baseValue">The factor at the beginning.</param>
    readonly record struct DifficultyValue(int rootGroup, float baseValue, float starRate, float[] values);

    public static ItemValueManager? Instance { get; private set; }

    /// <summary>Whether the tables of values hold, and not two to the power of the level.</summary>
    public static bool UseNewConfig() => ModuleSwitch.Instance.NewValueConfig.IsActive();

    public void Init()
    {
        if (!UseNewConfig())
            return;
        foreach (GenData.DifficultyConfig row in Load<GenData.DifficultyConfig>())
        {
            if (row.starRate <= 0 || row.baseValue <= 0)
                GameDebug.LogError(TAG, $"DifficultyConfig, group {row.groupId}: starRate and baseValue must be above 0.");
            else
                m_difficultyValues[row.groupId] = new(row.rootGroup, row.baseValue, row.starRate,
                    [row.value0, row.value1, row.value2, row.value3, row.value4, row.value5, row.value6, row.value7, row.value8, row.value9]);
        }
        foreach (GenData.TransactionConfig row in Load<GenData.TransactionConfig>())
            m_transactionValues[row.itemId] = row.value;
        foreach (GenData.CoverTaskConfig row in Load<GenData.CoverTaskConfig>())
        {
            if (!m_coverTaskConfigs.TryAdd(row.itemId, row.count))
                GameDebug.LogError(TAG, "配置了重复的兜底任务，元素Id:" + row.itemId);
        }
    }

    /// <summary>What it adds to the value of an order now.</summary>
    public int GetDifficultyValue(int mergeId)
    {
        int old = OldValue(mergeId);
        return FindDifficulty(mergeId) is { } difficulty ? RoundUp(CurrentFactor(difficulty) * old) : old;
    }

    public int GetDifficultyValue(int groupId, int mergeLevel) => GetDifficultyValue(MergeDataManager.GetMergeId(groupId, mergeLevel));

    /// <summary>How much its value has grown since the beginning.</summary>
    public float GetDifficultyRatio(int mergeId) =>
        FindDifficulty(mergeId) is { } difficulty ? CurrentFactor(difficulty) / difficulty.baseValue : 1;

    /// <summary>What it adds to the value of an order at the beginning of its chain.</summary>
    public int GetBaseDifficultyValue(int mergeId)
    {
        int old = OldValue(mergeId);
        return FindDifficulty(mergeId) is { } difficulty ? RoundUp(difficulty.baseValue * old) : old;
    }

    /// <summary>What selling the item brings.</summary>
    public int GetTransactionValue(int mergeId)
    {
        if (!UseNewConfig())
            return 1;
        if (m_transactionValues.TryGetValue(mergeId, out float value))
            return RoundUp(value * GetDifficultyRatio(mergeId));
        GameDebug.LogError(TAG, "交易价值配置中未找到该元素，id：" + mergeId);
        return GetDifficultyValue(mergeId);
    }

    /// <summary>Divides the value when it is turned into stars.</summary>
    public float GetStartRatio(int mergeId) =>
        m_difficultyValues.TryGetValue(MergeDataManager.GetMergeGroupId(mergeId), out DifficultyValue difficulty) ? difficulty.starRate : 1;

    // The same by group and level.

    public float GetDifficultyRatio(int groupId, int mergeLevel) => GetDifficultyRatio(MergeDataManager.GetMergeId(groupId, mergeLevel));
    public int GetBaseDifficultyValue(int groupId, int mergeLevel) => GetBaseDifficultyValue(MergeDataManager.GetMergeId(groupId, mergeLevel));
    public int GetTransactionValue(int groupId, int mergeLevel) => GetTransactionValue(MergeDataManager.GetMergeId(groupId, mergeLevel));

    /// <summary>The stars for an order, if they grew neither with the player's level nor with his chains.</summary>
    public int GetTaskStarValue(List<MergeTask.CollectItem> needs) =>
        needs.Sum(need => RoundUp(GetBaseDifficultyValue(need.mergeId) * need.count / (GetStartRatio(need.mergeId) * ValueOfStar)));

    /// <summary>Whether the player has so many of it that an order shall take them.</summary>
    public bool NeedCreateCoverTask(int mergeId) =>
        UseNewConfig()
        && m_coverTaskConfigs.TryGetValue(mergeId, out int count)
        && MergeLogic.Instance?.GetAreaItemCount(mergeId) >= count
        && MergeTaskManager.Instance?.currentTasks.Exists(task => task.collects.Exists(need => need.mergeId == mergeId)) != true;

    /// <summary>How many such an order takes.</summary>
    public int GetCoverTaskCollectCount(int mergeId) => m_coverTaskConfigs.GetValueOrDefault(mergeId, 1);

    /// <summary>Items and their counts, in the order of the table.</summary>
    public IReadOnlyDictionary<int, int> GetCoverTaskConfigs() => m_coverTaskConfigs;

    static List<T> Load<T>() => ConfigLoader.Load<JsonTemplate<T>>(typeof(T).Name)?.values ?? [];

    static int OldValue(int mergeId) => 1 << MergeDataManager.GetMergeLevel(mergeId);
    static int RoundUp(float value) => (int)MathF.Ceiling(value);

    static float CurrentFactor(DifficultyValue difficulty)
    {
        int reached = MergeLogic.Instance?.GetMaxInfoLevel(difficulty.rootGroup) ?? 0;
        return difficulty.values[Math.Min(reached, difficulty.values.Length - 1)];
    }

    /// <summary>Null under the old values, and for a group that the table lacks.</summary>
    DifficultyValue? FindDifficulty(int mergeId)
    {
        if (!UseNewConfig())
            return null;
        if (m_difficultyValues.TryGetValue(MergeDataManager.GetMergeGroupId(mergeId), out DifficultyValue difficulty))
            return difficulty;
        GameDebug.LogError(TAG, "难度系数配置中未找到该元素，id：" + mergeId);
        return null;
    }
}
