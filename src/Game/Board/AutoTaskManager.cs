namespace Pebblewick;

/// <summary>
/// The orders that the game makes up; part of <see cref="MergeTaskManager"/>. Some places each hold one, for what comes of the chains in
/// use. Besides there are those that take back what the player has too many of, and the steps of chains.
/// </summary>
public sealed partial class AutoTaskManager
{
    const string TAG = "AutoTaskManager", KEY_USERDATA = "AutoTask_UserData";

    /// <summary>Where the ids begin: of orders at a place, and of those of a chain.</summary>
    public const int AUTO_TASK_ID = 20000, CHAIN_TASK_ID = 30000;

    UserData m_userData = new();

    public AutoTaskManager() => Init();

    static AutoTaskSettingData Settings => AutoTaskSettingData.Instance;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static ItemValueManager Values => ItemValueManager.Instance!;
    static List<MergeTask.TaskItem> CurrentTasks => MergeTaskManager.Instance!.currentTasks;

    /// <summary>Fills all places that are empty.</summary>
    public void RefreshAutoTask()
    {
        for (int place = 0; place < Settings.taskRanges.Length; place++)
        {
            if (m_userData.tasks[place].item == null)
                CreateTask(place);
        }
        TryCreateCoverTasks();
        if (MergeLogic.Instance is { IsPlaying: true } board)
            board.mergeView.RefreshNewTaskItem();
    }

    /// <summary>What follows when an order that was made here is done.</summary>
    public void FinishTask(MergeTask.TaskItem task)
    {
        switch (task.type)
        {
            case MergeTask.TaskType.Chain:
                RefreshChainTask(task);
                break;
            case MergeTask.TaskType.Cover:
                m_userData.coverTasks.Remove(task);
                break;
            case MergeTask.TaskType.Auto:
                FinishAutoTask(task);
                break;
        }
    }

    /// <summary>The place of an order, from 1.</summary>
    public static int GetTaskDifficulty(MergeTask.TaskItem task) => task.id % AUTO_TASK_ID + 1;

    public void SaveUserData() => ArchiveLoader.Save(KEY_USERDATA, m_userData);

    void Init()
    {
        m_userData = ArchiveLoader.Load<UserData>(KEY_USERDATA);
        m_userData.Repair(Settings.taskRanges.Length);
        foreach (ChainTask chain in m_userData.chainTasks.Values)
            Offer(chain.item);
        foreach (TaskInfo place in m_userData.tasks)
            Offer(place.item);
        foreach (MergeTask.TaskItem task in m_userData.coverTasks)
            Offer(task);
        RefreshAutoTask();
    }

    static void Offer(MergeTask.TaskItem? task)
    {
        if (task != null)
            MergeTaskManager.Instance!.AddCurrentTask(task);
    }

    /// <summary>The place gets a new order at once, unless it is one for materials: those wait until another order is done.</summary>
    void FinishAutoTask(MergeTask.TaskItem task)
    {
        int finished = Array.FindIndex(m_userData.tasks, place => place.item == task);
        if (finished < 0)
            return;
        m_userData.tasks[finished] = new() { lastCollects = [.. task.collects.Select(GroupOf)] };
        AutoTaskSettingData.TaskRange[] ranges = Settings.taskRanges;
        if (finished >= ranges.Length)   // of a place that there was in an earlier version
            return;
        if (!ranges[finished].materialTask)
            CreateTask(finished);
        for (int place = 0; place < ranges.Length; place++)
        {
            if (place != finished && ranges[place].materialTask && m_userData.tasks[place].item == null)
                CreateTask(place);
        }
    }

    static int GroupOf(MergeTask.CollectItem need) => MergeDataManager.GetMergeGroupId(need.mergeId);
}
