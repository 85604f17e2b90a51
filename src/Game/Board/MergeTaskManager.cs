namespace Pebblewick;

/// <summary>All orders that stand now, whoever made them.</summary>
public sealed class MergeTaskManager
{
    const string TAG = "MergeTaskManager";

    public MergeTask mergeTask = new();

    /// <summary>In the order in which they came.</summary>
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
        OnTaskInit?.Invoke();
    }

    public void SaveUserData() => autoTask?.SaveUserData();

    public void Unload()
    {
        currentTasks.Clear();
        Instance = null;
    }

    /// <summary>Offers orders of the table.</summary>
    public void AddCurrentTasks(List<int>? ids, MergeTask.TaskType type) => throw new NotImplementedException();

    public void AddCurrentTasks(int id, MergeTask.TaskType type) => throw new NotImplementedException();

    /// <summary>Offers an order that somebody has made; it is not copied.</summary>
    public void AddCurrentTask(MergeTask.TaskItem task)
    {
        currentTasks.Add(task);
        if (MergeLogic.Instance != null)
            UIMergeTop.Current?.OnTaskAdd(task, 0);
    }

    public void RemoveCurrentTasks(MergeTask.TaskItem task)
    {
        currentTasks.Remove(task);
        UIMergeTop.Current?.OnTaskRemove(task);
    }

    /// <summary>Completes an order. Its items and rewards have changed hands already.</summary>
    public void FinishTask(MergeTask.TaskItem task)
    {
        OnTaskFinish?.Invoke();
        throw new NotImplementedException();
    }

    public MergeTask.TaskItem? GetTaskItem(int id) => mergeTask.taskItems.Find(task => task.id == id);

    /// <summary>Whether the player's level is too low for it.</summary>
    public static bool IsLocked(MergeTask.TaskItem task) => LocalUser.Current.MergeLevel < task.level;

    public int GetTaskValue(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>The value of needs with a factor, rounded as all prices are.</summary>
    public static int GetTaskValueByRatio(List<MergeTask.CollectItem> needs, float ratio) => throw new NotImplementedException();

    /// <summary>Rounds to two significant digits.</summary>
    public static int CovertStarValue(float value) => throw new NotImplementedException();

    /// <summary>Whether it gives building materials.</summary>
    public bool IsMaterialTask(MergeTask.TaskItem task) => throw new NotImplementedException();

    /// <summary>99 after the main story.</summary>
    public int GetCurrentChapterId() => throw new NotImplementedException();

    /// <summary>Whether an order still needs something of a chain that is to retire.</summary>
    public bool HasDisuseTask(int groupId) => throw new NotImplementedException();

    /// <summary>May offer an order for items of which the player has too many.</summary>
    public void TryCreateCoverTask(int mergeId) => autoTask?.TryCreateCoverTask(mergeId);
}
