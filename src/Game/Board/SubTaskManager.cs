using static Pebblewick.CountDownManager;

namespace Pebblewick;

/// <summary>
/// Orders that a car brings, one at a time. Players never meet them: the car comes only when a developer has sent for it, and then until the
/// game is closed.
/// </summary>
public sealed class SubTaskManager
{
    /// <summary>The countdown until the next order.</summary>
    public const string Pause = "RefreshSubTask";

    const int SUB_TASK_ID = 19_000;

    int m_needs;

    public static SubTaskManager? Instance { get; private set; }
    public static bool IsActive => Instance != null;

    public SubTaskData subTaskData { get; } = new();
    public bool HasTask => subTaskData.taskItem != null;

    static SubTaskSettingData Config => SubTaskSettingData.Instance;

    public sealed class SubTaskData
    {
        /// <summary>Null while the car is away.</summary>
        public MergeTask.TaskItem? taskItem;

        public int finishedCount;

        /// <summary>The player has seen the car come.</summary>
        public bool PlayedEnter;
    }

    /// <summary>Lets the car come at once.</summary>
    /// <param name="needs">For so many things.</param>
    public static void Send(int needs)
    {
        Instance ??= new();
        Instance.m_needs = Math.Clamp(needs, 1, Config.maxTaskCount);
        Instance.Drop();
        Instance.Begin();
    }

    /// <summary>Offers the order, on each map anew.</summary>
    public void Offer()
    {
        if (subTaskData.taskItem is { } task)
            MergeTaskManager.Instance!.AddCurrentTask(task);
    }

    public void OnPlayedShow() => subTaskData.PlayedEnter = true;

    public void SkipTask()
    {
        Drop();
        Wait();
    }

    /// <summary>Ends the order, whose items and rewards have changed hands already.</summary>
    public void FinishTask()
    {
        subTaskData.finishedCount++;
        subTaskData.taskItem = null;
        Wait();
    }

    void Begin()
    {
        List<MergeTask.CollectItem> needs = [.. ChooseItems().Distinct().Take(m_needs).Select(static id => new MergeTask.CollectItem { mergeId = id, count = 1 })];
        MergeReward reward = subTaskData.finishedCount == 0 && Config.firstReward is { } first
            ? first : new() { type = MergeReward.RewardType.Star, count = MergeTaskManager.GetTaskValueByRatio(needs, Config.coinTime) };
        subTaskData.taskItem = new() { id = SUB_TASK_ID, type = MergeTask.TaskType.Sub, collects = needs, rewards = [reward] };
        subTaskData.PlayedEnter = false;
        Offer();
        MergeLogic.Instance?.mergeView.RefreshCar();
    }

    void BeginNext()
    {
        m_needs = Dice.Range(Config.minTaskCount, Config.maxTaskCount + 1);
        Begin();
    }

    /// <summary>The items for which the car may ask: first what the table of the chains names, and then the beginnings of all chains.</summary>
    static IEnumerable<int> ChooseItems()
    {
        ChainSettingData.ChainTree[] trees = [.. ChainSettingData.Instance.GetCurrentTrees().OfType<ChainSettingData.ChainTree>()];
        int[] groups = [.. trees.SelectMany(static tree => tree.coverGroupId)];
        return trees.SelectMany(static tree => tree.subTaskId)
            .Concat(trees.SelectMany(static tree => tree.forceSubTaskId))
            .Concat(Enumerable.Range(0, Config.maxTaskCount).Select(i => MergeDataManager.GetMergeId(groups[i % groups.Length], 1 + i / groups.Length)));
    }

    void Drop()
    {
        if (subTaskData.taskItem is { } task)
            MergeTaskManager.Instance!.RemoveCurrentTasks(task);
        subTaskData.taskItem = null;
    }

    /// <summary>Starts the countdown to the next order. One that ends takes another of its name with it, so the order comes a frame later.</summary>
    void Wait()
    {
        CountDownManager.Instance!.StartCountDown(Pause, Config.interval * 60, CountDownType.Local);
        CountDownManager.Instance.OnComplete(Pause, CountDownType.Local, () => GameApp.ExecNextFrame(BeginNext));
        MergeLogic.Instance?.mergeView.HideCar();
    }
}
