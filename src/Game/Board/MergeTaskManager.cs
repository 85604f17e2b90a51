namespace Pebblewick;

/// <summary>All orders that stand now, whoever made them.</summary>
public sealed class MergeTaskManager
{
    const string TAG = "MergeTaskManager", KEY_FINISHED = "TotalFinishTask";

    /// <summary>Stand for the chapter and its group once the main story is over.</summary>
    const int AfterStory = 99, AfterGroups = 999;

    /// <summary>Tile coins of an order of the table, over those of one that the game makes up.</summary>
    const float ConfiguredCoins = 1.2f;

    public MergeTask mergeTask = new();

    /// <summary>The open orders, in the order in which they came.</summary>
    public List<MergeTask.TaskItem> currentTasks = [];

    public AutoTaskManager? autoTask;

    public MergeTaskManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MergeTaskManager");
        LoadConfig();
        InitCurrentTasks();
    }

    public static MergeTaskManager? Instance { get; private set; }

    /// <summary>The orders of a map are there.</summary>
    public static event Action? OnTaskInit;

    public static event Action? OnTaskFinish;

    public void LoadConfig() => mergeTask = ConfigLoader.Load<MergeTask>("MergeTask", TAG, "没有找到任务配置数据，请在编辑器配置任务数据！") ?? mergeTask;

    public void InitCurrentTasks()
    {
        currentTasks.Clear();
        if (MainTaskManager.IsActive())
            _ = new MainTaskManager();
        SubTaskManager.Instance?.Offer();
        autoTask = new();
        Listeners.Tell(OnTaskInit, TAG);
    }

    public void SaveUserData() => autoTask?.SaveUserData();

    public void Unload()
    {
        currentTasks.Clear();
        MainTaskManager.Instance?.Unload();
        Instance = null;
    }

    /// <summary>Offers orders of the table.</summary>
    public void AddCurrentTasks(List<int> ids, MergeTask.TaskType type)
    {
        foreach (int id in ids)
            AddCurrentTasks(id, type);
    }

    /// <summary>Offers one of the table, unless it stands already.</summary>
    public void AddCurrentTasks(int id, MergeTask.TaskType type)
    {
        if (currentTasks.Exists(task => task.id == id) || GetTaskItem(id) is not { } config)
            return;
        MergeTask.TaskItem task = config.Clone();
        task.type = type;
        if (PetManager.Instance is { m_isActive: true })
            task.rewards.Add(new() { type = MergeReward.RewardType.TileCoin, count = GetTaskValueByRatio(task.collects, TileMatchConfig.Instance.taskCoinRatio) });
        AddCurrentTask(task);
    }

    /// <summary>Offers an order that somebody has made; it is not copied.</summary>
    public void AddCurrentTask(MergeTask.TaskItem task)
    {
        currentTasks.Add(task);
        MergeLogic.Instance?.mergeView.OnTaskAdd(task);
    }

    public void RemoveCurrentTasks(MergeTask.TaskItem task)
    {
        currentTasks.Remove(task);
        MergeLogic.Instance?.mergeView.OnTaskRemove(task);
    }

    /// <summary>Completes an order. Its items and rewards have changed hands already.</summary>
    public void FinishTask(MergeTask.TaskItem task)
    {
        RemoveCurrentTasks(task);
        TellMaker(task);
        Features.TellOrderServed(task);
        autoTask?.TryCreateCoverTask(task);
        if (task.type != MergeTask.TaskType.Sub)
            DB.SetInt(KEY_FINISHED, DB.GetInt(KEY_FINISHED) + 1);
        ShuShuSDK.Track_task_finish(task.id, GetReportedType(task.type), task.type == MergeTask.TaskType.Auto ? AutoTaskManager.GetTaskDifficulty(task) : 0);
        Listeners.Tell(OnTaskFinish, TAG);
    }

    public MergeTask.TaskItem? GetTaskItem(int id) => mergeTask.taskItems.Find(task => task.id == id);

    /// <summary>Chapters of the table that have a number of their own: a level of the player after the story, and a special producer.</summary>
    public MergeTask.TaskChapter? GetInfiniteTaskGroup(int level) => mergeTask.infiniteTaskGroupsNew.Find(chapter => chapter.chapterId == level);

    public MergeTask.TaskChapter? GetSpContainerTaskGroup(int id) => mergeTask.spContainerTaskGroups.Find(chapter => chapter.chapterId == id);

    /// <summary>Whether the player's level is too low for it.</summary>
    public static bool IsLocked(MergeTask.TaskItem task) => LocalUser.Current.MergeLevel < task.level;

    /// <summary>What one of each of its items is worth.</summary>
    public int GetTaskValue(MergeTask.TaskItem task) => task.collects.Sum(static need => ItemValueManager.Instance!.GetDifficultyValue(need.mergeId));

    /// <summary>The tile coins for an order of the table; at least 1.</summary>
    public static int GetTaskValueByRatio(List<MergeTask.CollectItem> needs, float ratio) =>
        Math.Max(1, CovertStarValue(ratio * ConfiguredCoins * GetStarWorth(needs)));

    /// <summary>What items are worth when they are paid for, before any factor.</summary>
    public static float GetStarWorth(List<MergeTask.CollectItem> needs)
    {
        ItemValueManager values = ItemValueManager.Instance!;
        float worth = 0;
        foreach (MergeTask.CollectItem need in needs)
            worth += values.GetDifficultyValue(need.mergeId) / values.GetStartRatio(need.mergeId) * need.count;
        return worth;
    }

    /// <summary>Rounds to a whole number, and that to two significant digits; halves to the even neighbour.</summary>
    public static int CovertStarValue(float value)
    {
        int whole = (int)MathF.Round(value), unit = 1;
        while (whole / unit >= 100)
            unit *= 10;
        return unit * (int)MathF.Round((float)whole / unit);
    }

    /// <summary>Whether it gives building materials.</summary>
    public bool IsMaterialTask(MergeTask.TaskItem task) =>
        task.rewards is [{ type: MergeReward.RewardType.MergeItem, mergeId: var mergeId }, ..]
        && MaterialItemManager.Instance?.GetMaterialBox(MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId)) != null;

    /// <summary>99 after the main story.</summary>
    public int GetCurrentChapterId() => MainTaskManager.Instance is { } story && MainTaskManager.IsActive() ? story.userTaskData.chapterId : AfterStory;

    /// <summary>Which group of the chapter is finished next, from 1; 999 after the main story.</summary>
    public int GetCurrentGroupId() => MainTaskManager.Instance is { } story && MainTaskManager.IsActive() ? story.GetCurrentGroupId() : AfterGroups;

    /// <summary>Whether an order still needs something of a chain that is to retire.</summary>
    public bool HasDisuseTask(int groupId)
    {
        if (ChainSettingData.Instance.GetTree(groupId) is not { } tree)
            return false;
        return currentTasks.Exists(task => task.collects.Exists(need =>
            MergeDataManager.GetMergeGroupId(need.mergeId) is var group && (group == tree.containerGroupId || tree.coverGroupId.Contains(group))));
    }

    /// <summary>May offer an order for items of which the player has too many.</summary>
    public void TryCreateCoverTask(int mergeId) => autoTask?.TryCreateCoverTask(mergeId);

    void TellMaker(MergeTask.TaskItem task)
    {
        switch (task.type)
        {
            case MergeTask.TaskType.Auto or MergeTask.TaskType.Cover or MergeTask.TaskType.Chain:
                autoTask?.FinishTask(task);
                break;
            case MergeTask.TaskType.Sub:
                SubTaskManager.Instance?.FinishTask();
                break;
            case MergeTask.TaskType.MapMission:
                GameMapLogic.Instance?.missionTask?.FinishMissionByTaskId(task.id);
                break;
            default:
                MainTaskManager.Instance?.FinishTask(task.id);
                break;
        }
    }

    static string GetReportedType(MergeTask.TaskType type) => type switch
    {
        MergeTask.TaskType.Auto => "auto",
        MergeTask.TaskType.Cover => "gathering",
        MergeTask.TaskType.Chain => "chain",
        _ => "presets",
    };
}
