using static Pebblewick.MergeTask;

namespace Pebblewick;

/// <summary>Pays for one order at a time, which wears the sign of the ranking. When it is served, another one takes its place.</summary>
public sealed class RankingScoreFinishTask : RankingScore
{
    const int None = -1;

    int m_taskId, m_lastTaskId = None;

    public RankingScoreFinishTask(LocalRankingManager ranking) : base(ranking)
    {
        m_taskId = DB.GetInt(Key, None);
        RefreshTask();
    }

    /// <summary>The order that pays; null while there is none.</summary>
    public TaskItem? TaskItem { get; private set; }

    public static int Score => Table.taskScore;

    /// <summary>The sign on the order, and what lies below it.</summary>
    public string Icon => Ranking.GetSkinImage("pionts");

    public string TaskIcon => Ranking.GetSkinImage("task_bg");

    /// <summary>The mark of the order that pays; null for all others.</summary>
    public OrderMark? GetMark(TaskItem order) => order != TaskItem ? null : new() { Sign = Icon, Text = $"+{Score}", Card = TaskIcon, IsAhead = true };

    string Key => "RankTaskId_" + Ranking.SkinId;

    int TaskId
    {
        get => m_taskId;
        set => DB.SetInt(Key, m_taskId = value);
    }

    /// <summary>An order can go while it doesn't pay, since its round is over or another ranking has its sign on the orders.</summary>
    public override void AddListener()
    {
        MergeTaskManager.OnTaskInit += RefreshTask;
        MergeTaskManager.OnTaskFinish += RefreshTask;
    }

    public override void RemoveListener()
    {
        MergeTaskManager.OnTaskInit -= RefreshTask;
        MergeTaskManager.OnTaskFinish -= RefreshTask;
    }

    /// <summary>Finds the order that was marked, or marks another.</summary>
    public void RefreshTask()
    {
        List<TaskItem> orders = MergeTaskManager.Instance?.currentTasks ?? [];
        TaskItem = orders.Find(order => order.id == TaskId);
        if (TaskItem != null)
            return;
        List<TaskItem> free = orders.FindAll(order => order.id != m_lastTaskId && order.type is TaskType.Main or TaskType.Auto && !MergeTaskManager.IsLocked(order));
        if (free.Count == 0)
            return;
        TaskItem = free[Dice.Range(0, free.Count)];
        TaskId = TaskItem.id;
    }

    /// <summary>An order was served and is gone.</summary>
    public void OnTaskFinish(TaskItem order)
    {
        if (order == TaskItem)
        {
            (m_lastTaskId, TaskId, TaskItem) = (order.id, None, null);
            Ranking.AddScore(Score);
        }
        if (TaskItem == null || MergeTaskManager.Instance?.currentTasks.Contains(TaskItem) != true)
            RefreshTask();
    }
}
